/*
 * Writes text messages to members and checks whom they reach, what they cost and what happens when
 * an answer fails to come. `write` opens the form with a signature and a text, `pick` chooses
 * members, and `send` confirms the sending. After a lost answer the page asks before it sends
 * again, and that question outlives a reload. The last test fills the picker with more members
 * than it lists.
 */
import { answerDialog, button, field, goBack, narrow, press, search, told } from '../screen'
import { expect, type Shop, test } from '../shop'
import { card, MARKUP, tick } from './messages'
import { pick, recipients, send, write } from './sms'

const sendings = (shop: Shop) => shop.sent('/SendSMSWithoutParams')

test.beforeEach(({ shop }) => shop.signIn())

test('a template goes to three members, costs its score and is found again', async ({ shop, page }) => {
  await write(shop, '自己写的')
  const text = page.getByPlaceholder('请输入短信内容')
  await press(page, '发送')
  await told(page, '请选择收信人')
  await press(page, '选择签名')
  await press(page, '春生农资店')
  await expect(text).toHaveValue('自己写的')
  // The signature is typed over, so that the picked one can be told from it when the form loads
  // again.
  await field(page, '短信签名').fill('春生农资')
  await press(page, '选择模板')
  await press(page, '优惠券')
  await card(page, '满200元').click()
  // What was picked comes back at each load.
  await expect(field(page, '短信签名')).toHaveValue('春生农资店')
  expect(shop.sent('/GetTemplateList')).toEqual([{ templateType: '2', pageIndex: '1', pageSize: '10' }])
  // The order of ticking is kept, both in the names shown and in the phone numbers sent.
  await pick(page, '周永福', '陈大山', '孙桂芳')
  await expect(recipients(page)).toHaveText('周永福,陈大山,孙桂芳')

  await press(page, '发送')
  await answerDialog(page, '本次发送信息内容', '取消')
  expect(sendings(shop)).toEqual([])
  // Three members get one text each at 10 points, which makes 30. From 2000 points 1970 remain,
  // enough for 197 more texts.
  await send(page, '发送人数：3 人短信条数：3 条本次使用积分：30 分')
  await told(page, '店铺积分 1970')
  await told(page, '剩余短信 197 条')
  await expect(text).toHaveValue('')
  expect(sendings(shop)).toEqual([
    {
      content: expect.stringMatching(/^尊敬的会员，您有一张.*回T退订！$/),
      phoneMessageTemplateId: 'template-2-1',
      phoneNumbers: ['13900000003', '13900000001', '13900000002'],
      signName: '春生农资店',
      isAll: false,
    },
  ])
  // What was kept for the form is removed once the text has gone, so the next one starts empty.
  for (const key of ['phoneMum', 'mubanCon', 'signChoose', 'sign']) expect(await shop.stored(key)).toBeNull()

  await page.getByText('短信历史').click()
  await told(page, '共 3 条')
  const choose = (name: string) => page.getByRole('radio', { name }).click()
  // The second narrowing changes the state only: the type chosen first still holds, so the
  // questions read 2 and 4, then 2 and 1.
  await narrow(page, () => choose('优惠券类').then(() => choose('发送失败')))
  await told(page, '暂无数据')
  await narrow(page, () => choose('已发送'))
  await card(page, '孙桂芳').click()
  await told(page, '【春生农资店】尊敬的会员，您有一张')
  expect(shop.sent('/GetSendList').map(({ messageType, state }) => [messageType, state])).toEqual([
    [null, null],
    [2, 4],
    [2, 1],
  ])
  await goBack(page)
  await told(page, '共 3 条')
  await goBack(page)
  await page.getByText('短信订单').click()
  await search(page, 'DX')
  await card(page, '3 人，30 积分').click()
  await expect(card(page, '收信人：')).toHaveCount(3)
  // The search in the orders starts without the filters that were set in the history.
  expect(shop.sent('/SMSOrderList').pop()).toMatchObject({ orderNo: 'DX', messageType: null, state: null })
})

test('only a confirmation changes who is sent to', async ({ shop, page }) => {
  await write(shop, MARKUP)
  await pick(page, '陈大山')
  await expect(recipients(page)).toHaveText('陈大山')
  // The confirmation has opened a further entry, and the picker lies behind it.
  await page.goBack()
  await button(page, /^全选 \d+ 位会员/).click()
  // Going back leaves the picker without confirming, so the sending still counts one person.
  await page.goBack()
  await press(page, '发送')
  await answerDialog(page, `${MARKUP}回T退订！发送人数：1 人`, '取消')

  await recipients(page).click()
  await search(page, '孙')
  await told(page, '共 1 人')
  // Members of this store with a phone number are the ones that choosing all covers. The search
  // for one name does not narrow that number.
  const all = (await shop.ledger()).members.filter(({ storeId, phone }) => storeId === 'store-1' && phone).length
  await press(page, `全选 ${all} 位会员`)
  await button(page, /^确定/).click()
  await recipients(page).click()
  // Everyone is unticked, but the picker is left without confirming, so the earlier choice of all
  // stands.
  await press(page, '取消全选')
  await goBack(page)
  await send(page, `发送人数：${all} 人`)
  await told(page, '发送成功')
  // When all are chosen no numbers are listed; the flag stands for them. The template id is empty
  // because the text was typed.
  expect(sendings(shop)).toMatchObject([{ phoneNumbers: null, isAll: true, phoneMessageTemplateId: '' }])

  await goBack(page)
  await expect(page).toHaveURL(/#\/index/)
})

test('a sending without an answer is not repeated unasked', async ({ shop, page }) => {
  await write(shop, '明天到货')
  await pick(page, '陈大山')
  await shop.control('fault', { path: 'SendSMSWithoutParams', kind: 'loseAnswer' })
  await send(page, '发送人数：1 人')
  await answerDialog(page, '群发短信可能已经成功')
  // 10 points are gone, so the text went out although its answer was lost.
  await told(page, '店铺积分 1990')
  await send(page, '发送人数：1 人')
  await answerDialog(page, '再次提交', '取消')

  // The open question comes back after a reload and quotes the member and the text. Saying that it
  // was found sent empties the form, and the ledger keeps a single order.
  await page.reload()
  await answerDialog(page, '（陈大山，明天到货）', '已核对，已成功')
  await expect(page.getByPlaceholder('请输入短信内容')).toHaveValue('')
  expect((await shop.ledger()).smsOrders).toHaveLength(1)
})

test('once a lost sending is found sent, whoever has not had the text stays chosen for it', async ({ shop, page }) => {
  await write(shop, '明天到货')
  await pick(page, '周永福', '陈大山', '孙桂芳', '冯金宝')
  await shop.control('fault', { path: 'SendSMSWithoutParams', kind: 'loseAnswer' })
  await send(page, '发送人数：4 人')
  await answerDialog(page, '群发短信可能已经成功')
  // Picking a chosen member again takes him out, so 冯金宝 leaves the list and 绿野合作社 joins it: four
  // again, but not the same four.
  await pick(page, '冯金宝', '绿野合作社')
  await answerDialog(page, '没有收到结果', '取消')
  await expect(recipients(page)).toHaveText('周永福,陈大山,孙桂芳,绿野合作社')
  await send(page, '发送人数：4 人')
  await answerDialog(page, '再次提交', '已核对，已成功')
  // Three of the four had the text from the lost sending. They are dropped, nothing is sent, and
  // only 绿野合作社 remains. The list and the text also survive the reload.
  await answerDialog(page, '和已成功的不完全相同，没有提交')
  await expect(recipients(page)).toHaveText('绿野合作社')
  await page.reload()
  await send(page, '明天到货回T退订！发送人数：1 人')
  await told(page, '发送成功')
})

test('a sending that the score no longer covers keeps its text, and shows what is left', async ({ shop, page }) => {
  await write(shop, '明天到货')
  await pick(page, '陈大山')
  await told(page, '店铺积分 2000')
  // The count is replaced after the page has loaded, so seeing 0 means that the page asked again
  // after the refusal.
  await page.route('**/QueryAvailableCount', route => route.fulfill({ json: { code: 1, data: 0 } }))
  await shop.control('fault', { path: 'SendSMSWithoutParams', kind: 'refuse', msg: '店铺积分不足' })
  await send(page, '发送人数：1 人')
  await told(page, '剩余短信 0 条')
  await goBack(page)
  await answerDialog(page, '确定要放弃这条短信吗？', '取消')
  await expect(page.getByPlaceholder('请输入短信内容')).toHaveValue('明天到货')
})

test('of three thousand members two are listed and a screenful drawn, and all are chosen', async ({ shop, page }) => {
  const data = Array.from({ length: 2000 }, (_, id) => ({
    id: `${id}`,
    memberName: `会员${id}`,
    phoneNumber: `139${id}`,
  }))
  await page.route('**/SendSMSSearch', route =>
    route.fulfill({ json: { code: 1, data, totalCount: 3000, dataExtend: 3000 } }),
  )
  await write(shop, '明天到货')
  await recipients(page).click()
  await told(page, '共 3000 人，列出前 2000 人')
  await press(page, '全选 3000 位会员')
  // Unticking one turns the choice of all into a choice among those listed: 2000 less one is 1999,
  // and the 1000 who are not listed drop out.
  await tick(page, '会员0')
  await told(page, '另有 1000 位会员没有列出')
  expect(await page.locator('.tick-row').count()).toBeLessThan(100)
  await expect(button(page, '确定（1999 人）')).toBeVisible()
  // Unticking all that a search has found leaves the same ones out.
  await press(page, '全选 3000 位会员')
  // The route answers with this same array, so the next search finds five members. Unticking these
  // takes 5 from 2000 and leaves 1995.
  data.splice(5)
  await search(page, '会员')
  await expect(page.locator('.tick-row')).toHaveCount(5)
  await press(page, '取消全选')
  await told(page, '另有 1000 位会员没有列出')
  await press(page, '确定（1995 人）')
  await expect(button(page, '选择模板')).toBeInViewport()
  await expect(page.getByText('短信历史')).toBeInViewport()
})
