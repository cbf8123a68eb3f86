/*
 * Drives returns, a transfer, a request and a distribution from the pickers over the order page to
 * the placed order, and in part on to the other side's answer. Each scenario signs in before it
 * opens a page, and what one page leaves in the browser's store or the ledger is what the next one
 * works on. Results are read in several places: the page, the request that was sent, the printed
 * receipt and the ledger. Faults and changed answers are set up before the step that is to meet
 * them.
 */
import { editLine, last, line, retype } from '../documents/documents'
import { answerDialog, button, plus, press, search, told } from '../screen'
import { expect, test } from '../shop'
import { answerForm, card, deal, fact, form, HEAD, pressOnCard, stockOf, WHOLESALER } from './orders'
import { isPlaced, take } from './trade'

test.use({ device: 'phone' })

test('goods of the second warehouse go back to a direct supplier, who confirms and receives them', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // A retail sale is left half entered on purpose: the return that follows must not touch it,
  // which the end of the scenario checks.
  await shop.open('xiaoshou_lingshou_xzhp')
  await plus(page, '草甘膦水剂').click()
  // The rows' own ids tell them apart within one answer only.
  await page.route('**/GoodsStock/StoreList', async route => {
    const answer = await (await route.fetch()).json()
    // Each id becomes the row's place in its answer, '0', '1' and so on, so the same id names
    // other goods after the next search. A cart that matched goods by this id would mix up the two
    // goods picked here before and after a search.
    answer.data.forEach((row: { id: string }, place: number) => {
      row.id = String(place)
    })
    await route.fulfill({ json: answer })
  })
  await shop.open('onlineReturn')
  await page.getByText('门店仓【默认】').click()
  await form(page).getByText('东街仓库').click()
  await answerForm(page)
  await told(page, '当前库存：30瓶')
  // The second warehouse holds 30 bottles, so 31 is the first whole number to be refused; the form
  // stays open for the next values.
  await editLine(page, '草甘膦水剂', { 数量: '31' })
  await told(page, '数量不能大于商品库存')
  // The return price of 9 lies above the 8.5 that the goods were bought for, which is asked about
  // but allowed.
  await retype(page, { 数量: '2', 退货价: '9' })
  await answerDialog(page, '当前退货价大于商品成交价')
  await search(page, '乙草胺')
  await expect(line(page, '草甘膦水剂')).toBeHidden()
  await page.getByLabel('乙草胺乳油选择包装').click()
  await page.getByText('40瓶/箱').click()
  await plus(page, '乙草胺乳油').click()
  // The goods list must be asked for with the chosen warehouse, or the stock shown would be that
  // of another one.
  expect(last(shop, '/StoreList')).toMatchObject({ wareHouseId: 'ck-2', pageSize: 1999, goodsCategoryCode: '' })
  await press(page, '下一步')
  // The supplier is searched by a person's name, while the line that is then chosen shows the
  // firm.
  await page.getByPlaceholder('输入供应商名称').fill('顾海峰')
  await page.getByText('苏南农资配送中心').click()
  await page.getByText('账户预留').click()

  // A scan on the order page adds a third goods and leads through 下一步 again. Supplier, warehouse
  // and refund chosen before it must survive, as the request below still carries them.
  await shop.scans('6900101070000')
  await retype(page, { 数量: '1' })
  await press(page, '下一步')
  await told(page, '已选择商品(3种)')
  await editLine(page, '草甘膦水剂', { 退货数量: '3' })
  await page.getByRole('switch', { name: '打印小票' }).click()
  // The refusal meets the first press only; the second sends the return again, so a refused
  // document must stay as it was entered.
  await shop.control('fault', { path: 'OnlineReturn', kind: 'refuse', msg: '对方暂停退货' })
  await press(page, '生成退货单')
  await told(page, '对方暂停退货')
  await press(page, '生成退货单')
  await isPlaced(page)
  const sent = { isGift: false, goodsSort: 0 }
  // toEqual fixes the whole body, so an unexpected field fails too. The total uses the return
  // prices: 3 × 9 + 208 + 22 = 257, while goodsPrice keeps the 8.5 of the purchase.
  expect(last(shop, '/Wholesale/OnlineReturn')).toEqual({
    totalAmount: 257,
    actualAmount: 257,
    storeSupplierId: 's-6',
    refundMethod: 2,
    returnGoods: [
      { ...sent, goodsId: '1000', quantity: 3, goodsPrice: 8.5, goodsReturnPrice: 9 },
      { ...sent, goodsId: '1021', quantity: 1, goodsPrice: 208, goodsReturnPrice: 208 },
      { ...sent, goodsId: '1010', quantity: 1, goodsPrice: 22, goodsReturnPrice: 22 },
    ],
    wareHouseId: 'ck-2',
    remark: '',
    orderTime: expect.stringMatching(/:\d\d\.\d{1,3}$/),
  })
  // Printing may end after the page has moved on, hence the poll. The list has one entry, so the
  // refused press must not have printed a receipt.
  await expect.poll(shop.printed).toEqual([expect.stringMatching(/DD\d+.*苏南农资配送中心.*257.00.*退账户/s)])
  // A placed return must leave nothing under its own keys, while the cart of the retail sale
  // stays.
  expect(await shop.stored('categorytuihuo')).toBeNull()
  expect(await shop.stored('thgystext')).toBeNull()
  // The sale that waited meanwhile.
  expect(await shop.stored('xs_ls_gwc')).toMatchObject([{ goodsName: '草甘膦水剂' }])

  const [order] = (await shop.ledger()).onlineOrders
  // The order has to be moved on before the page opens, so that its card offers 发货.
  await shop.control('nextOrderStep', order)
  await shop.open('orderErp')
  await pressOnCard(page, '苏南', '发货')
  await answerDialog(page, '是否发货？', '是')
  await expect(card(page, '苏南')).toContainText('已发货')
  expect(shop.sent('/Wholesale/OnLineDispose')).toEqual([{ orderId: order.id }])

  await shop.signIn('directSupplier')
  await shop.open(`onlineOrderDetail?id=${order.id}`)
  await press(page, '收货')
  await answerDialog(page, '请确认是否收货？', '是')
  await expect(fact(page, '订单状态')).toHaveText('已完成')
  // The three bottles leave the store's second warehouse, 30 − 3 = 27, and are booked at the
  // supplier under its own goods id.
  expect([await stockOf(shop, '1000', 'ck-2'), await stockOf(shop, 'p-3-1000', 'ck-p-3')]).toEqual([27, 603])
})

test('a branch that sees no prices passes goods to another, which the head has to give them first', async ({
  shop,
  page,
}) => {
  // A negated check passes at once on a page that is still empty, so something of the page has to
  // be awaited before it.
  const noPrices = () => expect(page.locator('body')).not.toContainText(/元|￥/)
  await shop.control('franchise')
  await shop.signIn('branch')
  await shop.open('applyDepoly')
  await line(page, '草甘膦水剂').getByText('草甘膦水剂').click()
  await expect(form(page)).toBeVisible()
  await noPrices()
  await retype(page, { 数量: '4' })
  await press(page, '下一步')
  await told(page, '请选择接收连锁店')
  await button(page, /^调货至/).click()
  // Given a list, toHaveText also fixes the number of options: neither the head nor the branch
  // itself may be offered.
  await expect(page.locator('.option-sheet button')).toHaveText(['春生农资店黄湖加盟店'])
  await press(page, '春生农资店黄湖加盟店')
  await press(page, '下一步')
  await told(page, '总数量：4 件')
  await noPrices()
  await page.getByRole('switch', { name: '打印小票' }).click()
  await press(page, '生成调货单')
  await isPlaced(page)
  // Hidden prices are still reckoned with: 4 × 8.50 = 34 is sent, though the page shows no amount.
  expect(last(shop, '/OnLineTransferGoods')).toMatchObject({
    totalAmount: 34,
    storeSupplierId: '',
    toSourceStoreId: 'store-3',
    toSourcePhone: '13800000004',
  })
  // After the count of 4 come three masked columns, and both totals are masked as well; the s flag
  // lets the dots run across the receipt's lines.
  const withoutPrices = /调货小票.*黄湖加盟店.*草甘膦水剂\S+ 4( \*{4}){3}\n.*总额（元）：\*{4}\n实退金额：\*{4}\n/s
  await expect.poll(shop.printed).toEqual([expect.stringMatching(withoutPrices)])

  await shop.signIn()
  await shop.open('orderErp')
  await shop.control('fault', { path: 'GetOnelineGoodsInfoById', kind: 'refuse', msg: '商品读取失败' })
  // The first round meets the refused reading of the goods and the second succeeds. The same
  // question must come again, and just one MoreGoodsAdd may result from both rounds.
  for (const outcome of ['商品读取失败', '已接订单']) {
    await pressOnCard(page, '黄湖加盟店', '确认调货')
    await answerDialog(page, '需同步商品：草甘膦水剂（500.00毫升/瓶）。', '同步商品并调货')
    await told(page, outcome)
  }
  expect(shop.sent('/MoreGoodsAdd')).toHaveLength(1)
  expect(last(shop, '/onlineDispose')).toMatchObject({ disNum: '1' })

  await shop.signIn('branch')
  await shop.open('orderErp')
  await pressOnCard(page, '黄湖加盟店', '发货')
  await answerDialog(page, '是否发货？', '是')
  await answerDialog(page, '是否短信通知对方？', '是')
  await told(page, '已发货')
  // The number to be notified is the one that the transfer was sent with as toSourcePhone.
  expect(last(shop, '/OnlineOrderSend')).toMatchObject({ oppositePhone: '13800000004' })
})

test('a document hides its prices from a store without the right, whatever its address says', async ({
  shop,
  page,
}) => {
  await shop.signIn('branch')
  await shop.open('onlinePurchase?supplier=p-1')
  await take(page, '草甘膦水剂', 2)
  await press(page, '下一步')
  // Changing the hash leaves the app loaded and takes away just the flag in the address, with the
  // & before it: '?a=1&hiddenPrice=true' becomes '?a=1'. Prices must stay hidden even so.
  await page.evaluate(() => {
    location.hash = location.hash.replace(/&?hiddenPrice=true/, '')
  })
  await told(page, '合计数量2件')
  await press(page, '生成采购单')
  await isPlaced(page)
  const [order] = (await shop.ledger()).onlineOrders
  await shop.open(`onlineOrderDetail?id=${order.id}`)
  await told(page, '草甘膦水剂')
  // 17.00 is the total of 2 bottles at 8.50. The goods' name is awaited first, since this check
  // would pass on an empty page.
  await expect(page.locator('body')).not.toContainText(/￥|8\.50|17\.00/)
})

test('a document shows its prices, though it was opened before the rights of the store had come', async ({
  shop,
  page,
}) => {
  // Has to be called before a page is opened, and anew for each opening that is to miss the
  // rights.
  const lateRights = () => shop.control('fault', { path: 'Member/GetAll', kind: 'lose' })
  await shop.signIn()
  await lateRights()
  await shop.open('onlineReturn')
  await plus(page, '草甘膦水剂').click()
  await press(page, '下一步')
  await page.getByText('苏南农资配送中心').click()
  await told(page, '退货总金额')
  await page.getByRole('switch', { name: '打印小票' }).click()
  // Replaces one function of the object in the page that stands, so it must run after the page is
  // opened.
  const setPrinter = (isReady: boolean) =>
    page.evaluate(ready => Object.assign(window.VideZu!, { openBlueTooth: () => ready }), isReady)
  await setPrinter(false)
  await press(page, '生成退货单')
  // 返回 keeps the document, and the next press, with the printer ready, places it. The single
  // receipt expected below shows that the first press printed nothing.
  await answerDialog(page, '蓝牙打印机未就绪', '返回')
  await setPrinter(true)
  await press(page, '生成退货单')
  await isPlaced(page)
  await expect.poll(shop.printed).toEqual([expect.stringMatching(/苏南农资配送中心.*草甘膦水剂\S+ 1 8\.50 /s)])

  // The distribution is put into the ledger directly, without a picker. Its 2 bottles at 8.50 make
  // the 17.00 元 that the form must show.
  await deal(shop, { kind: 'distribution', by: WHOLESALER, with: HEAD, goods: { 1000: 2 } })
  await lateRights()
  await shop.open('orderErp')
  await pressOnCard(page, '浙北', '进货')
  await expect(form(page)).toContainText('17.00 元')
  await answerForm(page, '取消')
  await card(page, '苏南').click()
  await told(page, '8.50 元/瓶')
})

test('a return that was left at its order page is not gone on with from the menu', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('onlineReturn')
  await plus(page, '草甘膦水剂').click()
  await press(page, '下一步')
  await page.getByText('浙北农资批发部').click()
  await told(page, '已选择商品(1种)')
  // Opening the picker anew must start an empty return, while the reload further down must keep
  // the one just begun.
  await shop.open('onlineReturn')
  await plus(page, '吡虫啉可湿性粉剂').click()
  await expect(line(page, '草甘膦水剂').locator('output')).toBeHidden()
  await page.reload()
  // The new goods is awaited first: until the rows are back, the check that the old one has no
  // count would pass by itself.
  await expect(line(page, '吡虫啉可湿性粉剂').locator('output')).toHaveText('1')
  await expect(line(page, '草甘膦水剂').locator('output')).toBeHidden()
})

test.describe('on a terminal', () => {
  // Overrides the phone set for the scenarios above.
  test.use({ device: 'desktopTerminal' })

  test('a return is printed by the built-in printer, whether Bluetooth is on or not', async ({ shop, page }) => {
    await shop.signIn()
    await shop.open('onlineReturn')
    await plus(page, '草甘膦水剂').click()
    await press(page, '下一步')
    await page.getByText('苏南农资配送中心').click()
    // On the phone the same answer raises the question about the Bluetooth printer; here the order
    // must go through without it.
    await page.evaluate(() => Object.assign(window.VideZu!, { openBlueTooth: () => false }))
    // The switch is on from the start, so a click as in the phone scenarios would turn printing
    // off.
    await expect(page.getByRole('switch', { name: '打印小票' })).toBeChecked()
    await press(page, '生成退货单')
    await isPlaced(page)
    await expect.poll(shop.printed).toEqual([expect.stringContaining('苏南农资配送中心')])
  })
})
