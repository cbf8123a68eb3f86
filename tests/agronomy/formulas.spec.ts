/*
 * Takes formulas from writing and sharing through collecting, editing and deleting to a retail
 * sale. 生成订单 puts a formula's goods into the cart, stored as `xs_ls_gwc`; the picker changes that
 * cart, and `sell` carries it through the checkout and hands back the order that was sent. The
 * `formulaId` of that order tells whether the sale still counts as the formula's own, which is
 * what several tests turn on. Screen texts are checked first, then the requests and stored keys
 * behind them.
 */
import type { Page } from '@playwright/test'
import { oversizedPicture, picture } from '../picture'
import { answerDialog, button, narrow, told } from '../screen'
import { expect, type Shop, test } from '../shop'

/**
 * The label matches any field whose text contains it, and Playwright refuses to click when several
 * elements match, hence `first()`.
 */
const choice = (page: Page, label: string) => page.locator('.field', { hasText: label }).first().getByRole('button')
/**
 * A card is found by any part of its text, so a crop, a pest or the full name will do as long as
 * one card matches.
 */
const card = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name })
const action = (page: Page, name: string, text: string) =>
  card(page, name).getByRole('button', { name: text, exact: true })
const tab = (page: Page, name: string) => page.getByRole('tab', { name }).click()

async function pick(page: Page, label: string, name: string) {
  await choice(page, label).click()
  await page.locator('.name-picker').getByRole('button', { name, exact: true }).click()
  // Waiting for the name in the field makes sure that the picker has closed and its choice has
  // arrived before the next step.
  await expect(choice(page, label)).toHaveText(name)
}

/** From the picker to the end of a cash sale; answers its order. */
async function sell(shop: Shop) {
  const { page } = shop
  await page.getByRole('button', { name: '下一步' }).click()
  await page.getByText('[匿名]', { exact: true }).click()
  await page.getByText('现金', { exact: true }).click()
  await page.getByRole('button', { name: '提交订单' }).click()
  // The picker comes back once the order is through; without this wait `pop()` could read before
  // the request was recorded.
  await expect(page).toHaveURL(/xzhp/)
  return shop.sent('/RetailSalesOrder/Add').pop()
}

test('a formula is written and shared; another store collects it and sells by it', async ({ shop, page }) => {
  // Triples the time limit, since this test passes through two stores and a whole sale.
  test.slow()
  const name = '玉米/蚜虫治疗方案'
  await shop.signIn()
  await shop.open('recipe')
  await button(page, '新增配方').click()
  // Stages depend on the crop, so asking for one too early gives a dialog instead of a list.
  await choice(page, '生长阶段').click()
  await page.getByRole('dialog').filter({ hasText: '请选择主要作物！' }).getByRole('button').click()
  await page.getByLabel('兑水量').fill('30千克')
  await pick(page, '主要作物', '玉米')
  await pick(page, '生长阶段', '抽雄期')
  await pick(page, '配方类型', '虫害')
  await pick(page, '病/虫/草害', '蚜虫')
  await page.getByLabel('施药注意事项').fill('避开雨天')
  // The form must survive a reload: the save afterwards complains of the medication alone, and the
  // 30千克 filled in before it is in the request at the end.
  await page.reload()
  await button(page, '保存').click()
  await told(page, '请选择用药组合')
  const chooser = page.locator('input[type=file]')
  const shownPicture = page.locator('.picture-list img[src*="erp/Formula/"]')
  await chooser.setInputFiles(oversizedPicture())
  await told(page, '图片大小必须小于10M')
  await chooser.setInputFiles(await picture(page, 100, 50))
  await expect(shownPicture).toBeVisible()
  await choice(page, '用药组合').click()
  // The repeated goods must raise one line to quantity 2 instead of making a second line. Waiting
  // for the count of hits keeps the tap from landing in the list of the word before.
  for (const goods of ['吡虫啉可湿性粉剂', '吡虫啉可湿性粉剂', '阿维菌素乳油']) {
    await page.getByRole('searchbox').fill(goods)
    await expect(page.getByText(/^共 [23] 种商品/)).toBeVisible()
    await page.getByLabel(`增加${goods}`).first().click()
  }
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByLabel('配方介绍').fill('蚜虫初发时施用')
  await expect(shownPicture).toBeVisible()

  // The formula is stored although its answer does not arrive. Answering that it was checked and
  // had succeeded leads on to its card, which could not be there otherwise.
  await shop.control('fault', { path: '/Formula/Add', kind: 'loseAnswer' })
  await button(page, '保存').click()
  await answerDialog(page, '可能已经成功，请先核对')
  await button(page, '保存').click()
  await answerDialog(page, '再次提交可能重复保存', '已核对，已成功')
  await action(page, name, '共享').click()
  // The crop's class was not picked by hand; it comes with the crop. The goods show the taps
  // counted up, 2 and 1.
  expect(shop.sent('/Formula/Add').pop()).toMatchObject({
    ...{ cropId: 'crop-3', categoryName: '粮食作物', growthPhaseName: '抽雄期', formulaType: '2' },
    ...{ dosage: '30千克', description: '避开雨天' },
    formulaImageList: [{ imgUrl: expect.stringMatching(/^Formula\//) }],
    formulaGoodsList: [
      { storeGoodsId: '1050', publicGoodsId: 'common-1050', quantity: 2 },
      { goodsName: '阿维菌素乳油', quantity: 1 },
    ],
  })
  await page.getByText('20公里').click()
  await button(page, '确定').click()
  await told(page, '您已成功共享!')
  expect(shop.sent('/Formula/Shear')).toMatchObject([{ sharedDistance: '20' }])

  // The same browser goes on as another store, so what it sees next has come by sharing.
  await shop.signIn('branch')
  await shop.open('recipe')
  await tab(page, '共享配方')
  await action(page, name, '收藏').click()
  await told(page, '收藏成功')
  // Shared within 20 km of a store that is far from this one.
  await expect(card(page, '柑橘')).toHaveCount(0)
  await tab(page, '我的收藏')
  await card(page, name).getByText(name).click()
  await expect(page.getByText('1、吡虫啉可湿性粉剂10克/袋，数量2')).toBeVisible()
  await button(page, '生成订单').click()
  // The cart is filled while the picker loads, hence the poll. The amounts are those of the
  // formula, 2 and 1.
  await expect.poll(() => shop.stored('xs_ls_gwc')).toMatchObject([{ selectCount: 2 }, { selectCount: 1 }])
  // What is added outlasts a look at another class, which loads the stock anew.
  await button(page, /^增加阿维菌素乳油/).click()
  // The wait is set up before the click that causes the answer; afterwards the answer might
  // already have gone by.
  const reloaded = page.waitForResponse('**/GetBatchs')
  await narrow(page, () => page.getByText('种子', { exact: true }).click())
  await reloaded
  await expect(button(page, /^增加阿维菌素乳油/)).toBeHidden()
  expect(await shop.stored('xs_ls_gwc')).toMatchObject([{ selectCount: 2 }, { selectCount: 2 }])
  // The sale belongs to the copy that collecting made, not to the original. Raising the second
  // goods from 1 to 2 does not cut that tie.
  expect(await sell(shop)).toMatchObject({ formulaId: expect.stringMatching(/^formula-copy/), isPublicFormula: false })
  await expect(page).not.toHaveURL(/isDoc/)
  expect(await shop.stored('myDocter')).toBeNull()

  await page.goBack()
  // The sale has been counted at the formula it came from, once.
  await expect(page.locator('.facts > div', { hasText: '诊单次数' })).toHaveText('诊单次数1')
  await page.goBack()
  await action(page, name, '销售单据').click()
  await page.getByText('吡虫啉可湿性粉剂、阿维菌素乳油').click()
  await expect(page).toHaveURL(/xiaoshou_xiaoshoudanju_xq\?id=sale-/)
})

test('an edit keeps what it does not touch, and nothing of an abandoned one; a formula is deleted', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('recipe')
  await action(page, '小麦/蚜虫', '编辑').click()
  // The class of the new crop comes back empty, once. The class shown before then stays, while the
  // stage is cleared because it belonged to the former crop.
  await page.route('**/GetCategoryType*', route => route.fulfill({ json: { code: 1, data: null } }), { times: 1 })
  await pick(page, '主要作物', '番茄')
  await expect(page.locator('.field', { hasText: '作物类型' })).toContainText('粮食作物')
  await expect(choice(page, '生长阶段')).toHaveText('请选择作物生长阶段')
  await page.goBack()
  // The note of a sale reads the same key.
  await expect.poll(() => shop.stored('cropName')).toBeNull()

  await shop.control('fault', { path: '/Formula/GetById', kind: 'lose' })
  await action(page, '水稻/稻瘟病', '编辑').click()
  await expect(button(page, '点击重试')).toBeVisible()
  // No save is offered until the record has arrived, or an empty form could overwrite the stored
  // formula.
  await expect(button(page, '保存')).toHaveCount(0)
  await button(page, '点击重试').click()
  await pick(page, '病/虫/草害', '稻曲病')
  await pick(page, '生长阶段', '抽穗期')
  // What it has stored itself is no colleague's change.
  await shop.control('fault', { path: '/Formula/Modify', kind: 'loseAnswer' })
  // The words for it may still stand there from the record that was lost above.
  const lost = page.waitForEvent('requestfailed', request => request.url().includes('/Formula/Modify'))
  await button(page, '保存').click()
  await lost
  await told(page, '数据提交失败')
  await page.reload()
  await expect(choice(page, '生长阶段')).toHaveText('抽穗期')
  // But what follows it may be.
  await page.route(
    '**/Formula/GetById*',
    async route => route.fulfill({ body: (await (await route.fetch()).text()).replace('稻曲病', '纹枯病') }),
    { times: 1 },
  )
  await button(page, '保存').click()
  await answerDialog(page, '这份配方又被修改过', '返回')
  await button(page, '保存').click()
  // The formula's name follows its pest: 稻瘟病 has become 稻曲病 without the name being edited.
  await expect(card(page, '水稻/稻曲病治疗方案')).toContainText('水稻 抽穗期 稻曲病三环唑可湿性粉剂×2、春雷霉素水剂×1')
  const saved = { id: 'formula-1', formulaType: 1, categoryName: '粮食作物' }
  // Two requests: the one whose answer was lost and the last one. The save stopped by the dialog
  // sent nothing, and class and type go along untouched.
  expect(shop.sent('/Formula/Modify')).toMatchObject([saved, saved])

  await action(page, '稻曲病', '删除').click()
  await button(page, '确定').click()
  await expect(page.getByText('共 5 个配方')).toBeVisible()
})

test('no order comes of a maker’s formula, of missing goods, or of a formula that was abandoned', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('recipe')
  await tab(page, '企业配方')
  await page.getByText('水稻/稻飞虱治疗方案').click()
  await expect(page.getByText('丰茂生物')).toBeVisible()
  await expect(button(page, '生成订单')).toHaveCount(0)
  await page.goBack()
  await tab(page, '共享配方')
  await page.getByText('柑橘/红蜘蛛治疗方案').click()
  await button(page, '生成订单').click()
  await told(page, '【螺螨酯悬浮剂】不存在，无法生成订单')

  // This detail leaves the question to the picker.
  await shop.open('intelligenceDiagnosis_pest_recipeDetail?id=public-formula-8')
  await expect(page.getByText('使用地区')).toBeVisible()
  // The second click of the pair must not collect the formula twice.
  await button(page, '收藏配方').dblclick()
  await told(page, '配方收藏成功')
  expect(shop.sent('/CollectionFormula')).toHaveLength(1)
  await button(page, '生成订单').click()
  // The dialog is clicked without naming its button, which works as long as it has a single one.
  await page
    .getByRole('dialog')
    .filter({ hasText: '当前仓库暂无：螺螨酯悬浮剂，您可以进行转仓或者进货' })
    .getByRole('button')
    .click()
  await page.getByRole('searchbox').fill('阿维菌素')
  await page.getByLabel('增加阿维菌素乳油').click()
  await page.getByRole('button', { name: '下一步' }).click()
  await expect(page).toHaveURL(/xzhy/)
  await page.goBack()
  await page.getByRole('searchbox').fill('阿维菌素')
  // The formula brought one and the tap added one. Coming back from the choice of buyer must not
  // bring the formula's goods again, which would make it 3.
  await expect(page.locator('.goods-row output')).toHaveText('2')

  // A picker opened afresh must have forgotten the formula: the order has an empty `formulaId` and
  // no goods but the one tapped here.
  await shop.open('xiaoshou_lingshou_xzhp')
  await page.getByLabel('增加草甘膦水剂', { exact: true }).click()
  expect(await sell(shop)).toMatchObject({ formulaId: '', saleGoods: [{ goodsId: '1000' }] })
})

test('goods of a formula that were all taken out of the cart stay out, and the sale is not its own', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('recipeDetail?id=formula-5&type=wdpf')
  await button(page, '生成订单').click()
  // The total shows that the formula's goods have arrived; emptying the cart sooner would prove
  // nothing.
  await expect(button(page, /^查看购物车/)).toContainText('14.50')
  await button(page, /^查看购物车/).click()
  await page.getByText('清空').click()
  await answerDialog(page, '您确认要清空购物车吗')
  const reloaded = page.waitForResponse('**/GetBatchs')
  await narrow(page, () => page.getByText('种子', { exact: true }).click())
  // Loading the stock anew is the moment at which the goods could slip back in, so the seed is
  // added after it.
  await reloaded
  await button(page, /^增加杂交水稻种子/).click()
  expect(await sell(shop)).toMatchObject({ formulaId: '', saleGoods: [{ goodsName: expect.stringContaining('种子') }] })

  // Nor does the way back from the checkout bring them.
  await shop.open('recipeDetail?id=formula-5&type=wdpf')
  await button(page, '生成订单').click()
  await expect(button(page, /^查看购物车/)).toContainText('14.50')
  await button(page, '下一步').click()
  await page.getByText('陈大山').click()
  for (const goods of ['吡虫啉可湿性粉剂', '磷酸二氢钾']) {
    await page.getByRole('button', { name: `删除${goods}` }).click()
    await answerDialog(page, '确认删除该条记录？', '确认')
  }
  // The first step back leads to the choice of member, the second to the picker. The goods list
  // has to be visible before the cart is read, or a late refill would go unnoticed.
  await page.goBack()
  await told(page, '选择会员')
  await page.goBack()
  await expect(button(page, /^增加草甘膦水剂/).first()).toBeVisible()
  expect(await shop.stored('xs_ls_gwc')).toEqual([])
})

test('a picker whose address does not say what is picked lists nothing', async ({ shop, page }) => {
  await shop.signIn()
  // Each address lacks the part that says what to pick. Going back home in every round gives the
  // next address the same start, and the check below makes sure that no crops were asked for on
  // the way.
  for (const address of ['recipe_add_xz?pop=stage', 'prescriptionAddCropList', 'xiaoshou_lingshou_xzcrop']) {
    await shop.open(address)
    await expect(page.getByText('暂无数据')).toBeVisible()
    await page.goBack()
    await expect(page.getByText('首页', { exact: true })).toBeVisible()
  }
  expect(shop.sent('/Formula/GetCropByName')).toEqual([])
})
