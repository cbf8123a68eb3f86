import { edition } from '../edition'
import { noReminders } from '../home/answers'
import { expect } from '../shop'

const test = edition('ledger', { SHOP_projectUrl: 'plProject', SHOP_showSMSNotificationAuthorization: 'true' })

test.describe.configure({ mode: 'default' })

test('the ledger edition asks for a reset without naming the product', async ({ shop, page }) => {
  await page.goto('/')
  await shop.signIn()
  await shop.open('xitongchongzhi')
  await expect(page.locator('.page-body')).toHaveText(/^尊敬的用户：.*我同意清空数据！$/)
})

test('its home page has no notices, and offers text messages once after a sign-in by hand', async ({ shop, page }) => {
  await noReminders(shop)
  await shop.signInByHand()
  await expect(page.getByText('销售开单现已支持发送短信功能，是否授权开通?')).toBeVisible()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(page.getByText('授权成功')).toBeVisible()
  await page.reload()
  await expect(page.getByAltText('广告').first()).toBeAttached()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(shop.sent('/MsgStoreAdd')).toHaveLength(1)
  expect(shop.sent('/SystemNotice/Search')).toHaveLength(0)
})
