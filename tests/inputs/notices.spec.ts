/*
 * Follows a business notice through its life on a phone: published with files, reviewed, paid for
 * by another store, edited and closed. Who is signed in decides what the pages offer, so the tests
 * change users on the way and set the length of the review to suit. Results are checked on the
 * page and also in the requests sent, the calls to the host and the scores in the ledger. Two
 * tests lose an answer after the server has acted, to see that nothing is done twice.
 */
import type { Page } from '@playwright/test'
import { picture } from '../picture'
import { answerDialog, button, field, narrow, press, row, told } from '../screen'
import { expect, type Shop, test } from '../shop'

test.use({ device: 'phone' })

const HALL = 'home_businessOpportunity'
/**
 * The per cent sign is there on purpose, as it is easily spoilt on its way through an address. The
 * text also serves to find the notice in the lists.
 */
const DEMAND = '急需100箱20%草铵膦'
const video = { name: '仓库.MP4', mimeType: 'video/mp4', buffer: Buffer.alloc(2000) }

const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click()
/**
 * Reads the score from the server's ledger, so that a page showing an old number cannot mislead
 * the test.
 */
const scoreOf = async (shop: Shop, storeId: string) =>
  (await shop.ledger()).stores.find(({ id }) => id === storeId)!.score

test('a demand is published, reviewed, answered by another store for points, edited and closed', async ({
  shop,
  page,
}) => {
  // A review of an hour keeps the notice at 审批中 until the review time is set to 0 for the second
  // user.
  await shop.control('noticeReview', { seconds: 3600 })
  await shop.signIn()
  await shop.open(HALL)
  await press(page, '发布商机')
  await page.getByPlaceholder('请输入内容').fill(DEMAND)
  await page.locator('input[type=file]').setInputFiles([await picture(page, 60, 40), video])
  await expect(page.locator('.picture-list > div')).toHaveCount(2)

  // The video is lost the first time; the second time it is stored before the picture.
  const names: string[] = []
  let videoStored = () => {}
  const afterVideo = new Promise<void>(resolve => {
    videoStored = resolve
  })
  await page.route('**/erp/businessDemand/*', async route => {
    if (route.request().method() !== 'PUT') return route.continue()
    // push returns the new length, so the first two uploads, 1 and 2, are the first attempt and
    // from 3 on it is the second. Requests other than PUT were passed on before and are not
    // counted.
    const isRetry = names.push(route.request().url()) > 2
    const isVideo = route.request().url().endsWith('.MP4')
    if (isVideo && !isRetry) return route.fulfill({ status: 403 })
    // On the second attempt the picture waits until the video is stored. The files finish in
    // reverse order, yet the notice must name the picture first.
    if (isRetry && !isVideo) await afterVideo
    await route.continue()
    if (isVideo) route.request().response().then(videoStored)
  })
  await press(page, '发布')
  await told(page, '发布失败，请稍后重试')
  await expect(page.locator('.picture-list > div')).toHaveText(['', '上传失败'])
  // One failed file is enough to hold the notice back.
  expect(shop.sent('BusinessDemand/Add')).toEqual([])
  await press(page, '发布')
  await expect(row(page, DEMAND)).toContainText('审批中')
  // Four different addresses: the second attempt uploads both files again under new names, even
  // the picture that had arrived.
  expect(new Set(names).size).toBe(4)
  const [published] = shop.sent('BusinessDemand/Add')
  expect(published).toEqual({
    title: '',
    content: DEMAND,
    images: expect.stringMatching(/^http[^,]+\d{14}\.png,http[^,]+\d{14}\.MP4$/),
    contactUser: '王春生',
    contactPhone: '13800000001',
    businessType: 1,
    regionId: '86-33/86-3301/86-330110',
    regionName: '浙江省/杭州市',
  })
  await expect(row(page, '已关闭')).toHaveCount(2)
  await expect(button(page, '查看联系电话')).toHaveCount(0)

  await shop.control('noticeReview', { seconds: 0 })
  await shop.signIn('branch')
  await shop.open(HALL)
  await narrow(page, async () => {
    await choose(page, '近三天')
    await press(page, '选择地区')
    for (const name of ['浙江省', '杭州市', '余杭区'])
      await page.locator('.region-box .adm-list-item', { hasText: name }).click()
  })
  await expect(row(page, '湖州市')).toHaveCount(0)
  await row(page, DEMAND).getByLabel('查看联系电话').click()
  await answerDialog(page, '您当前积分为300积分')
  await answerDialog(page, '13800000001', '拨打')
  expect(await shop.hostCalls()).toContainEqual({ operation: 'phoneCall', values: ['13800000001'] })
  // The call cost 15 of the 300 points.
  expect(await scoreOf(shop, 'store-2')).toBe(285)

  await shop.signIn()
  await shop.open(`${HALL}?tab=1`)
  await row(page, DEMAND).click()
  await told(page, '总联系数：1')
  await press(page, '编辑')
  await choose(page, '供应')
  await field(page, '联系电话').fill('0571-88001234')
  await press(page, '保存')
  await expect(row(page, DEMAND)).toContainText('供应')
  // Spreading what was published shows that the edit changes the type and the phone and leaves the
  // files as they were.
  expect(shop.sent('ERPUpdate')).toEqual([
    { ...published, id: expect.any(String), businessType: 2, contactPhone: '0571-88001234' },
  ])
  // Still two after two attempts to publish: the edit has asked for no upload.
  expect(shop.sent('UpLoadFileAuths')).toHaveLength(2)

  await row(page, DEMAND).click()
  // Opening the notice counts as a view, even for its own store. This is the second time, and
  // opening it after closing makes three.
  await told(page, '总浏览数：2')
  await press(page, '关闭')
  await answerDialog(page, '关闭后该商机将不再展示', '确定关闭')
  await row(page, DEMAND).filter({ hasText: '已关闭' }).click()
  await told(page, '总浏览数：3')
  await expect(button(page, '编辑')).toHaveCount(0)
})

test('points for a phone whose answer was lost are not spent again unasked', async ({ shop, page }) => {
  async function reveal() {
    await press(page, '打电话')
    await answerDialog(page, '将花费您15积分')
  }
  await shop.signIn()
  await shop.open(`${HALL}_detail?id=notice-1`)
  // The server does its work and takes the points, but the page never hears of it.
  await shop.control('fault', { path: 'QueryBusinessDemandPhone', kind: 'loseAnswer' })
  await reveal()
  await answerDialog(page, '可能已经成功')
  await reveal()
  await answerDialog(page, '再次提交可能重复', '取消')
  // The points were taken once; a second time would have left 1970.
  expect(await scoreOf(shop, 'store-1')).toBe(1985)
})

test('a notice with a picture that is found published is not left to be published again', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open(`${HALL}_publish`)
  await page.getByPlaceholder('请输入内容').fill(DEMAND)
  await page.locator('input[type=file]').setInputFiles(await picture(page, 60, 40))
  await expect(page.locator('.picture-list > div')).toHaveCount(1)
  await shop.control('fault', { path: 'BusinessDemand/Add', kind: 'loseAnswer' })
  await press(page, '发布')
  await answerDialog(page, '可能已经成功')
  await press(page, '发布')
  // The user says that the first attempt succeeded, so the form is left without sending again, and
  // the list must hold the notice once.
  await press(page, '已核对，已成功')
  await expect(row(page, DEMAND)).toHaveCount(1)
})

test('a notice is its publisher’s to close, and its store’s to edit', async ({ shop, page }) => {
  await shop.signIn('clerk')
  await shop.open(`${HALL}_detail?id=notice-own-2`)
  // The clerk belongs to the store but did not publish this notice, so he sees it as a reader
  // would. The form below still opens for him, since editing is open to the store.
  await expect(button(page, '打电话')).toBeVisible()
  await expect(page.getByText('审核失败')).toHaveCount(0)
  await shop.open(`${HALL}_publish?id=notice-own-2`)
  await expect(page.getByPlaceholder('请输入内容')).toHaveValue(/特效除草剂/)

  await shop.open(`${HALL}_publish?id=notice-1`)
  await told(page, '只能编辑自己发布的商机')
  // The refused form is not stayed on: the page shown before comes back.
  await expect(page).toHaveURL(/notice-own-2/)
  // Sent past the page with the user's own token, to show that the server refuses as well and does
  // not rely on the form.
  const forced = await page.request.post('/demo/erp/Api/BusinessDemand/ERPUpdate', {
    data: { id: 'notice-1', content: '' },
    headers: { Authorization: `Bearer ${await shop.stored('token')}` },
  })
  expect(await forced.json()).toMatchObject({ code: 0, msg: '只能操作本店发布的商机' })
})
