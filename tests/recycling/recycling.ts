/** What the scenarios of the programmes do at a point's counter. */
import { expect, type Page } from '@playwright/test'
import { answerDialog, press, told, writeSignature } from '../screen'
import type { Shop } from '../shop'

/** Goes to the signature page, draws, and is back. */
export async function sign(page: Page) {
  await press(page, '交回人签名')
  await writeSignature(page)
  await expect(page.getByAltText('签名')).toBeVisible()
}

/** The card of an order form's line, by its title. */
export const lineCard = (page: Page, title: string) => page.getByRole('region', { name: title })

export async function choosePackage(page: Page, title: string, container: string, size: string) {
  await lineCard(page, title).getByRole('button', { name: /^包装/ }).click()
  await page.getByRole('radiogroup', { name: container }).getByText(size).click()
}

/** Ticks a line of the stock for a delivery note. */
export async function chooseLot(page: Page, name: string) {
  await page.getByText(name).click()
  await answerDialog(page, name)
}

/** The owner is signed in, and his store is a point without orders. */
export async function openPoint(shop: Shop) {
  await shop.control('recyclingPoint')
  await shop.signIn()
}

/** The point shows its code; the central point signs in and scans it. Needs a device. */
export async function meetCentralPoint(shop: Shop) {
  const { page } = shop
  await shop.open('xiaohui_danju')
  await press(page, '二维码')
  const pointCode = await page.locator('.point-code img').getAttribute('alt')

  await shop.signIn('central')
  await shop.open('jiehuo_wyjh')
  await scanPoint(shop, pointCode!)
}

/** The central point scans a point's code. */
export async function scanPoint(shop: Shop, code: string) {
  await told(shop.page, '扫码接货')
  await shop.scans(code)
  await expect(shop.page).toHaveURL(/centralReceive/)
}

/** The server does what is asked next at this path, but its answer never comes. */
export const loseAnswer = (page: Page, path: string) =>
  page.route(
    `**/${path}`,
    async route => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
