/*
 * Plays the adverts of the home page, the splash and the banners, along with the services beside
 * them. The advert answers are replaced by records made here, and the outcome is read from the
 * screen, from the calls made to the host app and from the events reported to the usage service.
 * Routes, and the clock where one is played, are set up before signing in, because the home page
 * asks for its adverts right after it.
 */
import { expect, type Shop, test } from '../shop'
import { noReminders } from './answers'

test.use({ device: 'phone' })

/**
 * The record is nested text: the attachment is JSON in a string, and the target is JSON that is
 * also encoded for an address.
 */
const advert = (planId: number, locationType: number, path: string) => ({
  planId,
  attachment: '[{"url":"/demo/adverts/2.svg"}]',
  locationType,
  locationParameter: encodeURIComponent(JSON.stringify({ path })),
})

/** The banners' answer waits until `ready`. */
const banners = (shop: Shop, data: unknown[], ready?: Promise<void>) =>
  shop.page.route('**/demo/adverts', async route => {
    // Other advert questions go on to whichever handler would have had them. Without a promise to
    // wait for, the banners are answered at once.
    if (!route.request().postDataJSON().adCode.includes('Banner')) return route.fallback()
    await ready
    await route.fulfill({ json: { code: 1, data } })
  })

/** The plans that the usage service has heard an event of. */
const reported = async (shop: Shop, category: string) =>
  (await shop.ledger()).sent
    .filter(({ body }) => body.category === category)
    .map(({ body }) => JSON.parse(String(body.eventRequest)).AdPlanId)
    .sort()

const opened = async (shop: Shop) =>
  (await shop.hostCalls()).filter(({ operation }) => operation.startsWith('open')).map(({ values }) => values[0])

/**
 * The clock then moves just when a scenario moves it. It is halted a minute ahead because it can
 * be paused at a later time, not at an earlier one.
 */
async function standStill({ page }: Shop) {
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 60_000)
}

test('the splash counts down, outlasts a tap, and stays away for three hours', async ({ shop, page }) => {
  await noReminders(shop)
  await standStill(shop)
  await page.route('**/demo/adverts', route =>
    route.fulfill({ json: { code: 1, data: [advert(7, 1, 'https://ad.example/7'), advert(8, 1, '')] } }),
  )
  const asked = page.waitForRequest('**/demo/adverts')
  await shop.signIn()
  // The adverts are asked for without the user's token, but with the region.
  expect((await asked).headers()).not.toHaveProperty('authorization')
  expect((await asked).postDataJSON()).toMatchObject({ provinceCode: '86-33', countyCode: '86-330110' })

  await expect(page.getByText('5s后自动关闭')).toBeVisible()
  await page.getByAltText('启动广告图').click()
  expect(await opened(shop)).toEqual(['https://ad.example/7'])
  // The tap has not stopped the count: 5 less 3 leaves 2, and after the fourth second the splash
  // is gone.
  await shop.passes(3000)
  await expect(page.getByText('2s后自动关闭')).toBeVisible()
  await shop.passes(1000)
  await expect(page.locator('.splash')).toHaveCount(0)

  // With the 4 seconds from before, this makes 2:59:04, still short of three hours. The minute
  // added below makes 3:00:04, and the splash is back.
  await page.clock.fastForward('02:59:00')
  await page.evaluate(() => window.refreshHome!())
  await expect(page.getByAltText('广告', { exact: true })).toHaveCount(2)
  await expect(page.locator('.splash')).toHaveCount(0)
  await page.clock.fastForward('00:01:00')
  await page.evaluate(() => window.refreshHome!())
  await page.getByRole('button', { name: '关闭广告' }).click()
  await expect(page.locator('.splash')).toHaveCount(0)
  // Two showings give two events, both for the first plan. The tap adds none.
  await expect.poll(() => reported(shop, 'e_View_Popup_EA02')).toEqual([7, 7])
})

test('banners move no tile, are reported once each, and one broken record harms no other', async ({ shop, page }) => {
  await noReminders(shop)
  // Holds the banners' answer back until the empty slot has been measured, so that its height can
  // be compared with the filled one.
  let arrive = () => {}
  const records = [{ planId: 4, attachment: '{' }, advert(5, 1, 'https://mall.example/?goodsId=12'), advert(6, 2, 'x')]
  await banners(shop, records, new Promise(resolve => (arrive = resolve)))
  await shop.signIn()
  const slot = await page.locator('.banners').boundingBox()
  arrive()
  // Plan 4 has an attachment that cannot be parsed. It is left out, and the two after it are still
  // shown and reported.
  await expect.poll(() => reported(shop, 'e_View_Banner_EA02')).toEqual([5, 6])
  expect((await page.locator('.banners').boundingBox())?.height).toBe(slot?.height)

  await page.getByAltText('广告').first().dispatchEvent('click')
  await expect(page).toHaveURL(/#\/erpShop\?goodsId=12$/)
  await expect.poll(() => reported(shop, 'e_btn_Banner_EA02')).toEqual([5])
})

test("another app's installer is offered after a second, unless the app has opened", async ({ shop, page }) => {
  await noReminders(shop)
  await standStill(shop)
  await banners(shop, [advert(5, 3, 'farmapp://open')])
  await shop.signIn()
  const tap = () => page.getByAltText('广告').dispatchEvent('click')
  await tap()
  // Acts as if the other app had come to the front. The clock stands still, so this falls within
  // the second after the tap, and no installer is offered.
  await page.evaluate(() => {
    Object.defineProperty(document, 'hidden', { value: true })
    document.dispatchEvent(new Event('visibilitychange'))
  })
  await shop.passes(2000)
  expect(await opened(shop)).toEqual([])
  // The document still counts as hidden, but no new change of visibility follows this tap, so the
  // installer comes after a second.
  await tap()
  await shop.passes(1000)
  await expect.poll(() => opened(shop)).toEqual([expect.stringContaining('/partners/installer')])
})

test('the services open their pages and mini-programs, and a recording is looked up', async ({ shop, page }) => {
  await noReminders(shop)
  await banners(shop, [])
  await page.route('**/app.json', route => route.fulfill({ json: { showChat: false } }))
  await shop.signIn()
  await expect(page.locator('.banners')).toHaveCount(0)
  await expect(page.getByText('智能助手')).toHaveCount(0)
  await page.getByRole('button', { name: '学农技' }).click()
  expect(await opened(shop)).toEqual(['pages/FIndex/index'])

  await page.getByRole('button', { name: '语音查询' }).click()
  // A recording without an address leads nowhere. The real one is encoded whole, so that its own
  // question mark and equals sign stay part of the keyword.
  await page.evaluate(() => window.onRecordingCallback!(''))
  await expect(page).toHaveURL(/#\/index$/)
  await page.evaluate(() => window.onRecordingCallback!('https://a.example/1.wav?a=b'))
  await expect(page).toHaveURL(`#/home_speechRecognition?keyword=${encodeURIComponent('https://a.example/1.wav?a=b')}`)
})
