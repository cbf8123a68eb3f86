/** One day through the screens of eight areas. Every figure is worked out by hand from what the world begins with. */
import type { Page } from '@playwright/test'
import { editLine } from '../documents/documents'
import * as sms from '../messages/sms'
import { answerForm, card, pressOnCard, stockOf } from '../online/orders'
import { isPlaced, take } from '../online/trade'
import { chooseLot, meetCentralPoint, openPoint, sign } from '../recycling/recycling'
import {
  answerDialog,
  field,
  findGoods,
  goodsRow,
  payFromAccount,
  payInCash,
  plus,
  press,
  row,
  submitOrder,
  told,
} from '../screen'
import { expect, type Shop, test } from '../shop'
import * as subsidy from '../subsidy/subsidy'
import { isAt } from './flows'

test.use({ device: 'phone' })

/** They cost 8.50 and 22, and a member pays 13.30 and 34.20. Sixty of each are in the shop, thirty in the street. */
const [HERBICIDE, OTHER] = ['草甘膦水剂', '草铵膦可溶液剂']
const BOTTLES = '农药塑料瓶（300ml以下）'

/** Ten at 9.50, of which 35 stay owed. A bottle has then cost (90 × 8.50 + 95) / 100 = 8.60. */
async function buy(shop: Shop, page: Page) {
  await shop.open('jinhuo_wyjh_xzhp')
  await findGoods(page, HERBICIDE)
  await editLine(page, HERBICIDE, { '进货价：': '9.5', '数量：': '10' })
  await press(page, '下一步')
  await page.getByText('禾丰种业').click()
  await told(page, '门店仓【默认】')
  // Ten at 9.50 come to 95, so paying 60 leaves 35, which the last test looks for as −35 on this
  // supplier's account.
  await field(page, '实付金额').fill('60')
  await press(page, '生成进货单')
  await isAt(page, 'jinhuo_wyjh_xzhp')
}

/** Five at 22, paid in full. */
async function orderOnline(shop: Shop, page: Page) {
  // Five at 22 are 110, which leave the till in one sum. The order then needs both sides: the
  // wholesaler sells and dispatches it, and the buyer confirms receipt.
  await shop.open('onlinePurchase')
  await take(page, OTHER, 5)
  await press(page, '下一步')
  await press(page, '生成采购单')
  await isPlaced(page)

  await shop.signIn('wholesaler')
  await shop.open('orderErp')
  await pressOnCard(page, '春生农资店', '销售')
  await answerForm(page)
  await pressOnCard(page, '春生农资店', '发货')
  await answerDialog(page, '是否发货？', '是')
  await answerDialog(page, '是否短信通知对方？', '否')
  await expect(card(page, '春生农资店')).toContainText('已发货')

  // The same page signs in as the owner again, since the goods are received from the buyer's side
  // of the order.
  await shop.signIn()
  await shop.open('orderErp')
  await pressOnCard(page, '浙北农资批发部', '收货')
  await answerDialog(page, '是否收货？', '是')
  await expect(card(page, '浙北农资批发部')).toContainText('已完成')
}

/** 6 × 13.30 + 34.20 = 114: his 50 from the account, 44 in cash, 20 owed. The deposit is 6 × 2 + 3 = 15. */
async function sellAtRetail(shop: Shop, page: Page) {
  await shop.store({ yajinKg: true })
  await shop.open('xiaoshou_lingshou_xzhp')
  await take(page, HERBICIDE, 6)
  await take(page, OTHER)
  await press(page, '下一步')
  await page.getByText('陈大山').click()
  await payFromAccount(page)
  await payInCash(page)
  // 114 less the 50 on his account. Seeing 64.00 first proves that the account was drawn on before
  // the amount is overwritten.
  await expect(field(page, '实付金额')).toHaveValue('64.00')
  // 20 short of the 64 due. The account stands at 0 after its 50 are used, so the debt takes it to
  // −20.
  await field(page, '实付金额').fill('44')
  await submitOrder(page)
  await isAt(page, 'xiaoshou_lingshou_xzhp')
}

/**
 * Used by the sale and again by the closing check, so that the remaining quota is read for the
 * same buyer, goods and crop.
 */
async function openSubsidyOffer(shop: Shop, page: Page) {
  await shop.open('subRetail')
  await subsidy.askOffer(page, '有机肥', '沈阿根', '水稻')
}

/** Two bags of 40 kg, from the programme's stock and in its books alone. */
async function sellWithSubsidy(shop: Shop, page: Page) {
  await openSubsidyOffer(shop, page)
  await subsidy.take(page, '商品有机肥', '2')
  await press(page, '下一步')
  await submitOrder(page)
  await isAt(page, 'subRetail')
}

/** Two bottles: 26.60 and their deposit of 4 go onto his account, and 26 points go back. */
async function takeReturn(shop: Shop, page: Page) {
  await shop.open('xiaoshou_xiaoshoudanju')
  await press(page, '零散退货')
  for (const _ of [1, 2]) await plus(page, HERBICIDE).click()
  await press(page, '下一步')
  // 2 × 13.30 + 2 × 2 = 30.60, read before anything is booked. It goes to the account and not out
  // of the till, so the till's list has no line for it.
  await expect(page.locator('.sum-bar')).toContainText('账户预留合计：￥30.60')
  await press(page, '生成退货单')
  await told(page, '有退货')
}

/** Three empty bottles, for 6 in cash. */
async function refundDeposit(shop: Shop, page: Page) {
  await shop.open('yajin_xzhp')
  for (const _ of [1, 2, 3]) await plus(page, HERBICIDE).click()
  await press(page, '下一步')
  await page.getByRole('button', { name: '陈大山' }).click()
  await submitOrder(page)
  // The address is that of the page where this began, so it proves little by itself. The ledger is
  // polled until the refund is really booked, because the next step hands on these very bottles.
  await expect.poll(async () => (await shop.ledger()).recyclingOrders).toHaveLength(1)
  await isAt(page, 'yajin_xzhp')
}

/** The central point pays a fee of 0.20 and a reward of 0.05 for each. */
async function handPackagingOn(shop: Shop, page: Page) {
  await shop.open('xiaohui_danju')
  await press(page, '新增')
  // These are the three empties of refundDeposit. Without that step there would be nothing to hand
  // on.
  await expect(row(page, BOTTLES)).toContainText('数量：3 个')
  await chooseLot(page, BOTTLES)
  for (const step of ['下一步', '继续', '生成交货单']) await press(page, step)
  await isAt(page, 'xiaohui_danju')
  await meetCentralPoint(shop)
  await sign(page)
  await press(page, '收货')
  await told(page, '收货成功')
  // The steps after this one belong to the owner, so the owner has to be signed in again.
  await shop.signIn()
}

/** Ten of the store's 2,000 points for each. */
async function textMembers(shop: Shop, page: Page) {
  await sms.write(shop, '除草剂到货')
  await sms.pick(page, '陈大山', '孙桂芳')
  await sms.send(page, '发送人数：2 人')
  // Two members at ten points each: 2,000 − 20 = 1,980.
  await told(page, '店铺积分 1980')
}

test('at the end of a day, stock, balances, points, deposits, purse and reports agree', async ({ shop, page }) => {
  // Triples the time limit, since eight flows run in one test.
  test.slow()
  await page.route('**/GoodsStockTempMessage', route => route.fulfill({ json: { code: 1, data: false } }))
  // Deposit for each bottle by goods id: 2 for the herbicide and 3 for the other. It has to be set
  // before the sale, which charges 6 × 2 + 3 = 15.
  await shop.control('deposits', { 1000: 2, 1010: 3 })
  await shop.control('subsidyPoint')
  await openPoint(shop)
  // The order matters. The purchase comes before the sale, so that the sale's cost is 8.60 and not
  // 8.50; the return and the refund draw on the deposit that the sale took; the packaging handed
  // on is what the refund brought in.
  const day = [buy, orderOnline, sellAtRetail, sellWithSubsidy, takeReturn, refundDeposit, handPackagingOn, textMembers]
  // Each function's name becomes the title of its step in the report, and each step starts from
  // the state that the one before left.
  for (const step of day) await test.step(step.name, () => step(shop, page))

  // 60 + 10 − 6 + 2, and 60 + 5 − 1.
  await shop.open('xiaoshou_lingshou_xzhp')
  await expect(goodsRow(page, HERBICIDE)).toContainText('库存 66瓶')
  await expect(goodsRow(page, OTHER)).toContainText('库存 64瓶')
  // The wholesaler's own stock, which the five bottles of the online order have left: 600 − 5.
  expect(await stockOf(shop, 'p-1-1010', 'ck-p-1')).toBe(595)
  await openSubsidyOffer(shop, page)
  await told(page, '剩余额度 520')
  await expect(goodsRow(page, '商品有机肥')).toContainText('库存 38袋')

  // His account: −20 + 30.60. His points: 120 + 114 − 26. His deposit: 15 − 4 − 6.
  const { members, suppliers } = await shop.ledger()
  // The deposit of 5 is one herbicide bottle still out at 2, as 6 − 2 − 3 = 1, and the other
  // bottle at 3.
  expect(members[0]).toMatchObject({ name: '陈大山', accountAmount: 10.6, accountScore: 208, depositAmount: 5 })
  expect(suppliers.slice(0, 2)).toMatchObject([{ accountAmount: 0 }, { name: '禾丰种业', accountAmount: -35 }])
  await shop.open('zijin_wodezhangkuan_vip_list')
  await expect(row(page, '陈大山')).toContainText('10.60')
  await shop.open('yajin_liushui')
  // A list of patterns must match in number and order, so these are the only three movements, the
  // newest first.
  await expect(page.getByRole('listitem')).toHaveText([/退押金.*6\.00/, /退押金.*4\.00/, /收押金.*15\.00/])

  await shop.open('kucun_hsd')
  await expect(row(page, '塑料瓶')).toContainText('存量: 0')
  await shop.open('gfhs_capital')
  await page.getByLabel('显示金额').click()
  // Three bottles at 0.20 + 0.05 each make 0.75.
  await expect(page.locator('.money-sums dd')).toHaveText(['0.75 元', '0.75 元', '0.00 元'])

  // The till: 200,000 − 60 − 110 + 44 + 15 − 6.
  await shop.open('zijin_zijinliushui')
  // Newest first, and five lines in all. The balance runs 199,940, 199,830, 199,874, 199,889 and
  // 199,883; what went through his account does not show here.
  await expect(page.getByRole('listitem')).toHaveText([
    ...[/退押金-6\.00.*199,883\.00/, /收押金15\.00/, /销售收款44\.00/],
    ...[/进货付款-110\.00/, /进货付款-60\.00/],
  ])
  // The profit: 114 − 26.60 − (4 × 8.60 + 22).
  await shop.open('zijin_caiwubaobiao')
  await press(page, '我知道了')
  // Sales of 114 less 26.60 returned are 87.40, and less the cost of 56.40 they leave 31.
  // Purchases are 95 + 110 = 205 in two documents. The subsidised sale is in none of these
  // figures, hence a single sale.
  await expect(page.locator('.figures dd')).toHaveText([
    ...['87.40 元', '31.00 元', '114.00 元', '26.60 元', '1.00 笔'],
    ...['205.00 元', '205.00 元', '0.00 元', '2.00 笔'],
  ])
  await shop.open('index')
  await expect(page.locator('.home-sales')).toContainText(/87\.40.*毛利31\.00/)
})
