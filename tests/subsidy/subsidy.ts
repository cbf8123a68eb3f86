/** What the scenarios of the subsidy programme do alike. */
import type { Page } from '@playwright/test'
import { plus, press, row, search } from '../screen'
import { expect } from '../shop'

/**
 * The button's text is the current choice or its placeholder, so tests both click it and read it.
 */
export const choice = (page: Page, label: string) => page.locator('.field', { hasText: label }).getByRole('button')

export async function pick(page: Page, label: string, name: string) {
  await choice(page, label).click()
  await page.locator('.option-sheet').getByRole('button', { name }).click()
}

/**
 * Waits until the search has left one farmer; a click before that could hit a row that is about to
 * move.
 */
async function pickFarmer(page: Page, name: string) {
  await choice(page, '农户').click()
  await search(page, name)
  await expect(page.getByText('共 1 户')).toBeVisible()
  await row(page, name).click()
  await expect(choice(page, '农户')).toHaveText(name)
}

/** From the open panel of the sale to its goods. */
export async function askOffer(page: Page, project: string, farmer: string, crop: string) {
  await pick(page, '补贴项目', project)
  await pickFarmer(page, farmer)
  await pick(page, '作物', crop)
  await press(page, '查 询')
}

export async function confirmCount(page: Page, count: string) {
  await page.getByRole('textbox', { name: '数量' }).fill(count)
  await press(page, '确定')
}

/**
 * The unit is chosen before the count is confirmed. It does not wait for the panel to close, so a
 * test can check a refusal and then call confirmCount again.
 */
export async function take(page: Page, goods: string, count: string, unit?: string) {
  await plus(page, goods).click()
  if (unit) await page.getByRole('radiogroup').getByText(unit, { exact: true }).click()
  await confirmCount(page, count)
}
