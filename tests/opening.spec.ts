/*
 * Checks that signing in leads to the home page's 零售开单.
 */
import { expect, test } from './shop'

test('a user signs in and stands on the home page', async ({ shop, page }) => {
  await shop.signIn()
  await expect(page.getByText('零售开单')).toBeVisible()
})
