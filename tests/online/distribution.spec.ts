/*
 * Plays a store that distributes goods to member stores and branches, from the cart through
 * checkout and payment to the ledger, the printed paper and the receiving store's books. Payment
 * by code has an order of its own: the order is submitted, the page asks for a scan, and only then
 * are order and charge sent. Several tests break that path with failed codes, expired waits and
 * lost requests, and check that no order is booked or paid twice. The last test replays the path
 * for a table of faults with a small robot that reacts to what the page shows.
 */
import type { Page } from '@playwright/test'
import { paymentCodes } from '../../demo/ledger/codes'
import type { Fault } from '../../demo/ledger/faults'
import {
  answerDialog,
  field,
  findGoods,
  goodsRow,
  plus,
  press,
  pressTopmost,
  scannerOpens,
  submitOrder,
  told,
} from '../screen'
import { expect, type Shop, test } from '../shop'
import { answerForm, card, form, pressOnCard, stockOf } from './orders'
import { cartOf, choosePartner, isPlaced, partnerIs, take } from './trade'

test.use({ device: 'phone' })
test.beforeEach(({ shop }) => shop.signIn())

/**
 * The account under which the first store's books keep store p-6. The tests read its balance and
 * the stock left through shop.booked.
 */
const MEMBER = 'm-p-6-of-store-1'
const payBy = (page: Page, way: string) => page.getByRole('radio', { name: way }).click()

test('a distributor’s shortage is unpacked for, discounted, and paid by the second code', async ({ shop, page }) => {
  // Read before anything is sold, so that the receiving store's stock can be checked as a
  // difference at the end.
  const held = await stockOf(shop, 'p-6-1000', 'ck-p-6')
  // A warning level of 65 above the stock makes the shortage exactly 65, the figure the page must
  // offer to fill.
  await shop.control('distributorWarning', { storeId: 'p-6', goodsId: '1000', warning: held + 65 })
  await shop.store({ hideStockAlert: true, hideTempGoodsAlert: true, saleOrderPrintShow: true })
  await page.reload()
  await answerDialog(page, '缺65', '分销配货')
  await answerDialog(page, '商品库存不足', '打/拆包')
  // Opening one large package adds 20 bottles to the 60 in stock, which gives the 80 expected
  // below.
  await page.getByPlaceholder('请输入转换数量').fill('1')
  await pressTopmost(page, '确定')
  await told(page, '库存 80瓶')
  await plus(page, '草甘膦水剂').click()
  await press(page, '下一步')

  await field(page, '优惠金额').fill('11.3')
  await page.getByText('处方备注').click()
  await expect(field(page, '草甘膦水剂使用方法')).toHaveValue('茎叶喷雾')
  await payBy(page, '微信')
  await submitOrder(page)
  await answerDialog(page, '请店主尽快扫码收款')
  await scannerOpens(page)
  // Submitting alone must not post the order; the page waits for a payment code first.
  expect(shop.sent('/AddOnlineOrderSale')).toEqual([])
  await shop.scans(paymentCodes.failed)
  await answerDialog(page, '交易失败，请重新扫码收款！')
  await scannerOpens(page)
  await shop.scans(paymentCodes.atOnce)
  await isPlaced(page)

  // The second request is the one that counts, as the first ended with the failed code. It holds
  // 61 bottles: 61 × 8.50 = 518.5 at cost and 61 × 13.30 = 811.3 at the member price, less the
  // discount of 11.3 makes 800.
  expect(shop.sent('/AddOnlineOrderSale')[1]).toMatchObject({
    ...{ totalAmount: 518.5, memberAmount: 811.3, payAmount: 800, payType: '微信', bindUserId: 'p-6' },
    recipelList: [{ goodsId: '1000', usageMethod: '茎叶喷雾' }],
  })
  expect(shop.sent('/PayOrders/Add')[1]).toMatchObject({ sourceType: 2, payMoney: '800.00', payType: 'TX01' })
  const { onlineOrders, documents } = await shop.ledger()
  // The order of the failed payment stays in the ledger with state 5, beside the one that stands
  // with state 1.
  expect(onlineOrders).toMatchObject([{ orderState: 5 }, { orderState: 1, orderType: -1, payType: '微信', total: 800 }])
  // 80 bottles less 61 leaves 19. The balance of 0 shows that the 800 was both charged and paid.
  expect(await shop.booked('1000', MEMBER)).toMatchObject({ stock: 19, accountAmount: 0 })
  await expect.poll(shop.printed).toEqual([expect.stringContaining(onlineOrders[1].orderNo)])
  // The list price total on paper is 61 × 14 = 854.00, though 800.00 is what was paid.
  expect((await shop.printed())[0]).toMatch(/瓶窑惠农农资店[\s\S]*原价总计（元）：854\.00[\s\S]*800\.00/)
  await shop.open(`xiaoshou_xiaoshoudanju_xq?id=${documents.pop()!.id}`)
  await expect(page.getByRole('main')).toContainText(/原价总计.*854\.00/s)

  await shop.signIn('memberStore')
  await shop.open('orderErp')
  await pressOnCard(page, '未接订单', '进货')
  await expect(form(page)).toContainText('800.00')
  await answerForm(page)
  await expect(card(page, '未接订单')).toBeHidden()
  // The receiving store gains the same 61 bottles, but only after it has confirmed the purchase
  // itself.
  expect(await stockOf(shop, 'p-6-1000', 'ck-p-6')).toBe(held + 61)
  expect((await shop.ledger()).documents.pop()).toMatchObject({ kind: 'purchase', storeId: 'p-6', total: 800 })
})

test('no line is given away; a large order on credit wins a prize and is printed twice', async ({ shop, page }) => {
  await shop.store({ saleOrderPrintShow: true })
  await shop.open('onlineSale')
  await page.getByText('草甘膦水剂', { exact: true }).first().click()
  // A price of zero is refused and the form stays open, so the next price goes into the same
  // field.
  await page.getByLabel('会员价：').fill('0')
  await pressTopmost(page, '确定')
  await told(page, '请输入正确的会员价!')
  await page.getByLabel('会员价：').fill('5000')
  await pressTopmost(page, '确定')
  await press(page, '下一步')
  await field(page, '实付金额').fill('100')
  // The order earns none.
  await expect(page.getByText('本次积分')).toHaveCount(0)
  // A colleague sells to the same store.
  await shop.control('sell', { memberId: MEMBER, handed: 0, lines: [{ goodsId: '1010', count: 5, price: 10 }] })
  await submitOrder(page)
  await answerDialog(page, '大额订单：20积分')
  await isPlaced(page)
  // The balance on paper includes the colleague's sale, made after this page was loaded: 5000 −
  // 100 = 4900 owed here plus 5 × 10 = 50 there gives 4,950. A balance worked out from what the
  // page knew earlier would miss the 50.
  const paper = expect.stringMatching(/实付金额（元）：100.00[\s\S]*会员账户余额：-4,950.00/)
  await expect.poll(shop.printed).toEqual([paper, paper])
})

test('an order that is not paid in a minute is taken back, and no code posts one that was called off', async ({
  shop,
  page,
}) => {
  // The clock has to be installed before the page opens, so that the timers of the payment wait
  // run on it and a minute can pass at once.
  await page.clock.install()
  await shop.open('onlineSale')
  await plus(page, '草甘膦水剂').click()
  await press(page, '下一步')
  await payBy(page, '支付宝')
  await submitOrder(page)
  await answerDialog(page, '请店主尽快扫码收款')
  await scannerOpens(page)
  await shop.scans(paymentCodes.unanswered)
  await told(page, '用户正在支付')
  await shop.passes(60_000)
  await answerDialog(page, '交易失败，请重新扫码收款！', '取消')

  await submitOrder(page)
  await answerDialog(page, '请店主尽快扫码收款', '取消')
  // With the payment called off, no scan is awaited any more. The digits must land in the goods
  // search instead of charging anyone.
  await shop.scans('690000000000000018')
  await expect(page.getByRole('searchbox')).toHaveValue('690000000000000018')
  // There is one order only, the one taken back after the minute. The second submission was called
  // off before a code was scanned and left no trace.
  expect((await shop.ledger()).onlineOrders).toMatchObject([{ orderState: 5 }])
  expect(await shop.booked('1000', MEMBER)).toMatchObject({ stock: 60, accountAmount: 0 })
})

test('what was added to an order after its payment got lost stays on the page when that is found paid', async ({
  shop,
  page,
}) => {
  await shop.open('onlineSale')
  await take(page, '草甘膦水剂')
  await press(page, '下一步')
  await payBy(page, '微信')
  // Two faults work together: the answer to the charge gets lost, and so does the request that
  // would take the order back. With the status query aborted as well, the page cannot learn
  // whether the customer paid.
  await shop.control('fault', { path: 'PayOrders/Add', kind: 'loseAnswer' })
  await shop.control('fault', { path: 'NoPayCancel', kind: 'lose' })
  await submitOrder(page)
  await answerDialog(page, '请店主尽快扫码收款')
  await page.route('**/PayOrderQueryById*', route => route.abort())
  await shop.scans(paymentCodes.atOnce)
  // Nothing is taken back while he may be paying.
  await answerDialog(page, '用户正在支付')
  await answerDialog(page, '收款结果未知', '不再撤销')
  // The query works again from here on, so the next submission can find out that the first payment
  // did go through.
  await page.unroute('**/PayOrderQueryById*')
  await press(page, '添加商品')
  await take(page, '有机肥')
  await press(page, '下一步')
  await submitOrder(page)
  // The cart has grown since the lost payment, so the page must ask which order is meant. Choosing
  // the earlier one settles that order alone and must not count the added goods as paid.
  await answerDialog(page, '现在提交的是同一单吗？', '是，补交上次的')
  await answerDialog(page, '页面上的商品还没有结算！请先去掉其中已经结算的')
  // Both lines remain: clearing the cart would lose the goods that is not settled yet.
  expect(await cartOf(shop)).toEqual(['草甘膦水剂 1', '有机肥 1'])
})

test('a branch is charged cost prices, gets a gift and may owe', async ({ shop, page }) => {
  await shop.open('onlineSale')
  await take(page, '有机肥')
  await choosePartner(page, '配货给', '春生农资店河东分店')
  // Goods already chosen were priced for the previous partner, so changing the partner needs a
  // confirmation.
  await answerDialog(page, '已有选择商品，是否切换会员？', '是')
  await partnerIs(page, '河东分店')
  await page.getByText('有机肥', { exact: true }).click()
  await page.getByLabel('进货价：').fill('21.5')
  await page.getByLabel('数量：').fill('4')
  await pressTopmost(page, '确定')
  await press(page, '下一步')
  // Four at 21.50 come to 86.00, and the page names the total as a cost price total because the
  // partner is a branch.
  await told(page, '进货价总计 86.00')

  await field(page, '实付金额').fill('50')
  await press(page, '添加赠品')
  await page.getByText('请选择赠品').click()
  await findGoods(page, '劳保手套')
  await page.getByText('劳保手套').first().click()
  await field(page, '数量').fill('2')
  await press(page, '确定')
  // Adding a gift must not reset the amount that was typed before it.
  await expect(field(page, '实付金额')).toHaveValue('50')
  // A code that nobody waits for is a goods code, however many digits it has.
  await shop.scans(paymentCodes.paid)
  await expect(page.getByRole('searchbox')).toHaveValue(paymentCodes.paid)
  await partnerIs(page, '河东分店')
  await press(page, '下一步')
  await submitOrder(page)
  await isPlaced(page)

  expect((await shop.ledger()).onlineOrders).toMatchObject([
    { targetStoreId: 'store-2', total: 86, handed: 50, lines: [{ price: 21.5 }, { price: 0, count: 2 }] },
  ])
  // Four of 60 leave 56. The gift adds nothing to the total, so 86 − 50 = 36 is owed, booked as a
  // negative balance.
  expect(await shop.booked('1450', 'm-store-2-of-store-1')).toMatchObject({ stock: 56, accountAmount: -36 })
})

test('goods without markup cost a member store what the line says', async ({ shop, page }) => {
  // The real answer is fetched and passed on with one flag changed: it is set for this goods and
  // cleared for the others.
  await page.route('**/GetMinPackageGoodsWithAbleForSale', async route => {
    const answer = await (await route.fetch()).json()
    for (const goods of answer.data) goods.isZeroPriceGoods = goods.goodsName === '草甘膦水剂'
    await route.fulfill({ json: answer })
  })
  await shop.open('onlineSale')
  await findGoods(page, '草甘膦水剂')
  await goodsRow(page, '草甘膦水剂').getByText('库存').click()
  await page.getByLabel('数量：').fill('2')
  // The line shows a cost of 8.50 beside a price of 13.30. The subtotal of 2 × 13.30 = 26.60 is
  // what the order must carry, not 17.00 at cost.
  for (const line of ['进货价：8.50 元/瓶', '会员价：13.30 元/瓶', '小计：26.60'])
    await expect(form(page)).toContainText(line)
  await answerForm(page)
  await press(page, '下一步')
  await submitOrder(page)
  await isPlaced(page)
  expect((await shop.ledger()).onlineOrders).toMatchObject([{ total: 26.6, lines: [{ price: 13.3, count: 2 }] }])
})

test('a temporary member store pays the typed price for every bottle that is scanned at the end', async ({
  shop,
  page,
}) => {
  // Each grade of "1" in the partner list is turned into "0" on its way to the page, which is what
  // makes the member store a temporary one here.
  await page.route('**/OrderOnline/GetAllBindMember', async route =>
    route.fulfill({ body: (await (await route.fetch()).text()).replace(/("memberGrade":)"1"/g, '$1"0"') }),
  )
  await shop.store({ saleOrderPrintShow: true })
  await shop.open('onlineSale')
  await page.getByText('草甘膦水剂', { exact: true }).first().click()
  await page.getByLabel('零售价：').fill('12')
  await pressTopmost(page, '确定')
  await expect(page.locator('.page-foot')).toContainText('12.00')
  await press(page, '下一步')
  await told(page, '开单时间')
  // The cart starts with one bottle, so the first scan opens the form at 2. The second scan
  // arrives while that form is still open and needs a confirmation before the form shows 3.
  for (const count of ['2', '3']) {
    await shop.scans('6900100050000')
    if (count === '3') await pressTopmost(page, '确定')
    await expect(page.getByLabel('数量：')).toHaveValue(count)
  }
  await pressTopmost(page, '确定')
  await expect(page.locator('.page-foot')).toContainText('36.00')
  await press(page, '下一步')
  await submitOrder(page)
  await isPlaced(page)
  // Scanned bottles take over the typed price: 3 × 12 = 36. One bottle at the stock price would
  // change the total.
  expect((await shop.ledger()).onlineOrders).toMatchObject([{ total: 36, lines: [{ price: 12, count: 3 }] }])
  // Nor does the paper call that a member's price.
  await expect.poll(shop.printed).toEqual([expect.stringMatching(/原价 零售价.*12.00 12.00/s)])
})

test('a purchase for a short line keeps the cart, and a store without a real name is asked about', async ({
  shop,
  page,
}) => {
  await shop.open('onlineSale?member=p-7')
  await take(page, '三唑磷乳油')
  await take(page, '常规粳稻种子秀禾9号')
  await answerDialog(page, '商品库存不足', '进货')
  await page.getByLabel('进货数量').fill('5')
  await pressTopmost(page, '确定')
  // The five bags just bought show up as stock, while the cart must come through the purchase with
  // its earlier line untouched.
  await told(page, '库存 5袋')
  expect(await cartOf(shop)).toEqual(['三唑磷乳油 1'])
  await press(page, '下一步')
  await submitOrder(page)
  await answerDialog(page, '购买禁限用药的用户未实名认证！是否继续售卖？', '取消')
  // Declining the question about the missing real name stops the submission before any order is
  // sent.
  expect(shop.sent('/AddOnlineOrderSale')).toEqual([])
})

/** Taps what the page asks for, unless that is covered, and tells what else it waits for. */
function lookAndTap() {
  // This body is run inside the page, so it can use only what the browser knows, nothing from this
  // module. A returned word ends the wait in followThePage; returning nothing lets the polling go
  // on.
  if (location.hash.startsWith('#/index')) return 'nothing'
  // An open scanner comes before the dialogs, since a scan is then the only thing that moves the
  // page on.
  if (window.demoHost.question) return 'scan'
  const asked = [...document.querySelectorAll('[role=dialog]')].map(dialog => dialog.textContent).join()
  if (asked.includes('用户正在支付')) return 'customer'
  for (const button of document.querySelectorAll('button')) {
    // With a dialog open only its confirming button will do; with none, the text collected above
    // is empty and the submit button is looked for.
    if (button.textContent !== (asked ? '确定' : '提交订单')) continue
    const { x, y, width, height } = button.getBoundingClientRect()
    // The element at the button's centre must be the button or something inside it. A button that
    // is covered or out of view is left alone and tried again at the next poll. click() returns
    // nothing, so a tap does not end the wait.
    if (button.contains(document.elementFromPoint(x + width / 2, y + height / 2))) return button.click()
  }
}

/** A clerk who does what the page says until the order is placed. */
async function followThePage(shop: Shop, codes: string[]) {
  for (;;) {
    // The function is polled every 30 ms and does its tapping during that wait; control returns
    // here only when the page needs a scan, needs time, or has reached its start page.
    const awaited = await (await shop.page.waitForFunction(lookAndTap, null, { polling: 30 })).jsonValue()
    if (awaited === 'nothing') return
    // Codes given by the caller are used up first, and any further scan gets a code that pays at
    // once. The array passed in is shortened on the way.
    if (awaited === 'scan') await shop.scans(codes.shift() ?? paymentCodes.atOnce)
    if (awaited === 'customer') await shop.passes(3000)
  }
}

/**
 * The order of the two entries matters, because the destructuring below names them by position.
 */
const both = (path: string): Fault[] => [
  { path, kind: 'lose' },
  { path, kind: 'loseAnswer' },
]
const [lostPost, unansweredPost] = both('AddOnlineOrderSale')
const [lostCharge, unansweredCharge] = both('PayOrders/Add')
const [lostCancel, unansweredCancel] = both('NoPayCancel')

/**
 * Eleven cases: six single faults on ids, orders and charges, two on the payment query with their
 * own code, and three where the cancellation fails as well. Two of the last three also reload the
 * page in between.
 */
const mishaps: { faults: Fault[]; code?: string; reloads?: boolean }[] = [
  ...[...both('GetOrderId'), lostPost, unansweredPost, lostCharge, unansweredCharge].map(fault => ({
    faults: [fault],
  })),
  ...both('PayOrders/InfoById').map(fault => ({ faults: [fault], code: paymentCodes.paid })),
  { faults: [unansweredPost, unansweredCancel] },
  { faults: [unansweredPost, lostCancel], reloads: true },
  { faults: [unansweredCharge, lostCancel], reloads: true },
]

test('whatever request fails, one order stands and is paid once', async ({ shop, page }) => {
  // All cases run in one test against one growing ledger, which takes far longer than a single
  // scenario.
  test.setTimeout(300_000)
  await page.clock.install()
  for (const [index, { faults, code, reloads }] of mishaps.entries()) {
    await test.step(faults.map(({ path, kind }) => `${path} ${kind}`).join(), async () => {
      await shop.open('onlineSale')
      await plus(page, '草甘膦水剂').click()
      await press(page, '下一步')
      await payBy(page, '微信')
      // The faults are set once the checkout is on screen, so the steps that lead there run
      // undisturbed.
      for (const fault of faults) await shop.control('fault', fault)
      if (reloads) {
        await submitOrder(page)
        await answerDialog(page, '请店主尽快扫码收款')
        await shop.scans(paymentCodes.atOnce)
        await page.getByText(/收款结果未知|用户正在支付/).waitFor()
        // Clearing the session storage before the reload takes away what the page noted there
        // about the unfinished order, so it has to recover by other means.
        await page.evaluate(() => sessionStorage.clear())
        await page.reload()
      }
      await followThePage(shop, code ? [code] : [])
      const { onlineOrders } = await shop.ledger()
      const standing = onlineOrders.filter(order => order.orderState === 1)
      // Each case adds exactly one standing order, so after the case at index 2 there must be
      // three. A duplicate or a lost order breaks the count.
      expect(standing.map(order => order.payType)).toEqual(Array(index + 1).fill('微信'))
      // An order that was taken back must not carry a payment: the paid orders and the standing
      // ones have to be the same list.
      expect(onlineOrders.filter(order => order.payType)).toEqual(standing)
      // Stock falls by one per case, from 59 after the first to 49 after the eleventh, and the
      // balance stays at 0 if each order is charged and paid alike.
      expect(await shop.booked('1000', MEMBER)).toMatchObject({ stock: 59 - index, accountAmount: 0 })
    })
  }
})
