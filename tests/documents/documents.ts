/** What the scenarios of all four kinds of document look at and do. */

import type { Page } from '@playwright/test'
import { addSecond, now, timeText } from '../../src/core/values/time'
import { topmost } from '../screen'
import { expect, type Shop } from '../shop'

export const rows = (page: Page) => page.locator('.document-card')
export const line = (page: Page, text: string) => page.getByRole('main').getByRole('listitem').filter({ hasText: text })
export const chosenRefund = (page: Page) => page.getByRole('radiogroup').getByRole('radio', { checked: true })
export const last = (shop: Shop, path: string) => shop.sent(path).pop()

export async function editLine(page: Page, name: string, typed: Record<string, string>) {
  await line(page, name).getByText(name).first().click()
  await retype(page, typed)
}

export async function retype(page: Page, typed: Record<string, string>) {
  for (const [label, value] of Object.entries(typed)) await page.getByLabel(label).fill(value)
  await topmost(page).getByRole('button', { name: '确定' }).click()
}

export const anHourAgo = () => timeText(addSecond(now(), -3600))
/** The last second of the minute before this. */
export const justNow = () => `${timeText(addSecond(now(), -60)).slice(0, -2)}59`

/** Of the document being written. */
export const documentTime = (page: Page) => page.getByRole('button', { name: /^(开单|撤单|退货)(时间|日期)/ })

/** Turns a cancellation back by a minute or an hour, but no year, and answers its time. */
export async function turnBack(page: Page) {
  const time = documentTime(page)
  const before = await time.innerText()
  await time.click()
  await expect(page.getByLabel('没有上一项').first()).toBeAttached()
  await page.getByRole('button', { name: '选择上一项' }).last().dispatchEvent('click')
  await page.getByRole('dialog').last().getByRole('button', { name: '确定' }).click()
  await expect(time).not.toContainText(before.slice(0, 16))
  return time.innerText()
}
