/*
 * Drives the form for a new goods through scans, imports, typing and saving, and follows the
 * result into the purchase, the ledger or the next form. A scan, a chosen hit and the keyboard
 * fill the same fields, so much of the checking is about which values give way to a newer source
 * and which stay. Where the purchase defaults are not the subject, openForm prepares the menu and
 * opens the form. What was saved is read from the requests in the order they were sent, and routes
 * hold answers back where their order matters.
 */
import type { Page } from '@playwright/test'
import { picture } from '../picture'
import { button, field, search, told } from '../screen'
import { expect, type Shop, test } from '../shop'

test.use({ device: 'phone' })

/**
 * Lacks its last three digits, which the scenarios add: 666 gives a label on the black list, 001
 * one that is not reported.
 */
const LABEL = `http://trace.demo/q?c=11820011001${'0'.repeat(18)}`
const THREE_HITS = '6950000000031'

const name = (page: Page) => page.getByPlaceholder('请输入商标名')
const barCode = (page: Page) => page.getByPlaceholder('请输入条形码')
/**
 * The exact match keeps 2级包装单位 and 2级包装换算 from being taken for the tab 2级包装.
 */
const tab = (page: Page, level: number) => page.getByText(`${level}级包装`, { exact: true }).click()
/**
 * Lists the goods of each save that was sent, including one whose answer was lost or made up by a
 * route.
 */
const saves = (shop: Shop) => shop.sent('/GoodsAdd').map(({ goods }) => goods)

/**
 * Confirms the message and waits until it is gone, as it could otherwise cover the next click or
 * be mistaken for a later message with the same text.
 */
async function isTold(page: Page, text: string) {
  await expect(page.getByText(text)).toBeVisible()
  await button(page, '确定').click()
  await expect(page.getByText(text)).toBeHidden()
}

/** In a shop whose menu has no purchase defaults. */
async function openForm(shop: Shop) {
  await shop.signIn()
  // The menu is there to read only after signing in. Without its entry 设置 the form opens directly;
  // with it, a store that has no defaults is sent to set them first, as a later scenario shows.
  const menu: { name: string }[] = await shop.stored('menuAllList')
  await shop.store({ menuAllList: menu.filter(top => top.name !== '设置') })
  await shop.open('jinhuo_wyjh_xzhp')
  await button(shop.page, '新增商品').click()
  await expect(name(shop.page)).toBeVisible()
}

/**
 * These amounts carry the sums below: a box of 20 costs 20 × 8 = 160, and discounts are taken from
 * 12.5.
 */
async function price(page: Page) {
  await field(page, '进货价').fill('8')
  await field(page, '零售价').fill('12.5')
}

test('a scanned pesticide gets a box and a picture, and is bought by the box', async ({ shop, page }) => {
  await openForm(shop)
  await shop.store({ QRLimit: true })
  // Prices depend on the units, so touching a price before the units are filled in brings the
  // warning.
  await field(page, '进货价').click()
  await isTold(page, '单位设置未填写完整，请检查！')
  // The scanned text has words before the address. Only the address may be kept, as the alt text
  // and the saved goodsQrCode show.
  await shop.scans(`农药标签 ${LABEL}666`)
  await told(page, '此商品二维码已经被列入黑名单，请注意风险')
  await expect(name(page)).toHaveValue('稻安噻呋酰胺')
  await page.getByAltText(`${LABEL}666`).click()
  expect(JSON.stringify(await shop.hostCalls())).toContain('openBrowser')

  await price(page)
  // The discount is cut to one decimal: 9.5 tenths of 12.5 are 11.875, shown as 11.88, whereas
  // 9.55 would give 11.94.
  await field(page, '会员价折扣').fill('9.55')
  await expect(field(page, '会员价')).toHaveValue('11.88')
  await button(page, '新增').click()
  // 瓶 is the unit of the first level, so the second level must not offer it again.
  await expect(page.getByLabel('2级包装单位').getByRole('option', { name: '瓶' })).toHaveCount(0)
  await page.getByLabel('2级包装单位').selectOption('箱')
  await field(page, '2级包装换算').fill('1')
  await button(page, '新增').click()
  await isTold(page, '上一级单位的包装换算关系应是大于1的整数')
  await field(page, '2级包装换算').fill('20')
  await button(page, '保存').click()
  // A conversion that was changed has to be confirmed by opening its level before the goods can be
  // saved.
  await isTold(page, '请点击2级包装按钮，确认规格信息！')
  await tab(page, 2)
  // The box is reckoned from the unrounded price: 20 × 11.875 = 237.50, while the rounded 11.88
  // would give 237.60.
  await expect(field(page, '会员价')).toHaveValue('237.50')
  // An emptied price is worked out again when the tab is pressed: 20 × 8 = 160.
  await field(page, '进货价').fill('')
  await tab(page, 2)
  await expect(field(page, '进货价')).toHaveValue('160.00')
  await page.getByPlaceholder('请输入进货数量').fill('3')

  const chooser = page.locator('input[type=file]')
  // A file that has the type of a picture but not its content is refused, and the same chooser
  // must then take a good one.
  await chooser.setInputFiles({ name: '坏.png', mimeType: 'image/png', buffer: Buffer.from('x') })
  await told(page, '上传失败！')
  await chooser.setInputFiles(await picture(page, 300, 200))
  // The picture goes in 300 wide and must come back 750 wide; naturalWidth also shows that the
  // stored file really loads.
  await expect(page.locator('.picture-list img[src*="/erp/Goods/"]')).toHaveJSProperty('naturalWidth', 750)

  // The shop keeps the goods but its answer is lost, so the user has to save again.
  await shop.control('fault', { path: 'GoodsAdd', kind: 'loseAnswer' })
  await button(page, '保存').click()
  await isTold(page, '可能已经成功')
  await button(page, '保存').click()
  await expect(page).toHaveURL(/#\/jinhuo_wyjh_xzhp$/)
  const [lost, saved] = saves(shop)
  // The second save must repeat the first exactly. The ledger below holds the two levels once, so
  // the repetition added nothing.
  expect(saved).toEqual(lost)
  expect(saved).toMatchObject({
    goodsQrCode: `${LABEL}666`,
    guidCode: 'guid-2001',
    maxImgUrl: expect.stringMatching(/^Goods\//),
  })

  // Three boxes at 160.
  await expect(page.getByText('480.00')).toBeVisible()
  await button(page, '下一步').click()
  await page.getByText('浙北农资批发部').click()
  await expect(page.getByRole('listitem').filter({ hasText: '稻安噻呋酰胺' })).toContainText('20瓶/箱')
  await expect(page.getByText('门店仓【默认】')).toBeVisible()
  await button(page, '生成进货单').click()
  await expect(page).toHaveURL(/#\/jinhuo_wyjh_xzhp/)
  const { goods, batches } = await shop.ledger()
  const levels = goods.filter(level => level.goodsName === '稻安噻呋酰胺')
  expect(levels.map(level => level.baseGoodsCount)).toEqual([1, 20])
  // The stock is booked on the box level as 3, not as 60 bottles on the base level.
  expect(batches.filter(batch => batch.goodsId === levels[1].id)).toMatchObject([{ count: 3 }])
})

test('one of three hits is imported and saved, and the next goods is typed from nothing', async ({ shop, page }) => {
  await openForm(shop)
  await shop.scans(THREE_HITS)
  await expect(page.getByText('搜索结果：3种商品')).toBeVisible()
  // The back key returns from the hits to the form, which keeps the scanned code though no goods
  // was chosen.
  await page.goBack()
  await expect(barCode(page)).toHaveValue(THREE_HITS)
  await button(page, '导入商品').click()
  const hit = (text: string) => page.getByRole('listitem').filter({ hasText: text })
  await expect(hit('果亮')).toContainText('商品规格：暂无')
  await hit('叶净').getByRole('button', { name: '详情' }).click()
  await expect(page.getByText('PD20182003')).toBeVisible()
  await page.goBack()
  await expect(hit('叶净')).toContainText('生产商：暂无')
  // The refused search must leave the earlier hits standing, since 叶净 is chosen from them right
  // afterwards.
  await shop.control('fault', { path: 'GoodsSearch', kind: 'refuse', msg: '商品库繁忙' })
  await shop.scans('123')
  await isTold(page, '商品库繁忙')
  await hit('叶净').getByText('叶净戊唑醇').click()

  await expect(name(page)).toHaveValue('叶净戊唑醇')
  await price(page)
  // The hit came without a producer, so the save is stopped until the holder of the registration
  // is typed. After the save the form is empty for the next goods.
  await button(page, '保存并新增').click()
  await isTold(page, '请输入登记证持有企业')
  await page.getByLabel('登记证持有企业').fill('北田农化')
  await button(page, '保存并新增').click()
  await expect(name(page)).toHaveValue('')
  await expect(barCode(page)).toHaveValue('')

  await page.getByText('其他', { exact: true }).click()
  await name(page).fill('遮阳网')
  // Switching this on fills in a bar code made of digits.
  await page.getByRole('switch').first().click()
  await expect(barCode(page)).toHaveValue(/^\d+$/)
  await field(page, '商品类型').fill('网具')
  await field(page, '规格').fill('100')
  await field(page, '规格单位').fill('千克')
  await told(page, '当前选择的单位是千克')
  await field(page, '规格单位').fill('米')
  await page.getByLabel('1级包装单位').selectOption('件')
  await price(page)
  // An answer with code 1 but no data counts as doubtful, not as success. The route serves one
  // request, so the next save reaches the shop.
  await page.route('**/GoodsAdd', route => route.fulfill({ json: { code: 1, data: null } }), { times: 1 })
  await button(page, '保存').click()
  await isTold(page, '可能已经成功')
  await button(page, '保存').click()
  await expect(page).toHaveURL(/#\/jinhuo_wyjh_xzhp$/)
  // Index 2 is the repeated save of 遮阳网, after the imported goods and the doubtful try. The typed
  // kind goes out as category code, and nothing of the goods before it is left in label or
  // picture.
  expect(saves(shop)[2]).toMatchObject({ goodsType: 9, goodsCategoryCode: '网具', goodsQrCode: null, maxImgUrl: null })
  expect(saves(shop).map(goods => goods.diffFields[0].specUnit)).toEqual(['毫升', '米', '米'])
})

test('a label stays with the goods that it named, and what was typed outlasts a look at the goods base', async ({
  shop,
  page,
}) => {
  const label = page.getByAltText(`${LABEL}001`)
  await openForm(shop)
  await shop.scans(`${LABEL}001`)
  await expect(name(page)).toHaveValue('稻安噻呋酰胺')
  await price(page)
  await button(page, '导入商品').click()
  await expect(page).toHaveURL(/addGoods_goodsList/)
  // Going to the goods base and back without a choice must change nothing: typed prices and the
  // label stay.
  await page.goBack()
  // The pattern accepts 12.5 as well as 12.50.
  await expect(field(page, '零售价')).toHaveValue(/^12\.5/)
  await expect(label).toBeVisible()
  await field(page, '分类标签').fill('热销')
  // The form is kept outside the page's memory too, so a reload brings back both scanned and typed
  // values.
  await page.reload()
  await expect(field(page, '分类标签')).toHaveValue('热销')
  await expect(name(page)).toHaveValue('稻安噻呋酰胺')

  await button(page, '导入商品').click()
  await search(page, '叶净')
  // Choosing another goods drops the label and the tag, which belonged to the former one, but
  // keeps the typed retail price.
  await page.getByText('叶净戊唑醇').click()
  await expect(name(page)).toHaveValue('叶净戊唑醇')
  await expect(label).toBeHidden()
  await expect(field(page, '分类标签')).toHaveValue('')
  await expect(field(page, '零售价')).toHaveValue(/^12\.5/)

  await shop.scans(`${LABEL}001`)
  await expect(name(page)).toHaveValue('稻安噻呋酰胺')
  // 清除 removes the label, and the save must then carry neither its address nor the guidCode that
  // came with it, though the goods' name stays.
  await button(page, '清除').click()
  await price(page)
  await button(page, '保存').click()
  await expect.poll(() => saves(shop)).toMatchObject([{ goodsQrCode: null, guidCode: null }])
})

test('the back key leaves an imported goods at once, and nothing of it comes into the next form', async ({
  shop,
  page,
}) => {
  await openForm(shop)
  await shop.scans(THREE_HITS)
  await page.getByText('穗康戊唑醇').click()
  await expect(name(page)).toHaveValue('穗康戊唑醇')
  // Its own code may be read again; another one is not that of this goods, whichever is chosen or none.
  for (const [code, left] of [
    [THREE_HITS, '穗康戊唑醇'],
    ['戊唑醇', ''],
  ]) {
    await shop.scans(code)
    await expect(page.getByText('搜索结果：3种商品')).toBeVisible()
    await page.goBack()
    // With its own code the goods stays; after the other search the name is empty, while the field
    // keeps the code last scanned.
    await expect(name(page)).toHaveValue(left)
    await expect(barCode(page)).toHaveValue(code)
  }
  // One step back must leave the form, however often the hits were opened; otherwise the button
  // pressed next would not be there.
  await page.goBack()
  await button(page, '新增商品').click()
  await expect(name(page)).toHaveValue('')
  await expect(barCode(page)).toHaveValue('')
  // A code in the address goes straight into the field.
  await shop.open('jinhuo_wyjh_tjjhsp?goodscode=123')
  await expect(barCode(page)).toHaveValue('123')
})

test('a label that is scanned before the form has come waits for it', async ({ shop, page }) => {
  await openForm(shop)
  let release = () => {}
  // The promise runs its function at once, so release is the real one before anything can call it.
  const held = new Promise<void>(resolve => (release = resolve))
  await page.route('**/MinPackUnit', route => held.then(() => route.continue()))
  // The reload makes the form ask for its units again, now through the route that holds the
  // request. The title is then visible while the fields are not, and the scan falls into that gap.
  await page.reload()
  await expect(page.getByText('添加商品')).toBeVisible()
  await shop.scans(`${LABEL}001`)
  release()
  await expect(name(page)).toHaveValue('稻安噻呋酰胺')
})

test('the newer of two scans counts, and an unknown code empties what the last one brought', async ({ shop, page }) => {
  await openForm(shop)
  let release = () => {}
  const held = new Promise<void>(resolve => (release = resolve))
  // Just the first search is held; the second passes, so the answers arrive in reverse order.
  await page.route('**/GoodsSearch', route => held.then(() => route.continue()), { times: 1 })
  await shop.scans(THREE_HITS)
  // The first search must be on its way before the second scan, or the two would not overlap.
  await expect.poll(() => shop.sent('/GoodsSearch')).toHaveLength(1)
  await shop.scans(`${LABEL}001`)
  await expect(name(page)).toHaveValue('稻安噻呋酰胺')
  // The older answer comes now. If it still counted, its three hits would take the place of the
  // form that is filled next.
  release()
  await field(page, '进货价').click()
  await price(page)

  await page.getByRole('switch').first().click()
  await expect(page.getByRole('switch').first()).toBeChecked()
  // Two codes come in one go, and the message must be about the later one.
  await shop.scans('无此商品', '404')
  await isTold(page, '未找到二维码为：[404]的商品信息')
  // The first two searches belong to the scans above, so the slice leaves those of the two unknown
  // codes.
  expect(shop.sent('/GoodsSearch').slice(2)).toMatchObject([{ goodName: '无此商品' }, { goodName: '404' }])
  // What the last goods brought, its name and label, goes; the price typed by hand stays.
  await expect(name(page)).toHaveValue('')
  await expect(barCode(page)).toHaveValue('404')
  await expect(page.getByAltText(`${LABEL}001`)).toBeHidden()
  await expect(field(page, '零售价')).toHaveValue('12.5')
  const unknownLabel = 'https://trace.demo/unknown'
  await shop.scans(unknownLabel)
  await told(page, '未识别该二维码')
  // A label that is not recognised is still attached to the goods.
  await expect(page.getByAltText(unknownLabel)).toBeVisible()

  // The code of the bottle in hand and what was typed stay with the goods that is then found by its name.
  await page.route('**/GoodsSearch', async route => {
    const json = await (await route.fetch()).json()
    // The hits get a bar code other than the scanned one, so the 404 checked below can come from
    // the form alone.
    for (const hit of json.data) hit.barCode = '405'
    await route.fulfill({ json })
  })
  await name(page).fill('叶净')
  await button(page, '导入商品').click()
  await search(page, '叶净')
  await page.getByText('叶净戊唑醇').click()
  await expect(name(page)).toHaveValue('叶净戊唑醇')
  await expect(barCode(page)).toHaveValue('404')
  await expect(field(page, '零售价')).toHaveValue('12.5')
})

test('a goods that is created for an order joins it, and no page of that order is met on the way back', async ({
  shop,
  page,
}) => {
  await openForm(shop)
  await page.goBack()
  await page.getByLabel('增加尿素').click()
  await button(page, '下一步').click()
  await page.getByText('浙北农资批发部').click()
  await page.getByPlaceholder('可选填').fill('急用')
  // Leads from the order page back to the picker, where the new goods is to join 尿素. The remark
  // must be there again when the order page is reached the second time.
  await button(page, '添加商品').click()
  await button(page, '新增商品').click()
  await page.getByText('其他', { exact: true }).click()
  await name(page).fill('遮阳网')
  await field(page, '商品类型').fill('网具')
  await field(page, '规格').fill('100')
  await field(page, '规格单位').fill('米')
  await page.getByLabel('1级包装单位').selectOption('件')
  await price(page)
  await page.getByPlaceholder('请输入进货数量').fill('2')
  await button(page, '保存').click()
  await button(page, '下一步').click()
  await page.getByText('浙北农资批发部').click()
  await expect(page.getByPlaceholder('可选填')).toHaveValue('急用')
  await expect(page.getByText('门店仓【默认】')).toBeVisible()
  await button(page, '生成进货单').click()
  await told(page, '订单生成成功')
  // 遮阳网 adds 2 × 8 = 16 to the 92 for 尿素, which makes 108.
  expect(shop.sent('/OrderPurchase/Add')).toMatchObject([
    { payAmount: 108, orderPurchaseGoods: [{ goodsName: '尿素' }, { goodsName: '遮阳网', quantity: 2 }] },
  ])
  // From the picker one more step back is the home page, so neither the form nor the order page
  // may remain in the history between them.
  await page.goBack()
  await expect(page).toHaveURL(/#\/jinhuo_wyjh_xzhp$/)
  await page.goBack()
  await expect(page).toHaveURL(/#\/index$/)
})

test('a store is sent to set its defaults, which a new goods begins with and its box multiplies', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // The menu keeps its 设置 here, and without defaults the form sends the user to set them.
  await shop.open('jinhuo_wyjh_tjjhsp')
  await isTold(page, '进货参数默认值未设置，需跳转设置')
  for (const [label, amount] of Object.entries({ 进货价: '8.125', 零售价: '12', 会员价: '0', 批发价: '9' })) {
    await page.getByLabel(label).fill(amount)
  }
  await expect(page.getByText('会员价不能小于等于0')).toBeVisible()
  // The third decimal is cut, not rounded: 8.125 stands as 8.12.
  await expect(page.getByLabel('进货价')).toHaveValue('8.12')
  await page.getByLabel('会员价').fill('11')
  // Hides 规格 while it is still empty. The save must stop all the same and bring the field back
  // into view, where it is filled in and hidden again.
  await page.getByRole('switch').last().click()
  await expect(page.getByLabel('规格')).toBeHidden()
  await button(page, '保存').click()
  await expect(page.getByText('此项为必填项')).toBeVisible()
  await page.getByLabel('规格').fill('50')
  await page.getByRole('switch').last().click()
  // After the refusal the same values are saved by pressing again.
  await shop.control('fault', { path: 'AddPurchaseConfig', kind: 'refuse', msg: '暂不能设置' })
  await button(page, '保存').click()
  await told(page, '暂不能设置')
  await button(page, '保存').click()
  await button(page, '是').click()

  await button(page, '新增商品').click()
  await expect(field(page, '规格')).toHaveValue('50')
  await button(page, '新增').click()
  await page.getByLabel('2级包装单位').selectOption('箱')
  await field(page, '2级包装换算').fill('10')
  await tab(page, 2)
  // A box of 10 costs 10 × 12 = 120.
  await expect(field(page, '零售价')).toHaveValue('120.00')
  // A discount worked out from prices is rounded: 11 / 12 is 9.17 tenths, shown as 9.2.
  await expect(field(page, '会员价折扣')).toHaveValue('9.2')

  // Who may not purchase is not sent there.
  await shop.store({ tempMenus: [] })
  await shop.open('purchaseConfig')
  await button(page, '保存').click()
  await told(page, '已完成设置')
  await expect(page).toHaveURL(/#\/purchaseConfig/)

  // What was saved here is a colleague's to change, though the page still stands.
  await page.getByLabel('零售价').fill('13')
  // The page saves 13, then a colleague sets 14. The second press, with nothing typed in between,
  // must send 14 and not put the old 13 back.
  for (const retailPrice of [13, 14]) {
    // The wait begins before the click, so that a quick answer is not missed, and the colleague
    // writes only after it has come.
    const saved = page.waitForResponse(/AddPurchaseConfig/)
    await button(page, '保存').click()
    const body = (await saved).request().postDataJSON()
    expect(body).toMatchObject({ retailPrice })
    await shop.colleagueSends('/Store/AddPurchaseConfig', { ...body, retailPrice: 14 })
  }
})

test('the tour shows the ways to a new goods, and sends nothing', async ({ shop, page }) => {
  await shop.signIn()
  // The tour has to be switched on in the store before the page opens.
  await shop.store({ isGuide: true, erpGuide: '9' })
  await shop.open('jinhuo_wyjh_xzhp')
  await button(page, '新增商品').click()
  await page.getByLabel('零售价').fill('10')
  await page.getByLabel('批发价').fill('1.234')
  await isTold(page, '批发价格请输入至小数点后2位！')
  await button(page, '保存').click()
  await isTold(page, '请输入商标名')
  // The hints come in this order, the one about importing twice, and each has to be passed on with
  // 下一步.
  for (const hint of ['此处可以导入商品', '此处可以扫码添加商品', '此处可以导入商品', '此处可以填写商品信息']) {
    await expect(page.getByText(hint)).toBeVisible()
    await button(page, '下一步').click()
  }
  await expect(page.getByText('恭喜你完成新增商品任务,是否继续?')).toBeVisible()
  await button(page, '确认').click()
  await expect(page).toHaveURL(/#\/guideContent/)
  // The whole form was gone through, yet no save may have been sent.
  expect(saves(shop)).toEqual([])
})
