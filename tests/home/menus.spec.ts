/*
 * Checks the full menu, the choice of shortcuts, their tiles on the home page and the floating
 * button. Menus and tiles are put straight into the app's storage with `shop.store`, under
 * `menuAllList` and a `menuList` key ending in the user's id, and the page is then opened so that
 * it reads them. In the host the tiles go through the bridge `window.VideZu` instead, whose calls
 * are recorded there.
 */
import type { Page } from '@playwright/test'
import { told } from '../screen'
import { expect, test } from '../shop'
import { answers, noReminders } from './answers'

test.beforeEach(({ shop }) => noReminders(shop))

/**
 * One name can stand both among the functions offered and among the tiles chosen, so each is
 * looked up within its own part of the page.
 */
const offered = (page: Page, name: string) => page.locator('.menu-groups').getByRole('button', { name })
const chosen = (page: Page, name: string) => page.locator('.chosen-tiles').getByRole('button', { name })
const save = (page: Page) => page.getByRole('button', { name: '保存' }).click()

test("a programme's function needs its unit, and whoever has none is led to the form", async ({ shop, page }) => {
  // Installed before the app starts, so that the two seconds in landsOn pass on this clock instead
  // of being waited for.
  await page.clock.install()
  await shop.signIn()
  // Id, name and route are the same word, so a button can be found by the page that it opens.
  const group = (name: string, ...pages: string[]) => ({
    id: name,
    name,
    children: pages.map(approute => ({ id: approute, name: approute, approute })),
  })
  await shop.store({ menuAllList: [group('包装回收', 'wodecangku'), group('补贴', 'plasticFilmSubsidy', 'tempGoods')] })
  // Opens the menu afresh each time, since a tap leads away from it.
  async function tap(name: string) {
    await shop.open('allMenu')
    await page.getByRole('button', { name }).click()
  }
  // The message comes first and the form follows by itself, within 2000 ms on the clock.
  async function landsOn(form: string, text: string) {
    await told(page, text)
    await shop.passes(2000)
    await expect(page).toHaveURL(`#/${form}`)
  }

  // It shares its group with plasticFilmSubsidy but opens at once: the need for a unit belongs to
  // the function, not to the group.
  await tap('tempGoods')
  await expect(page).toHaveURL('#/tempGoods')
  await tap('wodecangku')
  await landsOn('wasteStoreInfoEdit', '暂无回收点信息，请先填写回收点信息！')
  await tap('plasticFilmSubsidy')
  await landsOn('plasticFilmSubsidyStoreEdit', '暂无地膜补贴单位信息')
  // As a tile of the home page too.
  const tile = { dataId: 'wodecangku', name: '仓库', targetUrl: 'wodecangku', isShow: true }
  await shop.store({ 'menuListuser-1': [tile] })
  await shop.open('index')
  await page.locator('.home-shortcuts').getByRole('button', { name: '仓库' }).click()
  await landsOn('wasteStoreInfoEdit', '暂无回收点信息')

  await answers(shop, 'SWDepartment/GetByUserId', { data: { id: 'unit-1' } })
  // Counted after the earlier taps, which found no unit. Two visits may then add one request:
  // having none is not remembered, but a unit once found is.
  const asked = shop.sent('/GetByUserId').length
  for (let visit = 0; visit < 2; visit++) {
    await tap('wodecangku')
    await expect(page).toHaveURL('#/wodecangku')
  }
  expect(shop.sent('/GetByUserId')).toHaveLength(asked + 1)
})

test('a tile has the picture that the server names once it has come, and until then ours for the page that it opens', async ({
  shop,
  page,
}) => {
  // The width of 40 tells the server's picture from the app's own.
  const body = '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40"/>'
  const asked: string[] = []
  // The function given to Promise runs at once, so send already releases the waiting pictures by
  // the time it is called. The empty one merely gives it a first value.
  let send = () => {}
  const isLate = new Promise<void>(resolve => {
    send = resolve
  })
  await page.route('**/img/**', async route => {
    const name = route.request().url().split('/').pop()!
    asked.push(name)
    // A lacking picture is refused at once, while the others hang until send is called. This keeps
    // the time before they arrive open long enough to look at.
    if (name === 'lacking.svg') return route.fulfill({ status: 404 })
    await isLate
    await route.fulfill({ contentType: 'image/svg+xml', body })
  })
  await shop.signIn()
  // The tiles open the same page and so fall back on the same picture. They differ in what the
  // server names: a picture that is there, one that is lacking, and none.
  const tile = (name: string, appicon?: string) => ({ id: name, name, approute: 'xiaoshou_tuihuodanju.html', appicon })
  const children = [tile('甲', '/menu/there.svg'), tile('乙', '/menu/lacking.svg'), tile('丙')]
  await shop.store({ menuAllList: [{ id: '1', name: '销售', children }] })
  await shop.open('allMenu')
  const picture = (name: string) => page.getByRole('button', { name }).locator('.menu-icon')
  for (const name of ['甲', '乙', '丙']) await expect(picture(name).locator('svg')).toBeVisible()
  send()
  await expect(picture('甲')).toHaveJSProperty('naturalWidth', 40)

  // What the app's folder lacks is not asked for at each visit.
  await shop.open('index')
  await shop.open('allMenu')
  await expect(picture('甲')).toHaveJSProperty('naturalWidth', 40)
  await expect(picture('乙').locator('svg')).toBeVisible()
  // Two visits to the menu, but one request: the 404 has been remembered.
  expect(asked.filter(name => name === 'lacking.svg')).toHaveLength(1)
})

test('two shortcuts are chosen and stand on the home page; a cancelled choice is dropped', async ({ shop, page }) => {
  await shop.signIn()
  await page.getByRole('button', { name: '常用菜单' }).click()
  await offered(page, '仓库管理').click()
  await page.getByText('取消').click()
  // After 取消 the dropped choice is gone, and a tap adds nothing either, until 管理 is pressed.
  await offered(page, '临期提醒').click()
  await expect(page.getByText('没有已添加的菜单')).toBeVisible()

  await page.getByRole('button', { name: '管理', exact: true }).click()
  // 我的商品 is tapped twice, yet two tiles remain and it stands last: the second tap has moved it
  // behind 库存表.
  for (const name of ['我的商品', '库存表', '我的商品']) await offered(page, name).click()
  await expect(page.getByText('已展开2个首页菜单')).toBeVisible()
  await save(page)
  await expect(page.locator('.home-shortcuts .menu-tile')).toHaveText(['库存表', '我的商品', '常用菜单'])
  // They stand above whatever comes late from a server.
  const top = async (selector: string) => (await page.locator(selector).boundingBox())!.y
  expect(await top('.home-shortcuts')).toBeLessThan(await top('.home-notices'))
})

test('the floating button is dragged aside, and opens a function of the group that was tapped last', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('xitongshezhi_jiaoseguanli')
  const more = page.getByText('更多', { exact: true })
  await more.hover()
  await page.mouse.down()
  // The pointer holds the button by its middle, so at y 300 the top lies 28 higher, at 272. At the
  // left the button stops at the edge, x 0. The steps make the browser report moves along the way,
  // not just the end.
  await page.mouse.move(5, 300, { steps: 5 })
  await page.mouse.up()
  await expect.poll(() => more.boundingBox()).toMatchObject({ x: 0, y: 272 })

  await more.tap()
  const menu = page.locator('.menu-unfolded')
  await menu.getByRole('button', { name: '销售', exact: true }).click()
  await menu.getByRole('button', { name: '仓库', exact: true }).click()
  // Tapping 仓库 has folded 销售 up again, so its function is gone.
  await expect(menu.getByText('零售开单')).toHaveCount(0)
  await menu.getByText('临期提醒').click()
  await expect(page).toHaveURL('#/tempGoods')
})

test.describe('in the host', () => {
  test.use({ device: 'phone' })

  test('the host is told of a swap alone, and of nothing when nothing was loaded', async ({ shop, page }) => {
    await shop.signIn()
    const told: unknown[][] = []
    // Carries calls from the browser into this array, which hides the imported function of the
    // same name inside the test.
    await page.exposeFunction('tell', (...call: unknown[]) => told.push(call))
    await page.evaluate(() => {
      const bridge = window.VideZu!
      bridge.SaveMenu!('R_ERP_1007002', '我的商品', 1, 'wodeshangpin', 'R_ERP_1007', '', 2)
      bridge.SaveMenu!('R_ERP_1099001', '已停用', 1, 'gone', 'R_ERP_1099', '', 1)
      // The bridge is wrapped only after the two tiles have been stored, so that this preparation
      // is not recorded. Each call is noted and then passed on, or the host would keep nothing.
      for (const name of ['SaveMenu', 'DeleteMenu']) {
        const operation = Reflect.get(bridge, name)
        Reflect.set(bridge, name, (...values: unknown[]) => {
          Reflect.get(window, 'tell')(name, ...values)
          operation(...values)
        })
      }
    })
    await page.getByRole('button', { name: '常用菜单' }).click()
    await chosen(page, '已停用').click()
    await offered(page, '仓库管理').click()
    await save(page)
    await expect(page.locator('.home-shortcuts .menu-tile')).toHaveText(['我的商品', '仓库管理', '常用菜单'])

    // With no list loaded, saving must not be taken for the removal of the tiles. Three still
    // stand on the home page, the button 常用菜单 included, and the host hears nothing new.
    await shop.store({ 'menuListuser-1': undefined })
    await page.getByRole('button', { name: '常用菜单' }).click()
    await save(page)
    await expect(page.locator('.home-shortcuts .menu-tile')).toHaveCount(3)
    // The tile that stayed is not mentioned. The new one ends in 3, one more than the 2 of 我的商品,
    // and is saved before the old one is deleted.
    expect(told).toEqual([
      ['SaveMenu', 'R_ERP_1007003', '仓库管理', 1, 'wodecangku', 'R_ERP_1007', '', 3],
      ['DeleteMenu', 'R_ERP_1099001'],
    ])
  })
})
