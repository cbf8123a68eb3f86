/*
 * Locators and steps for the message tests: `say` writes a text, `bubbles` and `card` find it
 * again, and `numbered` makes conversations long enough for `scrollToOldest` to page through.
 */
import type { Page } from '@playwright/test'

export const MARKUP = '<img src=x onerror=alert(1)><b>粗</b>'

export const bubbles = (page: Page) => page.locator('p.bubble')

export const messageField = (page: Page) => page.getByPlaceholder('输入消息')

export const numbered = (count: number) => Array.from({ length: count }, (_, place) => `第${place + 1}句`)

export async function say(page: Page, text: string) {
  await messageField(page).fill(text)
  await messageField(page).press('Enter')
}

/** Scrolls a conversation to its top, and answers where its first message then stands on the screen. */
export const scrollToOldest = (page: Page) =>
  page.locator('.conversation').evaluate(box => {
    // The negative offset suits a box that scrolls upwards from its newest end; the browser stops
    // it at the oldest.
    box.scrollTop = -box.scrollHeight
    // Several events at once show whether a page asks for older messages more than once.
    for (let again = 0; again < 3; again++) box.dispatchEvent(new Event('scroll'))
    return box.querySelector('.bubble')!.getBoundingClientRect().top
  })

export const tick = (page: Page, name: string) => page.locator('.tick-row', { hasText: name }).click()

export const card = (page: Page, text: string) => page.locator('.paged-list .card', { hasText: text })
