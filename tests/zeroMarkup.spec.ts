/*
 * Tests selling goods without markup against an allowance that a member has for one crop. A sale
 * runs from the member step through the choice of crop and the picker's cart to the checkout, and
 * back to the member step; the cart (`xs_ls_gwc`) and the crop (`crop_info`) sit in storage
 * between pages and have to be kept or cleared together. The remaining tests cover the goods
 * themselves, which carry one price throughout, and the head store's work of adding crops, binding
 * goods to them and reading the reports. Server trouble and rival counters are played through
 * `shop.control` and `page.route`.
 */
import type { Page } from '@playwright/test'
import { paymentCodes } from '../demo/ledger/codes'
import { answerDialog, goBack, row, told, topmost } from './screen'
import { expect, type Shop, test } from './shop'

/**
 * Several pages or popups may hold a button of the same name. The last visible one is taken, which
 * is the one latest in the document.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).locator('visible=true').last()
const press = (page: Page, name: string) => button(page, name).click()
const allowance = (page: Page) => page.locator('.crop-bar .price')
/**
 * Left open at the end, so an address with a query behind it matches too.
 */
const atMemberStep = /#\/xiaoshou_zeroPriceGoods_xzhy/

async function chooseCrop(page: Page, name: string, hasLines = false) {
  await button(page, /^选择作物/).click()
  // With lines in the cart, the page warns before it opens the choice. Pass `hasLines` just when
  // that warning is due, since the helper waits for it.
  if (hasLines) {
    await told(page, '切换作物会导致购物车清空')
    await topmost(page).getByText('确定').click()
  }
  await page.getByRole('radio', { name }).click()
  await topmost(page).getByText('确定').click()
}

/** 吴老三 has 100 left for rice, and nothing for rape. */
async function beginSale({ page }: Shop, name = '吴老三', crop = '水稻', left = '100.00') {
  await page.getByText(name).click()
  await chooseCrop(page, crop)
  await expect(allowance(page)).toHaveText(left)
}

/** Bottles at 10.00, from the picker's cart. */
async function countBottles(page: Page, count: string) {
  await button(page, /^查看购物车/).click()
  await press(page, '编辑')
  await page.getByLabel('数量：').fill(count)
  await topmost(page).getByText('确定').click()
}

test.describe('the sale', () => {
  test.use({ device: 'phone' })
  test.beforeEach(async ({ shop, page }) => {
    // The clock must be in place before the pages start their timers, as the payment test later
    // moves time on with `shop.passes`.
    await page.clock.install()
    await shop.signIn()
    await shop.control('openProgramme')
    await shop.store({ saleOrderPrintShow: true })
    await shop.open('xiaoshou_zeroPriceGoods_xzhy')
  })

  test('that was given up for another buyer gives way to his, which ends where it began', async ({ shop, page }) => {
    await beginSale(shop)
    await press(page, '增加稻瘟灵乳油')
    await press(page, '下一步')
    await page.getByRole('button', { name: '吴老三' }).click()
    await expect(page).toHaveURL(atMemberStep)
    // Another buyer is picked while a line of the first is still in the cart, so the page asks
    // before dropping it.
    await page.getByText('陈大山').click()
    await answerDialog(page, '更换会员会清空已选商品', '放弃')
    await chooseCrop(page, '水稻')
    await press(page, '增加稻瘟灵乳油')
    await press(page, '下一步')
    await page.getByRole('radio', { name: '现金' }).click()
    await press(page, '提交订单')
    await expect(page).toHaveURL(atMemberStep)
    await goBack(page)
    await expect(page).toHaveURL(/allMenu/)
    // Two steps back from the menu reach the index, so the pages of the abandoned sale have not
    // piled up in the history.
    await page.goBack()
    await page.goBack()
    await expect(page).toHaveURL(/#\/index/)
  })

  test('keeps its goods over a look at the members, until another one buys', async ({ shop, page }) => {
    await beginSale(shop)
    await press(page, '增加稻瘟灵乳油')
    await press(page, '下一步')
    const atCheckout = () => expect(page.getByText('零差价收银')).toBeVisible()
    // Storage may hold no cart at all, which counts as zero lines.
    const cartLines = async () => (await shop.stored('xs_ls_gwc'))?.length ?? 0
    const askForBuyer = () => page.getByRole('button', { name: '吴老三' }).click()
    await atCheckout()
    // By the device's back key, and by the checkout's own way.
    await page.goBack()
    await told(page, '零差价开单')
    await page.goBack()
    await page.getByText('吴老三').click()
    await expect(allowance(page)).toHaveText('100.00')
    await press(page, '下一步')
    await atCheckout()
    await askForBuyer()
    await goBack(page)
    await atCheckout()
    await askForBuyer()
    // Picking the same buyer again skips the goods and returns straight to the checkout, with the
    // crop still set.
    await page.getByText('吴老三').click()
    await atCheckout()
    await told(page, '作物：水稻')
    await askForBuyer()
    await page.getByText('孙桂芳').click()
    await told(page, '更换会员会清空已选商品')
    await press(page, '取消')
    // Cancelling changes nothing: the line is still there, and the same question can be answered
    // differently next.
    expect(await cartLines()).toBe(1)
    await page.getByText('孙桂芳').click()
    await press(page, '放弃')
    await expect(button(page, /^选择作物/)).toContainText('全部')
    // Cart and crop go together. A crop left behind would be charged to the new buyer's allowance.
    expect([await cartLines(), await shop.stored('crop_info')]).toEqual([0, null])
  })

  test('spends the allowance of a crop to the fen, and no more', async ({ shop, page }) => {
    // Taken before the sale, so that afterwards everything but the stock can be required to be
    // unchanged.
    const before = await shop.booked('3000', 'm-4')
    await beginSale(shop)
    await expect(page.getByText('配方肥')).toBeHidden()
    await press(page, '增加稻瘟灵乳油')
    // Six bottles at 10.00 come to 60.00, within the 100.00 left. The checkout's 300.00 is the
    // whole allowance, not the rest of it.
    await countBottles(page, '6')
    await press(page, '下一步')
    await told(page, '额度 300.00元')
    await page.getByRole('radio', { name: '现金' }).click()
    // Paying 100 for 60.00 must give 40.00 change on the slip, while the order still records
    // payAmount 60.
    await page.getByRole('textbox', { name: /实付/ }).fill('100')
    await press(page, '提交订单')
    await expect(page).toHaveURL(atMemberStep)
    expect(shop.sent('/RetailSalesOrder/Add')).toMatchObject([
      {
        isZeroPrice: true,
        zeroPriceCropId: 'crop-1',
        payAmount: 60,
        actualPayAmount: 100,
        uppaidAmount: 0,
        totalScore: 0,
      },
    ])
    expect(await shop.booked('3000', 'm-4')).toEqual({ ...before, stock: before.stock - 6 })
    // The slip may be printed after the page has moved on, so this check is repeated until it
    // holds.
    await expect.poll(shop.printed).toEqual([expect.stringContaining('稻瘟灵乳油[200.00毫升/瓶] 6 10.00 10.00 60.00')])
    expect((await shop.printed())[0]).toMatch(/找零\S*\s*40\.00/)
    expect(await shop.stored('crop_info')).toBeNull()

    // 100.00 less the 60.00 just sold leaves 40.00.
    await beginSale(shop, '吴老三', '水稻', '40.00')
    await press(page, '增加稻瘟灵乳油')
    // 4.001 bottles at 10.00 make 40.01, one fen above the 40.00 left. Exactly 4 bottles use it up
    // and pass.
    await countBottles(page, '4.001')
    await press(page, '下一步')
    await told(page, '超出作物限额')
    await press(page, '编辑')
    await page.getByLabel('数量：').fill('4')
    await topmost(page).getByText('确定').click()
    await press(page, '下一步')

    // Another counter was quicker.
    const line = { goodsId: '3010', count: 1, price: 4 }
    // The other counter takes 4.00 after this cart was checked, which leaves 36.00 for a cart of
    // 40.00. The order must be refused at submission, and no second one may be sent.
    await shop.control('sell', { memberId: 'm-4', lines: [line], request: { zeroPriceCropId: 'crop-1' } })
    await page.getByRole('radio', { name: '现金' }).click()
    await press(page, '提交订单')
    await told(page, '剩余 36.00元')
    expect(shop.sent('/RetailSalesOrder/Add')).toHaveLength(1)
    // A further 4.00 goes elsewhere, so the 32.00 shows that returning to the goods fetches the
    // allowance again.
    await shop.control('sell', { memberId: 'm-4', lines: [line], request: { zeroPriceCropId: 'crop-1' } })
    await page.getByRole('button', { name: /添加商品/ }).click()
    await expect(allowance(page)).toHaveText('32.00')
  })

  test('keeps its crop and its cart together', async ({ shop, page }) => {
    await page.route('**/GetBatchs', async route => {
      const json = await (await route.fetch()).json()
      // Retail 6 and member price 5 differ from the cost of 4.00, so the price shown for this line
      // tells which of the three was used.
      for (const line of json.data) if (line.id === '3010') Object.assign(line, { retailPrice: 6, memberPrice: 5 })
      await route.fulfill({ json })
    })
    await page.getByText('吴老三').click()
    await press(page, '增加配方肥20-8-12')
    await told(page, '请先选择作物')
    // A scanner is quicker than the choice of a crop, which keeps what may be bought for it.
    for (const code of ['guid-3000', 'guid-3020']) {
      await shop.scans(code)
      await topmost(page).getByText('确定').click()
    }
    await press(page, '下一步')
    await told(page, '请先选择作物')
    // The first choice of a crop gives no warning although the cart has lines: it merely drops
    // those not bound to the crop. One bottle at 10.00 remains.
    await chooseCrop(page, '水稻')
    await told(page, '配方肥20-8-12不适用该作物，已移出购物车')
    await expect(allowance(page)).toHaveText('100.00')
    await expect(button(page, /^查看购物车/)).toContainText('10.00')
    // Choosing the same crop again asks the question but keeps the cart, as the total of 102.00
    // below still includes the bottle.
    await chooseCrop(page, '水稻', true)
    await press(page, '下一步')

    // A scan at the checkout leads back, where the crop still holds and the line is sold at its cost.
    await told(page, '零差价收银')
    await shop.scans('guid-3010')
    await expect(page.getByText('单价：').locator('..')).toContainText('4.00 元/袋')
    await page.getByLabel('数量：').fill('23')
    await topmost(page).getByText('确定').click()
    await expect(allowance(page)).toHaveText('100.00')
    // 23 bags at 4.00 are 92.00, and the bottle adds 10.00. The allowance beside it stays at
    // 100.00 because lines in the cart are not yet deducted.
    await expect(button(page, /^查看购物车/)).toContainText('102.00')
    await page.goBack()
    await page.getByRole('radio', { name: '现金' }).click()
    await press(page, '提交订单')
    await told(page, '超出作物限额')
    // The 102.00 is stopped before an order number is even asked for.
    expect(shop.sent('/GetOrderId')).toEqual([])

    await page.getByRole('button', { name: /添加商品/ }).click()
    // Rape has nothing left, so the choice falls back to 全部. The cart has been emptied by then and
    // is not restored.
    await chooseCrop(page, '油菜', true)
    await told(page, '该作物额度已用完')
    await expect(button(page, /^选择作物/)).toContainText('全部')
    await told(page, '配方肥20-8-12')
    expect([await shop.stored('xs_ls_gwc'), await shop.stored('crop_info')]).toEqual([[], null])
  })

  test('asks before it leaves money unpaid, and keeps out of the account', async ({ shop, page }) => {
    const before = await shop.booked('3000', 'm-2')
    // Amounts from a thousand up are shown with a separator.
    await beginSale(shop, '孙桂芳', '水稻', '7,200.00')
    await press(page, '增加稻瘟灵乳油')
    await press(page, '下一步')
    // The head store has ended the crop meanwhile, and then thinks better of it.
    await page.route(/GetMemberCropInfoById/, route => route.fulfill({ json: { code: 1, data: [] } }), { times: 1 })
    await page.getByRole('radio', { name: '现金' }).click()
    await press(page, '提交订单')
    await told(page, '请先选择作物')
    expect(shop.sent('/GetOrderId')).toEqual([])
    await page.getByRole('button', { name: /添加商品/ }).click()
    // No warning is expected, as the sale has lost its crop. The bottle stays in the cart, and no
    // goods are added before the next submission.
    await chooseCrop(page, '水稻')
    await press(page, '下一步')
    await page.getByRole('radio', { name: '现金' }).click()
    await page.getByRole('textbox', { name: '优惠金额' }).fill('1')
    // 10.00 less 1 discount and 4 paid leaves the 5.00 the page asks about.
    await page.getByRole('textbox', { name: /实付/ }).fill('4')
    await press(page, '提交订单')
    await told(page, '本单还有 5.00 元未收')
    await press(page, '取消')
    await expect(page.getByRole('radiogroup', { name: '账户抵扣' }).getByRole('radio', { name: '是' })).toBeDisabled()
    // A cancelled question must come again; it is not taken as answered.
    await press(page, '提交订单')
    await told(page, '本单还有 5.00 元未收')
    await press(page, '确定')
    await expect(page).toHaveURL(atMemberStep)
    // The 5.00 is accepted as given up: it appears neither as unpaid nor as a deduction from the
    // member's account.
    expect(shop.sent('/RetailSalesOrder/Add')).toMatchObject([
      { accountDeductibleAmount: 0, payEndAccountDeductibleAmount: 0, uppaidAmount: 0, totalScore: 0 },
    ])
    expect(await shop.booked('3000', 'm-2')).toEqual({ ...before, stock: before.stock - 1 })
    // The `s` flag lets the pattern run over the line breaks of the slip. The balance printed is
    // the member's unchanged one.
    await expect
      .poll(shop.printed)
      .toContainEqual(expect.stringMatching(/优惠金额\S*：1\.00.*找零\S*：0\.00.*余额\S*\s*1,000\.00/s))
  })

  test('that nobody pays gives the allowance back for the next scan', async ({ shop, page }) => {
    // A code may be handed over once the host is asking for a scan, so each attempt waits for that
    // question first.
    const scanner = () => page.waitForFunction(() => window.demoHost.question?.kind === 'scan')
    await beginSale(shop)
    await press(page, '增加稻瘟灵乳油')
    // Ten bottles use up the full 100.00. If the failed attempt kept its share, the second scan
    // would have nothing left to draw on.
    await countBottles(page, '10')
    await press(page, '下一步')
    await expect(page.getByRole('radio', { name: '在线收款' })).toBeChecked()
    await press(page, '提交订单')
    await page.getByText('扫码支付', { exact: true }).click()
    await scanner()
    await shop.scans(paymentCodes.unanswered)
    await told(page, '用户正在支付')
    // A minute without an answer ends the first attempt. The time is played on the page's clock,
    // not waited for.
    await shop.passes(60_000)
    await told(page, '交易失败，请重新扫码收款！')
    await press(page, '确定')
    await scanner()
    await shop.scans(paymentCodes.paid)
    await told(page, '用户正在支付')
    await shop.passes(13_000)
    await expect(page).toHaveURL(atMemberStep)
    await expect(row(page, '吴老三')).toContainText('剩余额度 0.00')
  })
})

test('a goods becomes one without markup, gets a box, and leaves the shelf from the box down', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // An ordinary goods with a retail price of its own is set up first, and then turned into one
  // without markup.
  await shop.open('wodeshangpin_content?id=1520')
  await press(page, '价格管理')
  await page.getByRole('textbox', { name: '零售价' }).fill('260')
  await press(page, '确定')
  await expect(page).toHaveURL(/wodeshangpin$/)
  await shop.open('zeroPriceGoods_content?id=1520')
  await press(page, '设零差价')
  await press(page, '确认')
  await told(page, '共1种商品')
  expect(shop.sent('/Goods/List').find(body => body.isZeroPriceGoods)).toMatchObject({ goodsClassLabel: '' })

  await page.getByText('大棚膜').click()
  await press(page, '编辑')
  await page.getByPlaceholder('请输入或扫描条形码').fill('69a')
  // The letter in the barcode stops the save, while an emptied barcode is accepted further down.
  await press(page, '保存')
  await answerDialog(page, '条形码只可输入数字')
  await page.getByPlaceholder('请输入或扫描条形码').fill('')
  await page.getByRole('textbox', { name: '进货价' }).fill('1.1')
  await press(page, '新增')
  await page.getByLabel('2级包装单位').selectOption('箱')
  await page.getByRole('textbox', { name: '2级包装换算' }).fill('12')
  await press(page, '保存')
  await expect(page).toHaveURL(/zeroPriceGoods$/)
  // All four prices of a level are equal. The box costs 12 × 1.1, which plain floating-point
  // arithmetic gives as 13.200000000000001, so the expected 13.2 also covers the rounding.
  const atCost = (price: string) => ({ costPrice: price, retailPrice: price, memberPrice: price, tradePrice: price })
  expect(shop.sent('/Goods/Edit')).toMatchObject([
    { diffFields: [atCost('1.1'), { ...atCost('13.2'), id: '', baseGoodsCount: 12 }] },
  ])

  await page.getByText('大棚膜').click()
  await press(page, '下架')
  // The base unit cannot go while the larger package is still on the shelf, so the box is chosen
  // and taken down first.
  await told(page, '请从最大包装开始下架！')
  await page.getByText('2级 箱').click()
  await press(page, '下架')
  await expect(page).toHaveURL(/zeroPriceGoods$/)

  await shop.signIn('branch')
  await shop.open('zeroPriceGoods')
  await page.getByText('大棚膜').click()
  // 价格管理 proves that the page is drawn. Until then, a count of zero edit buttons would mean
  // nothing.
  await told(page, '价格管理')
  await expect(page.getByRole('button', { name: /编辑|删除/ })).toHaveCount(0)
  await press(page, '下架')
  await told(page, '共0种商品')
  // Opening the edit page by its address does not get a branch past the rule either.
  await shop.open('zeroPriceGoods_bj?id=3000')
  await told(page, '零差价商品只能由总店编辑')
})

test.describe('the head store', () => {
  test.use({ device: 'paymentTerminal' })

  test('finds a crop gone from the list that a colleague has deleted', async ({ shop, page }) => {
    await shop.signIn()
    await shop.control('openProgramme')
    // The wait begins before the page opens and is awaited afterwards, otherwise the request could
    // be over before anyone listens.
    const listed = page.waitForRequest('**/ZeroPriceCrop/GetList')
    await shop.open('zeroPriceCrop')
    const address = (await listed).url().replace('GetList', 'Delete')
    const { id } = (await shop.ledger()).zeroPriceCrops.find(({ cropName }) => cropName === '油菜')!
    // The crop must be on screen before it is deleted behind the page's back; the test is about a
    // list that has gone stale.
    await expect(row(page, '油菜')).toBeVisible()
    // Sent outside the page with its own token, so the page learns of the deletion only when the
    // crop is used.
    await page.request.post(address, { headers: { Authorization: `Bearer ${await shop.stored('token')}` }, data: [id] })
    await row(page, '油菜').getByText('绑定商品').click()
    await told(page, '作物不存在')
    await expect(row(page, '油菜')).toHaveCount(0)
  })

  // The steps share one page and one store, and their order is fixed: the crop made first is sold
  // for next, and the reports look for that sale.
  test('adds a crop, binds its goods, sells for it and finds the sale in its reports', async ({ shop, page }) => {
    await shop.signIn()
    await shop.control('openProgramme')

    await test.step('a crop is added, and goods are bound to it', async () => {
      await shop.open('zeroPriceCrop')
      await press(page, '新增作物')
      await page.getByLabel('作物名称').fill('玉米')
      // Typed key by key, so that the field treats each character as it would from a keyboard,
      // which `fill` does not do.
      await page.getByLabel('单价(元)').pressSequentially('012.505')
      await page.getByLabel('作物大分类').fill('粮食作物')
      await press(page, '保存')
      // Both gaps are named in a single message.
      await told(page, '请选择时间；请填写作物小分类')
      await page.getByLabel('作物小分类').fill('谷物')
      for (const day of ['开始种植时间', '结束种植时间']) {
        await page.getByLabel(day).click()
        // The picker is confirmed as it opens; the dash in the label then shows that a date has
        // been set.
        await page.getByRole('dialog').last().getByText('确定').click()
        await expect(page.getByLabel(day)).toContainText('-')
      }
      await press(page, '保存')
      await row(page, '玉米').getByText('绑定商品').click()
      await row(page, '稻瘟灵').getByRole('button', { name: '绑定' }).click()
      await press(page, '保存')
      await row(page, '玉米').getByText('查看商品').click()
      await expect(row(page, '稻瘟灵')).toHaveCount(3)
    })

    await test.step('a member is found by his card, and buys', async () => {
      await shop.open('xiaoshou_zeroPriceGoods_xzhy')
      // No card at first: the wait must not keep the page.
      await press(page, '读身份证')
      // Clicks near the corner of the mask, away from the dialog's middle, to give up the wait for
      // a card.
      await page
        .locator('.adm-mask')
        .last()
        .click({ position: { x: 20, y: 20 } })
      await press(page, '读身份证')
      await shop.laysCard({ idCard: '330110195204120045' })
      await expect(page.getByRole('listitem')).toHaveText([/孙桂芳.*120045/s])
      await beginSale(shop, '孙桂芳', '玉米', '100.00')
      await press(page, '增加稻瘟灵乳油')
      await press(page, '下一步')
      await page.getByRole('radio', { name: '现金' }).click()
      await press(page, '提交订单')
      // On this device the sale waits for the terminal even with 现金 chosen, while the phone tests
      // finish without it.
      await shop.paysOnTerminal()
      await expect(page).toHaveURL(atMemberStep)
    })

    await test.step('the branch report has the sale and its subsidy', async () => {
      await shop.open('zeroPriceBranch')
      await press(page, '筛选')
      await page.getByLabel('商标名').selectOption('3000')
      const percentage = page.getByRole('textbox', { name: '补贴比例' })
      // A percentage above 100 is not kept, and the field is empty again.
      await percentage.fill('101')
      await expect(percentage).toHaveValue('')
      await percentage.fill('15')
      await press(page, '查询')
      // 15 percent of the 10.00 sold is 1.50.
      await expect(row(page, '销售 10.00')).toContainText('补贴 1.50')
      await row(page, '销售 10.00').click()
      await told(page, '共1单')
      expect(shop.sent('/ZeroPriceList')).toMatchObject([
        { brachStoreId: 'store-1', goodsName: '稻瘟灵乳油', isMainStore: true },
      ])

      // Leaves the filter open, which is where the next step begins.
      await press(page, '筛选')
    })

    await test.step('the documents are narrowed by a member, or by the town where he lives', async () => {
      await press(page, '会员 请选择')
      await page.getByText('陈大山').click()
      await told(page, '共0单')
      // Without this reset, the member with no sales would still narrow the search by town.
      await press(page, '重置')
      for (const [town, found] of [
        ['径山镇', '共0单'],
        ['瓶窑镇', '共1单'],
      ]) {
        // 查询 closes the filter, so it is opened again for each town.
        await press(page, '筛选')
        await page.getByLabel('区域').selectOption(town)
        await press(page, '查询')
        await told(page, found)
      }
      await row(page, '孙桂芳').click()
      await expect(page).toHaveURL(/xiaoshou_xiaoshoudanju_xq.*type=zeroPrice/)
    })
  })
})

test("a binding is never saved from another crop's keys", async ({ shop, page }) => {
  await shop.signIn()
  await shop.control('openProgramme')
  await shop.open('zeroPriceCrop')
  await row(page, '水稻').getByText('绑定商品').click()
  await row(page, '吡蚜酮').getByRole('button', { name: '解绑' }).click()
  // The unsaved change outlives a reload, which is why it could also turn up at another crop.
  await page.reload()
  await expect(row(page, '吡蚜酮')).toContainText('未绑定')
  // Both ways out, back and through the navigation, have to ask, and 取消 stays on the page so that
  // the second can be tried.
  for (const leave of [() => goBack(page), () => page.getByText('库存表').click()]) {
    await leave()
    await answerDialog(page, '绑定的修改还没有保存', '取消')
  }

  // The bound goods of crop-2 fail to load while the unsaved change to the first crop is still
  // around. Saving stays disabled until a retry brings crop-2's own keys.
  await shop.control('fault', { path: 'GetByZeroPriceCropId', kind: 'lose' })
  await shop.open('zeroPriceCrop_bindGoods?cropId=crop-2')
  await told(page, '加载失败，点击重试')
  await expect(button(page, '保存')).toBeDisabled()
  await press(page, '加载失败，点击重试')
  await press(page, '保存')
  await told(page, '绑定成功')
  // One save, holding the goods of crop-2 alone. The expected list is complete, so a key carried
  // over from the other crop would show.
  expect(shop.sent('/ZeroPriceCropGoods/Add')).toEqual([
    { zeroPriceCropId: 'crop-2', goodsId: ['3010', '3011', '3020'] },
  ])
  // Saving also clears both stored lists, which leaves nothing for the next crop to pick up.
  expect([await shop.stored('sureBindlist'), await shop.stored('zeroPriceGoods')]).toEqual([null, null])
})
