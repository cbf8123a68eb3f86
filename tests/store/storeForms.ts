/** What the scenarios of both editions do on the store's forms. */

import type { Page } from '@playwright/test'
import { picture } from '../picture'
import { button } from '../screen'
import { expect } from '../shop'

export async function signInWithoutStore(page: Page) {
  await page.getByPlaceholder('请输入手机号').fill('13800000009')
  await page.getByPlaceholder('请输入密码').fill('demo1234')
  await button(page, '登录').click()
  await expect(page.getByText('门店资料填写')).toBeVisible()
}

export async function typeLicence(page: Page, number: string) {
  await page.getByLabel('农药经营许可证号').fill(number)
  await page.getByLabel('农药经营许可证号').blur()
}

export async function chooseRegion(page: Page, ...names: string[]) {
  await page.getByLabel('门店地区').click()
  const box = page.locator('.region-box')
  // The picker starts anew when its lists have come.
  await box.locator('.adm-list-item:visible').first().waitFor()
  await box.locator('.adm-tabs-tab').first().click()
  for (const name of names) await box.locator('.adm-list-item:visible', { hasText: name }).click()
  await expect(box).toBeHidden()
}

export const pictureGroup = (page: Page, title: string) => page.getByRole('group', { name: title })

/** Adds pictures to a group, all of the same name. */
export async function addPictures(page: Page, title: string, count = 1) {
  const group = pictureGroup(page, title)
  const stored = group.locator('img[src*="erp/StoreInfo/"]')
  // Its pictures come with it.
  await group.waitFor()
  const before = await stored.count()
  await group.locator('input[type=file]').setInputFiles(Array(count).fill(await picture(page, 60, 40)))
  await expect(stored).toHaveCount(before + count)
}
