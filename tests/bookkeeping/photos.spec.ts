/*
 * Takes one batch of three photos through two failed submissions to a booked purchase, and then
 * follows the record through its states. Each fault is set before the press that has to meet it,
 * and the chosen pictures are counted after the failures, since they must stay until the request
 * is known to have succeeded.
 */
import { picture } from '../picture'
import { answerDialog, goBack, press, row, told } from '../screen'
import { expect, test } from '../shop'

test('three photos become a request that moves to booked; one that fails stops it and all are kept', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('intelligentAccounting')
  await press(page, '上传图片')
  await told(page, '请上传图片')
  const photo = await picture(page, 40, 30)
  const text = { name: 'a.txt', mimeType: 'text/plain', buffer: Buffer.from('a') }
  // One choice mixes a text file with three pictures: the text is refused with a message, and the
  // count of three shows that the pictures beside it are still taken.
  await page.locator('input[type=file]').setInputFiles([photo, text, photo, photo])
  await told(page, '请选择图片文件上传')
  const chosen = page.locator('.picture-list img')
  await expect(chosen).toHaveCount(3)
  await page.getByText('进货单据').click()

  await shop.control('fault', { path: 'GetUploadKey', nth: 2, kind: 'lose' })
  await press(page, '上传图片')
  await answerDialog(page, '确定后将开始识别，是否继续?')
  await told(page, '图片上传失败')
  await expect(chosen).toHaveCount(3)
  await shop.control('fault', { path: 'ERPIntelligentAccounting', kind: 'loseAnswer' })
  await press(page, '上传图片')
  await answerDialog(page, '确定后将开始识别，是否继续?')
  await answerDialog(page, '可能已经成功')
  // The same photos are the same request.
  await press(page, '上传图片')
  await answerDialog(page, '确定后将开始识别，是否继续?')
  await answerDialog(page, '请先核对', '已核对，已成功')
  await expect(chosen).toHaveCount(0)
  // The array also fixes the number of requests: of the three confirmed submissions the first
  // broke off at an upload, and the third ended with the answer that the second had succeeded.
  expect(shop.sent('ERPIntelligentAccounting')).toMatchObject([{ storeId: 'store-1', contentVal: '进货单据' }])

  await press(page, '上传记录')
  await row(page, '待处理').getByAltText('图片3').click()
  await told(page, '3 / 3')
  await page.keyboard.press('Escape')
  const step = page.locator('[aria-current=step]')
  // The pairs stand in the order in which the record moves on, so they can't be swapped.
  for (const [state, title] of [
    ['待处理', '智能识别中'],
    ['处理中', '人工审核中'],
    ['已解决', '记账成功'],
  ]) {
    await row(page, state).getByRole('button', { name: '查看详情' }).click()
    await expect(step).toContainText(title)
    await goBack(page)
  }
  expect((await shop.ledger()).documents).toMatchObject([{ kind: 'purchase' }])
})
