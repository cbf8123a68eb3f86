/*
 * Tests how a central point takes over a point's orders, singly and as a batch, and how a bank
 * card is kept. The batch tests find their point through the ledger and reach its page by scan or
 * by address; the prices, weights and signature given there are followed into requests, stock and
 * purse. Lost, late and refused answers are set up before the action that asks for them, since a
 * route or fault set later would miss its request. The card test shares only the device with the
 * others.
 */
import { answerDialog, field, narrow, press, row, search, told, toldShortly } from '../screen'
import { expect, type Shop, test } from '../shop'
import { loseAnswer, scanPoint, sign } from './recycling'

// The scans in these tests need a device.
test.use({ device: 'phone' })

/** The point whose batch the central point may take over, signed in there. */
async function firstBatch(shop: Shop) {
  await shop.control('past')
  const { unitId } = (await shop.ledger()).recyclingOrders[0]
  await shop.signIn('central')
  return unitId
}

test('the central point takes one order over, then the batch; stock and purse of the point follow', async ({
  shop,
  page,
}) => {
  await shop.control('past')
  const before = await shop.ledger()
  const order = before.recyclingOrders.find(
    ({ orderType, type, isHandedOn }) => orderType === 1 && type === 1 && !isHandedOn,
  )!
  await shop.signIn('central')
  await shop.open('jiehuo_wyjh')
  await search(page, 'HS1')
  await told(page, '未查询到该单号的回收单')
  await shop.scans('6901234567892')
  await told(page, '请扫对应的业务二维码')
  await search(page, order.orderNo)
  // The next page does not hear whose it is, and asks again for the scan.
  await page.route('**/SWDepartment/GetByUserId', route => route.abort(), { times: 1 })
  await press(page, '确认接货')
  await told(page, '操作成功')
  const [sent] = shop.sent('/SWOrderPurchase/Add')
  // The same lines travel under two names, `items` and `orderPurchaseGoods`.
  expect(sent).toMatchObject({
    id: order.id,
    orderType: 2,
    actualTotalFee: order.actualTotalFee,
    orderPurchaseGoods: sent.items,
  })

  // What the programme demands is not known at first, and is not skipped.
  await page.route('**/GetSignState', route => route.abort(), { times: 1 })
  await scanPoint(shop, `HSD${order.unitId},1`)
  const bags = row(page, '铝箔袋')
  const [weight, fee] = [bags.getByLabel('回收重量'), bags.getByLabel('回收单价')]
  // Read before the weight is lowered to 0.125, because the point's stock is expected to end at
  // this value less 0.125.
  const reported = Number(await weight.inputValue())
  // A price above the limit is set back to it, so 12 becomes 6.00. The 5.5 below it stays.
  await fee.fill('12')
  await told(page, '提交回收单价不能大于6.00！')
  await expect(fee).toHaveValue('6.00')
  await fee.fill('5.5')
  await weight.fill('0.125')
  await press(page, '收货')
  await answerDialog(page, '未能获取签名和附件的要求', '重试')
  await told(page, '需要交回人签名')
  await sign(page)
  await expect(bags).toContainText('回收总额：0.88 元')
  await loseAnswer(page, 'AddGoodsCollect')
  await press(page, '收货')
  await answerDialog(page, '可能已经成功')
  await press(page, '收货')
  await expect(page).toHaveURL(/jiehuo_dj/)
  // One order from the single takeover and one from the batch. A third would mean that the second
  // press had booked the batch again.
  expect((await shop.ledger()).recyclingOrders).toHaveLength(before.recyclingOrders.length + 2)
  await expect(page.getByRole('listitem').nth(1)).toContainText(order.giver)
  await page.getByText('春生农资回收点').first().click()
  await told(page, '5.50(+1)')

  await shop.signIn()
  await shop.open('kucun_hsd')
  await expect(row(page, '铝箔袋')).toContainText(`存量: ${(reported - 0.125).toFixed(3)}`)
  await row(page, '铝箔袋').click()
  await expect(page.getByRole('listitem').first()).toContainText('库存改变量:-0.125')
  await shop.open('gfhs_capital')
  await expect(page.getByRole('listitem').first()).toContainText(/收入\(奖励金\).*\*{6}/)
  await page.getByLabel('显示金额').click()
  await narrow(page, () => page.locator('.filter-panel').getByText('收入').click())
  await expect(page.getByRole('listitem').first()).toContainText(/\+\d/)
  // Two lists were fetched, the first without a kind and the second with that of the filter.
  // Showing the amounts fetched none.
  expect(shop.sent('/GetPurseHistoryPageList').map(body => body.purseType)).toEqual([null, 2])
})

test('a card is saved with the bank of its own number, made the default and unbound', async ({ shop, page }) => {
  // Installed before the shop is opened, so that the timers of its pages run on this clock.
  await page.clock.install()
  await shop.signIn()
  await shop.open('bankCard')
  await press(page, '新增')
  const number = page.getByPlaceholder('请输入银行卡号')
  await number.fill('62280000123456')
  await press(page, '确定')
  await told(page, '请输入正确的银行卡号')

  // The bank of the first number is told when a photo has brought another.
  let answer = () => {}
  const isLate = new Promise<void>(resolve => (answer = resolve))
  await page.route('**/GetBankTypeByCardNo*', route => isLate.then(() => route.continue()), { times: 1 })
  await number.fill('6228000012345678')
  await shop.passes(2000)
  await page
    .locator('input[type=file]')
    .setInputFiles({ name: 'card.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('photo') })
  await expect(number).toHaveValue('6217000011112222333')
  // The wait is set up before the answer is released, or the response could pass unseen.
  const lateAnswer = page.waitForResponse('**/GetBankTypeByCardNo*')
  answer()
  await lateAnswer
  await shop.passes(2000)
  await field(page, '持卡人姓名').fill('王春生')
  await page.getByRole('switch').click()
  await press(page, '确定')
  // Of the nineteen digits the first four and the last eight are shown.
  const card = row(page, '6217 **** **** 12222333')
  await expect(card).toContainText('苕溪农商银行')
  // One request for two numbers: the bank of the photographed one came without a question at this
  // path.
  expect(shop.sent('/GetBankTypeByCardNo')).toHaveLength(1)

  await card.getByLabel('更多操作').click()
  await press(page, '设置默认')
  await answerDialog(page, '尾号2333', '是')
  await card.getByText('默认', { exact: true }).click()
  // The bank goes with its number. Saved at once, the next has its own all the same, where that is known.
  await press(page, '编辑')
  await number.fill('9999000011112222')
  await press(page, '保存')
  await told(page, '请输入银行名称')
  await field(page, '银行名称').fill('村镇银行')
  await press(page, '保存')
  await told(page, '9999000011112222')
  await press(page, '编辑')
  await number.fill('6228000011112222')
  await press(page, '保存')
  await told(page, '6228000011112222')
  await press(page, '解绑')
  // Two updates, as the save without a bank name was not sent. The first shows that a changed
  // number leaves the card the default one.
  expect(shop.sent('/SWBankCard/Update')).toMatchObject([
    { bankName: '村镇银行', bankNameCode: '', isDefault: true },
    { bankName: '丰禾农业银行', bankNameCode: 'FHNY' },
  ])
  await answerDialog(page, '确认解绑？', '是')
  await told(page, '解绑成功')
  expect((await shop.ledger()).bankCards).toEqual([])
})

test("what was lowered and signed is dropped when another point's batch is opened, and at the next scan", async ({
  shop,
  page,
}) => {
  const unitId = await firstBatch(shop)
  const fee = row(page, '铝箔袋').getByLabel('回收单价')
  await shop.open(`centralReceive?id=${unitId}`)
  await fee.fill('5')
  await sign(page)
  // Another batch comes first, then the signed one again; on both the price is back at 6.00.
  for (const id of ['unit-central', unitId]) {
    await shop.open(`centralReceive?id=${id}`)
    await told(page, id === unitId ? '春生农资回收点' : '未签名')
    await expect(fee).toHaveValue('6.00')
  }
  await told(page, '未签名')

  await fee.fill('5')
  await sign(page)
  await shop.open('jiehuo_wyjh')
  await told(page, '扫码接货')
  await shop.scans(`HSD${unitId},1`)
  await expect(page).toHaveURL(/centralReceive/)
  await expect(fee).toHaveValue('6.00')
  await told(page, '未签名')
})

test('a batch is corrected upwards after a refusal, and a programme that names no rules demands nothing', async ({
  shop,
  page,
}) => {
  const unitId = await firstBatch(shop)
  // All three are set before the batch is opened, because the page asks for the sign state on
  // opening. This refusal leads to no demand, so the batch goes through without a signature; in
  // the first test a broken request led to a retry instead.
  await shop.control('recyclingRules', { steps: [] })
  await shop.control('fault', { path: 'GetSignState', kind: 'refuse', msg: '未配置签名规则' })
  await shop.control('fault', { path: 'AddGoodsCollect', kind: 'refuse', msg: '本月已封账' })
  await shop.open(`centralReceive?id=${unitId}`)
  await toldShortly(page, '未配置签名规则')
  const weight = row(page, '铝箔袋').getByLabel('回收重量')
  await weight.fill('1')
  await press(page, '收货')
  await toldShortly(page, '本月已封账')
  await expect(weight).toHaveValue('1')
  await weight.fill('3')
  await press(page, '收货')
  await toldShortly(page, '收货成功')
  // Index 1 is the request after the refused one, with the weight raised from 1 to 3 on the same
  // page.
  expect(shop.sent('/AddGoodsCollect')[1].orderPurchaseGoods).toContainEqual(expect.objectContaining({ quantity: 3 }))
})
