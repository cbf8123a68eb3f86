/*
 * Plays the life of a suit, a set of goods sold together: it is made from parts, edited, listed,
 * deleted, sold whole at retail, and its parts sold at wholesale from the editor. The picker, the
 * editor and the wholesale checkout share one stored cart, xs_pf_gwc, so many checks ask that one
 * task neither inherits nor destroys the lines of another. Answers are altered, delayed or lost on
 * the way to imitate colleagues, slow lines and faults. The results are read from the page, the
 * requests sent, the ledger and the printed slips.
 */
import type { Page, Route } from '@playwright/test'
import { paymentCodes } from '../demo/ledger/codes'
import type { CartLine } from '../src/sale/records'
import { oversizedPicture, picture } from './picture'
import {
  answerDialog,
  field,
  findGoods,
  goBack,
  goodsRow,
  payFromAccount,
  plus,
  pressTopmost,
  scannerOpens,
  told,
} from './screen'
import { expect, type Shop, test } from './shop'

const weedkiller = '草甘膦水剂'

test.use({ device: 'phone' })

test('a suit is made, edited and sold, and its parts leave the stock', async ({ shop, page }) => {
  const card = page.getByRole('listitem').filter({ hasText: '除草两件套' })
  await shop.signIn()

  await test.step('parts are picked at any package level', async () => {
    // An edit that was broken off must not be overwritten by the new suit.
    await shop.open('suitAdd?id=suit-1')
    // Leaves unsaved changes to suit-1 behind, so that the new suit starts while an edit is still
    // pending.
    await field(page, '套装名').fill('旧名')
    await shop.open('compositeGoodsManage')
    await pressTopmost(page, '添加套装')
    await page.getByText(weedkiller, { exact: true }).click()
    // The third decimal is cut off, not rounded up, and the retail price fills the other two
    // prices: 12.345 gives 12.34 in all three.
    await page.getByLabel('零售价：').fill('12.345')
    for (const price of ['零售价：', '会员价：', '批发价：']) await expect(page.getByLabel(price)).toHaveValue('12.34')
    await page.getByLabel('批发价：').fill('13')
    // Too small to count as a quantity, so the part is refused and the panel stays open for the 2.
    await page.getByLabel('数量：').fill('0.0004')
    await pressTopmost(page, '确定')
    await told(page, '请输入正确的商品数量')
    await page.getByLabel('数量：').fill('2')
    await pressTopmost(page, '确定')
    // A warning and no refusal: the wholesale price of 13 above the retail price of 12.34 is
    // stored with the part, as the request below shows.
    await told(page, '商品的批发价大于零售价!')
    await page.getByLabel(`${weedkiller}选择包装`).click()
    await page.getByText('20瓶/箱').first().click()
    await expect(goodsRow(page, weedkiller)).toContainText('20瓶/箱')
    // The same goods are taken a second time by the box, which makes a separate line beside the
    // bottles.
    await plus(page, weedkiller).click()
    // A look at another warehouse moves no part there.
    await page.getByRole('button', { name: /门店仓/ }).click()
    await page.getByRole('radio', { name: '东街仓库' }).click()
    await pressTopmost(page, '确定')
    await answerDialog(page, '已有选择商品，是否切换仓库？')
    await expect(page.getByRole('button', { name: /东街仓库/ })).toBeVisible()
    await pressTopmost(page, '下一步')
    const places = async () => (await shop.stored('xs_pf_gwc')).map((line: CartLine) => line.wareHouseId)
    // Both lines keep the warehouse they were picked from, although the picker now shows the other
    // one.
    expect(await places()).toEqual(['ck-1', 'ck-1'])
  })

  const added = await test.step('the new suit is stored once, with its picture and prices', async () => {
    await pressTopmost(page, '保存')
    await told(page, '请填写套装名')
    await field(page, '套装名').fill('除草两件套')
    const file = page.locator('input[type=file]')
    await file.setInputFiles(oversizedPicture())
    await told(page, '图片大小必须小于10M')
    await file.setInputFiles(await picture(page, 600, 300))
    // The picture must have been uploaded before saving, since its address goes into the suit and
    // is compared again after the edit.
    await expect(page.locator('img[src*="suit"]')).toBeVisible()
    // A double click stands for an impatient hand; the empty rest of the list below proves that
    // only one suit was stored.
    await page.getByRole('button', { name: '保存' }).dblclick()
    await expect(card).toContainText('零售：')
    const [added, ...again] = shop.sent('/Suit/Add')
    expect(again).toEqual([])
    expect(added.list).toMatchObject([
      { packageUnit: '瓶', quantity: 2, oldPrice: 12.34, wholesalePrice: 13 },
      { packageUnit: '20瓶/箱' },
    ])
    await expect(card).toContainText(`零售：${added.price}会员：${added.memberPrice} 批发：${added.tradePrice}`)
    return added
  })

  const updates = await test.step("a colleague's change is not overwritten unasked", async () => {
    await card.click()
    await told(page, '1箱')
    await pressTopmost(page, '编辑')
    await told(page, '编辑套装-保存')
    await field(page, '标签名').fill('除草')
    await pressTopmost(page, '添加商品')
    await findGoods(page, '硼肥')
    await plus(page, '硼肥').click()
    await pressTopmost(page, '下一步')
    await told(page, '编辑套装-保存')
    // Imitates a colleague's change by raising the first part's price by 1 in an otherwise true
    // answer. It must be in place before the save, which reads the suit again to compare.
    const repriced = async (route: Route) => {
      const json = await (await route.fetch()).json()
      json.data.requestAddGoodsSuitDetails[0].oldPrice += 1
      await route.fulfill({ json })
    }
    await page.route(/Suit\/Get\?/, repriced, { times: 1 })
    await pressTopmost(page, '保存')
    await answerDialog(page, '这份套装又被修改过', '返回')
    expect(shop.sent('/Suit/Update')).toEqual([])
    // The altered answer was used up by the first try, so the suit now matches what the editor had
    // loaded and the save goes through.
    await pressTopmost(page, '保存')
    // The weedkiller appears twice, once for the bottles and once for the box, so adding the
    // fertiliser merged or lost neither line.
    await expect(card).toContainText(`${weedkiller},${weedkiller},硼肥`)
    const updates = shop.sent('/Suit/Update')
    expect(updates).toMatchObject([{ name: '除草两件套', goodsClassLabel: '除草', minImgUrl: added.minImgUrl }])
    return updates
  })

  await test.step('a sale takes the parts out of the stock', async () => {
    const parts: { goodsId: string }[] = updates[0].requestAddGoodsSuitDetails
    // Reads the booked stock anew at each call, so the same function serves before and after the
    // sale. The order follows the parts of the suit: bottles, boxes, bags.
    const stocks = () => Promise.all(parts.map(async ({ goodsId }) => (await shop.booked(goodsId, 'm-1')).stock))
    const [bottles, boxes, bags] = await stocks()
    // On a slow line the filter is chosen before the first goods have come, and holds for them.
    let answer = () => {}
    // Keeps the promise's resolver in a variable outside, so that the test decides when the first
    // goods may arrive.
    const held = new Promise<void>(resolve => (answer = resolve))
    await page.route('**/GetBatchs', route => held.then(() => route.continue()), { times: 1 })
    await shop.open('xiaoshou_lingshou_xzhp')
    await pressTopmost(page, '筛选')
    await page.getByText('套装', { exact: true }).click()
    await pressTopmost(page, '查 询')
    // Released only after the filter has been confirmed, so the late answer meets a filter that is
    // already set.
    answer()
    await plus(page, '除草两件套').click()
    await pressTopmost(page, '下一步')
    await page.getByText('陈大山', { exact: true }).click()
    await page.getByText('现金', { exact: true }).click()
    await pressTopmost(page, '提交订单')
    await told(page, '订单生成成功')
    // One suit takes out just what it holds: 2 bottles, 1 box and 1 bag.
    expect(await stocks()).toEqual([bottles - 2, boxes - 1, bags - 1])
  })
})

test('the list grows on its first page, is filtered, and loses a deleted suit', async ({ shop, page }) => {
  await page.route('**/Suit/GetPage', async route => {
    const { name, goodsClassLabel, pageSize } = route.request().postDataJSON()
    // Only the unfiltered list is made up; a request with a name or a label goes on to the server.
    if (name || goodsClassLabel) return route.fallback()
    // Returns as many suits as were asked for, up to 25: a page size of 20 gives 20, and 30 gives
    // all 25.
    const data = Array.from({ length: Math.min(pageSize, 25) }, (_, id) => ({ id, name: `第${id + 1}套` }))
    await route.fulfill({ json: { code: 1, data, totalCount: 25 } })
  })
  await shop.signIn()
  await shop.open('compositeGoodsManage')
  await page.getByText('第20套').scrollIntoViewIfNeeded()
  await told(page, '第25套')
  await pressTopmost(page, '筛选')
  await page.getByPlaceholder('请输入标签名').fill('水稻')
  await page.keyboard.press('Enter')
  await expect(page.getByRole('listitem')).toHaveCount(1)
  // The list grows by asking for page 1 again with a larger size, not for page 2. The third
  // request is the filtered one, which keeps the size of 30.
  expect(shop.sent('/GetPage').map(body => [body.pageIndex, body.pageSize])).toEqual([
    [1, 20],
    [1, 30],
    [1, 30],
  ])

  await page.unroute('**/Suit/GetPage')
  await shop.control('fault', { path: 'Suit/GetPage', kind: 'lose' })
  await page.getByRole('searchbox').fill('除草')
  await pressTopmost(page, '搜索')
  await expect(page.getByRole('button', { name: '加载失败，点击重试' })).toBeVisible()
  // The earlier rows must go when the new search fails, or they would pass for its result.
  await expect(page.getByRole('listitem')).toHaveCount(0)
  await pressTopmost(page, '加载失败，点击重试')
  await page.getByText('水稻除草套装').click()
  await page.getByText(`1. ${weedkiller}`).click()
  await told(page, '上下架：上架')
  await pressTopmost(page, '删除')
  await pressTopmost(page, '确定')
  // Neither remaining name contains the searched 除草, so after the deletion the list is no longer
  // narrowed by that search.
  await expect(page.getByRole('listitem')).toHaveText([/果树微肥套装/, /春耕施肥套装/])
})

test('a scan in the editor narrows the picker, and a suit without parts is not saved', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('suitAdd')
  await field(page, '套装名').fill('空套装')
  await pressTopmost(page, '保存')
  await told(page, '请添加商品')
  await pressTopmost(page, '添加商品')
  await told(page, weedkiller)
  await goBack(page)
  await expect(field(page, '套装名')).toHaveValue('空套装')
  // Strips the trade price from every line before the scan opens the picker, so that the part
  // arrives without one.
  await page.route('**/StoreBatch/GetBatchs', async route => {
    const json = await (await route.fetch()).json()
    for (const line of json.data) line.tradePrice = 0
    await route.fulfill({ json })
  })
  // The scan is made in the editor and leads to the picker, already narrowed to a single row.
  await shop.scans('CGLSJ')
  await expect(page.getByRole('listitem')).toHaveCount(1)
  // A part without a trade price would go to traders for nothing.
  await plus(page, weedkiller).click()
  await pressTopmost(page, '确定')
  await told(page, '请输入正确的批发价!')
  await page.getByLabel('批发价：').fill('9')
  await pressTopmost(page, '确定')
  await pressTopmost(page, '下一步')
  await expect(field(page, '套装名')).toHaveValue('空套装')
  await goBack(page)
  await told(page, '确定放弃套装吗？')
  await pressTopmost(page, '确认')
  await expect(page).toHaveURL(/compositeGoodsManage/)
  // Giving up the suit also clears the cart it shared with the wholesale pages, and nothing was
  // sent to the server.
  expect([await shop.stored('xs_pf_gwc'), shop.sent('/Suit/Add')]).toEqual([null, []])
  await shop.open('suitAdd')
  await expect(field(page, '套装名')).toHaveValue('')
})

test('the tour leads from the picker to a sale that exists on no server', async ({ shop, page }) => {
  await shop.signIn()
  // The flag has to be stored before the picker opens, for it is what makes the page show the
  // tour's made-up goods.
  await shop.store({ isGuide: true })
  await shop.open('xinzengtaozhuang')
  await plus(page, 'test_product').click()
  await pressTopmost(page, '下一步')
  await told(page, 'test_person')
  // The sale's figures lie in storage, and no stock was asked for: the tour runs without the
  // server.
  expect([await shop.stored('obj'), shop.sent('/GetBatchs')]).toEqual([{ spsl: 1, money: 30 }, []])
})

test.describe('the parts are sold from the editor', () => {
  // Signs in, opens the saved suit in the editor and switches to wholesale. The page is left with
  // no buyer chosen, which the first scenario relies on.
  async function openSale(shop: Shop) {
    await shop.signIn()
    await shop.store({ retailOrderPrintShow: true })
    await shop.open('suitAdd?id=suit-1')
    await shop.page.getByText('批发销售').click()
  }
  // The button bears the name of the current buyer, so the caller gives that text as well as the
  // new one. Waiting for the editor's address keeps the next step from acting on the list of
  // buyers.
  async function chooseBuyer(page: Page, from: string, to: string) {
    await page.getByRole('button', { name: from }).click()
    await page.getByText(to, { exact: true }).click()
    await expect(page).toHaveURL(/suitAdd/)
  }

  test('for cash, to somebody who was chosen and does not owe without a name', async ({ shop, page }) => {
    await openSale(shop)
    await pressTopmost(page, '提交订单')
    await expect(page.getByRole('dialog')).toContainText('请选择会员')
    await pressTopmost(page, '确定')
    await page.getByText(weedkiller, { exact: true }).click()
    await page.getByLabel('数量：').fill('1.5')
    await pressTopmost(page, '是')
    await chooseBuyer(page, '请选择会员', '[匿名]')
    // A trip through the picker that adds nothing must bring the buyer and the changed count back
    // unharmed.
    await pressTopmost(page, '添加商品')
    await pressTopmost(page, '下一步')
    await field(page, '实付金额').fill('1')
    await pressTopmost(page, '提交订单')
    await told(page, '匿名用户不能欠款，请确认实付金额')
    // The second submit passes without a new entry in the field, and the order owes 0, so the
    // refusal has put the paid amount back to the full sum.
    await pressTopmost(page, '提交订单')
    await expect(page).toHaveURL(/xiaoshou_pifa_xzhp/)
    // The changed count is sent as text with three decimals, 1.500, while the untouched line keeps
    // the number 2.
    expect(shop.sent('/WholeSalesOrder/Add')).toMatchObject([
      { payType: '现金', uppaidAmount: 0, saleGoods: [{ quantity: '1.500', memberAmount: 10.71 }, { quantity: 2 }] },
    ])
    await expect.poll(shop.printed).toEqual([expect.stringContaining('批发小票')])
  })

  test('and the suit that was edited ends with the sale, while a reload loses nothing of it', async ({
    shop,
    page,
  }) => {
    await openSale(shop)
    await field(page, '套装名').fill('改了名')
    await page.getByText(weedkiller, { exact: true }).click()
    await page.getByLabel('数量：').fill('7')
    await pressTopmost(page, '是')
    // The change has to reach storage before the reload, which would otherwise test a cart that
    // was never saved.
    await expect.poll(async () => (await shop.stored('xs_pf_gwc'))[0].selectCount).toBe(7)
    await page.reload()
    await expect(field(page, '套装名')).toHaveValue('改了名')
    // A reload keeps the edit and its lines but not the wholesale view, which has to be opened
    // again.
    await page.getByText('批发销售').click()
    await chooseBuyer(page, '请选择会员', '陈大山')
    // His account pays the other 50.00.
    await payFromAccount(page)
    // With the 50.00 from the account the sale comes to 78.81, so 28.81 is left to collect.
    await told(page, '合计收款￥28.81')
    await pressTopmost(page, '提交订单')
    await expect(page).toHaveURL(/xiaoshou_pifa_xzhp/)
    expect(shop.sent('/WholeSalesOrder/Add')[0].saleGoods[0].quantity).toBe(7)

    await shop.open('xinzengtaozhuang')
    await findGoods(page, '劳保手套')
    await plus(page, '劳保手套').click()
    await pressTopmost(page, '下一步')
    await expect(field(page, '套装名')).toHaveValue('')
    await field(page, '套装名').fill('手套装')
    await pressTopmost(page, '保存')
    await expect(page).toHaveURL(/compositeGoodsManage/)
    // The new suit is added and not written over suit-1: the sale has ended the earlier edit, so
    // no update is sent.
    expect([shop.sent('/Suit/Add').length, shop.sent('/Suit/Update')]).toEqual([1, []])
  })

  test('by a payment code, which counts only once it is paid', async ({ shop, page }) => {
    // The clock is replaced before any page opens, so that every timer of the payment runs on it
    // and minutes can pass at once.
    await page.clock.install()
    await openSale(shop)
    await chooseBuyer(page, '请选择会员', '陈大山')
    // A single answer without payment details makes the store look as if it took no codes; the
    // attempt after it gets the server's own answer.
    await page.route('**/StorePayment/InfoById', route => route.fulfill({ json: { code: 1, data: null } }), {
      times: 1,
    })
    await page.getByText('支付宝', { exact: true }).click()
    await told(page, '您还未开通微信/支付宝扫码收款功能')
    await pressTopmost(page, '取消')
    // Declining must not leave a method selected that the store cannot use.
    await expect(page.getByRole('radio', { checked: true, name: '现金' })).toBeVisible()
    await page.getByText('微信', { exact: true }).click()
    await shop.control('fault', { path: 'PayOrders/Add', kind: 'lose' })
    await pressTopmost(page, '提交订单')
    // Each entry holds the question that opens a round and the code scanned in it. The question of
    // the second and third rounds is the outcome of the round before.
    for (const [question, code, isLost] of [
      ['请店主尽快扫码收款！否则在60秒内系统自动撤单！', paymentCodes.paid, true],
      ['交易失败，请重新扫码收款！', paymentCodes.refused],
      ['付款码无效或已过期', paymentCodes.paid],
    ] as const) {
      await told(page, question)
      await pressTopmost(page, '确定')
      await scannerOpens(page)
      await shop.scans(code)
      // Only the first round has lost its payment request, so only there must the full minute pass
      // before the page gives up and asks again.
      if (!isLost) continue
      await told(page, '用户正在支付，请等待！')
      await shop.passes(60_000)
    }
    await told(page, '用户正在支付，请等待！')
    await shop.passes(12_000)
    await expect(page).toHaveURL(/xiaoshou_pifa_xzhp/)
    // Every order must have its own payment with the same id and sum, in the same sequence; a
    // payment tied to an earlier order would fail here.
    expect(shop.sent('/PayOrders/Add')).toMatchObject(
      shop
        .sent('/WholeSalesOrder/Add')
        .map(order => ({ sourceId: order.id, payMoney: order.payAmount, payType: 'TX01' })),
    )
    const { documents } = await shop.ledger()
    // Three tries leave three documents, of which only the paid one stands. They are sorted
    // because their order in the ledger does not matter here.
    expect(documents.map(({ state }) => state).sort()).toEqual(['cancelled', 'cancelled', 'done'])
  })

  test('but never unchecked: a saved part may be banned, restricted or off the shelf by now', async ({
    shop,
    page,
  }) => {
    // While this is unset the stock request is refused; later it holds the change laid over one
    // batch, and the route reads it at each request.
    let today: object | undefined
    await page.route('**/StoreBatch/GetBatchs', async route => {
      if (!today) return route.fulfill({ json: { code: 0, msg: '系统繁忙' } })
      const answer = await (await route.fetch()).json()
      const data = answer.data.map((line: { id: string }) => (line.id === '1000' ? { ...line, ...today } : line))
      await route.fulfill({ json: { ...answer, data } })
    })
    await openSale(shop)
    await chooseBuyer(page, '请选择会员', '[匿名]')
    await told(page, '加载失败，点击重试')
    // The lines lie in the wholesale cart, to whose checkout the back key may lead.
    await shop.open('xiaoshou_pifa')
    await told(page, '还没有商品')
    for (const [change, stop] of [
      [{ isEnable: true }, `商品${weedkiller}为禁售用药，禁止销售！`],
      [{ wareHouseId: null }, '该套装有下架产品'],
      [{ isLimit: true }, '购买禁限用药的用户未实名认证！是否继续售卖？'],
    ] as const) {
      // Has to be set before the suit is opened again, so that the check of the parts meets the
      // changed line.
      today = change
      await shop.open('suitDetails?id=suit-1')
      await pressTopmost(page, '编辑')
      await page.getByText('批发销售').click()
      await chooseBuyer(page, '请选择会员', '[匿名]')
      await pressTopmost(page, '提交订单')
      await told(page, stop)
    }
    // Covers the failed load and all three changes at once: not one of these attempts may have
    // booked an order.
    expect(shop.sent('/WholeSalesOrder/Add')).toEqual([])
  })

  test('with a gift, and a payment that a reload broke off is taken back and made anew', async ({ shop, page }) => {
    await openSale(shop)
    await chooseBuyer(page, '请选择会员', '陈大山')
    await pressTopmost(page, '添加赠品')
    await pressTopmost(page, '请选择赠品')
    await findGoods(page, '硼肥')
    await page.getByText('硼肥', { exact: true }).click()
    await field(page, '数量').fill('2')
    await pressTopmost(page, '确定')
    await page.getByText('微信', { exact: true }).click()
    await pressTopmost(page, '提交订单')
    await pressTopmost(page, '确定')
    await scannerOpens(page)
    // This code brings neither success nor refusal, so the payment is still open when the reload
    // cuts it off.
    await shop.scans(paymentCodes.unanswered)
    await told(page, '用户正在支付，请等待！')
    await page.reload()
    await told(page, '交易失败，请重新扫码收款！')
    // From here on a payment request is answered with plain success, so the second try does not
    // depend on the server's payment.
    await page.route('**/PayOrders/Add', route => route.fulfill({ json: { code: 1 } }))
    await pressTopmost(page, '确定')
    await scannerOpens(page)
    await shop.scans(paymentCodes.paid)
    await expect(page).toHaveURL(/xiaoshou_pifa_xzhp/)
    const [first, second] = shop.sent('/WholeSalesOrder/Add')
    // The order that the reload broke off is cancelled, and it is the only one.
    expect(shop.sent('/NoPayCancel')).toEqual([{ id: first.id }])
    // The repeated order equals the first in everything but its id, so buyer, lines, gift and sums
    // have survived the reload.
    expect(second).toEqual({ ...first, id: expect.not.stringMatching(first.id) })
    expect(second.totalScore).toBeGreaterThan(0)
    // The gift follows the two parts of the suit as a third line of the same order, marked as a
    // gift and tied to a parent goods id.
    expect(second.saleGoods[2]).toMatchObject({
      goodsName: '硼肥',
      isGift: true,
      quantity: 2,
      giftGoodsParentId: '1030',
    })
    // One slip for two orders: the payment that was broken off printed nothing.
    await expect.poll(shop.printed).toEqual([expect.stringContaining('赠品')])
  })
})
