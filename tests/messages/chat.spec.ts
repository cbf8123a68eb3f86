/*
 * Plays conversations in a browser page and checks them twice: by what stands on the page and by
 * what `shop.sent` holds for a path. The first test writes from both ends of one conversation,
 * changing the signed-in user on the same page. The second pages back through fifty texts, and the
 * third counts polls against a clock that it stops. Where a test moves time with `shop.passes`, it
 * installs the clock before signing in, so that the page's timers run on it.
 */
import { oversizedPicture, picture } from '../picture'
import { goBack, told } from '../screen'
import { expect, type Shop, test } from '../shop'
import { bubbles, card, MARKUP, messageField, numbered, say, scrollToOldest } from './messages'

/**
 * Page time, in milliseconds, that brings on one poll. Tests pass it whole, doubled, or in two
 * parts to hit its edge.
 */
const POLL = 9000

async function openCustomer(shop: Shop, name: string) {
  await shop.open('messageCenter')
  await shop.page.getByRole('tab', { name: '客户消息' }).click()
  await card(shop.page, name).click()
}

test('two stores exchange texts and a picture', async ({ shop, page }) => {
  await page.clock.install()
  await shop.signIn()
  // The token is read while the owner is signed in and kept in the headers, so `ownerWrites` still
  // writes as him after the page has changed to the other store.
  const asOwner = { Authorization: `Bearer ${await shop.stored('token')}` }
  const ownerWrites = (messageContent: string) =>
    page.request.post('/demo/erp/Api/SendUserChatMessage/SendUserChatMessage', {
      headers: asOwner,
      data: { supplierOnlineStoreId: 'shop-p-6', customerName: MARKUP, customerType: 2, messageContent },
    })
  await ownerWrites('hi')
  await shop.open('messageCenter')
  await card(page, '零售店').click()
  await expect(page.locator('.message-own .bubble')).toHaveText(['hi'])

  await say(page, '')
  await told(page, '消息不能为空')
  await shop.control('fault', { path: 'SendUserChatMessage/SendUser', kind: 'lose' })
  await say(page, MARKUP)
  await told(page, '消息发送失败')
  // What is being typed stands on the page once.
  await expect(page.getByText(MARKUP)).toHaveValue(MARKUP)
  // The lost text was still in the field and is sent again. The list then holds it once, so the
  // failed attempt left no bubble, and its tags are compared as plain characters.
  await say(page, MARKUP)
  await expect(bubbles(page)).toHaveText(['hi', MARKUP])
  await expect(messageField(page)).toHaveValue('')

  const camera = page.locator('input[type=file]')
  await camera.setInputFiles(oversizedPicture())
  await told(page, '图片大小必须小于10M')
  // One byte is well under the size limit, so here it is the format that gets the file refused.
  await camera.setInputFiles({ name: 'a.png', mimeType: 'image', buffer: Buffer.from('a') })
  await told(page, '暂不支持此格式附件上传，请选择其他附件')
  await camera.setInputFiles(await picture(page, 100, 50))
  // The 100 by 50 picture is shown 600 wide here and 300 high at the other store below: six times
  // each way, so it keeps its proportions.
  await expect(page.locator('.message-own img.bubble')).toHaveJSProperty('naturalWidth', 600)
  // Leaving out the first two records must leave exactly one, so neither of the refused files was
  // sent as a message.
  expect(shop.sent('/SendUserChatMessage').slice(2)).toEqual([
    {
      customerStoreId: 'store-1',
      customerId: 'user-1',
      customerName: '王春生',
      customerAvatar: expect.stringContaining('/demo/papers/'),
      customerType: 2,
      supplierOnlineStoreId: 'shop-p-6',
      messageContent: '',
      images: expect.stringMatching(/^erp\/MessageCenter\/.+\.png$/),
      isCustomerSend: true,
    },
  ])

  await shop.signIn('memberStore')
  await openCustomer(shop, '王春生')
  await expect(page.locator('.message:not(.message-own) img.bubble')).toHaveJSProperty('naturalHeight', 300)
  await say(page, '收到')
  await expect(page.locator('.message-own .bubble')).toHaveText(['收到'])
  await ownerWrites('明天来拿')
  await shop.control('fault', { path: 'QuerySellerUnReadMessageList', kind: 'loseAnswer' })
  // Two intervals pass because the answer to one poll gets lost; the next one still has to bring
  // the owner's text.
  await shop.passes(2 * POLL)
  // `bubbles` takes paragraphs only, so the picture sent between these texts is not in the list.
  await expect(bubbles(page)).toHaveText(['hi', MARKUP, '收到', '明天来拿'])
  await goBack(page)
  await page.getByRole('tab', { name: '客户消息' }).click()
  // The direct posts gave MARKUP as the customer's name, so the card is found by it, as text.
  await expect(card(page, MARKUP)).toContainText('零售店')

  await shop.signIn()
  await shop.open('messageCenter')
  await expect(page.locator('.paged-list .adm-badge')).toHaveText('1')
  await card(page, '零售店').click()
  await expect(page.locator('.message:not(.message-own) .bubble')).toHaveText(['收到'])
})

test('older messages arrive without a jump, and the newest stays above the keyboard', async ({ shop, page }) => {
  await shop.signIn()
  await shop.control('customerWrites', { storeId: 'store-1', texts: numbered(50) })
  await openCustomer(shop, '孙桂芳')
  await expect(bubbles(page)).toHaveCount(20)
  // The lower window stands for an opened keyboard: the newest text and the field must both stay
  // in sight.
  await page.setViewportSize({ width: 360, height: 400 })
  await expect(page.getByText('第50句')).toBeInViewport()
  await expect(messageField(page)).toBeInViewport()

  // With fifty texts the page begins with 31 to 50. The first scroll adds 11 to 30, the second 1
  // to 10. `oldest` is the text that was first before each scroll, and it must stay within half a
  // pixel of where it stood.
  for (const [oldest, count] of [
    ['第31句', 40],
    ['第11句', 50],
  ] as const) {
    const stoodAt = await scrollToOldest(page)
    await expect(bubbles(page)).toHaveCount(count)
    expect((await page.getByText(oldest).boundingBox())?.y).toBeCloseTo(stoodAt, 0)
  }
  await scrollToOldest(page)
  await told(page, '———— 没有更多了 ————')
  await expect(bubbles(page)).toHaveText(numbered(50))
  // Each question asks for a longer list, not for a next page. The third scroll finds nothing
  // older and asks no more, so there is no fourth size.
  expect(shop.sent('/QuerySellerChatMessagePageList').map(({ pageSize }) => pageSize)).toEqual([20, 40, 60])
})

test('a poll belongs to its tab and its page, and tells once that it fails', async ({ shop, page }) => {
  await page.clock.install()
  await shop.signIn()
  await shop.open('messageCenter')
  await told(page, '暂无数据')
  // `pauseAt` jumps forward to a moment, so it gets one ahead of the page's own time. From here
  // intervals can be counted exactly.
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 3000))
  const asked = () => ['/QueryUserChatRefPageList', '/QuerySellerRefChatPageList'].map(path => shop.sent(path).length)
  // The shops' list may have been asked for more than once by now, so its count is taken as it
  // stands and must not grow later.
  const [shopsAsked] = asked()
  const customers = page.getByRole('tab', { name: '客户消息' })
  await customers.dispatchEvent('click')
  await expect.poll(asked).toEqual([shopsAsked, 1])
  await told(page, '暂无数据')
  // 8000 ms pass, the open tab is clicked again, then 1000 ms more. The second question comes at
  // 9000 ms after the first click, so the repeated click neither asks nor starts the interval
  // anew.
  await shop.passes(POLL - 1000)
  await customers.dispatchEvent('click')
  await shop.control('customerWrites', { storeId: 'store-1', texts: numbered(3) })
  await shop.passes(1000)
  await expect(card(page, '一般客户').locator('.adm-badge')).toHaveText('3')
  expect(asked()).toEqual([shopsAsked, 2])

  // A toast may come and go while time flies.
  const toasts = await page.evaluateHandle(() => {
    const seen = new Set<string | null | undefined>()
    const note = () => seen.add(document.querySelector('.adm-toast-main')?.textContent)
    new MutationObserver(note).observe(document.body, { subtree: true, childList: true, characterData: true })
    return seen
  })
  await page.clock.resume()
  // Two refusals, one poll let through, one more refusal. The second failure in a row stays
  // silent; after a success the next failure is told again, hence two toasts.
  const refusals = ['服务繁忙', '仍然繁忙', undefined, '又忙了']
  await page.route('**/QuerySellerRef*', route => {
    const msg = refusals.shift()
    return msg ? route.fulfill({ json: { code: 0, msg } }) : route.fallback()
  })
  while (refusals.length > 0) {
    // The wait is set up before time moves, or the answer could come and go unseen.
    const answer = page.waitForResponse(/QuerySellerRef/)
    await shop.passes(POLL)
    await (await answer).finished()
  }
  await expect.poll(() => toasts.evaluate(seen => [...seen].filter(Boolean))).toEqual(['服务繁忙', '又忙了'])

  await shop.open('systemMes')
  await told(page, '系统公告')
  const before = asked()
  await shop.passes(2 * POLL)
  expect(asked()).toEqual(before)
})
