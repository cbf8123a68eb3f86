/*
 * Checks that the reset page of the ledger edition, built with a single setting, opens with a
 * neutral greeting.
 */
import { edition } from './edition'
import { expect } from './shop'

const test = edition('ledger', { SHOP_projectUrl: 'plProject' })

test('the ledger edition asks for a reset without naming the product', async ({ shop, page }) => {
  await page.goto('/')
  await shop.signIn()
  await shop.open('xitongchongzhi')
  await expect(page.locator('.page-body')).toHaveText(/^尊敬的用户：.*我同意清空数据！$/)
})
