import type { Page } from '@playwright/test'
import { search } from '../screen'
import { expect, test } from '../shop'

const rows = (page: Page) => page.getByRole('listitem')
const press = (page: Page, name: string) => page.getByRole('button', { name }).click()

/** Scrolls to the end until the list is that long. */
const scrollTo = (page: Page, count: number) =>
  expect
    .poll(
      async () => {
        await page.getByRole('main').evaluate(body => body.scrollTo(0, body.scrollHeight))
        return rows(page).count()
      },
      { intervals: [100], timeout: 20_000 },
    )
    .toBeGreaterThanOrEqual(count)

test('further pages are of the query in force, and a new one that fails leaves nothing of the old', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('wodeshangpin')
  await expect(rows(page).first()).toBeVisible()
  await page.getByPlaceholder('输入货品名称/条形码查找').fill('草甘膦')
  await scrollTo(page, 40)

  await page.route('**/Goods/List', route =>
    route.request().postDataJSON().goodsName ? route.abort() : route.fallback(),
  )
  await press(page, '搜索')
  await expect(page.getByText('加载失败，点击重试')).toBeVisible()
  await expect(rows(page)).toHaveCount(0)
  await expect(page.getByText(/共\d+种商品/)).toHaveCount(0)
  await page.unroute('**/Goods/List')
  await page.keyboard.press('Escape')
  await press(page, '加载失败，点击重试')
  await expect(rows(page).first()).toContainText('草甘膦')
  await expect(rows(page).filter({ hasNotText: '草甘膦' })).toHaveCount(0)
})

test('whoever searches while the filter panel is out is heard, and has left it', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('wodeshangpin')
  await press(page, '筛选')
  await page.getByPlaceholder('输入货品名称/条形码查找').click()
  await page.keyboard.type('15')
  await expect(page.getByPlaceholder('输入货品名称/条形码查找')).toHaveValue('15')
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('a list goes on when its window has grown', async ({ shop, page }) => {
  await shop.signIn()
  await page.setViewportSize({ width: 360, height: 300 })
  await shop.open('wodeshangpin')
  await expect(rows(page)).toHaveCount(10)
  await page.setViewportSize({ width: 1366, height: 1200 })
  await expect.poll(() => rows(page).count()).toBeGreaterThan(10)
})

test('a picker shows a window of its 20,000 members, and a search begins it anew', async ({ shop, page }) => {
  const data = Array.from({ length: 20_000 }, (_, n) => ({ id: `m${n}`, memberName: `农户${n}号`, accountAmount: 0 }))
  await page.route('**/GetSaleMemberList', route => route.fulfill({ json: { code: 1, data } }))
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhy')
  await scrollTo(page, 90)
  await expect(rows(page).nth(70)).toContainText('农户69号')

  await page.getByRole('searchbox').fill('农户1')
  await expect(rows(page)).toHaveCount(10)
  await expect(rows(page).first()).toContainText('农户1号')
  await expect(rows(page).first()).toBeInViewport()
})

test('on a wide screen the purchases of a goods are a table, whose lines open', async ({ shop, page }) => {
  const data = [{ orderNo: 'JH001', strCreateTime: '2026-03-01 08:00:00', storeSupplierName: '丰收农化', quantity: 12 }]
  await page.route('**/Api/**', route =>
    route.request().postData()?.includes('startTime')
      ? route.fulfill({ json: { code: 1, data, totalCount: 1 } })
      : route.fallback(),
  )
  await shop.signIn()
  await shop.open('wodeshangpin_jinhuoqingkuang')
  await expect(rows(page)).toContainText('JH001')
  await page.setViewportSize({ width: 1366, height: 768 })
  await page.getByRole('row', { name: 'JH001' }).getByRole('cell', { name: '12', exact: true }).waitFor()
  await page.getByRole('row', { name: 'JH001' }).click()
  await expect(page).toHaveURL(/jinhuoqingkuang_xq/)
})

test('a user sees the tabs of the stock pages that he may open', async ({ shop, page }) => {
  await shop.signIn()
  const mayOpen = (...ids: string[]) =>
    shop.store({ menuAllList: [{ id: 'R_ERP_1007', children: ids.map(id => ({ id })) }] })
  await mayOpen('R_ERP_1007003', 'R_ERP_1007004')
  await shop.open('wodecangku')
  await expect(page.getByRole('contentinfo')).toHaveText('仓库管理临期提醒')
  await mayOpen('R_ERP_1007003')
  await page.reload()
  await expect(page.getByRole('contentinfo')).toHaveText('仓库管理')
})

test('a deletion that somebody else was quicker with takes the row out of the list', async ({ shop, page }) => {
  test.slow()
  await shop.signIn()
  for (const [address, name, path, menu] of [
    ['hygl', '孙桂芳', 'Member/Delete', '操作孙桂芳'],
    ['ziliao_gongyingshangguanli', '禾丰种业', 'Supplier/Delete', '更多操作'],
    ['xitongshezhi_dianyuanguanli', '李小燕', 'DeleteClerk'],
    ['xitongshezhi_jiaoseguanli', '仓管员', 'DeleteRole'],
    ['wodeshangpin', '大棚膜', 'Goods/Del', '更多操作'],
  ]) {
    await shop.open(address)
    // The page's own request comes second, and is refused.
    await page.route(
      `**/${path}*`,
      async route => {
        await route.fetch()
        await route.continue()
      },
      { times: 1 },
    )
    await search(page, name)
    const row = rows(page).filter({ hasText: name })
    if (menu) await row.getByRole('button', { name: menu }).click()
    const offered = row.or(page.getByRole('dialog')).getByText('删除', { exact: true })
    await offered.filter({ visible: true }).first().click()
    await page
      .getByRole('dialog')
      .getByRole('button', { name: /^(是|确认)$/ })
      .click()
    await expect(row).toHaveCount(0)
  }
})

test('a list that was left open overnight finds the sale of the morning', async ({ shop, page }) => {
  const sales = page.locator('.document-card')
  await shop.control('sell', { lines: [{ goodsId: '1000', count: 1, price: 14 }] })
  await page.clock.setFixedTime(Date.now() - 24 * 3_600_000)
  await shop.signIn()
  await shop.open('xiaoshou_xiaoshoudanjue')
  await expect(page.getByText('暂无数据')).toBeVisible()
  await page.clock.setFixedTime(Date.now())
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(sales).toHaveCount(1)
})

test('the first sale of the morning has the prices that were set overnight', async ({ shop, page }) => {
  await page.clock.setFixedTime(Date.now() - 24 * 3_600_000)
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  const herbicide = rows(page).filter({ hasText: '草甘膦水剂' })
  await expect(herbicide).toContainText('￥14.00')
  await page.evaluate(() => {
    const prices = { retailPrice: 15, memberPrice: 15, memberDiscount: 10, tradePrice: 15, tradeDiscount: 10 }
    const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` }
    const body = JSON.stringify({ id: 'price-1000', ...prices })
    return fetch('/demo/erp/Api/GoodsPrice/Edit', { method: 'POST', headers, body })
  })
  await page.clock.setFixedTime(Date.now())
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(herbicide).toContainText('￥15.00')
})
