/*
 * Checks the list, page, cancellation and reprint of purchases, and the returns to suppliers,
 * against the shop's own books. The purchases that a test needs are made with buy() before signing
 * in; afterwards it works on the screen and compares what was sent, stored, printed, and held in
 * stock and on the supplier's account. A return is put together in a picker, which stores its
 * lines under categorytuihuo, and finished on a page with supplier and refund. Several tests
 * reload, go back or leave between these steps to see which lines survive.
 */
import type { PlainPurchase } from '../../demo/control/purchases'
import type { TradeDocument } from '../../demo/ledger/documents'
import { answerDialog, button, goBack, narrow, press, told, topmost } from '../screen'
import { expect, type Shop, test } from '../shop'
import { anHourAgo, chosenRefund, documentTime, editLine, last, line, retype, rows, turnBack } from './documents'

const [HERBICIDE, OTHER] = ['1000', '1010']
/**
 * One bottle at 8.50 from s-1, unless told otherwise. Given fields replace the defaults whole, so
 * own lines are not added to the standard one.
 */
const buy = (shop: Shop, purchase: Partial<PlainPurchase> = {}): Promise<TradeDocument> =>
  shop.control('buy', { supplierId: 's-1', lines: [{ goodsId: HERBICIDE, count: 1, price: 8.5 }], ...purchase })

/**
 * Answers the stock in one warehouse and the supplier's balance as a pair, so that a booking can
 * be checked on both sides at once. Without batches the stock is 0; for an unknown supplier the
 * balance is undefined.
 */
async function held(shop: Shop, goodsId: string, wareHouseId: string, supplierId: string) {
  const { batches, suppliers } = await shop.ledger()
  const own = batches.filter(batch => batch.goodsId === goodsId && batch.wareHouseId === wareHouseId)
  return [own.reduce((sum, { count }) => sum + count, 0), suppliers.find(({ id }) => id === supplierId)?.accountAmount]
}

async function search(shop: Shop, text: string) {
  await shop.page.getByPlaceholder('输入货品名称/条形码查找').fill(text)
  await button(shop.page, '搜索').click()
}

test('purchases are narrowed to the supplier whose page opened them, or to a picked one', async ({ shop, page }) => {
  await buy(shop)
  await buy(shop, { supplierId: 's-2', onlineOrderId: 'online-1' })
  await shop.signIn()
  await shop.open('ziliao_gongyingshangguanli')
  await line(page, '禾丰种业').getByRole('button', { name: '供货记录' }).click()
  await expect(rows(page)).toHaveText([/禾丰种业/])
  await expect(rows(page).getByRole('button')).toHaveCount(0)

  await page.getByRole('button', { name: '筛选' }).click()
  await page.getByText('农药', { exact: true }).click()
  await button(page, /^供应商：/).click()
  await page.getByText('浙北农资批发部').click()
  await expect(button(page, /^供应商：/)).toHaveText('浙北农资批发部')
  // Picking in the filter changes nothing yet; the list follows when the search button is tapped.
  await expect(rows(page)).toHaveText([/禾丰种业/])
  await button(page, '查 询').click()
  await expect(rows(page)).toHaveText([/浙北农资批发部/])
  expect(shop.sent('/OrderPurchase/List').map(({ goodsType }) => goodsType)).toEqual(['', '', '1'])
  await narrow(page, () =>
    page
      .getByText('种子')
      .click()
      .then(() => button(page, '重 置').click()),
  )
  await expect(rows(page)).toHaveCount(2)
  // The body is compared whole, because the reset has to clear the supplier and the type of goods
  // alike, including the supplier whose page had opened the list.
  expect(last(shop, '/OrderPurchase/List')).toEqual({
    storeSupplierName: '',
    storeId: '',
    goodsName: '',
    createTime: '',
    startTime: expect.any(String),
    endTime: expect.any(String),
    orderState: 1,
    pageIndex: 1,
    pageSize: 10,
    sortName: 'orderTime',
    warehouseId: '',
    goodsType: '',
    isGift: false,
  })

  await shop.open('jinhuo_jinhuodanjue')
  // The same taps end differently on this page: its last query still carries the type 3 after the
  // reset.
  await narrow(page, () =>
    page
      .getByText('种子')
      .click()
      .then(() => button(page, '重 置').click()),
  )
  await expect.poll(() => last(shop, '/OrderPurchase/List').goodsType).toBe('3')
})

test('a purchase of the first page is cancelled at a picked time after the third has come', async ({ shop, page }) => {
  for (let count = 0; count < 20; count++) await buy(shop)
  // Read after the twenty purchases and before the one to be cancelled, so that the cancellation
  // has to lead back to exactly this.
  const before = await held(shop, HERBICIDE, 'ck-1', 's-5')
  // Of the 8.50 for one bottle the deduction of 5 leaves the 3.50 that the row shows as paid.
  const { id } = await buy(shop, { supplierId: 's-5', deduction: 5, time: anHourAgo() })
  await shop.signIn()
  await shop.open('jinhuo_jinhuodanju')
  // With ten to a page these are the last rows of the first and second page. Scrolling to each
  // brings the next page, up to 10 + 10 + 1 = 21.
  for (const end of [9, 19]) await rows(page).nth(end).scrollIntoViewIfNeeded()
  await expect(rows(page)).toHaveCount(21)
  // What became of the rest, the row can't tell.
  await expect(line(page, '金穗农化')).toContainText(/实付金额：3.50 元草甘膦水剂.*应付金额：8.50 元\d{4}-/)
  await line(page, '金穗农化').getByRole('button', { name: '撤销订单' }).click()
  await expect(chosenRefund(page)).toHaveText('账户预留')
  await page.getByText('现金退款').click()
  const chosen = await turnBack(page)
  await button(page, '确定').click()
  await expect(rows(page)).toHaveCount(20)
  // The refund was switched to cash, which is sent as '1', and the time must be the one picked in
  // the dialog.
  expect(shop.sent('/Cancel')).toEqual([{ id, refundMethod: '1', orderTime: expect.stringContaining(chosen) }])
  expect(await held(shop, HERBICIDE, 'ck-1', 's-5')).toEqual(before)

  await narrow(page, () => page.getByRole('switch', { name: '只显示已撤单：' }).click())
  await expect(rows(page)).toHaveText([/金穗农化.*已撤单/])
  await expect(rows(page).getByRole('button')).toHaveCount(0)
})

test('the page of a purchase cancels it, but not when it is only read, made online or not loaded', async ({
  shop,
  page,
}) => {
  const lines = [{ goodsId: HERBICIDE, count: 2, price: 1234.5 }]
  // Two bottles at 1,234.50 come to 2,469.00. The agreed total of 2,400 leaves the 69.00 that the
  // page shows as the difference.
  const { id } = await buy(shop, { supplierId: 's-5', lines, total: 2400, deduction: 500 })
  const online = await buy(shop, { onlineOrderId: 'online-1' })
  await shop.signIn()
  for (const [address, seen] of [
    [`${id}&source=intelligentAccountingList`, '找0元'],
    [online.id, online.orderNo],
    ['nothing', '单据不存在'],
  ]) {
    await shop.open(`jinhuo_jinhuodanju_xiangqing?id=${address}`)
    // Waiting for a text of the loaded page comes first. The missing button would otherwise prove
    // nothing, as a page that is still empty has none either.
    await told(page, seen)
    await expect(button(page, '撤销订单')).toHaveCount(0)
  }
  await expect(button(page, '打印')).toHaveCount(0)

  await shop.open(`jinhuo_jinhuodanju_xiangqing?id=${id}`)
  await expect(line(page, '草甘膦水剂')).toContainText(/1,234.50 元\/瓶 x 2 瓶.*2,469.00 元保质期：\d{4}.*~\d{4}/)
  await told(page, '69.00 元')
  await button(page, '撤销订单').click()
  await expect(chosenRefund(page)).toHaveText('现金退款')
  await page.getByText('账户预留').click()
  await button(page, '确定').click()
  await told(page, '恭喜您，撤销成功！')
  await expect(rows(page)).toHaveText([/浙北农资批发部/])
  // The balance gets the agreed 2400, not the 2469 of the line. In stock, one bottle is that of
  // the online purchase, which still stands.
  expect(await held(shop, HERBICIDE, 'ck-1', 's-5')).toEqual([61, 2400])
})

// The same setting of two receipts, stored below, yields two copies on the phone and one on the
// desktop terminal.
for (const [device, copies] of [
  ['phone', 2],
  ['desktopTerminal', 1],
] as const) {
  test.describe(device, () => {
    test.use({ device })
    test(`a purchase with a debt is reprinted ${copies} times`, async ({ shop, page }) => {
      // The goods cost 2,469.00 and 2,456.50 was handed over, so 12.50 stays owed; the receipt
      // prints it as a negative amount. The gift adds nothing.
      const { id, orderNo } = await buy(shop, {
        lines: [
          { goodsId: HERBICIDE, count: 2, price: 1234.5 },
          { goodsId: OTHER, count: 1, price: 0, isGift: true },
        ],
        handed: 2456.5,
      })
      await shop.signIn()
      // The shop stores a receipt setting of its own after signing in. Writing the test's setting
      // before that could see it overwritten.
      await expect.poll(() => shop.stored('jhXiaopiao')).not.toBeNull()
      await shop.open(`jinhuo_jinhuodanju_xiangqing?id=${id}`)
      await told(page, '欠12.5元')
      await shop.store({ jhXiaopiao: [{ isSelect: true, value: '小票数', text: '2' }] })
      await button(page, '打印').click()
      const paper = new RegExp(`进货小票.*${orderNo}.*1234.50.*2469.00.*赠品.*赠品.*-12.50`, 's')
      await expect.poll(shop.printed).toEqual(Array(copies).fill(expect.stringMatching(paper)))
    })
  })
}

test('a line of a return is corrected by the stock of now', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('jinhuo_wyth_ddsp')
  await editLine(page, '草甘膦水剂', { 数量: '55' })
  await button(page, '下一步').click()
  await page.getByText('禾丰种业').click()
  await told(page, '已选择商品(1种)')
  // Meanwhile, at another counter.
  await shop.control('sell', { lines: [{ goodsId: HERBICIDE, count: 20, price: 14 }] })
  // The line still says 55, but opening it shows the 40 left after the sale at the other counter.
  // So 41 is refused and 40 is the most that passes.
  await line(page, '草甘膦水剂').getByText('草甘膦水剂').click()
  await told(page, '40瓶')
  await retype(page, { 退货数量: '41' })
  await told(page, '数量不能大于商品库存')
  await retype(page, { 退货数量: '40' })
  await told(page, 'x 40瓶')
})

test.describe('in the host', () => {
  test.use({ device: 'phone' })

  test('goods go back onto the account, once; stock, balance, list and both receipts tell it', async ({
    shop,
    page,
  }) => {
    const lines = [
      { goodsId: HERBICIDE, count: 2.5, price: 3.333 },
      { goodsId: OTHER, count: 5, price: 12 },
    ]
    // Goods in ck-3 instead of the default warehouse, with a broken count and a price of three
    // decimals, so that switching, limits and rounding all come into play.
    await buy(shop, { wareHouseId: 'ck-3', lines })
    const scans: { kind: string; name: string; text: string }[] = await shop.control('scans')
    const label = scans.find(({ kind, name }) => kind === '追溯码' && name === '草铵膦可溶液剂')!.text
    await shop.signIn()
    await shop.open('jinhuo_wyth_ddsp')
    // A line from the default warehouse comes first, because the switch asks for confirmation only
    // when goods have already been chosen.
    await page.getByLabel('增加草甘膦水剂').click()
    await page.getByText('门店仓【默认】').click()
    await page.getByText('冷藏间').click()
    await button(page, '确定').click()
    await told(page, '已有选择商品，是否切换仓库？')
    await topmost(page).getByRole('button', { name: '确定' }).click()
    await told(page, '当前库存：2.5瓶')
    await line(page, '乙草胺乳油').getByText('乙草胺乳油').click()
    await told(page, '该商品库存为0，请先调整商品库存')
    // Each tap adds one, but the third adds just the half that is left of 2.5, and the fourth
    // changes nothing and reports the shortage.
    for (const count of ['1', '2', '2.5', '2.5']) {
      await page.getByLabel('增加草甘膦水剂').click()
      await expect(line(page, '草甘膦水剂').locator('output')).toHaveText(count)
    }
    await told(page, '库存不足')
    await editLine(page, '草甘膦水剂', {})
    await button(page, '下一步').click()
    await told(page, '禾丰种业')
    await page.goBack()
    await expect(line(page, '草甘膦水剂').locator('output')).toHaveText('2.5')
    await button(page, '下一步').click()
    await page.getByText('禾丰种业').click()

    await editLine(page, '草甘膦水剂', { 退货数量: '1.5' })
    await told(page, '3.333 元/瓶 x 1.5瓶')
    // The trace code is scanned with other text in front of it, and must still be found.
    await shop.scans(`农药登记证 ${label}`)
    // The purchase price was 12, so returning at 12.50 needs a confirmation.
    await retype(page, { 数量: '2', 退货价: '12.5' })
    await told(page, '当前退货价大于商品成交价')
    await topmost(page).getByRole('button', { name: '确定' }).click()
    await button(page, '下一步').click()
    await told(page, '已选择商品(2种)')
    expect(await page.evaluate(() => sessionStorage.categorytuihuo)).toContain('"isLimit":"false"')
    await page.getByText('账户预留').click()
    await page.getByRole('switch', { name: '打印小票' }).click()
    // The double click must not book twice: one request is expected below.
    await button(page, '生成退货单').dblclick()
    await told(page, '订单生成成功')
    await expect(button(page, '下一步')).toBeDisabled()
    // 1.5 × 3.333 is 5.00 when rounded, and 2 × 12.50 is 25.00, which gives 30.
    expect(shop.sent('/OrderPurchaseReturn/Add')).toMatchObject([
      { totalAmount: 30, refundMethod: 2, returnGoods: [{ wareHouseId: 'ck-3' }, { goodsPrice: 12 }] },
    ])
    // Of 2.5 in the cold store 1.5 went back, so 1 is left, and the full 30 is on the account
    // because that refund was chosen.
    expect(await held(shop, HERBICIDE, 'ck-3', 's-2')).toEqual([1, 30])
    expect([await shop.stored('categorytuihuo'), await shop.stored('thgystext')]).toEqual([null, null])
    await expect
      .poll(shop.printed)
      .toEqual([expect.stringMatching(/进货退货小票.*JT\d+.*退货出库.*禾丰种业.*30.00.*退账户/s)])

    await shop.open('ziliao_gongyingshangguanli')
    await page.getByText('禾丰种业').click()
    await page.getByText('退货记录').click()
    await rows(page).getByText('30.00').click()
    await told(page, '冷藏间')
    await told(page, '账户预留 30.00')
    await button(page, '打印').click()
    await expect.poll(async () => (await shop.printed())[1]).toMatch(/退货出库.*12.00.*12.50.*25.00.*账户预留/s)

    await shop.open('wodeshangpin')
    await page.getByText('草甘膦水剂').click()
    await page.getByText('进货退货').click()
    await page.getByText('禾丰种业').click()
    await button(page, '查看单据').click()
    await told(page, '商品列表 (2 种 )')
    await told(page, '退货单据详情')
  })

  test('each of the codes that are read in one go is asked for, in the picker and at the end', async ({
    shop,
    page,
  }) => {
    // Both codes are scanned before any dialog is answered, so the second has to wait for its
    // turn. Each heading is checked before typing, lest a price go to the wrong goods.
    async function readBoth(total: string) {
      for (const code of ['6900100050000', '6900101070000']) await shop.scans(code)
      for (const goods of ['草甘膦水剂', '草铵膦可溶液剂']) {
        await expect(page.getByRole('heading', { name: goods })).toBeVisible()
        await retype(page, { 退货价: '1' })
      }
      await expect(button(page, /^查看购物车/)).toContainText(total)
    }
    await shop.signIn()
    // The warehouses come a second late, so the codes can arrive before the page has all it needs,
    // and must not be dropped.
    await shop.control('fault', { path: 'WareHouse/GetAll', kind: 'delay', milliseconds: 1000 })
    await shop.open('jinhuo_wyth_ddsp')
    await expect(button(page, /^查看购物车/)).toBeVisible()
    await readBoth('￥2.00')
    await button(page, '下一步').click()
    await page.getByText('禾丰种业').click()
    await told(page, '已选择商品(2种)')
    // Each piece is one more.
    await readBoth('￥4.00')
    // Without a pause, in which the first would be over.
    await page.evaluate(() => {
      for (const code of ['not sold here', '6900100050000']) window.demoHost.scan(code)
    })
    await told(page, '请手动搜索商品')
    await expect(page.getByRole('heading', { name: '草甘膦水剂' })).toBeVisible()
    await button(page, '取消').click()

    await narrow(page, async () => {
      await page.getByText('农药', { exact: true }).click()
      await page.getByLabel('详细类型').selectOption('除草剂')
    })
    const { goodsType, goodsCategoryCode } = last(shop, '/StoreList')
    expect(goodsType).toBe('1')
    // The filter is still set to type 1. A scanned code is looked up without the type, while the
    // chosen category goes along unchanged.
    await shop.scans('6900100050000')
    await expect(page.getByRole('heading', { name: '草甘膦水剂' })).toBeVisible()
    expect(last(shop, '/StoreList')).toMatchObject({ goodsType: '', goodsCategoryCode })
  })
})

test('the picker keeps levels apart, and pages on over goods that the store may not send back', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('jinhuo_wyth_ddsp')
  // Three bottles at 8 make 24.00; with one piece at 1,650.00, set below, the cart comes to
  // 1,674.00.
  await editLine(page, '草甘膦水剂', { 数量: '3', 退货价: '8' })
  // From here on the plus button counts pieces of the larger package. That must become a second
  // line and not raise the three bottles.
  await page.getByLabel('草甘膦水剂选择包装').click()
  await page.getByText('*10箱/件').click()
  await page.getByLabel('增加草甘膦水剂').click()
  await page.reload()
  await expect(line(page, '草甘膦水剂').locator('output')).toHaveText('3')
  await search(shop, '尿素')
  await expect(line(page, '草甘膦水剂')).toHaveCount(0)
  await button(page, /^查看购物车/).click()
  const cart = page.getByRole('dialog', { name: '商品清单' })
  await cart.getByRole('button', { name: '编辑' }).last().click()
  await retype(page, { 退货价: '1650' })
  await cart.getByRole('button', { name: '下一步' }).click()
  expect(await shop.stored('categorytuihuo')).toMatchObject([
    { id: '1000', quantity: '3', costPrice: 8, oldPrice: '8.5', packageUnit: '瓶' },
    { id: '1002', quantity: '1', costPrice: 1650, oldPrice: '1700', packageUnit: '件' },
  ])

  await shop.store({ menuAllList: [] })
  // Marks all goods of the first page as ones that may not be returned. Nothing of that page can
  // be shown then, so the picker has to fetch the next by itself instead of ending with an empty
  // list.
  await page.route('**/GoodsStock/StoreList', async route => {
    const json = await (await route.fetch()).json()
    for (const row of json.data) row.isZeroPriceGoods = route.request().postDataJSON().pageIndex === 1
    await route.fulfill({ json })
  })
  await page.goBack()
  await told(page, '吡虫啉可湿性粉剂')
  await expect(line(page, '草甘膦水剂')).toHaveCount(0)
  await page.unrouteAll({ behavior: 'ignoreErrors' })

  // Opening another page and coming back makes the picker start anew, and the cart must be
  // restored from what was stored.
  await shop.open('jinhuo_wyjh_xzhp')
  await page.goBack()
  await expect(button(page, /^查看购物车/)).toContainText('￥1,674.00')
  for (const left of ['2', '1']) {
    await page.getByLabel('减少草甘膦水剂').click()
    await expect(line(page, '草甘膦水剂').locator('output')).toHaveText(left)
  }
  // The last bottle goes and takes its line with it. After the reload the goods are shown by the
  // line that is left, one piece at 1,650.00.
  await page.getByLabel('减少草甘膦水剂').click()
  await page.reload()
  await expect(line(page, '草甘膦水剂')).toContainText('1,650.00元')
  await expect(line(page, '草甘膦水剂').locator('output')).toHaveText('1')
  await goBack(page)
  await button(page, '放弃').click()
  await expect(page).toHaveURL(/#\/index$/)
  expect(await shop.stored('categorytuihuo')).toBeNull()
})

test('goods whose cost is not known do not go back for nothing', async ({ shop, page }) => {
  await page.route('**/GoodsStock/StoreList', async route => {
    const json = await (await route.fetch()).json()
    for (const row of json.data) row.costPrice = null
    await route.fulfill({ json })
  })
  await shop.signIn()
  await shop.open('jinhuo_wyth_ddsp')
  await page.getByLabel('增加草甘膦水剂').click()
  // Confirms without typing a price: an unknown cost must lead to a refusal, not to a return at
  // zero.
  await retype(page, {})
  await told(page, '请输入正确的商品价格!')
  await retype(page, { 退货价: '8' })
  await answerDialog(page, '当前退货价大于商品成交价')
  await page.getByLabel('增加草甘膦水剂').click()
  // The second tap takes over the price accepted before, without asking again: 2 × 8 = 16.00.
  await expect(button(page, /^查看购物车/)).toContainText('￥16.00')
})

test('a return needs a supplier and lines, and one in doubt is sent again only after a question', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('jinhuo_wyth')
  await button(page, '生成退货单').click()
  await told(page, '请选择供应商')
  await button(page, '确定').click()
  await page.getByText('请选择').first().click()
  await page.getByText('禾丰种业').click()
  await button(page, '生成退货单').click()
  await told(page, '请选择退货商品')
  await button(page, '添加商品').click()
  await page.getByLabel('增加草甘膦水剂').click()
  // The reload shows that the picker keeps its lines on its own, even before they are handed to
  // the order.
  await page.reload()
  await expect(line(page, '草甘膦水剂').locator('output')).toHaveText('1')
  await page.goBack()
  // The order has taken nothing over from a picker that was left.
  await button(page, '生成退货单').click()
  await told(page, '请选择退货商品')
  await button(page, '添加商品').click()
  await page.getByLabel('增加草甘膦水剂').click()
  // It must be 1 and not 2, as the visit that was broken off above has left nothing behind.
  await expect(line(page, '草甘膦水剂').locator('output')).toHaveText('1')
  await button(page, '下一步').click()
  // The answer gets lost, so the return may be booked already. A second attempt has to ask first,
  // and since that is declined, one request is all that was sent.
  await shop.control('fault', { path: 'OrderPurchaseReturn/Add', kind: 'loseAnswer' })
  await button(page, '生成退货单').click()
  await told(page, '退货单可能已经成功')
  await button(page, '确定').click()
  await button(page, '生成退货单').click()
  await told(page, '再次提交可能重复记账')
  await button(page, '取消').click()
  expect(shop.sent('/OrderPurchaseReturn/Add')).toHaveLength(1)

  // The device has slept, and counted no time.
  await page.route('**/GetServerTime', route => route.fulfill({ json: { code: 1, data: '2031-05-06 07:08:09' } }))
  // Becoming visible makes the page ask the server for its time again, and the document time
  // follows the answer.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(documentTime(page)).toContainText('2031-05-06 07:08')
  // A return may be dated a month back, by the server's clock.
  await documentTime(page).click()
  // A month back from May 2031 is still in 2031, so that year is the only one offered.
  await expect(page.locator('.adm-picker-view-column').first()).toHaveText(/^2031年\D*$/)
  await press(page, '取消')
  // It wakes before its network does.
  await page.route('**/GetServerTime', route => route.abort())
  const failed = page.waitForEvent('requestfailed')
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await failed
  // Read after the request has failed. The time must go on running from the server's last answer
  // and not fall back to the device's clock; the steps since 07:08:09 have to fit into that
  // minute.
  const then = await documentTime(page).innerText()
  await expect(documentTime(page)).not.toHaveText(then)
  await expect(documentTime(page)).toContainText('2031-05-06 07:08')

  await button(page, '关闭').click()
  await button(page, '放弃').click()
  await expect(page).toHaveURL(/#\/index$/)
  expect([await shop.stored('categorytuihuo'), await shop.stored('thgystext')]).toEqual([null, null])
})

test('lines that were deleted on a look back into the picker are gone when that is left', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('jinhuo_wyth_ddsp')
  await page.getByLabel('增加草甘膦水剂').click()
  await button(page, '下一步').click()
  await page.getByText('禾丰种业').click()
  await button(page, '添加商品').click()
  // Takes away the only line. Leaving the picker then goes straight to the start page, with no
  // question about giving up an order.
  await page.getByLabel('减少草甘膦水剂').click()
  await goBack(page)
  await expect(page).toHaveURL(/#\/index$/)
  await shop.open('jinhuo_wyth_ddsp')
  await told(page, '当前库存')
  await expect(button(page, '下一步')).toBeDisabled()
})

test('the tour leads through a return to a supplier and both ways of cancelling a purchase', async ({ shop, page }) => {
  await page.route('**/GoodsStockTempMessage', route => route.fulfill({ json: { code: 1, data: false } }))
  await shop.signIn()
  await button(page, '开始').click()
  await expect(page.locator('.entry')).toHaveCount(10)
  // Each row holds the entry of the tour, the taps in order, and the word in the closing message.
  // The two cancellations differ in their way: straight from the list, or through the page of the
  // purchase.
  for (const [task, taps, done] of [
    ['进货-退货', ['我要退货', '增加test_product', '下一步', 'test_person', '生成退货单'], '退货'],
    ['进货-撤销订单', ['进货单据', '撤销订单', '确定'], '撤销单据'],
    ['进货-撤销订单', ['进货单据', 'test_person', '撤销订单', '确定'], '撤销单据'],
  ] as const) {
    await page.getByText(task).click()
    await page.getByRole('button', { name: '我要进货' }).click()
    for (const tap of taps) await (tap === 'test_person' ? page.getByText(tap) : button(page, tap)).click()
    await told(page, `恭喜你完成${done}任务,是否继续?`)
    await button(page, '确认').click()
    await expect(page).toHaveURL(/#\/guideContent$/)
  }
  // The tour works with made-up goods and persons, so none of its steps may reach the real lists
  // or bookings.
  expect(['/OrderPurchase/List', '/StoreList', '/Cancel', '/OrderPurchaseReturn/Add'].flatMap(shop.sent)).toEqual([])
})
