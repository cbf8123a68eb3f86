/** What the scenarios do with an order that stands. */
import type { Page } from '@playwright/test'
import type { OnlineOrder } from '../../demo/ledger/onlineOrders'
import type { Deal } from '../../demo/ledger/onlineTrade'
import { topmost } from '../screen'
import { expect, type Shop } from '../shop'

/**
 * Destructuring gives plain strings, not literal types; they are ids as the ledger holds them,
 * such as targetStoreId 'p-3'.
 */
export const [HEAD, WHOLESALER, DIRECT_SUPPLIER] = ['store-1', 'p-1', 'p-3']

export const deal = (shop: Shop, placed: Deal): Promise<OnlineOrder> => shop.control('deal', placed)

export const card = (page: Page, text: string) => page.locator('.document-card').filter({ hasText: text })

/**
 * Playwright refuses a click that matches several elements, so the text must single out one card
 * with this button.
 */
export const pressOnCard = (page: Page, text: string, name: string) =>
  card(page, text).getByRole('button', { name, exact: true }).click()

export const form = (page: Page) => topmost(page)

/**
 * The form has to close after the press, so an answer that it refuses fails here and not in a
 * later step.
 */
export async function answerForm(page: Page, name = '确定') {
  await form(page).getByRole('button', { name, exact: true }).click()
  await expect(form(page)).toBeHidden()
}

/** The value in a line of a detail. */
export const fact = (page: Page, label: string) =>
  page
    .locator('.details > div')
    .filter({ has: page.getByText(label, { exact: true }) })
    .locator('dd')

export const footButtons = (page: Page) => page.locator('.page-foot button')

/**
 * Goods may lie in several batches, so their counts are added up; without a batch the sum is 0.
 */
export async function stockOf(shop: Shop, goodsId: string, wareHouseId: string) {
  const { batches } = await shop.ledger()
  return batches
    .filter(batch => batch.goodsId === goodsId && batch.wareHouseId === wareHouseId)
    .reduce((sum, batch) => sum + batch.count, 0)
}
