/*
 * Drives the stock pages in a browser: transfers, counts, packing, quick purchases, warnings and
 * the stock of a branch. Most steps act on the row of one goods and then check the list, the
 * recorded requests or shop.ledger. Several tests stage a lost answer, where the server has booked
 * something but the page cannot know, and check that the next try asks before it sends again. Such
 * a fault has to be set before the press that sends the request. The numbers rest on the opening
 * stock: 60 bottles in 门店仓, 30 in 东街仓库, and 24 boxes of 20.
 */
import type { Locator, Page } from '@playwright/test'
import { answerDialog, narrow, press, told, topmost } from './screen'
import { expect, type Shop, test } from './shop'

const goods = '草甘膦水剂'
/**
 * The list shows the goods in one row, whatever package is chosen. The clicks rely on that, since
 * Playwright refuses to click a locator with several matches.
 */
const row = (page: Page) => page.getByRole('listitem').filter({ hasText: goods })

const openRow = (page: Page) => row(page).getByText(goods).click()

/** Opens what can be done to a line, and takes one. */
async function act(line: Locator, action: '转仓' | '库存盘点') {
  await line.getByRole('button', { name: '更多操作' }).click()
  await line.page().getByRole('button', { name: action, exact: true }).click()
}

/** Somebody sells all there is. */
const sellOut = (shop: Shop) => shop.control('sell', { lines: [{ goodsId: '1000', count: 60, price: 13.3 }] })

/**
 * Switches the row to another package. The specification may stand in the row as well as in the
 * opened picker, and last() takes the later of the two.
 */
async function showPackage(page: Page, specification: string) {
  await row(page).getByRole('button', { name: '选择包装' }).click()
  await page.getByText(specification, { exact: true }).last().click()
}

test('boxes move into a new warehouse and are opened there, and the value stays', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('wodecangku')
  // The double click stands for a hasty tap. A second dialog on top of the first would make the
  // field below ambiguous and fail the test.
  await page.getByRole('button', { name: '新增仓库' }).dblclick()
  await page.getByLabel('仓库名称：').pressSequentially('  ')
  await press(page, '确定')
  await told(page, '输入框输入有误！')
  await page.getByLabel('仓库名称：').fill('河边仓')
  await press(page, '确定')
  await told(page, '新增成功!')
  await expect(page.getByText('共 4 个仓库')).toBeVisible()

  await shop.open('huopinkucun')
  // The digit in the pattern makes the locator wait for the sum itself, so that the value kept for
  // the comparison at the end is not a bare caption.
  const value = page.getByText(/库存总金额：\d/)
  const before = await value.textContent()
  await showPackage(page, '500.00毫升/瓶*20瓶/箱')
  await act(row(page), '转仓')
  // What is refused is corrected in the same dialog: the list behind it would begin with bottles again.
  const move = async (quantity: string) => {
    await page.getByLabel('转仓数量：').fill(quantity)
    await press(page, '确定')
  }
  // The target is still the warehouse that the boxes are in, so this is refused. After that 25 is
  // one more than the 24 boxes there, and 5 goes through, which leaves 19.
  await move('5')
  await told(page, '选择的仓库不能相同')
  await page.getByLabel('转入仓库：').selectOption('河边仓 库存：0箱')
  await move('25')
  await told(page, '转仓数量大于原仓库数')
  await move('5')
  await told(page, '转仓成功')

  await expect(row(page)).toContainText('500.00毫升/瓶当前库存')
  await showPackage(page, '500.00毫升/瓶*20瓶/箱')
  await openRow(page)
  await page.getByRole('button', { name: '打包/拆包' }).click()
  await page.getByLabel('仓库：').selectOption('河边仓（库存：5 箱）')
  await page.getByText('拆包', { exact: true }).click()
  await page.getByText(`${goods}(500.00毫升/瓶 库存：0 瓶)`).click()
  // The new warehouse holds the 5 boxes moved above, so 6 is one too many. Two boxes then give 2 ×
  // 20 = 40 bottles.
  await page.getByLabel('转换数量：').fill('6')
  await told(page, '转换数量不能大于该商品库存')
  await page.getByLabel('转换数量：').fill('2')
  await expect(page.getByText('1箱=20瓶')).toBeVisible()
  await expect(page.getByText('40.000 瓶')).toBeVisible()
  // A double click must book the unpacking once. The details then show 24 - 2 = 22 boxes over both
  // warehouses; a second booking would leave 20.
  await page.getByRole('button', { name: '确定' }).dblclick()

  await expect(page.getByText('库存详情')).toBeVisible()
  await expect(page.getByText('22 箱')).toBeVisible()
  const { batches } = await shop.ledger()
  // The id of the new warehouse is not known beforehand, so the batches are found by leaving out
  // the ids that the other warehouses have. What remains is 5 - 2 = 3 boxes under 1001 and 40
  // bottles under 1000.
  const moved = batches.filter(batch => !/^ck-([1-4]|p-\d+)$/.test(batch.wareHouseId))
  expect(moved.map(batch => [batch.goodsId, batch.count])).toEqual([
    ['1001', 3],
    ['1000', 40],
  ])
  await shop.open('huopinkucun')
  await expect(value).toHaveText(before ?? '')
})

test('a count corrects the books, and the shop is warned of what runs short', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('huopinkucun')
  // With one warehouse chosen, the row shows the 30 bottles there instead of the 90 of both
  // warehouses, and the count starts from that figure.
  await narrow(page, () => page.getByLabel('选择仓库').selectOption('东街仓库'))
  await expect(row(page)).toContainText('当前库存: 30 瓶')
  await act(row(page), '库存盘点')
  await expect(page.getByLabel('库存数量：').locator('option:checked')).toHaveText('东街仓库 30  瓶')
  for (const [typed, refusal] of [
    ['', '请输入正确的盘点数量'],
    ['-5', '请输入正确的盘点数量'],
  ]) {
    await page.getByLabel('盘点数量').fill(typed)
    await page.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText(refusal)).toBeVisible()
    // The message has to be closed before the next value can be typed.
    await press(page, '确定')
  }
  await page.getByLabel('盘点数量').fill('8')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('确认调整！')).toBeVisible()
  await expect(page.getByRole('dialog')).toContainText('东街仓库：库存由 30 改为 8 瓶')
  await page.getByRole('button', { name: '是', exact: true }).click()
  await told(page, '调整成功')
  await expect(row(page)).toContainText('当前库存: 8 瓶')
  await expect(row(page)).toContainText('盘点次数:1')

  await openRow(page)
  await expect(page.getByText('8 瓶（东街仓库）')).toBeVisible()
  await page.getByRole('button', { name: '菜单' }).click()
  await page.getByText('盘点记录').click()
  // Counting 8 where the books had 30 is recorded as a shortage, 盘亏.
  await expect(page.getByRole('listitem')).toHaveText(/500.00毫升\/瓶.*盘亏.*是.*盘点数量：8/)

  await shop.open('huopinkucun')
  await page.getByRole('button', { name: '统一预警' }).click()
  await page.getByLabel('最小库存').fill('7.5')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('请输入整数数量')).toBeVisible()
  await press(page, '确定')
  await page.getByLabel('最小库存').fill('20')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('最小库存:20').first()).toBeVisible()
  // Reminders are put one at a time, in the order of their answers.
  await shop.store({ hideTempGoodsAlert: true })
  await shop.open('index')
  await expect(page.getByText('您的部分商品库存已不足，请及时补充库存！')).toBeVisible()
  await shop.open('huopinkucun?earlyWarningState=1')
  await expect(page.getByText('仅库存不足')).toBeVisible()
  // Of its three packages only the case is short.
  await expect(row(page)).toContainText('当前库存: 8 件')
  // The minimum is 20: 60 + 8 = 68 bottles and 24 boxes are above it, 8 cases are below. With one
  // package left in this filter there is nothing to choose between, so the button is gone.
  await expect(row(page).getByRole('button', { name: '选择包装' })).toHaveCount(0)
})

test('what is sold during a count does not come back with it', async ({ shop, page }) => {
  const sell = () => shop.control('sell', { lines: [{ goodsId: '1000', count: 2, price: 14 }] })
  const inShop = async () => (await shop.ledger()).batches.find(({ goodsId }) => goodsId === '1000')?.count
  await shop.signIn()
  await shop.open('huopinkucun')
  await narrow(page, () => page.getByLabel('选择仓库').selectOption('门店仓【默认】'))
  await act(row(page), '库存盘点')
  await page.getByLabel('盘点数量').fill('59')
  // The sale happens behind the open dialog, which still believes in 60 bottles while the server
  // has 58. Booking 59 now would bring back a bottle that is sold, so the save must stop and show
  // the new figure.
  await sell()
  await press(page, '保存')
  await answerDialog(page, '库存已由 60 变为 58 瓶')
  await expect(page.getByLabel('库存数量：').locator('option:checked')).toContainText('58')
  await expect(page.getByLabel('盘点数量')).toHaveValue('59')
  await page.getByLabel('盘点数量').fill('57')
  await press(page, '保存')
  await expect(page.getByText('库存由 58 改为 57 瓶')).toBeVisible()
  // This sale falls between the question and its answer, so the 58 just confirmed is out of date
  // again. Nothing may be booked: the stock stays at 58 - 2 = 56 and does not become 57.
  await sell()
  await press(page, '是')
  await answerDialog(page, '库存已由 58 变为 56 瓶')
  await expect(row(page)).toContainText('当前库存: 56 瓶')
  expect(await inShop()).toBe(56)
})

test('another package is shown in the place of its own goods, on whatever page that came', async ({ shop, page }) => {
  await shop.signIn()
  // The rows' own ids tell them apart within one answer only.
  await page.route('**/GoodsStock/StoreList', async route => {
    const body = route.request().postDataJSON()
    // Whatever page is asked for, the server is asked for the first one, so the handler has the
    // same rows to share out.
    const { data, ...answer } = await (await route.fetch({ postData: { ...body, pageIndex: 1 } })).json()
    // The two comparisons must agree: the second page gets the rows of this goods, the other pages
    // get the rest. Numbering from 0 in each answer then makes ids repeat between pages, and the
    // total of 150 keeps the list asking for more.
    const rows = data.filter((level: { goodsName: string }) => (level.goodsName === goods) === (body.pageIndex === 2))
    const numbered = rows.map((level: object, place: number) => ({ ...level, id: String(place) }))
    await route.fulfill({ json: { ...answer, data: numbered, totalCount: 150 } })
  })
  await shop.open('huopinkucun')
  const first = page.getByRole('listitem').first()
  const before = await first.innerText()
  await page.getByRole('listitem').last().scrollIntoViewIfNeeded()
  // One turn of the wheel may come before the list is ready to load more. toPass therefore repeats
  // the scroll, with a short wait for the row, until the second page has arrived.
  await expect(async () => {
    await page.mouse.wheel(0, 5000)
    await expect(row(page)).toBeVisible({ timeout: 500 })
  }).toPass()
  await showPackage(page, '500.00毫升/瓶*20瓶/箱')
  await expect(row(page)).toContainText('箱')
  await expect(row(page)).toHaveCount(1)
  // The first row has the id 0, as does the first row of the second page. A replacement that went
  // by the id alone would have changed this one.
  expect(await first.innerText()).toBe(before)
})

test('a chain head looks at a branch without touching the own warehouses', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('huopinkucun')
  const actions = page.getByRole('button', { name: '更多操作' })
  await expect(actions.first()).toBeVisible()
  // Read after the action buttons have appeared, so that the page has loaded before its stored
  // warehouses are kept for comparison.
  const own = await page.evaluate(() => localStorage.getItem('CKList'))
  const filter = async (branch: string) => {
    await page.getByRole('button', { name: '筛选' }).click()
    await page.getByLabel('选择分店').selectOption(branch)
    await page.getByRole('button', { name: '查 询' }).click()
  }
  await filter('春生农资店河东分店')
  await expect(actions).toHaveCount(0)
  await expect(row(page)).toContainText('当前库存: 30 瓶')
  await expect(page.getByRole('banner')).toContainText('分店：春生农资店河东分店')
  expect(await page.evaluate(() => localStorage.getItem('CKList'))).toBe(own)
  await openRow(page)
  await expect(page.getByText('库存详情')).toBeVisible()
  await expect(page.getByRole('button', { name: '菜单' })).toHaveCount(0)
  // What can be done here is done at the branch.
  await page.getByRole('button', { name: '库存盘点' }).click()
  await expect(page.getByLabel('库存数量：').getByRole('option')).toHaveText(['默认　库存： 30瓶'])
  await page.getByRole('button', { name: '取消' }).click()

  await page.goBack()
  await filter('春生农资店河东分店')
  await expect(actions).toHaveCount(0)
  await page.getByRole('button', { name: '筛选' }).click()
  // The wait is set up before the click, since a request sent earlier would be missed. An empty id
  // at the end of the address asks for the own warehouses.
  const ownWarehouses = page.waitForRequest(/GetAll\?brachStoreId=$/)
  await page.getByRole('button', { name: '重 置' }).click()
  await ownWarehouses
  // Resetting clears the form but not the list: the banner names a branch until the search is run.
  await expect(page.getByRole('banner')).toContainText('分店：')
  await page.getByRole('button', { name: '查 询' }).click()
  await expect(page.getByRole('banner')).not.toContainText('分店：')
  await expect(row(page)).toContainText('当前库存: 90 瓶')
  await expect(actions.first()).toBeVisible()
})

test('a transfer without an answer is asked about until one succeeds, over a refusal and a reload', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('huopinkucun')
  // Makes one transfer of 2.5 to ck-3 and waits for the text of its outcome. The optional answer
  // is the button to press when an earlier attempt is still unsettled and the page asks first.
  const move = async (outcome: string, answer?: string) => {
    await act(row(page), '转仓')
    await page.getByLabel('转入仓库：').selectOption('ck-3')
    await page.getByLabel('转仓数量：').fill('2.5')
    await press(page, '确定')
    if (answer) await page.getByRole('button', { name: answer }).click()
    await expect(page.getByText(outcome)).toBeVisible()
  }
  // The request is cut off before it reaches the server, so nothing is booked. The page cannot
  // tell this from a lost answer and must speak of a possible success. The handler serves once and
  // lets later requests through.
  await page.route('**/ConvertScale', request => request.abort(), { times: 1 })
  await move('转仓可能已经成功，请先核对')
  await page.reload()
  await shop.control('fault', { path: 'ConvertScale', kind: 'refuse', msg: '服务器忙' })
  await move('服务器忙', '仍要提交')
  // A refusal keeps what was typed.
  await press(page, '确定')
  // The refusal settled this attempt but not the first one, so the question has to come again.
  await press(page, '仍要提交')
  await told(page, '转仓成功')
  const { batches } = await shop.ledger()
  const moved = batches.filter(batch => batch.goodsId === '1000' && batch.wareHouseId === 'ck-3')
  // A single batch of 2.5 shows that neither the aborted nor the refused attempt was booked.
  expect(moved.map(batch => batch.count)).toEqual([2.5])

  // The end of the session has moved nothing, and the dialog does not close as if it had.
  await page.route('**/ConvertScale', request => request.fulfill({ status: 401 }))
  await move('您的登录已过期')
  await expect(page.getByLabel('转仓数量：')).toHaveValue('2.5')
})

test('the keyboard on the screen leaves the field that it writes into above the buttons', async ({ shop, page }) => {
  await page.setViewportSize({ width: 360, height: 740 })
  await shop.signIn()
  await shop.open('huopinkucun')
  await act(row(page), '转仓')
  const quantity = page.getByLabel('转仓数量：')
  await quantity.click()
  // A keyboard on the screen is imitated by cutting the height of the window from 740 to 400 while
  // the field has the focus.
  await page.setViewportSize({ width: 360, height: 400 })
  await expect
    .poll(() =>
      quantity.evaluate(field => {
        // Looks at the point one pixel inside the lower left corner of the field. If a row of
        // buttons covered it, elementFromPoint would return something else. The check is polled
        // because scrolling into place may take a moment.
        const { left, bottom } = field.getBoundingClientRect()
        return document.elementFromPoint(left + 1, bottom - 1) === field
      }),
    )
    .toBe(true)
})

test('a packing whose answer is lost shows what became of the stock', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('huopinkucun')
  await row(page).getByText('当前库存').click()
  await page.getByRole('button', { name: '打包/拆包' }).click()
  await page.getByLabel('仓库：').selectOption('门店仓（库存：60 瓶）')
  await page.getByText(`${goods}(500.00毫升/瓶*20瓶/箱 库存：24 箱)`).click()
  // The stock ends as if 40 had been typed: 60 - 40 = 20 bottles, and 40 / 20 = 2 more boxes,
  // which makes 26.
  await page.getByLabel('转换数量：').pressSequentially('40.25')
  // An answer with false is a clear failure, so the next press may send again without a question.
  // The handler serves once, and the second attempt reaches the server, which books it and loses
  // its answer.
  await page.route('**/ConvertScale', route => route.fulfill({ json: { code: 1, data: false } }), { times: 1 })
  await press(page, '确定')
  await told(page, '打/拆包失败，请稍后重试')
  await shop.control('fault', { path: 'ConvertScale', kind: 'loseAnswer' })
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('数据提交失败，请稍后重试')).toBeVisible()
  await expect(page.getByLabel('仓库：')).toContainText('门店仓（库存：20 瓶）')
  await expect(page.getByText('库存：26 箱')).toBeVisible()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('dialog')).toBeHidden()
  // The quantity is still in the field, but 20 bottles are left, so a plain repetition is stopped
  // by the stock.
  await page.getByRole('button', { name: '确定' }).click()
  await told(page, '转换数量不能大于该商品库存')
})

test('a packing that the clerk has found booked leads back to the stock that it left', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('huopinkucun')
  await row(page).getByText('当前库存').click()
  await press(page, '打包/拆包')
  await page.getByLabel('仓库：').selectOption('门店仓（库存：60 瓶）')
  await page.getByText('库存：24 箱').click()
  await page.getByLabel('转换数量：').fill('20')
  await shop.control('fault', { path: 'ConvertScale', kind: 'loseAnswer' })
  await press(page, '确定')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('库存：25 箱')).toBeVisible()
  await press(page, '确定')
  // Saying that the first attempt succeeded closes the matter without sending again. The details
  // then show 60 - 20 + 30 = 70 bottles over both warehouses; a second packing would have left 50.
  await press(page, '已核对，已成功')
  await expect(page.getByText('库存详情')).toBeVisible()
  await expect(page.getByText(/^70\s*瓶/)).toBeVisible()
})

test('an unpacking in the picker is not repeated by a plain tap, whether its answer or its page went', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  // Unpacks one box from the picker, which adds 20 bottles to the row when it is booked.
  const unpack = async () => {
    await row(page).getByRole('button', { name: '打/拆包' }).click()
    await page.getByPlaceholder('请输入转换数量').fill('1')
    await press(page, '确定')
  }
  await shop.control('fault', { path: 'ConvertScale', kind: 'loseAnswer' })
  await unpack()
  await expect(page.getByText('打/拆包可能已经成功')).toBeVisible()
  await expect(row(page)).toContainText('库存 80瓶')
  await press(page, '确定')
  await expect(page.getByRole('dialog')).toBeHidden()
  // The first attempt took the stock from 60 to 80 although its answer was lost. Repeating it on
  // purpose is allowed and gives 100.
  await unpack()
  await page.getByRole('button', { name: '仍要提交' }).click()
  await expect(row(page)).toContainText('库存 100瓶')

  // That settled it, and the next one goes without a question. But the page is left before its answer.
  await page.route('**/ConvertScale', request => request.fetch().then(() => shop.open('index')))
  await unpack()
  await expect(page).toHaveURL(/index/)
  await shop.open('xiaoshou_lingshou_xzhp')
  await unpack()
  // Cancelling settles nothing, so the next attempt is asked about again.
  await page.getByRole('dialog').filter({ hasText: '结果未知' }).getByRole('button', { name: '取消' }).click()
  await unpack()
  await press(page, '已核对，已成功')
  // Left open, it would take a second tap for a second unpacking.
  await expect(page.getByPlaceholder('请输入转换数量')).toHaveCount(0)
  // Three unpackings were booked, 60 + 3 × 20 = 120: the one without an answer, its deliberate
  // repetition, and the one whose page was left. The later attempts added nothing.
  expect((await shop.booked('1000', 'm-1')).stock).toBe(120)
})

test('a quick purchase is not repeated by a plain tap, over a refusal and a reload', async ({ shop, page }) => {
  await shop.signIn()
  await sellOut(shop)
  await shop.open('xiaoshou_lingshou_xzhp')
  const plus = page.getByLabel(`增加${goods}`, { exact: true })
  const buy = async (answer?: string) => {
    await plus.click()
    await page.getByRole('dialog').getByRole('button', { name: '进货', exact: true }).click()
    await page.getByLabel('进货数量：').fill('1')
    await expect(topmost(page)).toContainText('小计：8.50 元')
    await press(page, '确定')
    if (answer) await page.getByRole('dialog').filter({ hasText: '结果未知' }).getByText(answer).click()
  }
  await shop.control('fault', { path: 'OrderPurchase/Add', kind: 'loseAnswer' })
  await buy()
  await expect(page.getByText('进货可能已经成功，请先核对')).toBeVisible()
  await expect(row(page)).toContainText('库存 1瓶')
  await page.reload()
  // The purchase without an answer did bring one bottle. This tap takes it for the sale, so the
  // tap inside buy runs short and opens the dialog again.
  await plus.click()
  await shop.control('fault', { path: 'OrderPurchase/Add', kind: 'refuse', msg: '服务器忙' })
  await buy('仍要提交')
  await told(page, '服务器忙')
  await press(page, '确定')
  await page.getByRole('dialog').filter({ hasText: '结果未知' }).getByText('取消').click()
  // The two requests are the lost one and the refused one; the cancelled attempt sent nothing, and
  // the stock of 1 comes from the first.
  expect(shop.sent('OrderPurchase/Add')).toHaveLength(2)
  expect((await shop.booked('1000', 'm-1')).stock).toBe(1)
})

test('a count whose answer is lost shows in the list, and is not recorded again unasked', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('huopinkucun')
  const count = async () => {
    await act(row(page), '库存盘点')
    await page.getByLabel('盘点数量').fill('47')
    await page.getByRole('button', { name: '保存' }).click()
  }
  await shop.control('fault', { path: 'GoodsInventory/OneAdd', kind: 'loseAnswer' })
  await count()
  await expect(page.getByText('盘点可能已经成功，请先核对')).toBeVisible()
  // The count was recorded although its answer was lost, and the list has to show that without a
  // reload.
  await expect(row(page)).toContainText('盘点次数:1')
  await page.reload()
  await count()
  await expect(page.getByRole('button', { name: '仍要提交' })).toBeVisible()
  // The question is left unanswered here, so the second count has not gone out.
  expect(shop.sent('GoodsInventory/OneAdd')).toHaveLength(1)
})

test('what was counted stays in its dialog when the server refuses it', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('huopinkucun')
  await row(page).getByText('当前库存').click()
  await press(page, '库存盘点')
  await page.getByLabel('盘点数量').fill('47')
  await shop.control('fault', { path: 'GoodsInventory/OneAdd', kind: 'refuse', msg: '服务器忙' })
  await press(page, '保存')
  await told(page, '服务器忙')
  // Nothing is typed again: the dialog still holds 47, and the fault was used up by the first
  // save. The 77 below is 47 plus the 30 in the other warehouse.
  await press(page, '保存')
  await press(page, '是')
  await expect(page.getByText(/^77\s*瓶/)).toBeVisible()
})

test('an adjustment whose answer is lost shows the stock as it is now', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('huopinkucun')
  await row(page).getByText('当前库存').click()
  await page.getByRole('button', { name: '库存盘点' }).click()
  await page.getByLabel('盘点数量').fill('47')
  // The loss strikes the adjustment and not the count, as the message says. The adjustment itself
  // was booked, so the details must show 47 + 30 = 77.
  await shop.control('fault', { path: 'InventoryAdjust', kind: 'loseAnswer' })
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByRole('button', { name: '是', exact: true }).click()
  await expect(page.getByText('库存调整可能已经成功')).toBeVisible()
  await expect(page.getByText(/^77\s*瓶/)).toBeVisible()
})

test('a goods can be packed though ten others of a like name have no stock', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('huopinkucun')
  await row(page).getByText('当前库存').click()
  // The handler reads this variable when it answers, so changing it later changes the answers. Ten
  // rows without stock out of ten mean that there is none; out of twelve, two are unseen, and the
  // packing page must open.
  let totalCount = 10
  await page.route('**/api/GoodsStock/StoreList', route =>
    route.fulfill({ json: { code: 1, data: Array(10).fill({ goodsQuantity: '0.000' }), totalCount } }),
  )
  await press(page, '打包/拆包')
  await told(page, '该商品没有库存，不能进行拆包打包！')
  totalCount = 12
  await press(page, '打包/拆包')
  await expect(page.getByLabel('转换数量：')).toBeVisible()
})

test('a swipe to the right leaves a list, one down or in its filter does not', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('tempGoods')
  // Plays a touch of one finger from (50, 200) to a point moved by the two distances. At the end
  // the finger has been lifted, so it is listed under changedTouches alone.
  const swipe = async (on: Locator, right: number, down: number) => {
    const finger = (clientX: number, clientY: number) => [{ identifier: 0, clientX, clientY }]
    await on.dispatchEvent('touchstart', {
      touches: finger(50, 200),
      changedTouches: finger(50, 200),
      targetTouches: finger(50, 200),
    })
    await on.dispatchEvent('touchend', { changedTouches: finger(50 + right, 200 + down) })
  }
  const line = page.getByRole('listitem').first()
  // 150 to the right but 200 down is mostly a scroll, so the list has to stay.
  await swipe(line, 150, 200)
  await page.getByRole('button', { name: '筛选' }).click()
  await swipe(page.getByText('选择仓库'), 150, 0)
  await expect(page).toHaveURL(/tempGoods/)
  await swipe(line, 150, 0)
  await expect(page).toHaveURL(/index/)
})

test('a goods that ran short is bought on the spot, and its trade can be looked up', async ({ shop, page }) => {
  await shop.signIn()
  // Without stock the plus button cannot add a bottle and opens the dialog that offers a purchase.
  await sellOut(shop)
  await shop.open('xiaoshou_lingshou_xzhp')
  await page.getByLabel(`增加${goods}`, { exact: true }).click()
  // The suppliers that the picker started with will do.
  await shop.control('fault', { path: 'GetAllSupplierNameWithBalanceList', kind: 'lose' })
  await page.getByRole('dialog').getByRole('button', { name: '进货', exact: true }).click()
  await page.getByLabel('选择供应商：').selectOption('禾丰种业')
  await page.getByLabel('进货数量：').fill('3')
  await press(page, '确定')
  await told(page, '进货成功')
  await expect(row(page)).toContainText('库存 3瓶')

  await shop.open('wodeshangpin')
  await openRow(page)
  await page.getByText('进货记录').click()
  await expect(page.getByRole('tab')).toHaveText(['瓶', '箱', '件'])
  await page.getByRole('listitem').filter({ hasText: '禾丰种业' }).click()
  // Three bottles at 8.50 make 25.50.
  await expect(page.getByText('25.50 元').first()).toBeVisible()
  await page.goBack()
  await page.getByRole('tab', { name: '箱' }).click()
  await expect(page.getByText('暂无数据')).toBeVisible()
  await page.goBack()
  await page.getByText('销售记录').click()
  await page.getByRole('listitem').click()
  // The one sale on record is the one that emptied the stock: 60 × 13.3 = 798.00.
  await expect(page.getByText('798.00 元')).toBeVisible()
})

test('the batches near their end are listed for as many days as the store wants', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('tempGoods')
  await expect(page.getByRole('textbox', { name: '预警天数', exact: true })).toHaveValue('30')
  await expect(page.getByRole('listitem').first()).toBeVisible()
  await page.getByRole('button', { name: '预警设置' }).click()
  await page.getByLabel('预警天数：').fill('')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('请输入需要提前预警的天数')).toBeVisible()
  await press(page, '确定')
  await page.getByLabel('预警天数：').fill('5')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('暂无数据')).toBeVisible()

  // Typed on the page, the days count for this search alone.
  await page.getByRole('textbox', { name: '预警天数', exact: true }).selectText()
  // The digit behind a point does not join the days.
  await page.keyboard.type('12.5')
  await page.getByRole('button', { name: '搜索' }).last().click()
  await expect.poll(() => shop.sent('GetStoreGoodsStockTempApp').pop()).toMatchObject({ goodsTempDay: 12 })
  await page.getByRole('listitem').first().click()
  await expect(page.getByText('有效期至')).toBeVisible()
  // The list was empty for 5 days and is not for 12, so the batch opened here is near its end but
  // not past it.
  await expect(page.getByText('已过期')).toHaveCount(0)
})
