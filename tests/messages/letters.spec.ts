/*
 * Follows letters to and from contacts, and articles that are pushed to the user, on the same page
 * `xiaoxi_xx_list`. The first test writes to three contacts, answers a fourth, then deletes one
 * conversation and clears the rest. The second opens an article and clears its tab. Both end on
 * the recorded calls, because letters and articles are cleared through different paths.
 */
import { answerDialog, goBack, press, search, told } from '../screen'
import { expect, test } from '../shop'
import { bubbles, card, MARKUP, numbered, say, scrollToOldest, tick } from './messages'

test('a letter goes to three contacts and to one, and only to those who are seen marked', async ({ shop, page }) => {
  await shop.signIn()
  await shop.control('lettersCome', { from: 'user-3', to: 'user-1', texts: numbered(45) })
  await shop.open('xiaoxi_xx_list')
  await press(page, '新消息')
  await tick(page, '赵国平')
  // The search hides the contact just ticked, and confirming then counts as choosing nobody.
  await search(page, '执法队')
  await expect(page.locator('.tick-row')).toHaveText(['沈立新', '许敏'])
  await press(page, '确定')
  await told(page, '请选择联系人')

  await search(page, '')
  await tick(page, '李小燕')
  await page.getByRole('region', { name: '余杭区农业执法队' }).getByText('全选本组').click()
  await press(page, '确定')
  await told(page, '群发消息')
  await say(page, MARKUP)
  await expect(bubbles(page)).toHaveText([MARKUP])
  // Three receivers and no `user-3`: the tick that the search had hidden did not come back when
  // the search was emptied.
  const [{ receiver }] = shop.sent('/SendMsg')
  expect(receiver).toMatchObject([
    { userId: 'official-1', receiveId: 'official-1', receiveName: '沈立新', receiveUnitId: 'bureau' },
    { receiveId: 'official-2', receiveUnit: '余杭区农业执法队', receivePlatformType: 1 },
    { receiveId: 'user-2' },
  ])
  expect(shop.sent('/CustomMsg')).toEqual([])

  await shop.open('xiaoxi_xx_list')
  await expect(card(page, MARKUP)).toHaveCount(3)
  await card(page, '赵国平').click()
  await expect(bubbles(page)).toHaveCount(20)
  await say(page, '好的')
  // Twenty letters and the reply make 21. The first scroll brings the newest 40 of 46, with the
  // reply among them, and the second brings all 46.
  for (const count of [21, 40]) {
    await expect(bubbles(page)).toHaveCount(count)
    await scrollToOldest(page)
  }
  await expect(bubbles(page)).toHaveText([...numbered(45), '好的'])

  await goBack(page)
  await page.getByRole('listitem').filter({ hasText: '赵国平' }).getByText('删除').click()
  await answerDialog(page, '您确定删除此消息吗？赵国平')
  await expect(card(page, '赵国平')).toHaveCount(0)
  await press(page, '清空')
  await answerDialog(page, '您确定清空当前消息列表吗？')
  await told(page, '暂无数据')
  await press(page, '清空')
  await answerDialog(page, '您确定清空当前消息列表吗？')
  await told(page, '还没有消息哦~')
  // One conversation was deleted, then the three left were cleared together. Clearing the empty
  // list sent nothing.
  expect(shop.sent('/DeleteCustomMsg').map(ids => Object.keys(ids).length)).toEqual([1, 3])
})

test('an article is read with the count of its list, and its tab is cleared by another call', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('xiaoxi_xx_list')
  await page.getByRole('tab', { name: '安全用药' }).click()
  await card(page, '高温天气').click()
  await told(page, '浏览量：231')
  await expect(page.locator('.rich-text li b')).toHaveText('当地农业执法队')
  await expect(page.getByAltText('配图')).toBeVisible()

  await goBack(page)
  await page.getByRole('tab', { name: '安全用药' }).click()
  await expect(card(page, '余杭区农业农村局')).toHaveCount(2)
  await press(page, '清空')
  await answerDialog(page, '您确定清空当前消息列表吗？')
  await told(page, '清除成功')
  await told(page, '暂无数据')
  expect(shop.sent('/NotifyMessageDelete').map(Object.values)).toEqual([['pushed-4', 'pushed-5']])
  expect(shop.sent('/DeleteCustomMsg')).toEqual([])
})
