/*
 * Drives the goods picker of a retail sale, where packing, count and price are chosen into a cart
 * that the checkout takes over. The cart outlives a reload and the way to the checkout and back,
 * but belongs to one warehouse, so a change of warehouse empties it after a question. Counts are
 * held against the stock, whether they come from a tap or from the edit dialog. The tests with a
 * scanner follow codes that arrive while a dialog is open, stock is loading or a page is changing.
 */
import type { Page } from '@playwright/test'
import { goBack, goodsRow, narrow, plus, press, told, topmost } from '../screen'
import { expect, test } from '../shop'

/**
 * `from` has to be the warehouse chosen now, since its name is the label of the button. With goods
 * in the cart a further question follows, which is left to the caller.
 */
async function chooseWarehouse(page: Page, from: string, to: string) {
  await page.getByRole('button', { name: from }).click()
  await page.getByText(to, { exact: true }).click()
  await press(page, '确定')
}

test('a clerk sells boxes until they run short, unpacks a case on the spot and goes on', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  await chooseWarehouse(page, '门店仓', '冷藏间')
  // The letters are the first sounds of the goods' name, a-ben-da.
  await page.getByPlaceholder('输入货品名称/条形码查找').fill('abd')
  await expect(page.getByRole('listitem')).toHaveCount(1)

  const goods = '阿苯达唑片'
  await page.getByLabel(`${goods}选择包装`).click()
  await page.getByText('*10瓶/盒').click()
  // The count is awaited after each tap, so no tap is lost on a row that is still changing. Twelve
  // boxes are the whole stock, and the thirteenth tap brings up the question.
  for (let count = 1; count <= 12; count++) {
    await plus(page, goods).click()
    await expect(goodsRow(page, goods).getByRole('status')).toHaveText(String(count))
  }
  await plus(page, goods).click()
  await expect(page.getByText(new RegExp(`^${goods}\\(.+\\)商品库存不足，请选择操作。`))).toBeVisible()
  await page.getByRole('button', { name: '打/拆包' }).last().click()
  await page.getByText('箱剩余可选：4箱').click()
  await page.getByPlaceholder('请输入转换数量').fill('1')
  await press(page, '确定')
  // One case gives twenty boxes: 12 + 20 = 32.
  await expect(goodsRow(page, goods)).toContainText('库存 32盒')
  await plus(page, goods).click()
  await plus(page, goods).click()

  await page.getByRole('button', { name: '查看购物车' }).click()
  await page.getByRole('button', { name: '编辑' }).click()
  await page.getByLabel('零售价：').fill('88.5')
  // The whole new stock at the new price, 32 × 88.5 = 2,832.00.
  await page.getByLabel('数量：').fill('32')
  await press(page, '确定')
  await expect(page.getByLabel('购物车', { exact: true })).toContainText('88.50元/盒 × 32盒')
  await expect(page.getByRole('button', { name: '查看购物车' }).last()).toContainText('￥2,832.00')

  await page.getByRole('button', { name: '下一步' }).last().click()
  await expect(page).toHaveURL(/xiaoshou_lingshou_xzhy/)
  // The way back leads to the same warehouse and cart.
  await page.goBack()
  await expect(page.getByRole('button', { name: '冷藏间' })).toBeVisible()
  await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥2,832.00')
})

test('what cannot be sold is refused with its reason', async ({ shop, page }) => {
  // One goods without a price and one without stock; a server may answer that at any time.
  await page.route('**/GetBatchs', async route => {
    const response = await route.fetch()
    const answer = await response.json()
    for (const line of answer.data) {
      if (line.goodsName === '乙草胺乳油') line.memberPrice = 0
      if (line.goodsName === '草铵膦可溶液剂') line.goodsQuantity = 0
    }
    await route.fulfill({ response, json: answer })
  })
  // The clerk may not purchase.
  await shop.signIn('clerk')
  await shop.open('xiaoshou_lingshou_xzhp')

  await plus(page, '乙草胺乳油').click()
  await told(page, '该商品价格未设置，请到商品详情页面设置')
  await page.getByText('草铵膦可溶液剂').click()
  await told(page, '库存不足')
  // The goods without stock are refused before a dialog opens.
  await expect(topmost(page)).toHaveCount(0)

  await page.getByText('草甘膦水剂').click()
  // The dialog stays open after a refusal. The old value is put back after each case, so that the
  // next one fails for its own reason alone.
  for (const [field, typed, refusal] of [
    ['零售价：', '', '请输入正确的零售价!'],
    ['零售价：', '13.29', '商品的会员价不得大于零售价!'],
    ['数量：', '', '请输入正确的商品数量!'],
    ['数量：', '60.001', '数量不能大于商品库存'],
  ]) {
    const input = page.getByLabel(field)
    const before = await input.inputValue()
    await input.fill(typed)
    await press(page, '确定')
    await expect(page.getByText(refusal)).toBeVisible()
    await input.fill(before)
  }
  await page.getByLabel('数量：').fill('59.7')
  await press(page, '确定')
  // With a stock of 60 bottles, 59.7 is accepted but one more would make 60.7. The refused tap
  // leaves the count as it was.
  await plus(page, '草甘膦水剂').click()
  await told(page, '库存不足')
  await expect(goodsRow(page, '草甘膦水剂').getByRole('status')).toHaveText('59.7')

  await page.getByRole('button', { name: '筛选' }).click()
  await page.getByText('套装', { exact: true }).click()
  await page.getByRole('button', { name: '查 询' }).click()
  await plus(page, '果树微肥套装').click()
  await told(page, '该套装有下架产品')
  await plus(page, '水稻除草套装').click()
  await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('2')
  await goodsRow(page, '水稻除草套装').getByText('水稻除草套装').click()
  // Sets are counted in whole numbers: after a typed fraction the row shows 2.
  await page.getByLabel('数量：').pressSequentially('1.55')
  await press(page, '确定')
  await expect(goodsRow(page, '水稻除草套装').getByRole('status')).toHaveText('2')

  // A sale from a prescription takes no further goods, and ends with its last line.
  await page.evaluate(() => sessionStorage.setItem('isPrescriptionSale', 'true'))
  await plus(page, '春耕施肥套装').click()
  await told(page, '当前销售商品为处方中商品，若要新增商品，请到处方菜单中新增!')
  await page.getByRole('button', { name: '查看购物车' }).click()
  await page.getByRole('button', { name: '清空' }).click()
  await press(page, '确定')
  await expect(page.getByRole('button', { name: '下一步' }).first()).toBeDisabled()
  expect(await page.evaluate(() => sessionStorage.getItem('isPrescriptionSale'))).toBeNull()
})

test('the cart belongs to its warehouse, and is given up only after a question', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  await plus(page, '草甘膦水剂').click()
  // The cart has to come back from storage here, since the question about the warehouse depends on
  // it.
  await page.reload()
  await chooseWarehouse(page, '门店仓', '东街仓库')
  await expect(page.getByText('已有选择商品，是否切换仓库？')).toBeVisible()
  // Refusing the change keeps both the warehouse and the cart.
  await page.getByRole('button', { name: '取消' }).last().click()
  await expect(page.getByRole('button', { name: '门店仓' })).toBeVisible()
  await expect(goodsRow(page, '草甘膦水剂').getByRole('status')).toHaveText('1')

  await goBack(page)
  await expect(page.getByText('确定要放弃订单吗？')).toBeVisible()
  await page.getByRole('button', { name: '取消' }).last().click()
  await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥14.00')

  await chooseWarehouse(page, '门店仓', '东街仓库')
  // `chooseWarehouse` has confirmed the choice; this confirms the loss of the cart. The other
  // warehouse has its own stock of the same goods, 30 bottles against 60.
  await press(page, '确定')
  await expect(goodsRow(page, '草甘膦水剂')).toContainText('库存 30瓶')
  await expect(page.getByRole('button', { name: '下一步' })).toBeDisabled()

  // What is tapped while the next stock is coming would go with the cart of this one.
  await shop.control('fault', { path: 'GetBatchs', kind: 'delay', milliseconds: 1000 })
  await chooseWarehouse(page, '东街仓库', '门店仓【默认】')
  await expect(page.locator('.busy.covered')).toBeVisible()
  await expect(goodsRow(page, '草甘膦水剂')).toContainText('库存 60瓶')
})

test('the bar names a filter only once its rows have come, and a reset empties the search', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  await expect(goodsRow(page, '草甘膦水剂')).toBeVisible()
  const bar = page.locator('.filter-summary')
  // Hides the imported `press` within this test, and takes just the name of the button.
  const press = (name: string) => page.getByRole('button', { name }).click()

  // Set after the first rows are there, so that it cuts off the request of the filter and not that
  // of the opening page.
  await page.route('**/GetBatchs*', route => route.abort(), { times: 1 })
  await press('筛选')
  await page.getByText('种子', { exact: true }).click()
  await press('查 询')
  await told(page, '数据提交失败，请稍后重试')
  await expect(bar).not.toContainText('种子')

  // The panel still holds the choice that failed, so asking again is enough for the bar to name
  // it.
  await press('筛选')
  await press('查 询')
  await expect(bar).toContainText('种子')
  await expect(goodsRow(page, '草甘膦水剂')).toHaveCount(0)

  // The search that matches nothing would hide the row even without a filter. Its return shows
  // that the reset emptied both.
  await page.getByPlaceholder('输入货品名称/条形码查找').fill('没有这种货')
  await press('筛选')
  await press('重 置')
  await press('查 询')
  await expect(goodsRow(page, '草甘膦水剂')).toBeVisible()
  await expect(bar).not.toContainText('种子')
})

test('at a counter the keyboard searches from anywhere, confirms and closes', async ({ shop, page }) => {
  // At this width the buttons to edit and to empty the cart are pressed without opening the cart
  // first.
  await page.setViewportSize({ width: 1366, height: 768 })
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  await plus(page, '草甘膦水剂').click()
  // No field has been given the focus; the keys have to find the search by themselves.
  await page.keyboard.type('abd')
  await expect(page.getByPlaceholder('输入货品名称/条形码查找')).toHaveValue('abd')
  // Whoever types a barcode there, by a scanner that works as a keyboard too, finds its goods.
  await page.keyboard.press('Control+A')
  await page.keyboard.type('6900100050000\n')
  await expect(goodsRow(page, '草甘膦水剂').getByRole('status')).toHaveText('1')

  await page.getByRole('button', { name: '编辑' }).click()
  await page.keyboard.press('Escape')
  await expect(page.getByRole('heading', { name: '草甘膦水剂' })).toBeHidden()
  await page.getByRole('button', { name: '清空' }).click()
  // Escape answers the question with no and the cart keeps its 14.00; Enter, further down, answers
  // it with yes.
  await page.keyboard.press('Escape')
  await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥14.00')
  await page.getByRole('button', { name: '清空' }).click()
  await page.keyboard.press('Enter')
  await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥0.00')
})

test.describe('with a scanner', () => {
  // Holds for the tests of this group alone; those above run without the device.
  test.use({ device: 'phone' })

  test('a scanned box is asked for its count, although the list shows the bottle', async ({ shop, page }) => {
    await shop.signIn()
    await shop.open('xiaoshou_lingshou_xzhp')
    await expect(plus(page, '草甘膦水剂')).toBeVisible()
    await page.getByLabel('扫码').click()
    await shop.scans('6900100050001')
    await expect(page.getByRole('heading', { name: '草甘膦水剂' })).toBeVisible()
    await press(page, '确定')
    // The box costs 280.00, twenty times the 14.00 of a bottle, so it was not taken for a bottle.
    await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥280.00')

    // The label of a bottle stands for its goods, and goes with the sale.
    const label = 'http://trace.demo/q?c=10810011001000000000000000000001'
    await shop.scans(label)
    await expect(page.getByRole('heading', { name: '草甘膦水剂' })).toBeVisible()
    await press(page, '确定')
    await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥294.00')
    // The whole label is kept in the stored cart, not just the goods it stands for.
    expect(await page.evaluate(() => sessionStorage.xs_ls_gwc)).toContain(label)

    // The next bottle is one more, here and at the checkout.
    await shop.scans(label.replace(/1$/, '2'))
    await press(page, '确定')
    await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥308.00')
    await press(page, '下一步')
    await page.getByText('[匿名]', { exact: true }).click()
    // Both codes wait for the line that is being edited.
    await page.getByText('× 2瓶').click()
    await expect(page.getByRole('heading', { name: '草甘膦水剂' })).toBeVisible()
    for (const code of ['6900100050000', '6900101070000']) await shop.scans(code)
    // Leaves the edited line, after which the first waiting code is asked for in the picker.
    // Confirmed, it adds a bottle: 308 + 14 = 322. The second follows and is declined.
    await press(page, '否')
    await expect(plus(page, '草甘膦水剂')).toBeVisible()
    await press(page, '确定')
    await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥322.00')
    await expect(page.getByRole('heading', { name: '草铵膦可溶液剂' })).toBeVisible()
    await press(page, '取消')
    // The declined code must not be asked for again when the page is loaded anew.
    await page.reload()
    await expect(plus(page, '草甘膦水剂')).toBeVisible()
    await expect(page.getByRole('heading', { name: '草甘膦水剂' })).toBeHidden()

    // The label of the third bottle, and two more that are read before its dialog is answered: they are asked for next.
    await shop.scans(label.replace(/1$/, '3'))
    await expect(page.getByRole('heading', { name: '草甘膦水剂' })).toBeVisible()
    await shop.scans('6999999999999')
    await told(page, '未识别该二维码')
    // The cart already has three bottles but two labels, so the third label adds no bottle and the
    // sum stays at 322.00. Labels 4 and 5 then share one dialog and add 2 × 14, which makes
    // 350.00. The second reading of 5 counts for nothing.
    for (const bottle of [4, 5, 5]) await shop.scans(label.replace(/1$/, String(bottle)))
    await press(page, '确定')
    await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥322.00')
    await press(page, '确定')
    await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥350.00')
    await expect(page.getByRole('heading', { name: '草甘膦水剂' })).toBeHidden()
  })

  test('a code that is read while the stock of another warehouse comes is sold from that', async ({ shop, page }) => {
    await shop.signIn()
    await shop.open('xiaoshou_lingshou_xzhp')
    await expect(plus(page, '草甘膦水剂')).toBeVisible()
    // Two seconds leave room to scan while the stock is still on its way. The stored line must
    // then name the new warehouse, not the one left behind.
    await shop.control('fault', { path: 'GetBatchs', kind: 'delay', milliseconds: 2000 })
    await chooseWarehouse(page, '门店仓', '东街仓库')
    await expect(page.locator('.busy.covered')).toBeVisible()
    await shop.scans('6900100050000')
    await press(page, '确定')
    await expect.poll(() => shop.stored('xs_ls_gwc')).toMatchObject([{ wareHouseId: 'ck-2' }])
  })

  test('a code that is read between the checkout and its picker is asked for there', async ({ shop, page }) => {
    await shop.signIn()
    await shop.open('xiaoshou_lingshou_xzhp')
    await plus(page, '草甘膦水剂').click()
    await press(page, '下一步')
    await page.getByText('[匿名]', { exact: true }).click()
    await expect(page.getByText('× 1瓶')).toBeVisible()
    // Opened anew, the shop has yet to fetch the picker.
    await page.reload()
    await expect(page.getByText('× 1瓶')).toBeVisible()
    // Both scans are made inside the page, as the moment between the two handlers is too short to
    // hit from the test. The loop waits until `getcode` is replaced, then hands over the second
    // code at once. Its `setTimeout` lets the page go on working between two looks; without it the
    // handler could not change.
    await page.evaluate(async () => {
      const atCheckout = window.getcode
      window.demoHost.scan('6900100050000')
      while (window.getcode === atCheckout) await new Promise(resolve => setTimeout(resolve))
      window.demoHost.scan('6900101070000')
    })
    await expect(page.getByRole('heading', { name: '草甘膦水剂' })).toBeVisible()
    await press(page, '确定')
    await expect(page.getByRole('heading', { name: '草铵膦可溶液剂' })).toBeVisible()
  })

  test('a barcode that two goods share asks for one more of the one that is tapped', async ({ shop, page }) => {
    await page.route('**/GetBatchs', async route => {
      const response = await route.fetch()
      const answer = await response.json()
      // Gives the second goods the barcode of the first, so that a scan has two rows to offer.
      for (const line of answer.data) if (line.goodsName === '草铵膦可溶液剂') line.goodsCode = '6900100050000'
      await route.fulfill({ response, json: answer })
    })
    await shop.signIn()
    await shop.open('xiaoshou_lingshou_xzhp')
    await expect(plus(page, '草甘膦水剂')).toBeVisible()
    for (const count of ['1', '2']) {
      await shop.scans('6900100050000')
      await expect(page.getByRole('listitem')).toHaveCount(2)
      await goodsRow(page, '草甘膦水剂').getByText('草甘膦水剂').click()
      // The dialog proposes one more than the cart holds: 1 at first, 2 after the first bottle is
      // in. Confirmed twice, that makes 2 × 14 = 28.00.
      await expect(page.getByLabel('数量：')).toHaveValue(count)
      await press(page, '确定')
    }
    await expect(page.getByRole('button', { name: '查看购物车' })).toContainText('￥28.00')
  })

  test('what is scanned is found in the chosen class, also two in a row', async ({ shop, page }) => {
    await shop.signIn()
    // The same rules are held against the pickers for retail, purchase and online sale.
    for (const picker of ['xiaoshou_lingshou_xzhp', 'jinhuo_wyjh_xzhp', 'onlineSale']) {
      await shop.open(picker)
      await page.getByRole('listitem').first().waitFor()
      await narrow(page, () => page.getByText('农药', { exact: true }).click())
      // The scans wait until the rows of the chosen class have come.
      await expect(page.locator('.busy')).toHaveCount(0)
      for (const code of ['6900100050000', '6900101070000']) await shop.scans(code)
      // The dialogs come in the order in which the codes were read, and the second waits for the
      // answer to the first.
      for (const goods of ['草甘膦水剂', '草铵膦可溶液剂']) {
        await expect(page.getByRole('heading', { name: goods })).toBeVisible()
        await press(page, '确定')
      }
      await narrow(page, () => page.getByText('兽药', { exact: true }).click())
      // The same barcode finds nothing in another class, so a scan does not reach beyond the
      // chosen one.
      await shop.scans('6900100050000')
      await expect(page.getByRole('listitem')).toHaveCount(0)
    }
  })
})
