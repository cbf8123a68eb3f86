/** What the scenarios of online orders do in the two pickers. */
import type { Page } from '@playwright/test'
import { findGoods, plus, press } from '../screen'
import { expect, type Shop } from '../shop'

/**
 * The taps are presses, not a quantity: stock or a missing price may leave less in the cart.
 */
export async function take(page: Page, goods: string, taps = 1) {
  await findGoods(page, goods)
  for (let tap = 0; tap < taps; tap++) await plus(page, goods).click()
}

/**
 * The button is matched by the start of its name, so it is found whichever partner stands after
 * the label.
 */
export async function choosePartner(page: Page, label: '供应商' | '配货给', name: string) {
  await page.getByRole('button', { name: new RegExp(`^${label}`) }).click()
  await press(page, name)
}

export const partnerIs = (page: Page, name: string) => expect(page.locator('.page-head')).toContainText(name)

/**
 * Gives lines such as '尿素 1'; an absent cart counts as empty.
 */
export const cartOf = async (shop: Shop): Promise<string[]> =>
  ((await shop.stored('xs_ls_gwc')) ?? []).map(
    (line: { goodsName: string; selectCount: number }) => `${line.goodsName} ${line.selectCount}`,
  )

/**
 * Leaving for the home page is the sign of success.
 */
export const isPlaced = (page: Page) => expect(page).toHaveURL(/#\/index/)
