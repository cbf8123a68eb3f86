/*
 * Checks the my page of the regional edition for a stored region of 86-4401: score and supervision
 * line are there, the platform's services are not, and no risk assessment is requested.
 */
import { test } from '../regional'
import { expect } from '../shop'

test('the regional my page has the score and the supervision line, and none of the platform’s services', async ({
  shop,
  page,
}) => {
  await page.goto('/')
  await shop.signIn()
  await shop.store({ regionId: '86-44/86-4401' })
  await shop.open('wode')
  await expect(page.locator('.entry', { hasText: '农资店积分' })).toContainText('2000')
  await expect(page.getByText(/我的钱包|分享|监管风险评估|台账查询|功能开关|我的消息/)).toHaveCount(0)
  expect(shop.sent('/RiskAssessment/Add')).toEqual([])
  await page.getByText('监管状态').click()
  await expect(page).toHaveURL(/fengxianpinggu/)
})
