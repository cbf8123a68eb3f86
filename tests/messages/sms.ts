/** How a text goes to members. */
import type { Page } from '@playwright/test'
import { answerDialog, button, field, press } from '../screen'
import type { Shop } from '../shop'
import { tick } from './messages'

export const recipients = (page: Page) => page.getByRole('button', { name: /^收信人/ })

/**
 * Expects the sending form to be open. Ticks add to what is already chosen and take out whoever
 * was chosen before.
 */
export async function pick(page: Page, ...names: string[]) {
  await recipients(page).click()
  for (const name of names) await tick(page, name)
  await button(page, /^确定/).click()
}

/**
 * Leaves the form with no members added, so a test still has to call `pick` before `send`.
 */
export async function write(shop: Shop, text: string) {
  await shop.open('phoneMes')
  await field(shop.page, '短信签名').fill('春生')
  await shop.page.getByPlaceholder('请输入短信内容').fill(text)
}

/**
 * `quoted` is the part of the confirmation that must be seen before it is accepted.
 */
export async function send(page: Page, quoted: string) {
  await press(page, '发送')
  await answerDialog(page, quoted, '继续发送')
}
