/** No entry leads to a page that the shop lacks. What the pages show is for other scenarios. */
import type { Locator } from '@playwright/test'
import { expect, type Shop, test } from '../shop'

interface Entries {
  /** The page that has them. */
  on: string
  entries: Locator
  /** Brings them into sight. */
  behind?: Locator
  /** The words of those that open no page of ours, or have been followed. */
  except?: string[]
}

/** No finger, so that a reminder which lies over the page is not in the way. */
const press = (control?: Locator) => control?.dispatchEvent('click')

/** Follows each entry from its page, opened anew, and answers their words. */
async function followAll(shop: Shop, { on, entries, behind, except = [] }: Entries) {
  const shown = shop.page.locator('#app')
  async function begin() {
    await shop.open(on)
    await press(behind)
  }
  await begin()
  await entries.first().waitFor()
  const names = await entries.allTextContents()
  for (const [place, name] of names.entries()) {
    if (except.includes(name)) continue
    await press(entries.nth(place))
    await expect(entries, `${name} leads away`).toHaveCount(0)
    await expect(shown, name).not.toHaveText('')
    expect(await shown.textContent(), name).not.toMatch(/暂未开放|页面出错了/)
    await begin()
  }
  return names
}

// The recycling point and the subsidy's service point come with it.
test.beforeEach(({ shop }) => shop.control('past'))

const titled = (shop: Shop, title: string) =>
  shop.page.locator('.page', { has: shop.page.locator('.page-head').getByText(title, { exact: true }) })

test('every function of the menu opens a page', async ({ shop, page }) => {
  test.slow()
  const menu = { on: 'allMenu', entries: titled(shop, '全部菜单').locator('.menu-tile') }
  await shop.signIn()
  const ofOwner = await followAll(shop, menu)
  // The side menu has some more of its own.
  const behind = page.locator('.home-head').getByRole('button', { name: '菜单' })
  const side = { on: 'index', entries: page.locator('.home-side .menu-tile'), behind }
  expect(await followAll(shop, { ...side, except: ofOwner })).toContain('我的配方')
  await shop.signIn('branch')
  expect(await followAll(shop, { ...menu, except: ofOwner })).toContain('申请调货')
})

test('so does every entry of the home page and of the my page', async ({ shop, page }) => {
  test.slow()
  await shop.signIn()
  const elsewhere = ['首页', '农资商城', '学农技', '智能助手']
  for (const kind of [
    '.home-sales',
    '.home-notices button',
    '.home-reminder',
    '.service-tiles button',
    '.menu-choice',
    '[role=tab]',
  ])
    await followAll(shop, { on: 'index', entries: page.locator(`.home ${kind}`), except: elsewhere })

  const entries = titled(shop, '我的').locator('button.entry')
  await followAll(shop, { on: 'wode', entries, except: ['分享', '用户服务协议', '隐私政策'] })
})
