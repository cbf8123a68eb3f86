/** What the scenarios of every area find on the screen, and do there. */
import { expect, type Page } from '@playwright/test'
import { said } from './ear'

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
export const press = (page: Page, name: string) => button(page, name).click()
/** Where a dialog lies over a button of the same name. */
export const pressTopmost = (page: Page, name: string) => button(page, name).last().click()

export const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true })
export const row = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })
/** The page says it, or has said it since the last tap. */
export const told = (page: Page, text: string) =>
  expect(page.getByText(text).or(said(page, text)).first()).toBeVisible()
/** The same of a short text, whose words stand on the page too. */
export const toldShortly = (page: Page, text: string) =>
  expect(page.locator('.adm-toast-main', { hasText: text }).or(said(page, text)).first()).toBeVisible()
export const goBack = (page: Page) => press(page, '返回')

/** The question or form on top. */
export const topmost = (page: Page) => page.getByRole('dialog').last()

/** Reads an alert or a question, and answers it. */
export async function answerDialog(page: Page, text: string, name = '确定') {
  const dialog = page.getByRole('dialog').filter({ hasText: text })
  await dialog.getByRole('button', { name, exact: true }).click()
  await expect(dialog).toBeHidden()
}

/** Chooses from the menu in a page's head. */
export async function fromMenu(page: Page, entry: string) {
  await pressTopmost(page, '菜单')
  await page.getByRole('dialog', { name: '菜单' }).getByRole('button', { name: entry, exact: true }).click()
}

export async function search(page: Page, text: string) {
  await page.getByRole('searchbox').fill(text)
  await button(page, /^(搜索|查询)$/).click()
}

/** Writes on the signature page. */
export async function writeSignature(page: Page) {
  await page.getByLabel('签名区').hover({ position: { x: 40, y: 60 } })
  await page.mouse.down()
  await page.mouse.move(200, 220, { steps: 4 })
  await page.mouse.up()
  await press(page, '确定')
}

/** Draws a finger over the screen, in six even steps. */
export async function drag(page: Page, from: { x: number; y: number }, by: { x: number; y: number }) {
  const finger = await page.context().newCDPSession(page)
  for (let step = 0; step <= 6; step++)
    await finger.send('Input.dispatchTouchEvent', {
      type: step === 0 ? 'touchStart' : 'touchMove',
      touchPoints: [{ x: from.x + (by.x * step) / 6, y: from.y + (by.y * step) / 6 }],
    })
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

export async function pullDown(page: Page) {
  await expect(page.locator('.busy, .adm-mask:visible')).toHaveCount(0)
  await drag(page, { x: 180, y: 400 }, { x: 0, y: 270 })
}

/** Turns the year of a day one back by a notch of the mouse's wheel, and confirms it. */
export async function pickYearBefore(page: Page, day: string) {
  const chosen = page.getByRole('button', { name: day })
  const year = Number((await chosen.innerText()).slice(0, 4))
  await chosen.click()
  await topmost(page).getByText(`${year}年`).hover()
  await page.mouse.wheel(0, -100)
  await expect(page.getByRole('button', { name: '当前选择的是' }).first()).toHaveAccessibleName(
    new RegExp(`${year - 1}`),
  )
  await page.getByRole('dialog').last().getByRole('button', { name: '确定' }).click()
}

/** Chooses in the filter panel, and asks. */
export async function narrow(page: Page, choose: () => Promise<unknown>) {
  await page.getByRole('button', { name: '筛选' }).click()
  await choose()
  await button(page, /^查 ?询$/).click()
}

export const scannerOpens = (page: Page) => page.waitForFunction(() => window.demoHost.question?.kind === 'scan')

// In a picker, and at the checkout behind it.

export const findGoods = (page: Page, text: string) => page.getByPlaceholder('输入货品名称/条形码查找').fill(text)
export const plus = (page: Page, goods: string) => page.getByLabel(`增加${goods}`, { exact: true })
export const goodsRow = (page: Page, goods: string) => page.getByRole('listitem').filter({ has: plus(page, goods) })
/** Takes what is due from the balance that the partner's account holds. */
export const payFromAccount = (page: Page) =>
  page.getByRole('radiogroup', { name: /^账户/ }).getByRole('radio', { name: '是' }).click()
export const payInCash = (page: Page) => page.getByText('现金', { exact: true }).click()
export const submitOrder = (page: Page) => page.getByRole('button', { name: '提交订单' }).click()

/** From the picker to the checkout of a sale to somebody unknown, who pays in cash. */
export async function sellInCash(page: Page, goods: string) {
  await takeAndGoOn(page, goods)
  await page.getByText('[匿名]', { exact: true }).click()
  await payInCash(page)
}

/** Finds a goods, takes one of it and goes on. */
export async function takeAndGoOn(page: Page, goods: string) {
  await findGoods(page, goods)
  await plus(page, goods).click()
  await press(page, '下一步')
}
