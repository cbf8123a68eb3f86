/** What the scenarios of all four kinds of document look at and do. */

import type { Page } from '@playwright/test'
import { button, pickYearBefore } from '../screen'
import { expect, type Shop } from '../shop'

export const rows = (page: Page) => page.locator('.document-card')
export const line = (page: Page, text: string) => page.getByRole('main').getByRole('listitem').filter({ hasText: text })
export const chosenRefund = (page: Page) => page.locator('.field .adm-selector-item-active')
export const last = (shop: Shop, path: string) => shop.sent(path).pop()

export async function editLine(page: Page, name: string, typed: Record<string, string>) {
  await line(page, name).getByText(name).first().click()
  await retype(page, typed)
}

export async function retype(page: Page, typed: Record<string, string>) {
  for (const [label, value] of Object.entries(typed)) await page.getByLabel(label).fill(value)
  await page.locator('.form-dialog').getByRole('button', { name: '确定' }).click()
}

/** Turns the time of a document one year back. */
export async function pickLastYear(page: Page, lastYear: string) {
  await pickYearBefore(page, '开单时间')
  await expect(button(page, '开单时间')).toContainText(lastYear)
}
