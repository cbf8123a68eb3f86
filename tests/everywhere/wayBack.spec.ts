/** The history: round trips, ways longer than the browser holds, and the device's back key. */
import type { Page } from '@playwright/test'
import { answerDialog, button, field, findGoods, goBack, plus, press, told } from '../screen'
import { expect, type Shop, test } from '../shop'

const backKey = (page: Page) => page.evaluate(() => history.back())
/**
 * Counts the entries ahead of the current page as well as those behind it, so going back does not
 * lower the number.
 */
const entries = (page: Page) => page.evaluate(() => history.length)

/**
 * Ends on the purchase order with goods and supplier chosen. Waiting for the default warehouse
 * makes sure that the order has loaded before a test goes on.
 */
async function toPurchaseOrder(shop: Shop) {
  const { page } = shop
  await shop.signIn()
  await shop.open('jinhuo_wyjh_xzhp')
  await findGoods(page, '尿素')
  await plus(page, '尿素').click()
  await press(page, '下一步')
  await page.getByText('浙北农资批发部').click()
  await told(page, '门店仓【默认】')
}

/** More pages than a browser holds. */
async function wander(shop: Shop) {
  // Chromium keeps at most 50 entries for a tab, so 55 steps push out those that were there
  // before.
  for (let step = 1; step <= 55; step++) await shop.open(`nowhere?step=${step}`)
}

test('round trips to the pickers add no entries', async ({ shop, page }) => {
  await toPurchaseOrder(shop)
  const before = await entries(page)
  // Each round goes from the order through both pickers and back. The supplier changes each time,
  // so that the choice is a real one.
  for (const supplier of ['禾丰种业', '浙北农资批发部']) {
    await press(page, '添加商品')
    await press(page, '下一步')
    // The order shows one of the two names, depending on the round, so the pattern accepts either.
    await page
      .getByRole('main')
      .getByText(/禾丰种业|浙北农资批发部/)
      .click()
    await expect(page).toHaveURL(/xzgys/)
    await page.getByRole('listitem').getByText(supplier).click()
    await told(page, '门店仓【默认】')
  }
  // The last picker still lies ahead.
  expect(await entries(page)).toBe(before + 1)
})

test('a booked purchase returns to its picker, though the browser has dropped it', async ({ shop, page }) => {
  await toPurchaseOrder(shop)
  await wander(shop)
  await shop.open('jinhuo_wyjh')
  // The reload clears what the page held in memory, so both the order and the way back to its
  // picker must come from what was stored.
  await page.reload()
  await told(page, '门店仓【默认】')
  await press(page, '生成进货单')
  await expect(page).toHaveURL(/#\/jinhuo_wyjh_xzhp/)
  // The picker starts empty after booking. Goods left over from the booked purchase would keep the
  // button enabled.
  await expect(button(page, '下一步')).toBeDisabled()
  await goBack(page)
  await expect(page).toHaveURL(/#\/index/)
})

test('the back key closes what lies on top, one by one, and then leaves', async ({ shop, page }) => {
  await shop.signIn()
  // This page comes first so that the last press of the key has a known place to return to.
  await shop.open('xitongshezhi_jiaoseguanli')
  await press(page, '新增角色')
  await backKey(page)
  await told(page, '角色管理')

  await shop.open('xiaoshou_xiaoshoudanju')
  await page.getByRole('button', { name: '筛选' }).click()
  await button(page, /开始/).click()
  await expect(button(page, '确定')).toBeVisible()
  // The date picker lies over the filter. The first press closes only the picker, the second the
  // filter, and the address stays the same through both.
  await backKey(page)
  await expect(button(page, '确定')).toBeHidden()
  await expect(button(page, '查 询')).toBeVisible()
  await backKey(page)
  await expect(button(page, '查 询')).toBeHidden()
  await expect(page).toHaveURL(/xiaoshoudanju/)

  await backKey(page)
  await told(page, '角色管理')
})

test('the back key passes over the pages of a deleted record', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xitongshezhi_jiaoseguanli')
  await press(page, '新增角色')
  await field(page, '角色名称').fill('临时工')
  await page.getByText('全选').click()
  await press(page, '保存')
  await page.getByText('临时工').click()
  await told(page, '角色详情')
  await press(page, '编辑')
  await told(page, '编辑角色')
  await press(page, '删除')
  await answerDialog(page, '确认删除', '确认')
  await answerDialog(page, '角色删除成功')
  await told(page, '角色管理')
  // The knowledge of which entries to pass over must outlast a reload.
  await page.reload()
  // Remembers how often the details of a role were asked for. The count must not rise, or the page
  // of the deleted role was opened on the way back.
  const asked = shop.sent('/GetRoleAuthorize').length
  const place = () => page.evaluate(() => history.state.entry.place)
  const from = await place()
  await backKey(page)
  // The key goes back one entry, yet the place must be two lower. For example, from place 4 it
  // must end at 2, with 3 passed over.
  await expect.poll(place).toBe(from - 2)
  await told(page, '角色管理')
  expect(shop.sent('/GetRoleAuthorize')).toHaveLength(asked)
})

test('an arrow to the page that has opened this one adds no entry', async ({ shop, page }) => {
  await shop.signIn()
  const place = () => page.evaluate(() => history.state.entry.place)
  // Two pages forward and two arrows back must end at this very number. An arrow that opened the
  // page anew would give a higher one.
  const home = await place()
  await shop.open('wode')
  await page.getByText('设置', { exact: true }).click()
  await expect(page).toHaveURL(/#\/shezhi/)
  await goBack(page)
  await expect(page).toHaveURL(/#\/wode/)
  await goBack(page)
  await expect(page).toHaveURL(/#\/index/)
  expect(await place()).toBe(home)
})

test("the arrow leaves a partner's site, however far its visitor has gone in it", async ({ shop, page }) => {
  // Stands in for the partner's site. Each page links to its own address with a 1 added, so the
  // visitor can always go one page deeper.
  await page.route('**/demo/partners/**', (route, request) =>
    route.fulfill({ contentType: 'text/html', body: `<a href="${request.url()}1">1</a>` }),
  )
  await shop.signIn()
  await shop.open('erpShop')
  const site = page.locator('iframe').contentFrame()
  // The first click leads to an address ending in 1, whose link ends in 11. The second leads to
  // that one, whose link ends in 111. Waiting for the link proves that the frame has moved.
  for (const ending of ['1', '11']) {
    await site.getByRole('link').click()
    await expect(site.locator(`a[href$="${ending}1"]`)).toBeVisible()
  }
  // Pages visited inside a frame join the history of the tab, so a plain step back would only move
  // the frame.
  await goBack(page)
  await expect(page).toHaveURL(/#\/index/)
})

test('no arrow leads out of the shop', async ({ shop, page }) => {
  await shop.signIn()
  // Its arrow goes two pages back, and only the home page lies behind it.
  await shop.open('xiaohui_danju')
  await goBack(page)
  await expect(page).toHaveURL(/#\/index/)
})

test("a former user's pages lead home", async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('zijin_zijinliushui')
  // Ends the first user's session but leaves that user's pages in the history.
  await shop.store({ token: undefined })
  await shop.open('login')
  await page.getByPlaceholder('请输入手机号').fill('13800000002')
  await page.getByPlaceholder('请输入密码').fill('demo1234')
  await press(page, '登录')
  await expect(page).toHaveURL(/#\/index/)
  await shop.open('nowhere')
  await page.evaluate(
    () =>
      new Promise(arrived => {
        // The jump happens some time after the call, so the listener is set first and the test
        // waits until the browser has arrived.
        addEventListener('popstate', arrived)
        history.go(-2)
      }),
  )
  await expect(page).toHaveURL(/#\/index/)
})

test('a page that had to be fetched has begun by the time it can be left', async ({ shop, page }) => {
  await shop.signIn()
  // Begun later, the picker would do on the next page's visit what belongs to its own, such as hearing the scanner.
  const hears = page.evaluate(
    () =>
      new Promise(drawn => {
        // Looks at the moment the page's text first appears. A promise settles only once, so a
        // scanner hook added later cannot turn a false into a true.
        const look = () => document.body.textContent?.includes('批发开单') && drawn('getcode' in window)
        new MutationObserver(look).observe(document.body, { childList: true, subtree: true })
      }),
  )
  // The watcher above is not awaited until this page has been opened, since it can only end once
  // the page is drawn.
  await shop.open('xiaoshou_pifa_xzhp')
  expect(await hears).toBe(true)
})
