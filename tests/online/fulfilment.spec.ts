/*
 * Takes online orders between stores, and from farmers, through their steps: accepting, settling,
 * shipping, delivering, receiving and cancelling. A test places its order through the shop's
 * controls, signs in as one of the parties and works on the order's card or detail page, sometimes
 * changing sides halfway. Refused requests, lost answers and steps taken elsewhere are mixed in.
 * Stock figures per warehouse, read from the demo ledger, then show that goods moved once and into
 * the right place.
 */
import { last, line } from '../documents/documents'
import { answerDialog, button, field, narrow, plus, press, told } from '../screen'
import { expect, test } from '../shop'
import {
  answerForm,
  card,
  DIRECT_SUPPLIER,
  deal,
  fact,
  footButtons,
  form,
  HEAD,
  pressOnCard,
  stockOf,
  WHOLESALER,
} from './orders'

test('a request is trimmed, sold with a discount, shipped and received', async ({ shop, page }) => {
  // Nine at 8.50 and one at 22.00 make the 98.50 that the supplier sees first.
  const { id } = await deal(shop, { kind: 'request', by: HEAD, with: WHOLESALER, goods: { 1000: 9, 1010: 1 } })
  await shop.signIn('wholesaler')
  await shop.open('orderErp')
  await told(page, '98.50')
  await card(page, '春生农资店').getByText('春生农资店').click()
  // The change of quantity is refused by the server, so the count must stay at 9. The same tap
  // made again goes through, which shows that the fault hits one request only.
  await shop.control('fault', { path: 'ModifyOldOrder', kind: 'refuse', msg: '暂时不能修改' })
  await plus(page, '草甘膦水剂').click()
  await told(page, '暂时不能修改')
  await expect(line(page, '草甘膦水剂').locator('output')).toHaveText('9')
  await plus(page, '草甘膦水剂').click()
  await expect(line(page, '草甘膦水剂').locator('output')).toHaveText('10')
  await page.getByLabel('减少草铵膦可溶液剂').click()
  await answerDialog(page, '确定要删除商品？', '是')
  await expect(line(page, '草铵膦')).toBeHidden()
  await told(page, '商品列表 (2 种 )')

  await press(page, '销售')
  await field(page, '优惠金额').fill('999')
  // The discount cannot exceed the order: 10 × 8.50 = 85 is left after the other line was removed,
  // so 999 is cut to 85.
  await expect(field(page, '优惠金额')).toHaveValue('85')
  await field(page, '优惠金额').fill('5')
  await expect(form(page)).toContainText('85.00 元，改为 80.00 元')
  await field(page, '实付金额').fill('50')
  // 85 less 5 is 80, and 50 paid now leaves a debt of 30.
  await expect(form(page)).toContainText('欠款：30.00')
  await shop.control('fault', { path: 'AddOnlineOrderSale', kind: 'refuse', msg: '请稍后再结算' })
  await press(page, '确定')
  await told(page, '请稍后再结算')
  await answerForm(page)
  const [refused, booked] = shop.sent('/AddOnlineOrderSale')
  // A refused settlement is sent again under a new id, so the server cannot take it for the
  // refused one.
  expect(booked.id).not.toBe(refused.id)
  // The removed line is still sent, with quantity 0, next to the ten that are sold. The debt is
  // negative here.
  expect(booked).toMatchObject({
    onlineOrderId: id,
    memberAmount: 85,
    payAmount: 80,
    uppaidAmount: -30,
    saleGoods: [{ goodsId: 'p-1-1000', quantity: 10, wareHouseId: 'ck-p-1' }, { quantity: 0 }],
  })

  await press(page, '发货')
  await answerDialog(page, '是否发货？', '是')
  await answerDialog(page, '是否短信通知对方？', '否')
  await expect(fact(page, '订单状态')).toHaveText('已发货')
  expect(last(shop, '/OnlineOrderSend')).toEqual({ onlineOrderId: id, oppositePhone: '13800000001', isSms: false })

  await shop.signIn()
  await shop.open('orderErp')
  await pressOnCard(page, '浙北农资批发部', '收货')
  await answerDialog(page, '是否收货？入库仓库：门店仓', '是')
  await card(page, '已完成').getByText('浙北农资批发部').click()
  for (const label of ['生成订单时间', '确认订单时间', '发货时间', '收货时间'])
    await expect(fact(page, label)).toContainText(':')
  await expect(footButtons(page)).toHaveCount(0)
  // Ten bottles change hands: the buyer goes from 60 to 70 and the supplier's warehouse is down to
  // 590.
  expect([await stockOf(shop, '1000', 'ck-1'), await stockOf(shop, 'p-1-1000', 'ck-p-1')]).toEqual([70, 590])
  // The buyer's own books show the same debt of 30 towards the supplier that the sale left open.
  expect((await shop.ledger()).suppliers.find(supplier => supplier.id === 's-1')?.accountAmount).toBe(-30)
})

test('an order is cancelled with a reason, and a step that comes too late changes nothing', async ({ shop, page }) => {
  const first = await deal(shop, { kind: 'distribution', by: WHOLESALER, with: HEAD, goods: { 1000: 2 } })
  const second = await deal(shop, { kind: 'request', by: HEAD, with: DIRECT_SUPPLIER, goods: { 1010: 2 } })
  await shop.signIn()
  // A server need not name the store that got an order.
  await page.route('**/OrderOnline/Search', async route =>
    route.fulfill({ body: (await (await route.fetch()).text()).replace(/targetStoreName/g, 'unnamed') }),
  )
  await shop.open('orderErp')
  await pressOnCard(page, '浙北', '进货')
  await told(page, '进货结算')
  // The order moves on at the server while the settlement form is open, so confirming it comes too
  // late.
  await shop.control('nextOrderStep', first)
  await press(page, '确定')
  await told(page, '订单状态已变化')
  await answerForm(page, '取消')
  // The card still offers the old step after the form is closed. Pressing it again must notice the
  // new state, close the form and take the button away.
  await pressOnCard(page, '浙北', '进货')
  await told(page, '订单状态已变化：已接订单')
  await expect(form(page)).toBeHidden()
  await expect(card(page, '浙北').getByRole('button', { name: '进货' })).toBeHidden()
  // Two bottles on top of 60: they came in with the step taken at the server, and the late
  // attempts added none.
  expect(await stockOf(shop, '1000', 'ck-1')).toBe(62)

  await pressOnCard(page, '苏南', '撤销订单')
  await page.getByPlaceholder('是否撤销该订单？').fill('订错了')
  await answerForm(page, '是')
  await expect(card(page, '苏南')).toContainText('已取消')
  // Exactly one cancellation is sent, with the order's own time and the typed reason.
  expect(shop.sent('/Wholesale/Cancel')).toEqual([
    { onlineOrderId: second.id, orderTime: second.time, refundMethod: '1', remark: '订错了' },
  ])

  await page.getByRole('button', { name: /^状态/ }).click()
  await press(page, '已取消')
  await expect(card(page, '浙北')).toBeHidden()
  await narrow(page, () => page.getByRole('radiogroup').getByText('配货').click())
  // Polling waits for the search that carries both filters, as each choice may send one of its
  // own.
  await expect.poll(() => last(shop, '/Search')).toMatchObject({ orderChannel: 1, orderState: '5', orderType: '-1' })

  // The supplier is the other party of the cancelled order and must be able to read the reason
  // too.
  await shop.signIn('directSupplier')
  await shop.open(`onlineOrderDetail?id=${second.id}`)
  await expect(fact(page, '取消原因')).toHaveText('订错了')
})

test('a settlement whose answer is lost is booked once, and a direct link asks for the warehouse', async ({
  shop,
  page,
}) => {
  await deal(shop, { kind: 'distribution', by: WHOLESALER, with: HEAD, goods: { 1000: 2 } })
  const linked = await deal(shop, { kind: 'request', by: HEAD, with: DIRECT_SUPPLIER, goods: { 1010: 2 } })
  // Two steps bring the order to the point where the buyer can receive it.
  await shop.control('nextOrderStep', linked)
  await shop.control('nextOrderStep', linked)
  await shop.signIn()
  await shop.open('orderErp')
  // The settlement reaches the books but its answer does not reach the page, so the page can only
  // say that it may have succeeded. Confirming again must end at 62 bottles, not 64.
  await shop.control('fault', { path: 'AddOnlineOrderPurchase', kind: 'loseAnswer' })
  await pressOnCard(page, '浙北', '进货')
  await press(page, '确定')
  await answerDialog(page, '可能已经成功')
  await answerForm(page)
  expect(await stockOf(shop, '1000', 'ck-1')).toBe(62)

  await pressOnCard(page, '苏南', '收货')
  await form(page).getByText('冷藏间').click()
  await answerForm(page)
  await expect(card(page, '苏南')).toContainText('已完成')
  // The goods go to the warehouse picked in the form, not to the default one, and the stock of
  // ck-3 below confirms it.
  expect(shop.sent('/Wholesale/OnlineOrderRecive')).toEqual([{ OnlineOrderId: linked.id, WarehouseId: 'ck-3' }])
  expect(await stockOf(shop, '1010', 'ck-3')).toBe(2)
})

test('the store that gets a distribution is told by SMS that it is on its way', async ({ shop, page }) => {
  const placed = await deal(shop, { kind: 'distribution', by: HEAD, with: 'p-6', goods: { 1000: 2 } })
  // One step ahead, the order is accepted and waits to be shipped.
  await shop.control('nextOrderStep', placed)
  await shop.signIn()
  await shop.open('orderErp')
  await pressOnCard(page, '瓶窑', '发货')
  await answerDialog(page, '是否发货？', '是')
  await answerDialog(page, '是否短信通知对方？', '是')
  await expect(card(page, '瓶窑')).toContainText('已发货')
  // This is the counterpart to the shipment declined by SMS in the first test: the flag follows
  // the answer, and the phone is that of the receiving store.
  expect(last(shop, '/OnlineOrderSend')).toMatchObject({ oppositePhone: '13700000006', isSms: true })
})

test('after a lost settlement the next order is not taken for it', async ({ shop, page }) => {
  // Two separate orders of two bottles each, told apart on their cards by the goods they hold.
  for (const goods of ['1000', '1010'])
    await deal(shop, { kind: 'distribution', by: WHOLESALER, with: HEAD, goods: { [goods]: 2 } })
  await shop.signIn()
  await shop.open('orderErp')
  // Here the request itself is lost, so nothing is booked although the page cannot tell.
  await shop.control('fault', { path: 'AddOnlineOrderPurchase', kind: 'lose' })
  await pressOnCard(page, '草甘膦', '进货')
  await press(page, '确定')
  await answerDialog(page, '可能已经成功')
  await answerForm(page, '取消')
  // The other order is settled first on purpose. If the page still held on to the lost settlement,
  // it could count this one as that one; both warehouses figures at 62 show that each order was
  // booked once.
  for (const name of ['草铵膦', '草甘膦']) {
    await pressOnCard(page, name, '进货')
    await answerForm(page)
  }
  expect([await stockOf(shop, '1000', 'ck-1'), await stockOf(shop, '1010', 'ck-1')]).toEqual([62, 62])
})

test('nothing is booked without a warehouse, and a direct link is settled into the chosen one', async ({
  shop,
  page,
}) => {
  const { id } = await deal(shop, { kind: 'distribution', by: WHOLESALER, with: HEAD, goods: { 1000: 2 } })
  await shop.signIn()
  // An empty list of warehouses must lead to the page where one can be added, before any
  // settlement form is filled in.
  await page.route('**/WareHouse/GetAll', route => route.fulfill({ json: { code: 1, data: [] } }))
  await shop.open('orderErp')
  await pressOnCard(page, '浙北', '进货')
  await answerDialog(page, '您还未配置您的仓库，请去添加仓库', '是')
  await expect(page).toHaveURL(/wodecangku/)
  await page.unroute('**/WareHouse/GetAll')

  // No direct supplier of the demo world distributes.
  await page.route('**/OrderOnline/GetbyId', async route => {
    const answer = await (await route.fetch()).json()
    await route.fulfill({ json: { ...answer, data: { ...answer.data, sourcePlatform: 51 } } })
  })
  await shop.open(`onlineOrderDetail?id=${id}`)
  await button(page, /门店仓/).click()
  await form(page).getByText('东街仓库').click()
  await answerForm(page)
  await press(page, '进货')
  await answerForm(page)
  await expect(fact(page, '订单状态')).toHaveText('已接订单')
  expect(shop.sent('/Wholesale/Accept')).toHaveLength(1)
  // The two bottles go to the chosen warehouse, from 30 to 32, and the default one stays at 60.
  expect([await stockOf(shop, '1000', 'ck-1'), await stockOf(shop, '1000', 'ck-2')]).toEqual([60, 32])
})

test('at a counter, a long list of goods leaves the head of its document in sight', async ({ shop, page }) => {
  const goods = Object.fromEntries([1000, 1010, 1020, 1030, 1040, 1050, 1060, 1070].map(id => [id, 1]))
  const { id } = await shop.control('farmerOrders', { memberId: 'm-1', goods })
  await page.setViewportSize({ width: 1366, height: 768 })
  await shop.signIn()
  await shop.open(`onlineOrderDetailForPeripheySale?id=${id}`)
  // The stock figure is awaited first, so the position is checked with the list of eight goods
  // already on the page.
  await told(page, '库存数量')
  await expect(fact(page, '仓库选择')).toBeInViewport()
})

test("a farmer's order is shipped, delivered by its courier and sold from the second warehouse", async ({
  shop,
  page,
}) => {
  // The remark contains markup, which must appear on the detail page letter by letter. If it were
  // parsed as HTML, the text compared below would lack the tag.
  const remark = '<img src=x onerror=alert(1)>放门口'
  const wish = { memberId: 'm-1', goods: { 1000: 2 }, isDelivered: true, isPaidOnline: true, remark }
  const { id } = await shop.control('farmerOrders', wish)
  await shop.signIn()
  await shop.open('orderFammer')
  await pressOnCard(page, '陈大山', '确认订单')
  await answerDialog(page, '请先核实订单商品信息', '是')
  await pressOnCard(page, '陈大山', '配送单')
  await told(page, '该订单还没有配送单')

  // The order opens wherever no button is, close as they are.
  await shop.open('orderFammer')
  await card(page, '陈大山')
    .getByText(/^\d{4}-/)
    .click({ position: { x: 140, y: 15 } })
  await expect(fact(page, '备注')).toHaveText(remark)
  // The list of texts fixes both the number and the order of the buttons, so an extra step offered
  // too early would fail. Selling appears only after shipping.
  await expect(footButtons(page)).toHaveText(['撤销订单', '发货'])
  await expect(fact(page, '仓库选择')).toBeHidden()
  await press(page, '发货')
  await answerDialog(page, '确定发货？', '是')
  await expect(footButtons(page)).toHaveText(['撤销订单', '销售'])
  expect(last(shop, '/onLineDispose')).toEqual({ onlineOrderId: id, disNum: 2 })
  await shop.open('orderFammer')
  await pressOnCard(page, '陈大山', '配送员')
  await form(page).getByText('李小燕').click()
  await answerForm(page)
  // The assignment is followed in the ledger by polling, because the courier signs in next and
  // needs the delivery to exist.
  await expect.poll(async () => (await shop.ledger()).deliveries).toHaveLength(1)

  await shop.signIn('clerk')
  await shop.open(`shoppingDocumentsDetail?id=${id}&isBtnShow=false`)
  await expect(fact(page, '配送状态')).toHaveText('派单中')
  // The address asks for no buttons, so the same delivery is shown for reading only; the courier
  // works from the list instead.
  await expect(footButtons(page)).toHaveCount(0)
  await shop.open('shoppingDocuments')
  await card(page, '陈大山').click()
  // Each button appears as the step before it is done, so the three have to be pressed in this
  // order.
  for (const step of ['接单', '配送', '送达']) await press(page, step)
  await expect(fact(page, '配送状态')).toHaveText('已送达')

  await shop.signIn()
  await shop.open('orderFammer')
  await pressOnCard(page, '陈大山', '销售')
  await told(page, '库存数量：60瓶')
  await button(page, /门店仓/).click()
  await form(page).getByText('东街仓库').click()
  await answerForm(page)
  // The stock shown must follow the chosen warehouse, from 60 to 30, before the sale is made.
  await told(page, '库存数量：30瓶')
  await press(page, '销售')
  await told(page, '当前订单已线上支付，请直接生成申请单！')
  // The order is already paid online, so the form must not ask for any amount.
  await expect(form(page).getByRole('textbox')).toHaveCount(0)
  await answerForm(page)
  await expect(fact(page, '订单状态')).toHaveText('已完成')
  // The two bottles leave the second warehouse, 30 to 28, and the first is untouched.
  expect([await stockOf(shop, '1000', 'ck-1'), await stockOf(shop, '1000', 'ck-2')]).toEqual([60, 28])
})

test('a farmer who pays for his order at the handover owes nothing, and it is booked under an id', async ({
  shop,
  page,
}) => {
  const { id } = await shop.control('farmerOrders', { memberId: 'm-1', goods: { 1000: 2 } })
  await shop.signIn()
  // The list of salesmen arrives two seconds late, so the form has to take a choice made after it
  // was opened and still hold the right amount.
  await shop.control('fault', { path: 'GetSalesmanList', kind: 'delay', milliseconds: 2000 })
  await shop.open(`onlineOrderDetailForPeripheySale?id=${id}`)
  await press(page, '销售')
  await form(page).getByLabel('业务员选择').selectOption({ label: '李小燕  13800000002' })
  // Two at 14 make 28, filled in as paid in full, so there is no change to give and no debt.
  await expect(field(page, '实付金额')).toHaveValue('28.00')
  await expect(form(page)).toContainText('找零：0.00')
  // One request for an id is answered as a success without an id. The page must refuse to book
  // then, and the second attempt gets a real one, since the override works only once.
  await page.route('**/GetOrderId', route => route.fulfill({ json: { code: 1, data: '' } }), { times: 1 })
  await press(page, '确定')
  await told(page, '数据提交失败，请稍后再试')
  expect(shop.sent('/AddOnlineOrderSale')).toEqual([])
  await answerForm(page)
  await expect(fact(page, '订单状态')).toHaveText('已接订单')
  expect((await shop.ledger()).documents).toMatchObject([{ total: 28, paid: 28, debt: 0, salesmanName: '李小燕' }])
})
