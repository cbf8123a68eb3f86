/*
 * Checks the pages for reading and for outside services: articles, pesticide lists, loans, the
 * risk assessment and the partner sites. The tests start signed in on the home page, with the
 * reminders silenced, and reach their page by clicking or through `shop.open`. What the app asked
 * is read back with `shop.sent`. A replaced answer or a fault has to be set before the page that
 * asks is opened, reloaded or told to try again.
 */
import { told } from '../screen'
import { expect, test } from '../shop'
import { answers, noReminders } from './answers'

test.beforeEach(async ({ shop }) => {
  await noReminders(shop)
  await shop.signIn()
})

test('an article is found by its category and read, and the reading is counted', async ({ shop, page }) => {
  await page.getByText('全部菜单').click()
  await page.getByRole('button', { name: '农技知识' }).click()
  // Waits for the number of articles after choosing, so that the next choice does not begin before
  // this one has been answered.
  async function choose(category: string, count: number) {
    await page.getByRole('button', { name: '筛选' }).click()
    await page.locator('.filter-panel').getByText(category).click()
    await expect(page.getByText(`共 ${count} 篇`)).toBeVisible()
  }
  await choose('科学施肥', 3)
  await choose('全部', 12)
  // A list may ask for further pages on its own, so just the first page of each search is counted:
  // the opening one, the one for soil and the one for 全部, which sends no category.
  const firstPages = shop.sent('/Article/Search').filter(({ pageIndex }) => pageIndex === 1)
  expect(firstPages.map(body => body.atricleCategoryId)).toEqual(['', 'soil', undefined])

  // What was typed and never sent goes with the next choice.
  await page.getByPlaceholder('请输入关键词进行搜索').fill('水稻纹枯病的识别')
  // The category stays the same, yet the count falls from 12 to 1, because the words typed go
  // along with the choice.
  await choose('全部', 1)
  await page.getByText('水稻纹枯病的识别与防治').click()
  await expect(page.getByText('适时晒田')).toBeVisible()
  await expect(page.getByTitle('阅读次数')).toHaveText('87')
  await page.goBack()
  await page.locator('.page-foot').getByText('农技新闻').click()
  await expect(page.getByText('购销台账要保存两年以上')).toBeVisible()
})

test('nothing in an article runs, restyles the shop or leads its web view away', async ({ shop, page }) => {
  // Clearing localStorage serves as the trace: had a script, handler or link run, the sign-in
  // token looked for at the end would be gone.
  const content = `<p class="splash">正文</p><img src="x" onerror="localStorage.clear()"><script>localStorage.clear()</script>
    <iframe srcdoc="x"></iframe><style>body{display:none}</style><form><input></form>
    <a href="javascript:localStorage.clear()">脚本</a> <a href="/demo/empty">别处</a>`
  await answers(shop, 'Article/GetById', { data: { title: '标题', content } })
  await shop.open('nongjiNews_xq?id=1')
  await page.getByText('脚本').click()
  await page.getByText('别处').click()
  await expect(page.getByText('正文')).toBeVisible()
  // Classes are looked for too, since one such as splash could pick up a style of the app. The
  // text was awaited before, so the count is not taken from an empty page.
  await expect(
    page.locator('.rich-text').locator('script, iframe, style, form, input, [onerror], [class]'),
  ).toHaveCount(0)
  await expect(page).toHaveURL(/nongjiNews_xq/)
  expect(await shop.stored('token')).not.toBeNull()
})

test('banned and restricted pesticides are listed apart, and searched', async ({ shop, page }) => {
  await shop.open('jinxian_jin')
  await page.getByPlaceholder('请输入关键字').fill('paraquat')
  await page.keyboard.press('Enter')
  // The list form of toHaveText also fixes the number of lines, so exactly one may remain.
  await expect(page.locator('.lines')).toHaveText([/百草枯/])
  await shop.open('jinxian_xian')
  await expect(page.getByText('禁止在茶树上使用')).toBeVisible()
  // The last request carries an empty search: the word typed in the other list has not been taken
  // along.
  expect(shop.sent('/GetLimit').pop()).toEqual({ search: '', isLimit: 'true', pageIndex: 1, pageSize: 10 })
})

test('a loan is applied for at its web address, and at no other', async ({ shop, page }) => {
  await shop.open('daikaun_daikuanchanpin')
  await page.getByText('春耕备货贷').click()
  // The wait starts before the click and is not awaited yet; begun afterwards, it could miss the
  // new page.
  const site = page.context().waitForEvent('page')
  await page.getByRole('button', { name: '立即贷款' }).click()
  await expect((await site).getByRole('heading')).toHaveText('贷款申请')
  await (await site).close()

  // The time of day is dropped from the date shown, and an address that is not a web address opens
  // nothing but a message.
  const data = { advertisingEndDate: '2024-6-30 00:00:00', advertisingAddress: 'javascript:localStorage.clear()' }
  await answers(shop, 'Advertising/QueryAdvertisingInfobyId', { data })
  await page.reload()
  await expect(page.getByText('2024-6-30号到期')).toBeVisible()
  await page.getByRole('button', { name: '立即贷款' }).click()
  await told(page, '该产品暂无可用的申请地址')
})

test('a refused assessment marks nothing; the next shows level, score and standard', async ({ shop, page }) => {
  await shop.control('fault', { path: 'RiskAssessment/Add', kind: 'refuse', msg: '评估服务繁忙' })
  await shop.open('fengxianpinggu')
  await told(page, '评估服务繁忙')
  await expect(page.locator('.good, .alarm, .risk-good, .filled')).toHaveCount(0)

  // Three findings come back but exactly two alarms are expected, so the one without a value adds
  // none. The alarms stand in the page's own order, not in that of the answer.
  const data = [{ label: 'isSalaA', value: '销货不足' }, { label: 'isPhone', value: '未绑定' }, { label: 'isTypeB' }]
  await answers(shop, 'RiskAssessment/Add', { data })
  await page.getByRole('button', { name: '点击重试' }).click()
  await expect(page.getByText('评分：85分')).toBeVisible()
  await expect(page.locator('.alarm')).toHaveText(['未绑定', '销货不足'])
  await expect(page.locator('.filled')).toHaveText(['轻度风险', '中度风险'])
  await expect(page.getByText('近30天登录ERP天数达标')).toBeVisible()
  await page.getByText('点击查看评估标准').click()
  await expect(page.getByText('79 - 60分')).toBeVisible()
})

test('partner sites get their credential and nothing of the shop', async ({ shop, page }) => {
  const frame = page.locator('iframe')
  // Written out as text because the order of the keys is part of the address that is compared.
  const wallet = '{"walletType":2,"platformType":"Other","platformCode":"P_ERP_API","token":"platform-user-1"}'
  // Names of pages in the shop, each with the partner address that its frame must load. In the
  // first, %26 has to stay encoded, or 1&2 would fall apart into two parameters.
  const sites = {
    'erpShop?goodsId=1%262': '/mall?token=bWFsbC11c2VyLTE%3D&userId=user-1&type=2&goodsId=1%262',
    myWallet: `/wallet?data=${encodeURIComponent(wallet)}`,
    toFeedbackCenter: '/correspondence/platform-user-1&&1&&P_ERP_APP',
  }
  for (const [name, address] of Object.entries(sites)) {
    await shop.open(name)
    await expect(frame).toHaveAttribute('src', new URL(`/demo/partners${address}`, page.url()).href)
  }
  const site = frame.contentFrame().getByRole('heading', { name: '反馈中心' })
  // The last site opened is still in the frame. Its address has the same origin as the shop, so it
  // is the way the frame is embedded or served that must keep it from the parent's storage.
  await expect(site.evaluate(() => parent.localStorage.token)).rejects.toThrow(/SecurityError|Blocked/)

  await shop.control('fault', { path: 'GetApiPlatformAuthToken', kind: 'refuse' })
  await shop.open('myWallet')
  await told(page, '获取平台标识失败,你没有访问权限，请联系管理员!')
  // Without a credential no frame is put on the page at all.
  await expect(frame).toHaveCount(0)
})
