/*
 * Drives the home page in a browser as owner and as clerk, and checks what it shows, what it asks
 * the server again and what it leaves in localStorage. A test sets the server's answers before it
 * signs in, because the page asks for its data as soon as it opens; an answer replaced later shows
 * only after a new look-up, which the test then brings about by going back, reloading or moving
 * the clock. The reminders are silenced beforehand except in the test that is about them, since
 * their dialogs would cover the page. The last group runs as a phone, where the tiles come from
 * the host's bridge.
 */
import { told } from '../screen'
import { expect, test } from '../shop'
import { answers, noReminders } from './answers'

test('a clerk finds fewer functions than the owner, and not his sales', async ({ shop, page }) => {
  await noReminders(shop)
  await shop.signIn()
  await expect(page.getByText('今日销售额（元）')).toBeVisible()
  await expect(page.getByRole('button', { name: '仓库管理' })).toBeVisible()

  // The match must be exact, since 我的 is also the beginning of 我的商品.
  await page.getByText('我的', { exact: true }).click()
  await page.getByRole('button', { name: '退出登录' }).click()
  await page.getByText('确定', { exact: true }).click()
  await shop.signIn('clerk')
  await expect(page.getByRole('button', { name: '我的商品' })).toBeVisible()
  // A count of 0 also holds for a page that has drawn nothing yet, so the clerk's own tile is
  // awaited before the two absences are checked.
  await expect(page.getByRole('button', { name: '仓库管理' })).toHaveCount(0)
  await expect(page.getByText('今日销售额（元）')).toHaveCount(0)
})

test('a tile opens its page, and on the way back the home page has started anew', async ({ shop, page }) => {
  await noReminders(shop)
  await shop.signIn()
  await expect(page.getByRole('button', { name: /紧急通知/ })).toBeVisible()
  await page.getByRole('button', { name: '我的商品' }).click()
  await expect(page).toHaveURL(/#\/wodeshangpin$/)

  // The answers change while the goods page is open, so the badge and the new amount can only come
  // from requests made after going back. The amount 12345.6 must appear as 12,345.60, grouped and
  // with two decimals.
  await answers(shop, 'Message/NotReadMsgCount', { totalCount: 3 })
  await answers(shop, 'Capital/GetSalesStatisticsByTimeFrame', {
    data: { totalActualSales: 12345.6, actualSalesVolume: 7, salesProfit: 2100, salesReturnAmount: 0 },
  })
  await page.goBack()
  await expect(page.getByText('12,345.60')).toBeVisible()
  await expect(page.getByRole('tab', { name: '我的' }).locator('.adm-badge')).toBeVisible()
})

test('reminders ask one after another and once a day, their lines stay, and those hidden stay away', async ({
  shop,
  page,
}) => {
  await answers(shop, 'GoodsStock/EarlyWarning', { data: true })
  await answers(shop, 'SWBankCard/IsANewBankCode', { data: true, dataExtend: { inCardId: 'card-7' } })
  await shop.signIn()

  const dialog = page.getByRole('dialog')
  // Which button answers which reminder. 不再提示 hides 库存预警 for good, while the other two are merely
  // put off until the next day.
  const buttons: Record<string, string> = { 库存预警: '不再提示', 商品临期预警: '关闭', 收款账号异常: '取消' }
  // Answers as many dialogs as there are titles, in whatever order they come: it reads the heading
  // of the open one and presses the button that belongs to it. The titles themselves are compared
  // at the end.
  async function answerReminders(...titles: string[]) {
    const told: string[] = []
    for (const _ of titles) {
      await expect(dialog).toHaveCount(1)
      const title = await dialog.getByRole('heading').innerText()
      told.push(title)
      await dialog.getByRole('button', { name: buttons[title] }).click()
      // Waits for this title to go, not for the dialog, because the next reminder may already have
      // taken its place. Without the wait the next round could read the same heading twice.
      await expect(dialog.getByText(title)).toHaveCount(0)
    }
    // Both lists are sorted because the order of the reminders is not fixed; a missing or repeated
    // one still fails.
    expect(told.sort()).toEqual(titles.sort())
    await expect(dialog).toHaveCount(0)
  }
  await answerReminders('库存预警', '商品临期预警', '收款账号异常')
  await page.reload()
  // The answered reminder keeps its line on the page. Seeing it first also shows that the page has
  // loaded before the absence of dialogs is checked.
  await expect(page.getByRole('button', { name: /商品临期预警/ })).toBeVisible()
  await expect(dialog).toHaveCount(0)
  // 24 * 3600_000 ms is one day. The time stands still from here, but timers go on running, so the
  // reloaded page works as usual on the next day.
  await page.clock.setFixedTime(Date.now() + 24 * 3600_000)
  await page.reload()
  await answerReminders('商品临期预警', '收款账号异常')
  await expect(page.getByText('库存预警')).toHaveCount(0)
  // The id in the address is the inCardId that the bank card answer gave above.
  await page.getByRole('button', { name: /收款账号异常/ }).click()
  await expect(page).toHaveURL(/#\/bankCardAdd\?id=card-7$/)

  // What one user wants no more is still told to the next.
  await shop.signIn('clerk')
  await expect(page.getByRole('button', { name: /库存预警/ })).toBeVisible()
})

test('the sales of the day are looked up again when the page comes back to sight, and at midnight', async ({
  shop,
  page,
}) => {
  // The clock is installed before the page starts its timers; otherwise fastForward could not make
  // them fire.
  await page.clock.install()
  await noReminders(shop)
  await answers(shop, 'Capital/GetSalesStatisticsByTimeFrame', { data: { totalActualSales: 100 } })
  await shop.signIn()
  await expect(page.getByText('100.00')).toBeVisible()
  await answers(shop, 'Capital/GetSalesStatisticsByTimeFrame', { data: { totalActualSales: 250 } })
  // The event is sent by hand because the page never really leaves the screen.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect(page.getByText('250.00')).toBeVisible()
  await answers(shop, 'Capital/GetSalesStatisticsByTimeFrame', { data: { totalActualSales: 14 } })
  // Whatever the hour at which the test runs, 24 hours contain a midnight.
  await page.clock.fastForward('24:00:00')
  await expect(page.getByText('14.00')).toBeVisible()
})

test('whoever goes back from the list of tasks has left the tour', async ({ shop, page }) => {
  await noReminders(shop)
  await shop.signIn()
  await page.getByRole('button', { name: '开始', exact: true }).click()
  await expect(page).toHaveURL(/#\/guideContent$/)
  await page.goBack()
  // The goods seen now are the shop's own, not the test_product that the tour shows, so the tour
  // has ended.
  await page.getByRole('button', { name: '我的商品' }).click()
  await expect(page.getByText('草甘膦水剂')).toBeVisible()
})

test('the tour stores no member, and gives way to what a push message opens', async ({ shop, page }) => {
  const sale = await shop.control('sell', { memberId: 'm-1', lines: [{ goodsId: '1000', count: 1, price: 14 }] })
  await noReminders(shop)
  await shop.signIn()
  await page.getByRole('button', { name: '开始', exact: true }).click()
  await page.getByText('零 售').click()
  await shop.open('xiaoshou_lingshou_xzhy')
  await page.getByRole('button', { name: '新增会员' }).click()
  // Saving without a name must be refused in the tour as it is outside it.
  await page.getByRole('button', { name: '保存' }).click()
  await told(page, '请输入姓名')
  await page.getByLabel('姓名').fill('练习')
  await page.getByRole('button', { name: '保存' }).click()
  // The page goes on with a made-up member instead of the name typed, and the ledger has no member
  // of that name.
  await expect(page.getByText('test_person')).toBeVisible()
  expect((await shop.ledger()).members.filter(({ name }) => name === '练习')).toEqual([])

  // Calls the handler that the app has put on window, as the host would. The url is passed as an
  // argument because a function sent to the browser cannot see the test's variables.
  const push = (url?: string) =>
    page.evaluate(
      url =>
        window.onNativePush?.({ type: 'message', messageId: 'm', action: 'click', message: { type: '1', url: url! } }),
      url,
    )
  // A message without an address comes first: it must not hinder the next one, which opens the
  // sale made at the start.
  await push()
  await push(`xiaoshou_xiaoshoudanju_xq?id=${sale.id}`)
  await told(page, '陈大山')
  await page.goBack()
  await expect(page).toHaveURL(/#\/index/)
  // Behind it lies no page of the tour, on which the next sale would be a real one.
  expect(await page.evaluate(() => history.state.entry.behind)).toEqual([])
})

test('a clerk is taught what his menu lacks too, and a finished task leads back to the list', async ({
  shop,
  page,
}) => {
  await noReminders(shop)
  await shop.signIn('clerk')
  await page.getByRole('button', { name: '开始', exact: true }).click()
  await page.getByText('添加快捷键').click()
  await page.getByRole('button', { name: '常用菜单' }).click()
  await page.getByRole('button', { name: '库存表' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByRole('button', { name: '确认' }).click()

  await page.getByText('进货-退货').click()
  await expect(page.getByText('按此指示进入【我要退货】页面')).toBeVisible()
  // This task is left unfinished, and must still lead back to the list, where the next one is
  // picked.
  await page.goBack()
  await page.getByText('我的商品编辑').click()
  await page.getByRole('button', { name: '我的商品' }).click()
  await page.getByText('test_product').click()
  await page.getByRole('button', { name: '编辑' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page).toHaveURL(/#\/guideContent$/)
  // Behind the list lies the home page, and none of the pages that the tasks have passed.
  await page.goBack()
  await page.getByRole('button', { name: '不用了' }).click()
  await page.getByRole('button', { name: '我的商品' }).click()
  await expect(page.getByText('草甘膦水剂')).toBeVisible()
})

test('the home page keeps for other pages what they read', async ({ shop, page }) => {
  await noReminders(shop)
  await answers(shop, 'SWCommon/GetConfigRegionDeposit', { data: { deposit: 0.5, projectType: 1 } })
  await shop.signIn()
  const kept = (key: string) => page.evaluate(name => localStorage.getItem(name), key)
  // The values are written as the answers arrive, at no fixed moment, so they are polled.
  await expect.poll(() => kept('jhthXiaopiao')).toContain('"label":"标题"')
  await expect.poll(() => kept('saleXiaopiao')).toContain('"value":"标题"')
  await expect.poll(() => kept('cookieUserInfo')).toContain('"telPhone":"13800000001"')
  // The parts are joined by &&: the address, two coordinates and the region.
  await expect.poll(() => kept('address')).toBe('径山镇集镇路18号&&119.83&&30.37&&浙江省杭州市')
  await expect.poll(() => kept('profitAlgorithm')).toBe('1')
  await expect.poll(() => kept('regionDeposit')).toBe('{"deposit":0.5,"projectType":1}')
  // Read once without polling, so it must have been written by the time regionDeposit is there.
  expect(await kept('yajinKg')).toBe('true')
})

test('a licence that runs out leads to the form, with the address that it reads', async ({ shop, page }) => {
  await noReminders(shop)
  // The date lies long past and has no leading zeros. The address differs from the usual one, so
  // the value checked at the end shows that it was taken from this answer.
  const data = { businessLicenseCode: 'A1', pbLicenseExpirationDate: '2020-1-5', address: '集镇路1号' }
  await answers(shop, 'Store/GetStoreInfo', { data })
  await shop.signIn()
  await page.getByRole('button', { name: '经营许可证已过期' }).click()
  await expect(page).toHaveURL(/#\/mendianziliaoxiugai\?edit=1$/)
  expect(await shop.stored('address')).toMatch(/^集镇路1号&&/)
})

test.describe('in the host', () => {
  test.use({ device: 'phone' })

  test('the tiles are those the host keeps, and a scan opens what it names', async ({ shop, page }) => {
    await noReminders(shop)
    await shop.signIn()
    // This tile is there before the host has any tiles stored, which gives its absence below a
    // meaning.
    await expect(page.getByRole('button', { name: '仓库管理' })).toBeVisible()
    // Two tiles are stored in the host, one of them for a page named gone. refreshHome makes the
    // page read them; the second must be left out, and 仓库管理 goes because the host does not keep
    // it.
    await page.evaluate(() => {
      window.VideZu!.SaveMenu!('R_ERP_1007002', '我的商品', 1, 'wodeshangpin', 'R_ERP_1007', '', 72)
      window.VideZu!.SaveMenu!('R_ERP_1099001', '已停用', 1, 'gone', 'R_ERP_1099', '', 1)
      window.refreshHome!()
    })
    await expect(page.getByRole('button', { name: '常用菜单', exact: true })).toBeVisible()
    await expect(page.getByRole('button', { name: '我的商品' })).toBeVisible()
    await expect(page.getByText('已停用')).toHaveCount(0)
    await expect(page.getByRole('button', { name: '仓库管理' })).toHaveCount(0)

    await page.getByRole('button', { name: '扫一扫' }).click()
    await shop.scans('农药 001')
    // The scanned text holds a space and Chinese characters, so it must be encoded to survive in
    // the address.
    await expect(page).toHaveURL(`#/home_query_scan?code=${encodeURIComponent('农药 001')}`)
  })
})
