/*
 * Checks how users get into the shop, how a session ends, and what one user leaves behind for the
 * next. Sign-ins come by password, by link, through the host of a phone or by a WeChat account.
 * Many tests hold back, drop or delay a request, or stop the page's clock, to force an order of
 * events that would otherwise be left to chance. They then judge by the screen, the address, the
 * browser's storage or the calls recorded by the shop fixture. Waits for a request or response are
 * set up before the action that causes it, or it could be missed.
 */
import type { Page, Route } from '@playwright/test'
import { answerDialog, goBack, told } from '../screen'
import { expect, test } from '../shop'

const tile = (page: Page, name: string) => page.getByRole('button', { name })
/**
 * Reads localStorage only. The cart lives in sessionStorage and is looked up separately where it
 * matters.
 */
const storedKeys = (page: Page) => page.evaluate(() => Object.keys(localStorage))

/** Keys of a session that its end removes, and one that stays. */
const sessionKeys = ['token', 'cookieUserInfo', 'isAdmin', 'regionId', 'tobrixVersion']

test('a wrong password is refused in the words of the server, the right one opens the shop', async ({ shop, page }) => {
  // Without a session this address shows the sign-in form, not the page it names.
  await page.goto('/#/huopinkucun')
  await page.getByPlaceholder('请输入手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('wrong')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await told(page, '用户名或密码错误')

  await shop.signInByHand()
  await expect(page.getByRole('heading', { name: '春生农资店' })).toBeVisible()
  await page.reload()
  await expect(page.getByRole('heading', { name: '春生农资店' })).toBeVisible()
  // Both storages are put into one string, so the password may not stand in clear text under any
  // key. The reload before it has shown that the session lasts without that.
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }))).not.toContain('demo1234')
})

test('a page that is long on its way leaves no dead screen', async ({ shop, page }) => {
  await shop.signIn()
  let letThrough = () => {}
  // The promise runs its function at once, so letThrough already holds the resolver when the first
  // script is asked for. The scripts held back wait on this one promise and are released together.
  const isFree = new Promise<void>(resolve => (letThrough = resolve))
  await page.route('**/*.js', route => isFree.then(() => route.fallback()))
  await shop.open('zlfk')
  const sign = page.getByRole('status', { name: '加载中' })
  await expect(sign).toBeVisible()
  letThrough()
  await expect(page.getByText('意见反馈').first()).toBeVisible()
  await expect(sign).toBeHidden()
})

test('a clerk is offered what the role opens, and home starts anew on the way back', async ({ shop, page }) => {
  await shop.signIn('clerk')
  await expect(tile(page, '库存')).toBeVisible()
  // An element that does not exist counts as hidden too, so this proves something only after the
  // tile above has appeared.
  await expect(tile(page, '进货')).toBeHidden()
  // Marks the heading of the home page now on screen. If that page were kept and shown again, the
  // mark would still be there. The role query would accept the longer name, but toHaveText
  // compares the whole text.
  await page.evaluate(() => document.querySelector('h1')!.append(' (left)'))
  await shop.open('gerenxinxi')
  await expect(page.getByText('李小燕')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('heading', { name: '春生农资店' })).toHaveText('春生农资店')
})

test('the next user gets neither the rights nor the cart of the last', async ({ shop, page }) => {
  await shop.signIn('owner')
  expect(await storedKeys(page)).toEqual(expect.arrayContaining(['hasChain', 'menuAllList']))
  // Takes away just the token, so the rest of the owner's data is still in place when the next
  // user signs in. What is missing afterwards was therefore removed by that sign-in.
  await page.evaluate(() => {
    sessionStorage.setItem('xs_ls_gwc', '[]')
    localStorage.removeItem('token')
  })
  await shop.signIn('branch')
  expect(await storedKeys(page)).not.toContain('hasChain')
  expect(await page.evaluate(() => sessionStorage.getItem('xs_ls_gwc'))).toBeNull()
})

test('of two sign-ins that cross, the token stays with the user who got in', async ({ shop, page }) => {
  await shop.signIn('clerk')
  await shop.store({ token: undefined })
  await page.goto('/')
  const held: Route[] = []
  await page.route('**/Erp/Login', route => void held.push(route))
  for (const [earlier, phone] of ['13800000002', '13800000003'].entries()) {
    const link = `tobrixerp://tobrix/login?userName=${phone}&password=demo1234`
    // With void the call returns nothing to wait for. Otherwise evaluate would wait for a returned
    // promise, and the sign-in behind it is held back.
    await page.evaluate(link => void window.smsLogin?.(link), link)
    // Waits until this sign-in is held before starting the next, so held keeps the order of the
    // phone numbers: one route after the first, two after the second.
    await expect.poll(() => held.length).toBe(earlier + 1)
  }
  // Both answers are fetched from the server before the page gets either. The server has then
  // accepted two users while the page still waits for both.
  const answers = await Promise.all(held.map(async route => (await route.fetch()).json()))
  await Promise.all(held.map((route, place) => route.fulfill({ json: answers[place] })))
  // A branch has several tiles of that name.
  await expect(tile(page, '库存').first()).toBeVisible()
  // Which of the two gets in is left open. The stored shop tells who did, and the supplier on the
  // page must belong to that same shop. A token of the other user would bring the other supplier.
  const ownSupplier = (await shop.stored('storeId')) === 'store-1' ? '禾丰种业' : '河东供销社'
  await shop.open('jinhuo_wyjh_xzgys')
  await expect(page.getByText(ownSupplier)).toBeVisible()
})

test('whoever opens an address while the sign-in is under way is let in there', async ({ shop, page }) => {
  await page.goto('/')
  await page.getByPlaceholder('请输入手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('demo1234')
  // The route's handler is the promise's own resolver, so the request stays held until the test
  // continues it. Meanwhile another address is opened, and the sign-in must lead there and not to
  // the home page.
  const held = new Promise<Route>(resolve => page.route('**/Erp/Login', resolve))
  await page.getByRole('button', { name: '登录', exact: true }).click()
  const signIn = await held
  await shop.open('xiaoshou_lingshou_xzhp')
  await signIn.continue()
  await expect(page.getByRole('heading', { name: '零售开单' })).toBeVisible()
})

test('a page that was opened directly leads back to the home page', async ({ shop, page, context }) => {
  await shop.signIn()
  const opened = context.waitForEvent('page')
  await page.evaluate(() => {
    // With noopener the new tab gets a history of its own, so the arrow has no earlier page to
    // return to.
    window.open('/#/scoreRecord', '_blank', 'noopener')
  })
  const direct = await opened
  await goBack(direct)
  await expect(direct.getByRole('heading', { name: '春生农资店' })).toBeVisible()
})

test('a page that could not be fetched comes with the next try', async ({ shop, page, errors }) => {
  await shop.signIn()
  // Aborting the request for the page's script makes its import fail, as a broken connection
  // would.
  await page.route('**/assets/gerenxinxi*', route => route.abort())
  await shop.open('gerenxinxi')
  const retry = page.getByRole('button', { name: '重新加载' })
  await expect(retry).toBeVisible()
  // Reading with splice also empties the list, so the expected failure does not stay among the
  // collected errors.
  await expect.poll(() => errors.splice(0).join()).toContain('Failed to fetch')
  // The block has to go before the retry, or the second attempt would be aborted as well.
  await page.unrouteAll()
  await retry.click()
  await expect(page.getByText('王春生')).toBeVisible()
})

for (const device of ['none', 'phone', 'paymentTerminal'] as const) {
  test.describe(`on device ${device}`, () => {
    test.use({ device })

    test('an expired session is told after two seconds', async ({ shop, page }) => {
      // The clock is replaced before the sign-in, so that timers started by the page from here on
      // obey it.
      await page.clock.install()
      await shop.signIn()
      // Time in the page jumps ahead and then stands still. From here on it moves only when the
      // test lets it pass.
      await page.clock.pauseAt(Date.now() + 60_000)
      await shop.control('expire')
      // The two seconds are counted from the refusal, so the test first makes sure that the 401
      // has arrived.
      await Promise.all([page.waitForResponse(answer => answer.status() === 401), shop.open('gerenxinxi')])
      const notice = page.getByText('您的登录已过期，请重新登录！')
      // After 1900 ms there must be no notice yet. Another 100 ms make the full 2000, and then it
      // must be there.
      await shop.passes(1900)
      await expect(notice).toHaveCount(0)
      await shop.passes(100)
      await page.clock.resume()
      await expect(notice).toBeVisible()
      if (device === 'paymentTerminal') await shop.control('fault', { path: 'Erp/RegisterTo', kind: 'lose' })
      await page.getByText('确定', { exact: true }).click()
      // The payment terminal does not end at the password form. Its registration call was set to
      // be lost, which brings up a dialog, and trying again leads to the home page.
      if (device === 'paymentTerminal') {
        await answerDialog(page, '数据提交失败', '重试')
        return expect(page).toHaveURL(/#\/index/)
      }
      await expect(page.getByPlaceholder('请输入密码')).toBeVisible()
      // Read only once the password form is there, as the keys may still be present before that.
      // The menu list is no part of the session and stays.
      const keys = await storedKeys(page)
      expect(keys.filter(key => sessionKeys.includes(key))).toEqual([])
      expect(keys).toContain('menuAllList')
    })

    test('a refused device is told at once', async ({ shop, page }) => {
      await page.clock.install()
      await shop.signIn()
      await page.clock.pauseAt(Date.now() + 60_000)
      await shop.control('refuseDevice')
      await shop.open('gerenxinxi')
      // The clock still stands, so a notice that waited for a timer would not appear here.
      await expect(page.getByText('设备授权认证失败！')).toBeVisible()
      await page.clock.resume()
      // Unlike a page's own alerts it stays when the page is left.
      await shop.open('nowhere')
      await page.getByText('确定', { exact: true }).click()
      await expect(page.getByPlaceholder('请输入密码')).toBeVisible()
      expect((await storedKeys(page)).filter(key => sessionKeys.includes(key))).toEqual([])
    })
  })
}

test.describe('on a phone', () => {
  test.use({ device: 'phone' })

  test('the device is known after the privacy agreement, the host keeps the sign-in', async ({ shop, page }) => {
    const serials: string[] = []
    page.on('request', request => {
      // Playwright gives header names in lower case. The listener is set before the first page
      // load, so it hears the earliest calls too.
      if (request.url().includes('/demo/erp/')) serials.push(request.headers().clientdevicesn)
    })
    await page.goto('/')
    // Refusing at first does not close the form. The question returns when the sign-in button is
    // pressed, and must then be agreed to.
    await page.getByText('暂不同意').click()
    await page.getByPlaceholder('请输入手机号').fill('138 0000 0001')
    await page.getByPlaceholder('请输入密码').fill('demo1234')
    await page.getByRole('button', { name: '登录', exact: true }).click()
    await page.getByRole('button', { name: '同意', exact: true }).click()
    await expect(page).toHaveURL(/#\/index/)
    // The set holds each different serial once. A single call without the serial, for example one
    // sent before the agreement, would add undefined and fail the comparison.
    expect(new Set(serials)).toEqual(new Set(['demo-phone']))

    const pagesSeen = async () => {
      const events = (await shop.ledger()).sent.map(({ body }) => body)
      return events.filter(event => event.category === 'p_user_pageview').map(event => event.contentUrl)
    }
    await expect.poll(pagesSeen).toEqual(['login', 'index'])

    // The next start of the shop signs in by itself.
    const signedIn = page.waitForResponse(/Erp\/Login$/)
    // A changed query loads the document anew, while a change behind the # alone would keep the
    // running page.
    await page.goto('/?again')
    await signedIn
    await expect(page).toHaveURL(/#\/index/)

    // Even when the automatic sign-in is lost on its way, the start still ends on the home page.
    await shop.control('fault', { path: 'Erp/Login', kind: 'lose' })
    await page.goto('/?lost')
    await expect(page).toHaveURL(/#\/index/)
  })

  test('an upgrade is offered to the host once, and its result reported', async ({ shop, page }) => {
    await shop.control('offerVersion', { version: '1.1.0' })
    await shop.signIn()
    const asked = async () => (await shop.hostCalls()).filter(call => call.operation === 'chkPatch')
    await expect.poll(asked).toEqual([{ operation: 'chkPatch', values: ['1.1.0'] }])
    await shop.open('gerenxinxi')
    await expect(page.getByText('王春生')).toBeVisible()
    // Plays the host, which reports the outcome of the upgrade through this function.
    await page.evaluate(() => window.addPatchResult?.('success'))
    const results = async () => (await shop.ledger()).sent.filter(({ to }) => to === 'versions')
    await expect.poll(results).toMatchObject([{ body: { Result: 'success', Version: '1.0.0' } }])
    // Counted at the end, after another page was opened and the result reported, since either
    // could have caused a second offer.
    expect(await asked()).toHaveLength(1)
  })

  test('a new WeChat account is bound by the first sign-in, and signs in by itself from then on', async ({
    shop,
    page,
  }) => {
    // Plays the host answering with a WeChat account. The same account is used before and after
    // binding, so only the binding can explain the different outcome.
    const answerWeChat = () => page.evaluate(() => window.getOpenId?.('wechat-7'))
    await page.goto('/')
    await page.getByRole('button', { name: '同意', exact: true }).click()
    await answerWeChat()
    await expect(page.getByText('登录后自动绑定')).toBeVisible()
    await page.getByPlaceholder('请输入手机号').fill('13800000001')
    await page.getByPlaceholder('请输入密码').fill('demo1234')
    const bound = page.waitForResponse(/BindWeChat$/)
    await page.getByRole('button', { name: '登录', exact: true }).click()
    // The session may expire only after the binding has been answered. Otherwise the account might
    // still be unknown when it is used again.
    await bound

    await shop.control('expire')
    await shop.open('gerenxinxi')
    await page.getByText('确定', { exact: true }).click()
    await expect(page.getByPlaceholder('请输入密码')).toBeVisible()
    await answerWeChat()
    await expect(page).toHaveURL(/#\/index/)
  })

  test('a link from another app signs in, and asks before it signs somebody out', async ({ shop, page }) => {
    const follow = (phone: string) =>
      page.evaluate(
        link => void window.smsLogin?.(link),
        `tobrixerp://tobrix/login?userName=${phone}&password=demo1234`,
      )
    await page.goto('/')
    // The link arrives before the privacy agreement, and must still sign in once that is given.
    await follow('13800000001')
    await page.getByRole('button', { name: '同意', exact: true }).click()
    await expect(page.getByRole('heading', { name: '春生农资店' })).toBeVisible()

    await shop.control('expire')
    await shop.open('gerenxinxi')
    await told(page, '您的登录已过期')
    await follow('13800000003')
    await answerDialog(page, '改用 13800000003 登录')
    await expect(page.getByRole('heading', { name: '春生农资店河东分店' })).toBeVisible()
    // The notice was about the session before.
    await answerDialog(page, '您的登录已过期')
    // Answering the old notice must not end the new session, so a page that needs one has to open
    // for the new user.
    await shop.open('gerenxinxi')
    await expect(page.getByText('赵国平')).toBeVisible()
  })

  test('a link that starts the shop comes before the sign-in that the host keeps', async ({ shop, page }) => {
    await shop.signIn()
    const held: Route[] = []
    // Only the first sign-in is held, the one the shop starts by itself. The one that follows from
    // the link passes freely.
    await page.route('**/Erp/Login', route => void held.push(route), { times: 1 })
    await page.goto('/')
    await expect.poll(() => held.length).toBe(1)
    await page.evaluate(() => void window.smsLogin?.('tobrixerp://tobrix/login?userName=13800000003&password=demo1234'))
    await expect(page.getByText('改用 13800000003 登录')).toBeVisible()
    const answered = page.waitForEvent('requestfinished', request => request === held[0].request())
    await held[0].continue()
    // The held sign-in is answered before the question is confirmed, so the page already has a
    // result for the first user when the link's user is chosen. The branch must appear all the
    // same.
    await answered
    await page.getByRole('button', { name: '确定', exact: true }).click()
    await expect(page.getByRole('heading', { name: '春生农资店河东分店' })).toBeVisible()
  })

  test('a tapped push message opens its page once, and nothing but pages and sites', async ({ shop, page }) => {
    await shop.signIn()
    const push = (messageId: string, type: string, url: string, action = 'click') =>
      page.evaluate(event => window.onNativePush?.(event), {
        type: 'message',
        vendor: 'demo',
        messageId,
        action,
        message: { type, url },
      })
    await push('1', '1', 'gerenxinxi', 'arrived')
    await expect(page).toHaveURL(/#\/index/)
    // The message has arrived before under the same id, but arriving does not count as opening, so
    // the first tap works. The second tap below, again with id 1, does nothing.
    await push('1', '1', 'gerenxinxi')
    await expect(page.getByText('王春生')).toBeVisible()
    await page.goBack()
    await push('1', '1', 'gerenxinxi')
    // The type claims a page of the shop, but the address is a script, so nothing may open.
    await push('2', '1', 'javascript:alert(1)')
    await push('3', '3', 'https://example.com/news')
    await push('4', '2', 'https://example.com/download')
    await expect(page).toHaveURL(/#\/index/)
    const opened = async () => (await shop.hostCalls()).filter(call => /^open(WebView|Browser)$/.test(call.operation))
    // Two web addresses in the order of the taps, and nothing else, may have reached the host. The
    // script address would show up here if it had been passed on.
    await expect
      .poll(async () => (await opened()).map(call => call.values[0]))
      .toEqual(['https://example.com/news', 'https://example.com/download'])

    // One that starts the shop opens behind the sign-in that the host keeps.
    await shop.control('expire')
    // The delay makes sure that the message is tapped while the sign-in is still under way.
    await shop.control('fault', { path: 'Erp/Login', kind: 'delay', milliseconds: 500 })
    await page.goto('/?again')
    await push('5', '1', 'gerenxinxi')
    await expect(page.getByText('王春生')).toBeVisible()
  })

  test('a new phone and password sign in from then on', async ({ shop, page }) => {
    await shop.signIn('clerk')
    await shop.open('xiugaishouji')
    await page.getByPlaceholder('请输入新手机号').fill('13700000009')
    await page.getByRole('button', { name: '获取验证码' }).click()
    await expect(page.getByText('秒后点击')).toBeVisible()
    await page.getByLabel('验证码').fill('1234')
    await page.getByPlaceholder('请输入登录密码').fill('demo1234')
    await page.getByRole('button', { name: '保存' }).click()
    await told(page, '手机号已修改')
    // The sign-in that is kept for the next start must hold the new number, as the old one would
    // no longer fit.
    expect(await page.evaluate(() => window.VideZu?.GetLogin?.())).toContain('13700000009')
  })
})

test('the theme that the device keeps colours the shop, and an unknown one is the default', async ({ shop, page }) => {
  await shop.signIn()
  for (const [defaultTheme, colour] of [
    ['kjl', 'rgb(27, 98, 201)'],
    ['other', 'rgb(23, 128, 61)'],
  ]) {
    await shop.store({ defaultTheme })
    // The query differs for each theme, so the second round is a new address and not the page
    // already open. The second theme is unknown and must give the default colour.
    await shop.open(`xiugaimima?visit=${defaultTheme}`)
    await expect(page.locator('.adm-button-primary').first()).toHaveCSS('background-color', colour)
  }
})
