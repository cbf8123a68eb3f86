/*
 * Plays a head store at its distributor pages in the browser, then checks both the screen and the
 * request bodies that `shop.sent` returns. The first test carries one distributor from binding to
 * removal. The second starts from well-stocked goods, sets warning levels until some fall short,
 * and follows the shortage to the index alert and into the cart of the online sale. Its steps
 * build on each other: the goods taken from the first saved warning are looked for again in the
 * alert and the cart.
 */
import { bindDialog } from '../bindings'
import { button, fromMenu, pullDown, told } from '../screen'
import { expect, test } from '../shop'

test('a distributor is bound with his code, gets his delivery process, and is removed', async ({ shop, page }) => {
  await page.clock.install()
  await shop.signIn()
  await shop.open('distributorManage')
  const { dialog, field, press, lookUp, askForCode } = bindDialog(shop)
  await button(page, '新增分销商').click()
  await press('确定')
  // Confirming the empty form reports both missing fields at once, in this order.
  await expect(dialog).toContainText(/店名未找到.*手机号码未找到/)
  await press('取消')

  await button(page, '新增分销商').click()
  await lookUp('分销商名称', '横村便民农资店')
  await expect(field('店主手机')).toHaveValue('13700000009')
  // A code has been asked for but not typed, so the first confirmation has to fail and leave the
  // dialog open for the second.
  await askForCode()
  await press('确定')
  await expect(dialog.locator('.wrong')).toBeVisible()
  await field('短信验证码').fill('1234')
  await press('确定')
  await told(page, '绑定成功')
  await pullDown(page)
  // A locator is looked up anew at each use, so this one still finds the entry after its state has
  // changed to 已解绑.
  const row = page.getByRole('listitem').filter({ hasText: '横村便民农资店' })
  await expect(row).toContainText('已启用')
  // `toMatchObject` also compares array lengths: one message and one binding, despite the refused
  // attempts.
  expect(shop.sent('/SendPhoneMsg')).toMatchObject([{ sendType: 7 }])
  expect(shop.sent('/AddBranchStore')).toMatchObject([{ branchStoreId: 'p-9', isChainStore: false }])

  await row.getByText('权限设置').click()
  await page.getByRole('switch', { name: '是否开启配送流程' }).click()
  await press('确定')
  await expect(dialog).toBeHidden()
  expect(shop.sent('/SetAll')).toEqual([
    { id: expect.any(String), storeId: 'store-1', bindingStoreId: 'p-9', IsDistributionProcess: true },
  ])

  await row.getByText('横村便民农资店').click()
  await page.locator('.action-buttons').getByText('删除').click()
  await button(page, '是').click()
  await expect(row).toContainText('已解绑')
})

test('what a distributor runs short of is handed to the distribution sale', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('distributorInventory')
  const first = page.locator('.goods-card').first()
  await expect(first).toContainText('库存充足')
  await fromMenu(page, '分销配货')
  await told(page, '当前页无库存不足商品，无需进行分销配货')

  // Chosen but not asked for: the warning is still for the distributor on screen.
  await button(page, '筛选').click()
  await page.getByLabel('选择分销商').selectOption('p-7')
  await page.keyboard.press('Escape')
  await first.locator('.goods-card-name').click()
  const level = page.getByPlaceholder('请输入预警库存')
  await level.fill('1.5')
  await button(page, '保存').click()
  await expect(page.getByText('请输入整数数量')).toBeVisible()
  await button(page, '确定').click()
  // The card ends up with 10000. The space closing the pattern matters, since 1000000 begins with
  // the same digits.
  await level.fill('1000000')
  await button(page, '保存').click()
  await expect(first).toContainText(/库存不足.*预警库存:10000 /)
  const [{ branchStoreId, goodsName, specifications }] = shop.sent('/GoodsStockSupplier/Add')
  expect(branchStoreId).toBe('p-6')

  // The answer that would have told of a new warning is lost: the next save changes it, and makes no second one.
  const second = page.locator('.goods-card').nth(1)
  await shop.control('fault', { path: 'GoodsStockSupplier/Add', kind: 'loseAnswer' })
  for (const count of ['2', '1']) {
    await second.locator('.goods-card-name').click()
    await level.fill(count)
    await button(page, '保存').click()
    await expect(level).toBeHidden()
    await expect(second).toContainText(`预警库存:${count} `)
  }
  // `slice(1)` drops the first card's warning. The second save carries an id although the answer
  // to the first was lost.
  expect(shop.sent('/GoodsStockSupplier/Add').slice(1)).toMatchObject([
    { number: '2' },
    { number: '1', id: expect.any(String) },
  ])

  await shop.store({ hideTempGoodsAlert: true })
  await shop.open('index')
  await expect(page.getByRole('dialog')).toContainText(`瓶窑惠农农资店：${goodsName} ${specifications} 缺`)
  await button(page, '查看明细').click()
  await expect(page.locator('.filter-bar').first()).toContainText('库存不足')
  // The second card's warning level of 1 does not make it short.
  await expect(page.locator('.goods-card')).toHaveCount(1)

  await fromMenu(page, '统一预警')
  await level.fill('50')
  await button(page, '保存').click()
  await expect(first).toContainText('预警库存:50 ')
  expect(shop.sent('/AddAll')).toEqual([{ mainStoreId: 'store-1', branchStoreId: 'p-6', number: '50' }])
  // Counted before the menu leads away, because the cart must hold more goods than the page had
  // drawn.
  const shown = await page.locator('.goods-card').count()
  await fromMenu(page, '分销配货')
  await expect(page).toHaveURL(/onlineSale/)
  await expect(page.locator('.page-head')).toContainText('瓶窑惠农农资店')
  const proposed = await shop.stored('xs_ls_gwc')
  expect(proposed.length).toBeGreaterThan(shown)
  expect(proposed[0]).toMatchObject({ goodsName, specifications })
})
