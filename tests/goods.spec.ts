/*
 * Plays the keeping of goods through a browser: finding, pricing, shelving, editing, labelling and
 * deleting them. Each scenario signs in, opens pages by their route and works them by the words on
 * screen. It then checks the page, the request that went out, or the goods as it stands when
 * opened afresh. One helper starts from a list that is already on screen; the other ends on the
 * page of a single goods. Faults, rights and stored settings are put in place before the step that
 * is to meet them.
 */
import type { Page } from '@playwright/test'
import { answerDialog, button, field, press, row, told, topmost } from './screen'
import { expect, type Shop, test } from './shop'

/** Opens what can be done to a goods, and takes one. */
async function act(page: Page, name: string, action: string) {
  // The row must be on screen already, as nothing is searched for here. The menu button is looked
  // up inside that row because its name is the same for other goods, while the action is pressed
  // on the page at large.
  await row(page, name).getByRole('button', { name: '更多操作' }).click()
  await press(page, action)
}

/**
 * Leaves the page of the goods open. The name has to match a single goods in the search, so a name
 * that is part of another one stops at the count.
 */
async function openGoods(shop: Shop, page: Page, name: string) {
  await shop.open('wodeshangpin')
  await page.getByPlaceholder('输入货品名称/条形码查找').fill(name)
  await press(page, '搜索')
  // Waits until the search has narrowed the list; otherwise the click could land on a row of the
  // old list while it is being replaced.
  await expect(page.getByText('共1种商品')).toBeVisible()
  await row(page, name).click()
  await expect(page.getByRole('heading', { name })).toBeVisible()
}

test.describe('with a scanner', () => {
  test.use({ device: 'phone' })

  test('a goods is found by its barcode, priced, taken off the shelf and loses its largest package', async ({
    shop,
    page,
  }) => {
    await shop.signIn()
    await shop.open('wodeshangpin')
    await expect(page.getByText('共59种商品')).toBeVisible()
    // The label of a box, then the barcode of its bottles.
    await shop.scans(`http://trace.demo/q?c=10810011002${'0'.repeat(20)}1`)
    await expect(page.getByText('共1种商品')).toBeVisible()
    // A code that matches nothing empties the list, so the single goods found by the next scan
    // cannot be a leftover of the first.
    await shop.scans('999')
    await expect(page.getByText('共0种商品')).toBeVisible()
    await shop.scans('6900100050000')
    await expect(page.getByText('共1种商品')).toBeVisible()
    await row(page, '草甘膦水剂').click()

    await press(page, '价格管理')
    await expect(topmost(page)).toContainText('1级 瓶')
    // An empty retail price is refused and the form stays open. Typing 1500 then fills the trade
    // price with 1500 too, and a member price of 1600, being above retail, comes back as 1500.
    await field(page, '零售价').fill('')
    await press(page, '确定')
    await told(page, '请输入正确的价格！')
    await field(page, '零售价').fill('1500')
    await expect(field(page, '批发价')).toHaveValue('1500')
    await field(page, '批发价').fill('1200')
    await field(page, '会员价').fill('1600')
    await expect(field(page, '会员价')).toHaveValue('1500')
    // The wait for the request starts together with the press. Begun after it, the wait could miss
    // a request that had already gone out.
    const [saved] = await Promise.all([page.waitForRequest(/GoodsPrice\/Edit/), press(page, '确定')])
    // Discounts are counted in tenths of the retail price: 1500 of 1500 gives 10.00, and 1200 of
    // 1500 gives 8.00. Prices and discounts travel as text with two decimals.
    expect(saved.postDataJSON()).toMatchObject({
      memberPrice: '1500.00',
      memberDiscount: '10.00',
      tradeDiscount: '8.00',
    })
    await expect(page).toHaveURL(/wodeshangpin$/)

    await openGoods(shop, page, '草甘膦水剂')
    await expect(page.getByText('￥1,200.00')).toBeVisible()
    // The shelf is kept for each package level. With the box taken off, its button offers the way
    // back, while the bottle can still be taken off.
    await page.getByText('2级 箱').click()
    await press(page, '下架')
    await told(page, '操作成功！')
    await expect(page.getByRole('button', { name: '上架' })).toBeVisible()
    await page.getByText('1级 瓶').click()
    await expect(page.getByRole('button', { name: '下架' })).toBeVisible()

    await page.goBack()
    await row(page, '草甘膦水剂').getByRole('button', { name: '更多操作' }).click()
    // In haste; the question is put once.
    await page.getByRole('button', { name: '删除', exact: true }).dblclick()
    // A locator that finds two elements fails here, so this line and the next also prove that the
    // double click has put a single question.
    await expect(page.getByText('您确定要删除该商品的最大级单位吗')).toBeVisible()
    await expect(page.getByRole('dialog')).toContainText(/草甘膦水剂\(.*件\)/)
    await press(page, '确认')
    await told(page, '删除成功！')
    await row(page, '草甘膦水剂').click()
    // The second level is awaited first. The check for a hidden third level would also pass on a
    // page that has not drawn its levels yet.
    await expect(page.getByText('2级 箱')).toBeVisible()
    await expect(page.getByText('3级 件')).toBeHidden()
  })

  test('a label with two matches in the goods base fills the editor with the one chosen', async ({ shop, page }) => {
    await shop.signIn()
    await openGoods(shop, page, '氰氟草酯乳油')
    await press(page, '编辑')
    // Waits for the loaded price, which is needed again below: 12 for a bottle is what the box
    // price is worked out from.
    await expect(field(page, '零售价')).toHaveValue('12')
    await shop.store({ QRLimit: true })
    // Two label texts with the same tail, both of which draw the blacklist warning. The first
    // finds no goods, and its image stays on the form by its text.
    const [unknown, address] = ['unknown?c=', 'q?c=11210021001'].map(
      start => `http://trace.demo/${start}${'0'.repeat(18)}666`,
    )
    const label = page.getByAltText(address)
    // The warning may come last, and leaves the other text to be read.
    await shop.control('fault', { path: 'CheckExistInBlackList', kind: 'delay', milliseconds: 300 })
    // With the warning held back for 300 ms, the message about the unknown label can come before
    // it. Both have to be told, in whichever order they arrive.
    await shop.scans(unknown)
    await told(page, '此商品二维码已经被列入黑名单，请注意风险')
    await told(page, '未识别该二维码，请手动搜索商品')
    await expect(page.getByAltText(unknown)).toBeVisible()
    // A warning alone keeps no label away from its goods.
    await shop.scans(address)
    await told(page, '此商品二维码已经被列入黑名单，请注意风险')
    await press(page, '清除')
    await expect(label).toBeHidden()
    // Two labels in a row: the answer for the first is not laid over the second.
    await page.evaluate(() => {
      // Both scans run in one go inside the browser, so no answer can slip in between them, as it
      // could between two separate calls from the test.
      window.demoHost.scan('6900100050000')
      window.demoHost.scan('999')
    })
    await told(page, '未找到二维码为：[999]的商品信息')
    const barCode = page.getByPlaceholder('请输入或扫描条形码')
    await expect(barCode).toHaveValue('999')
    await barCode.fill('99801')
    // The box is deleted at once, and the form goes on with a new one.
    await press(page, '删除')
    await press(page, '是')
    await press(page, '新增')
    await page.getByRole('combobox', { name: '2级包装单位' }).selectOption('箱')
    // A price typed by hand before the scan. It must outlive the filling in from the goods base,
    // which is checked below by the 9.
    await page.getByText('瓶价格').click()
    await field(page, '批发价').fill('9')
    await shop.scans('http://trace.demo/q?c=11010051001000000000000000000007')
    // Two goods answer to this label, so nothing is filled in until one of them is picked.
    await expect(page.getByText('共2种商品')).toBeVisible()
    await page.getByText('氰氟草酯乳油（大包装）').click()

    // The choice brings name, size and unit with it, and leaves the typed trade price alone.
    await expect(page.getByPlaceholder('请填写商标名')).toHaveValue('氰氟草酯乳油（大包装）')
    await expect(field(page, '规格')).toHaveValue('200')
    await expect(field(page, '批发价')).toHaveValue('9')
    await expect(page.getByRole('combobox', { name: '规格单位' })).toHaveValue('毫升')
    // The box price follows from the conversion: 20 bottles at 12 make 240.
    await field(page, '2级包装换算').fill('20')
    await page.getByText('箱价格').click()
    await expect(field(page, '零售价')).toHaveValue('240')
    await press(page, '新增')
    await page.getByRole('combobox', { name: '3级包装单位' }).selectOption('件')
    // The new third level has no conversion yet, so this save is stopped by a dialog that has to
    // be answered before the form can be used again.
    await press(page, '保存')
    await answerDialog(page, '请输入3级包装换算数量！')
    await field(page, '3级包装换算').fill('10')
    await page.getByLabel('适用作物').selectOption('水稻')
    await press(page, '保存')
    await expect(page).toHaveURL(/wodeshangpin$/)
    // The list must match in length as well, so a single edit was sent: the save that was stopped
    // has reached no server.
    expect(shop.sent('/Goods/Edit')).toMatchObject([{ goodsType: 1, plantName: '水稻' }])
    await openGoods(shop, page, '氰氟草酯乳油（大包装）')
    await page.getByText('3级 件').click()
    // Ten boxes at 240 each make 2,400, a price that nobody typed.
    await expect(page.getByText('￥2,400.00')).toBeVisible()
  })
})

// Registers the same scenario for both devices. The device is set inside each group, because it
// has to be known before the page is made.
for (const device of ['phone', 'desktopTerminal'] as const) {
  test.describe(`on a ${device}`, () => {
    test.use({ device })

    test('a label is printed again, unless the goods has no barcode', async ({ shop, page }) => {
      await shop.signIn()
      await shop.open('wodeshangpin')
      await act(page, '草甘膦水剂', '标签补打')
      await press(page, '确认')
      // The label leaves by way of the printer and may come after the press has returned, so the
      // list of prints is polled and not read once.
      await expect.poll(shop.printed).toEqual([expect.stringContaining('草甘膦水剂')])

      await shop.scans('滴灌带')
      await act(page, '滴灌带', '标签补打')
      await told(page, '该商品暂无条码！')

      await shop.control('openProgramme')
      await shop.open('zeroPriceGoods')
      await act(page, '稻瘟灵', '标签补打')
      await press(page, '确认')
      // One label from before and one from here make two, which also shows that the goods without
      // a barcode has printed nothing.
      await expect.poll(shop.printed).toHaveLength(2)
    })
  })
}

test('filters change nothing until they are confirmed, and a reset shows what is off the shelf', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // The request is caught while the page opens, as it is this first question that shows the
  // filters which nobody has chosen.
  const [first] = await Promise.all([page.waitForRequest(/Goods\/List/), shop.open('wodeshangpin')])
  const { goodsCategoryCode, goodsClassLabel, isShelves, storeId } = first.postDataJSON()
  // Filters that are not set are missing from the body altogether, whereas the store is sent as
  // null and the shelf filter as the text 'true'.
  expect([goodsCategoryCode, goodsClassLabel, isShelves, storeId]).toEqual([undefined, undefined, 'true', null])

  await page.getByText('筛选').click()
  await page.getByText('农肥', { exact: true }).click()
  await page.getByLabel('详细类型').selectOption('叶面肥')
  await press(page, '查 询')
  await expect(page.getByText('共2种商品')).toBeVisible()
  await page.getByText('筛选').click()
  // The reset clears the form and leaves the list at 2 until the query is pressed. It drops the
  // shelf filter as well: the 59 goods on the shelf become 60, with the one that is off it.
  await press(page, '重 置')
  await expect(page.getByText('共2种商品')).toBeVisible()
  await press(page, '查 询')
  await expect(page.getByText('共60种商品')).toBeVisible()

  await page.getByPlaceholder('输入货品名称/条形码查找').fill('锌肥')
  await press(page, '搜索')
  await expect(row(page, '锌肥')).toContainText('已下架')
  await row(page, '锌肥').click()
  await told(page, '商品已下架')
  await expect(page).toHaveURL(/wodeshangpin$/)
})

test('one discount for all goods is checked and sent as it was typed', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('wodeshangpin')
  await press(page, '菜单')
  // A tap beside the menu closes it and opens no goods.
  await row(page, '草甘膦水剂').tap({ force: true, position: { x: 40, y: 40 } })
  await expect(page.getByText('统一折扣', { exact: true })).toBeHidden()
  await press(page, '菜单')
  await page.getByText('统一折扣', { exact: true }).click()
  // A comma, nothing at all, a leading zero, a value above 10 and an empty field are refused one
  // by one. They are typed key by key, so that the field handles each key as it comes, and the
  // field is emptied first so that no rest of the last value mixes in.
  for (const refused of ['8,5', '0', '05', '10.5', '']) {
    await page.getByPlaceholder('请输入折扣').fill('')
    await page.getByPlaceholder('请输入折扣').pressSequentially(refused)
    await press(page, '保存')
    await expect(page.getByText('请输入正确的折扣信息')).toBeVisible()
    await press(page, '确定')
  }
  await page.getByPlaceholder('请输入折扣').fill('8.5')
  const [sent] = await Promise.all([page.waitForRequest(/UnifieEdit/), press(page, '保存')])
  // The discount goes out in the address as 8.5, neither rounded nor turned into a fraction.
  expect(sent.url()).toContain('discount=8.5&discountType=1')
  await expect(page.getByText('恭喜你设置成功！')).toBeVisible()
})

test('one deposit for all goods: none below 0 or left out, and the one that the region fixes', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // Storage belongs to the site, so it can be written once the shop is open, and it is written
  // before the page that is to show the deposit.
  await page.evaluate(() => localStorage.setItem('yajinKg', 'true'))
  await shop.open('wodeshangpin')
  const deposit = page.getByPlaceholder('请输入统一押金金额')
  const askForDeposit = async () => {
    await press(page, '菜单')
    await page.getByText('统一押金', { exact: true }).click()
  }
  await askForDeposit()
  // The dialog stays open after a refusal, so both values are tried in it without asking for it
  // again.
  for (const [typed, refusal] of [
    ['-1', '押金不能小于0！'],
    ['', '请输入统一押金金额'],
  ]) {
    await deposit.fill(typed)
    await press(page, '保存')
    await told(page, refusal)
  }
  await press(page, '取消')

  // The dialog is closed and opened anew around this line, so that it starts with the region's
  // deposit in storage. The field is then locked, and the 0.2 sent comes from the region.
  await page.evaluate(() => localStorage.setItem('regionDeposit', '{"deposit":0.2,"projectType":1}'))
  await askForDeposit()
  await expect(deposit).toBeDisabled()
  const [sent] = await Promise.all([page.waitForRequest(/DepositEdit/), press(page, '保存')])
  expect(sent.postDataJSON()).toEqual({ deposit: 0.2 })
  await told(page, '设置成功')
})

test('all goods without stock leave the shelf and come back', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('wodeshangpin')
  // The list shows what is on the shelf. Four of the 59 goods have no stock, so 55 remain;
  // bringing them back makes 59 again. The order matters, as the second count rests on the first
  // step.
  for (const [action, count] of [
    ['下架', 55],
    ['上架', 59],
  ]) {
    await press(page, '菜单')
    await page.getByText(`统一${action}零库存商品`).click()
    await expect(page.getByText(`确定${action}所有零库存商品？`)).toBeVisible()
    await press(page, '确定')
    await expect(page.getByText(`共${count}种商品`)).toBeVisible()
  }
})

test('a goods whose largest package is sold at cost may join the zero-markup programme', async ({ shop, page }) => {
  await shop.signIn()
  // Sets the retail price to the given cost and leaves the goods open again, since saving a price
  // leads back to the list.
  const sellAtCost = async (name: string, cost: string) => {
    await openGoods(shop, page, name)
    await press(page, '价格管理')
    await field(page, '零售价').fill(cost)
    await press(page, '确定')
    await expect(page).toHaveURL(/wodeshangpin$/)
    await openGoods(shop, page, name)
  }
  await sellAtCost('黑色地膜', '58')
  // The heading of the goods is already on screen here, so the missing button is not just a page
  // that is still empty.
  await expect(page.getByRole('button', { name: '设零差率' })).toBeHidden()
  await sellAtCost('大棚膜', '260')
  expect(await page.evaluate(() => sessionStorage.getItem('dataDelId'))).toBe('')
  await press(page, '设零差率')
  await press(page, '确认')
  await expect(page).toHaveURL(/wodeshangpin$/)
  await openGoods(shop, page, '大棚膜')
  await expect(page.getByTitle('零差率商品')).toBeVisible()
})

test('a goods gets a picture, and loses it again', async ({ shop, page }) => {
  await shop.signIn()
  await openGoods(shop, page, '大棚膜')
  await press(page, '编辑')
  const chooser = page.locator('input[type=file]')
  // A text file is turned away by its type, and the same chooser then still takes a picture. A
  // screenshot serves as a real PNG, which spares the tests a file of their own.
  await chooser.setInputFiles({ name: '说明.txt', mimeType: 'text/plain', buffer: Buffer.from('x') })
  await told(page, '暂不支持此格式附件上传，请选择其他附件')
  await chooser.setInputFiles({ name: '大棚膜.png', mimeType: 'image/png', buffer: await page.screenshot() })
  await expect(page.getByRole('img', { name: '图片1' })).toBeVisible()
  await press(page, '保存')
  await expect(page).toHaveURL(/wodeshangpin$/)
  await openGoods(shop, page, '大棚膜')
  await expect(page.locator('.goods-detail-head img')).toHaveAttribute('src', /erp\/Goods\/.+大棚膜\.png$/)

  await press(page, '编辑')
  await press(page, '删除图片1')
  const [saved] = await Promise.all([page.waitForRequest(/Goods\/Edit/), press(page, '保存')])
  // Removing the picture sends null for its address, yet the old address still goes along in the
  // second field.
  expect(saved.postDataJSON()).toMatchObject({ maxImgUrl: null, maxImgUrlStr: expect.stringContaining('大棚膜.png') })
})

test('prices that did not come are asked for again; a deletion that is refused or lost is told until it is read', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  // The fault is set before the page opens, because the prices are asked for on the way in. It
  // meets one call, so opening the price form asks again and gets the 14.
  await shop.control('fault', { path: 'GoodsPrice/Info', kind: 'lose' })
  await shop.open('wodeshangpin_content?id=1000')
  await told(page, '加载价格信息失败')
  await press(page, '价格管理')
  await expect(field(page, '零售价')).toHaveValue('14')
  await press(page, '取消')

  await shop.control('fault', { path: 'Goods/Del', kind: 'refuse', msg: '商品有未完成的订单' })
  await press(page, '删除')
  await press(page, '确认')
  await answerDialog(page, '商品有未完成的订单')

  // Without an answer the next package may be the largest by now. The one on show may be gone, and gives way to the first.
  await page.getByText(/^3级 /).click()
  // The deletion is carried out and its answer is dropped, so the page cannot know the outcome. It
  // says that the package may be gone and loads the levels afresh, which shows two of the three.
  await shop.control('fault', { path: 'Goods/Del', kind: 'loseAnswer' })
  await press(page, '删除')
  await press(page, '确认')
  await answerDialog(page, '可能已经删除')
  await expect(page.getByText(/^\d级 /)).toHaveText(['1级 瓶', '2级 箱'])
  await expect(button(page, '下架')).toBeVisible()
  await shop.open('wodeshangpin')
  await shop.control('fault', { path: 'Goods/Del', kind: 'loseAnswer' })
  await act(page, '草甘膦水剂', '删除')
  await press(page, '确认')
  // The piece went in the step before, so the largest package is now the box, and the message
  // names it.
  await answerDialog(page, '箱)可能已经删除')
  await row(page, '草甘膦水剂').click()
  await shop.control('fault', { path: 'Goods/Del', kind: 'loseAnswer' })
  await press(page, '删除')
  // With the bottle as the last level, the question is about the whole goods and no longer about
  // its largest unit. Once that is deleted too, there is nothing left to load.
  await expect(page.getByText('您确定要删除这件商品吗')).toBeVisible()
  await press(page, '确认')
  await answerDialog(page, '瓶)可能已经删除')
  await expect(page.getByText('加载失败')).toBeVisible()
})

test('the order picker hands over a goods once', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('newIntelligentAccountingListGoods')
  await row(page, '草甘膦水剂').click()
  await expect(page).toHaveURL(/index$/)
  const chosen = await page.evaluate(() => JSON.parse(sessionStorage.getItem('toChooseGoodsRecord')!))
  // The goods is handed over whole: its three levels arrive as one record with two children.
  expect(chosen.children).toHaveLength(2)

  const lines = JSON.stringify([{ goodsId: chosen.id }])
  // Puts the goods on the order as a line with the same id, which is how the picker recognises it.
  // The text is passed as an argument, since code that runs in the browser cannot see the
  // variables of the test.
  await page.evaluate(text => sessionStorage.setItem('newIntelligentAccountingListGoods', text), lines)
  await shop.open('newIntelligentAccountingListGoods')
  await row(page, '草甘膦水剂').click()
  await told(page, '商品已被选择，请选择其它商品')
})

test('a goods without its prices cannot be saved, and a level that the server keeps stays', async ({ shop, page }) => {
  await shop.signIn()
  await shop.control('fault', { path: 'GoodsPrice/Info', kind: 'refuse' })
  await shop.open('wodeshangping_bj?id=1000')
  // Saving is locked until the prices have come, and the retry unlocks the way to them.
  await expect(page.getByRole('button', { name: '保存' })).toBeDisabled()
  await press(page, '点击重试')
  await expect(field(page, '零售价')).toHaveValue('14')

  await shop.control('fault', { path: 'Goods/Del', kind: 'refuse', msg: '商品有未完成的订单' })
  await press(page, '删除')
  await press(page, '是')
  await expect(page.getByText('商品有未完成的订单')).toBeVisible()
  // A refused deletion must leave the level in the form, with its conversion of 10 untouched.
  await expect(field(page, '3级包装换算')).toHaveValue('10')
})

test('a new level whose first save went through without an answer is not added twice', async ({ shop, page }) => {
  await shop.signIn()
  await openGoods(shop, page, '草铵膦可溶液剂')
  await press(page, '编辑')
  await press(page, '新增')
  await page.getByRole('combobox', { name: '3级包装单位' }).selectOption('件')
  await field(page, '3级包装换算').fill('10')
  await shop.control('fault', { path: 'Goods/Edit', kind: 'loseAnswer' })
  await press(page, '保存')
  await told(page, '数据提交失败，请稍后重试')
  // Saves the same form once more, although the server has already added the level. The exact list
  // of three at the end would fail on a second 件.
  await press(page, '保存')
  await expect(page).toHaveURL(/wodeshangpin$/)
  await openGoods(shop, page, '草铵膦可溶液剂')
  await expect(page.getByText(/^\d级 /)).toHaveText(['1级 瓶', '2级 箱', '3级 件'])
})

test('a clerk cannot type prices, but a conversion changes them', async ({ shop, page }) => {
  await shop.signIn('clerk')
  await shop.open('wodeshangping_bj?id=1000')
  await page.getByText('箱价格').click()
  await expect(field(page, '零售价')).toBeDisabled()
  // The field is locked for the clerk's hand, but the form still works it out: 10 bottles at 14
  // make 140.
  await field(page, '2级包装换算').fill('10')
  await expect(field(page, '零售价')).toHaveValue('140')
})

test('a branch without the right reads no purchase price, and saves it as it was', async ({ shop, page }) => {
  await shop.signIn('branch')
  // The wait is set up before the page opens and awaited after it. The checks for absent words
  // mean something once the rights have arrived; before that they could pass too early.
  const rights = page.waitForResponse('**/Member/GetAll')
  await shop.open('wodeshangpin_content?id=1000')
  await rights
  await press(page, '价格管理')
  await expect(field(page, '零售价')).toBeVisible()
  await expect(page.getByText('进货价')).toHaveCount(0)
  await press(page, '取消')
  await press(page, '编辑')
  await expect(page.getByText('包装与价格')).toBeVisible()
  await expect(page.getByText(/进货价|成本价/)).toHaveCount(0)
  await press(page, '保存')
  // The purchase price is not shown to this branch, yet it has to go back with the save as it was,
  // or an edit by the branch would lose it.
  await expect.poll(() => shop.sent('/Goods/Edit')[0]?.diffFields[0].costPrice).toBe('8.5')

  await shop.open('huopinkucun')
  await expect(row(page, '草甘膦水剂')).toBeVisible()
  await expect(page.getByText('库存总金额：-- 元')).toBeVisible()

  // A sale in this store gives the analysis something to show. Its line is awaited first, so that
  // the missing cost and profit are not those of an empty page.
  await shop.control('sell', { storeId: 'store-2', lines: [{ goodsId: '1000', count: 1, price: 14 }] })
  await shop.open('manageAnalysis')
  await expect(page.getByText('销量：1 个', { exact: true }).last()).toBeVisible()
  await expect(page.getByText(/成本：|利润：/)).toHaveCount(0)
})

test('a comment is written, changed only when unlocked, and deleted', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('wodeshangpin')
  await act(page, '草甘膦水剂', '评论')
  await page.getByPlaceholder('请输入评论').fill('好卖')
  await press(page, '保存')
  await act(page, '草甘膦水剂', '评论')
  await press(page, '编辑')
  await page.getByPlaceholder('请输入评论').fill('滞销')
  // While the comment is unlocked it cannot be deleted. Leaving the editing drops the typed words
  // and brings the saved ones back, and then the deletion goes through.
  await press(page, '删除')
  await told(page, '编辑或无评论时无法删除！')
  await press(page, '取消编辑')
  await expect(page.getByPlaceholder('请输入评论')).toHaveValue('好卖')
  await press(page, '删除')
  await expect(page.getByPlaceholder('请输入评论')).toHaveValue('')
  await expect(page.getByRole('button', { name: '删除' })).toBeHidden()

  // The same words are a new comment.
  await page.getByPlaceholder('请输入评论').fill('好卖')
  await press(page, '保存')
  await act(page, '草甘膦水剂', '评论')
  await expect(page.getByPlaceholder('请输入评论')).toHaveValue('好卖')
})

test('a goods is not saved without a retail price, and the alert about it comes once and goes with its page', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await openGoods(shop, page, '草甘膦水剂')
  await press(page, '编辑')
  await field(page, '零售价').fill('')
  await press(page, '保存')
  await told(page, '请输入正确的价格！（瓶的零售价）')
  // Each key changes the discount while the retail price is missing, so three keys could raise
  // three alerts; one is allowed.
  await field(page, '会员价折扣').pressSequentially('9.5')
  await expect(page.getByText('输入零售价')).toHaveCount(1)
  await page.goBack()
  await expect(page.getByText('输入零售价')).toHaveCount(0)
})

test('the beginner edits a goods that exists on no server', async ({ shop, page }) => {
  await shop.signIn()
  // The home page goes on asking while it stands.
  await shop.open('nowhere')
  await told(page, '这个功能暂未开放')
  await page.evaluate(() => localStorage.setItem('isGuide', 'true'))
  const asked: string[] = []
  // Listening starts after the home page has been left, so its own questions are not counted. From
  // here on, the list must stay empty up to the end of the lesson.
  page.on('request', request => request.url().includes('/Api/') && asked.push(request.url()))
  await shop.open('wodeshangpin')
  await page.getByText('test_product').click()
  await press(page, '编辑')
  // A trial click runs all the checks of a click without clicking: the way out of the lesson must
  // be within reach, not covered, while the lesson goes on.
  await page.getByRole('button', { name: '退出新手教程' }).click({ trial: true })
  await press(page, '保存')
  await expect(page.getByText('恭喜你完成商品编辑任务,是否继续?')).toBeVisible()
  expect(asked).toEqual([])
  await press(page, '取消')
  await expect(page).toHaveURL(/index$/)
  expect(await page.evaluate(() => localStorage.getItem('isGuide'))).toBeNull()
})
