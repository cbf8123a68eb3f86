/*
 * Takes notices, planting lists, feedback and opinions through the page, and compares what was
 * sent with what the page or the ledger then shows. Answers are replaced, lost or held back from
 * the page where a test needs a case that ordinary use would not bring.
 */
import { picture } from '../picture'
import { answerDialog, button, field, goBack, press, told } from '../screen'
import { expect, test } from '../shop'
import { card } from './messages'

test('a notice of the platform keeps its formatting, and nothing that runs', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('systemMes')
  await card(page, '紧急通知').click()
  await expect(page.locator('.rich-text ol > li')).toHaveCount(2)

  // Either handler would throw as soon as it ran: `onerror` when the image fails to load,
  // `onclick` at the click on the text. The answer is replaced before the reload, which fetches
  // the notice again.
  const noticeContent = '<p onclick="throw 1">正文</p><iframe src="/"></iframe><img src="x" onerror="throw 1">'
  await page.route('**/SystemNotice/Get?*', route => route.fulfill({ json: { code: 1, data: { noticeContent } } }))
  await page.reload()
  await page.getByText('正文').click()
  await expect(page.locator('.rich-text iframe')).toHaveCount(0)
})

test('every region begins a list of planting notices of its own', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('publist')
  await press(page, '筛选')
  await page.getByText('请选择地区').click()
  // Each choice opens the level below it, and the id sent later carries the whole path, from
  // province to county.
  for (const name of ['浙江省', '湖州市', '安吉县'])
    await page.locator('.region-box').getByRole('button', { name }).click()
  await expect(card(page, '种植信息')).toHaveText([/^安吉县/])
  await press(page, '筛选')
  await press(page, '重 置')
  // The tenth card ends what is loaded first; bringing it into view must fetch the eleventh.
  await card(page, '种植信息')
    .nth(9)
    .evaluate(last => last.scrollIntoView())
  await expect(card(page, '种植信息').nth(10)).toBeAttached()
  // The first three questions are the list as opened, the county, and the list after the reset.
  // Scrolling asks again, so later ones are cut off.
  expect(
    shop
      .sent('/GetPublishList')
      .slice(0, 3)
      .map(({ regionId }) => regionId),
  ).toEqual([null, '86-33/86-3305/86-330523/', null])

  await card(page, '径山镇').click()
  await expect(page.getByRole('heading', { name: '土地信息' })).toHaveCount(2)
  await told(page, '3.5亩')
})

test('a feedback goes with its picture, and gets a reply', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('zhiliangfankui')
  await press(page, '新增')
  await page.getByText('请选择', { exact: true }).click()
  await press(page, '包装标签')
  await field(page, '标题').fill('标签脱落')
  await page.getByPlaceholder('请输入反馈内容').fill('一箱里有五瓶')
  const photo = await picture(page, 40, 30)
  const upload = () => page.locator('input[type=file]').setInputFiles(photo)
  await upload()
  await told(page, '上传成功')
  await press(page, '提交')
  await card(page, '暂无回复').click()
  await expect(page.getByAltText('图片')).toHaveJSProperty('naturalWidth', 40)

  await upload()
  // A picture from the bucket shows that the upload is done, so the reply sent below can carry its
  // address.
  await expect(page.locator('.picture-list img[src*=bucket]')).toBeVisible()
  await press(page, '发送')
  // A picture alone is not enough for a reply; it needs text.
  await told(page, '发送内容不能为空')
  await page.getByPlaceholder('请输入回复内容').fill('又发现两瓶')
  await press(page, '发送')
  await card(page, '1 条回复').click()
  await told(page, '又发现两瓶')
  const pictureUrl = expect.stringContaining('/demo/bucket/erp/waste/file/')
  const [{ id: parentId }] = (await shop.ledger()).feedbackThreads
  // The feedback and its reply spell their type key differently, and both spellings are compared
  // as sent. The reply also names the thread through `parentId`.
  expect(shop.sent('/FeedbackNew/Add')).toEqual([
    { feedBackType: 2, title: '标签脱落', content: '一箱里有五瓶', pictureUrl },
    { feedbackType: 2, title: '标签脱落', content: '又发现两瓶', pictureUrl, parentId },
  ])

  await shop.control('fault', { path: 'GetUploadKey', kind: 'lose' })
  await upload()
  await told(page, '数据提交失败，请稍后重试')
  await goBack(page)
  expect(await shop.stored('detail')).toBeNull()
})

test('an opinion without an answer keeps its text, and is not stored twice unasked', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('zlfk')
  await press(page, '提交')
  await told(page, '请填写反馈内容')
  await page.getByPlaceholder('请输入反馈内容').fill('希望字大一点')
  // The opinion is stored, but the page does not learn of it.
  await shop.control('fault', { path: 'Feedback/Add', kind: 'loseAnswer' })
  await press(page, '提交')
  await answerDialog(page, '意见反馈可能已经成功')
  // Two quick presses lead to one question. Answering that the opinion was found leaves the form
  // without sending again, so the ledger holds one.
  await button(page, '提交').dblclick()
  await answerDialog(page, '请先核对', '已核对，已成功')
  await expect(page).toHaveURL(/#\/index/)
  expect((await shop.ledger()).opinions).toMatchObject([{ feedBackType: '1', content: '希望字大一点' }])
})
