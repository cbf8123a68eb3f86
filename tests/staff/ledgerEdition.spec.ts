/*
 * Browser tests for the ledger edition, built with extra settings: the wording of the reset page,
 * a home page without notices that offers text messages once, and returned packaging as an older
 * server keeps it. They act through the page, then read the requests recorded by shop.sent or the
 * data in shop.ledger to see what reached the server.
 */
import { edition } from '../edition'
import { noReminders } from '../home/answers'
import { answerDialog, button, press, search, told } from '../screen'
import { expect } from '../shop'

/** Each build costs seconds, so this one has some further settings that no other test needs. */
const test = edition('ledger', {
  SHOP_projectUrl: 'plProject',
  SHOP_showSMSNotificationAuthorization: 'true',
  SHOP_hasOlderRecoveryList: 'true',
})

test.describe.configure({ mode: 'default' })

test('the ledger edition asks for a reset without naming the product', async ({ shop, page }) => {
  await page.goto('/')
  await shop.signIn()
  await shop.open('xitongchongzhi')
  // The pattern is anchored at both ends, so a product name put before the greeting or between its
  // words would fail.
  await expect(page.locator('.page-body')).toHaveText(/^尊敬的用户：.*我同意清空数据！$/)
})

test('its home page has no notices, and offers text messages once after a sign-in by hand', async ({ shop, page }) => {
  await noReminders(shop)
  await shop.signInByHand()
  await expect(page.getByText('销售开单现已支持发送短信功能，是否授权开通?')).toBeVisible()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(page.getByText('授权成功')).toBeVisible()
  await page.reload()
  // The advert shows that the home page is back; without this wait, a count of zero dialogs could
  // pass before one had time to open.
  await expect(page.getByAltText('广告').first()).toBeAttached()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(shop.sent('/MsgStoreAdd')).toHaveLength(1)
  expect(shop.sent('/SystemNotice/Search')).toHaveLength(0)
})

test('an older server lists returned packaging in its own words, and deletes it', async ({ shop, page }) => {
  await page.goto('/')
  await shop.signIn()
  const bottles = { goodsType: '农药', pack: '瓶/罐', spec: '500', specUnit: '毫升', material: '玻璃' }
  const record = {
    ...{ giver: '陈大山', phone: '13900000001', remark: '', memberId: 'm-1' },
    items: [{ ...bottles, quantity: '12', actualFee: '0.6', defaultFee: 0.5 }],
  }
  await shop.colleagueSends('/Recycle/Add', record)
  // The second record differs in its giver alone: the search must narrow two to one, and the
  // deletion must spare this one.
  await shop.colleagueSends('/Recycle/Add', { ...record, giver: '周永福' })
  await shop.open('recovery')
  await search(page, '陈大山')
  await expect(page.getByText('共 1 条')).toBeVisible()
  expect(shop.sent('/Recovery/Search').at(-1)).toEqual({
    ...{ pageIndex: 1, pageSize: 10, search: '陈大山' },
    ...{ startDate: expect.stringMatching(/-01$/), endDate: expect.any(String) },
  })

  await expect(button(page, '编辑')).toHaveCount(0)
  await press(page, '删除')
  await answerDialog(page, '确认删除？', '是')
  await told(page, '共 0 条')
  const [left] = (await shop.ledger()).recyclingRecords
  expect(left.giver).toBe('周永福')
  expect(shop.sent('/Recovery/Delete')).toEqual([{ delId: [expect.any(String)] }])
})
