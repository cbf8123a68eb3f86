/** A hurried finger, and a hurried enter key: the second press does nothing to what the first has brought up. */
import { setTimeout as pause } from 'node:timers/promises'
import type { Locator, Page } from '@playwright/test'
import { answers, noReminders } from '../home/answers'
import { button, drag, findGoods, payInCash, plus, press, row, submitOrder, told } from '../screen'
import { expect, type Shop, test } from '../shop'

const goods = '草甘膦水剂'
const lines = [{ goodsId: '1000', count: 2, price: 14 }]
type Spot = { x: number; y: number }

/**
 * A finger that taps again at once. A busy machine is too slow for that, so on the page no time passes between its taps
 * but what the scenario says: a tap of half a second later comes just then.
 */
async function hurriedFinger(page: Page) {
  const screen = await page.context().newCDPSession(page)
  const goesBy = (playbackRate: number) => screen.send('Animation.setPlaybackRate', { playbackRate })
  await screen.send('Animation.enable')
  // A rate of 0 stops the animations of the page, but not its timers or requests, so answers still
  // arrive while the finger hurries.
  await goesBy(0)
  return {
    /** Time passes again. */
    rests: () => goesBy(1),
    // A touch ends with an empty list of points, since no finger is left on the screen.
    async tap(spot: Spot) {
      await screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [spot] })
      await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    },
    waits: (milliseconds: number) =>
      page.evaluate(milliseconds => {
        // Moves the stopped animations on by hand. A currentTime of null counts as 0, so
        // waits(300) called twice brings an animation that had not begun to 600.
        for (const animation of document.getAnimations())
          animation.currentTime = Number(animation.currentTime) + milliseconds
      }, milliseconds),
  }
}

async function middleOf(control: Locator): Promise<Spot> {
  // A trial click scrolls the control into view and waits until it is still, enabled and
  // uncovered, but does not press it. Without that the box could be measured in mid-movement.
  await control.click({ trial: true })
  const { x, y, width, height } = (await control.boundingBox())!
  return { x: x + width / 2, y: y + height / 2 }
}

/**
 * The listener sits on the element that is there now, so this is called once the control has come
 * up and before the tap that must not reach it.
 */
const failIfTapped = (control: Locator) =>
  control.evaluate(element => element.addEventListener('click', () => console.error('the second tap was taken')))

/** Brings a control under the finger wherever today's layout has it, since tomorrow's may. */
const moveTo = (control: Locator, spot: Spot) =>
  control.evaluate((element: HTMLElement, spot) => {
    // The element is fixed first and measured after that, since leaving the flow can shift it.
    // With x at 10, a width of 100 and a spot at 180 it moves by 180 - 10 - 50 = 120 pixels, which
    // puts its middle under the finger.
    element.style.position = 'fixed'
    element.style.zIndex = '900'
    const { x, y, width, height } = element.getBoundingClientRect()
    element.style.transform = `translate(${spot.x - x - width / 2}px, ${spot.y - y - height / 2}px)`
  }, spot)

/**
 * The part of the ledger that a test compares before and after its taps: any new document or
 * changed batch shows as a difference.
 */
async function books(shop: Shop) {
  const { documents, batches } = await shop.ledger()
  return { documents, batches }
}

async function toSuppliers({ page }: Shop) {
  await findGoods(page, '尿素')
  await plus(page, '尿素').click()
  await press(page, '下一步')
}

async function fillTransfer({ page }: Shop) {
  const line = row(page, goods).or(page.getByRole('row').filter({ hasText: goods }))
  // In the counter's table the actions are in sight.
  if (page.viewportSize()!.width < 1000) await line.getByRole('button', { name: '更多操作' }).click()
  // The entry is looked for in the line and in a dialog, because the narrow layout opens a menu
  // first and the wide one shows it in the row.
  await line.or(page.getByRole('dialog')).getByText('转仓', { exact: true }).click()
  await page.getByLabel('转入仓库：').selectOption('冷藏间 库存：0瓶')
  await page.getByLabel('转仓数量：').fill('2')
}

/**
 * Leaves a transfer filled in for the second time, after the first one failed without an answer
 * and the page was loaded anew. The next press of 确定 therefore meets the question whether to send
 * it again.
 */
async function repeatLostTransfer(shop: Shop) {
  await shop.open('huopinkucun')
  // Only the first request is cut off; a later one would go through and change the ledger.
  await shop.page.route('**/ConvertScale', request => request.abort(), { times: 1 })
  await fillTransfer(shop)
  await press(shop.page, '确定')
  await told(shop.page, '可能已经成功')
  await shop.page.reload()
  await fillTransfer(shop)
}

async function toTerminal(shop: Shop) {
  const { page } = shop
  await shop.open('xiaoshou_lingshou_xzhp')
  await findGoods(page, '劳保手套')
  await plus(page, '劳保手套').click()
  await press(page, '下一步')
  await page.getByText('[匿名]', { exact: true }).click()
  await expect(page.getByRole('radio', { name: '在线收款' })).toBeChecked()
  await payInCash(page)
  await submitOrder(page)
}

/**
 * One double tap: walk stops short of the tap and returns the control, so that the test can
 * measure it and note the ledger first.
 */
interface Case {
  /** Walks up to the control that is tapped twice. */
  walk(shop: Shop): Promise<Locator>
  /** The button that the first tap brings up. */
  comes: string
  device?: Shop['device']
  width?: number
}

const cases: Record<string, Case> = {
  "a supplier's row books no purchase": {
    async walk(shop) {
      await shop.open('jinhuo_wyjh_xzhp')
      await toSuppliers(shop)
      return shop.page.getByText('浙北农资批发部')
    },
    comes: '生成进货单',
  },
  "a line's dialog books no purchase": {
    async walk(shop) {
      await shop.open('jinhuo_wyjh_xzhp')
      await toSuppliers(shop)
      await shop.page.getByText('浙北农资批发部').click()
      await told(shop.page, '门店仓【默认】')
      await row(shop.page, '尿素').getByText('尿素').click()
      return button(shop.page, '是')
    },
    comes: '生成进货单',
  },
  'the next step books no return': {
    async walk(shop) {
      // The sale is made behind the page, so the case starts from a finished document and needs no
      // walk through the sales form.
      const { id } = await shop.control('sell', { lines })
      await shop.open(`xiaoshou_xiaoshoudanju_xq?id=${id}`)
      await press(shop.page, '零散退货')
      await plus(shop.page, goods).click()
      return button(shop.page, '下一步')
    },
    comes: '生成退货单',
  },
  'a cancellation is not confirmed': {
    async walk(shop) {
      const { id } = await shop.control('sell', { lines })
      await shop.open(`xiaoshou_xiaoshoudanju_xq?id=${id}`)
      return button(shop.page, '撤销订单')
    },
    comes: '确定',
  },
  'a look at the terminal does not say that it was paid': {
    async walk(shop) {
      await toTerminal(shop)
      return button(shop.page, '终端已退出，核对结果')
    },
    comes: '已收款',
    device: 'paymentTerminal',
  },
  'a transfer in doubt is not sent again': {
    async walk(shop) {
      await repeatLostTransfer(shop)
      return button(shop.page, '确定')
    },
    comes: '仍要提交',
    width: 1366,
  },
}

// A case that names no device or width runs with none, on a screen 360 wide.
for (const [name, { walk, comes, device = 'none', width = 360 }] of Object.entries(cases)) {
  // A describe block of its own keeps the device and viewport of one case from reaching the
  // others.
  test.describe(() => {
    test.use({ device, viewport: { width, height: 740 } })
    test(`tapped twice, ${name}`, async ({ shop, page }) => {
      await shop.signIn()
      // Measured before the finger stops the animations: the trial click waits for the control to
      // come to rest.
      const spot = await middleOf(await walk(shop))
      // Noted before the first tap, so that a booking made by either tap would show.
      const before = await books(shop)
      const { tap } = await hurriedFinger(page)
      await tap(spot)
      const next = button(page, comes)
      // The button must be up and enabled before the next taps, or they would prove nothing about
      // it.
      await expect(next).toBeEnabled()
      await failIfTapped(next)
      // The dialogs' own boxes cut off what is moved out of them.
      await page.addStyleTag({ content: '.panel { overflow: visible !important }' })
      await moveTo(next, spot)
      // A real finger does not hit the same point twice: from 180 these taps land on 184 and 177,
      // still within the button.
      for (const wander of [4, -3]) await tap({ x: spot.x + wander, y: spot.y })
      await expect(next).toBeVisible()
      expect(await books(shop)).toEqual(before)
    })
  })
}

/** Holds an answer or a page's own file back, as a slow line does. */
const delay = (page: Page, url: string) =>
  page.route(url, async route => {
    await pause(900)
    // Falling back hands the request to a route that was set earlier, such as the made-up answers
    // of deliver; continuing would send it straight to the network.
    await route.fallback()
  })

/**
 * Like Case, but the button comes only when a held answer or script arrives, so the second tap is
 * timed from its coming and not from the first tap.
 */
interface LateCase {
  walk(shop: Shop): Promise<Locator>
  /** What holds the button back. */
  slow: string
  comes: string
  /**
   * Set where a plain row comes up instead of a button, so that it is found by its exact text.
   */
  isRow?: boolean
  /** When the second tap follows, after the button has come. */
  after?: number
}

/**
 * Plays a delivery that belongs to whoever is signed in. The state is kept between requests: one
 * with a status sets it, one without reads back the last, starting from 10.
 */
async function deliver(shop: Shop) {
  const { page } = shop
  const deliveryUserId = await shop.stored('userId')
  let orderState = 10
  await page.route('**/DeliveryOrder/**', route => {
    const status = new URL(route.request().url()).searchParams.get('status')
    // A missing status is null and keeps the state as it is.
    orderState = Number(status ?? orderState)
    return route.fulfill({ json: { code: 1, data: { id: 'd-1', orderState, deliveryUserId } } })
  })
  await shop.open('shoppingDocumentsDetail?id=d-1&isBtnShow=true')
  return button(page, '配送')
}

const lateCases: Record<string, LateCase> = {
  'the page behind a supplier books no purchase': {
    walk: cases["a supplier's row books no purchase"].walk,
    slow: '**/jinhuo_wyjh-*.js',
    comes: '生成进货单',
  },
  'the page behind a supplier books no return': {
    async walk(shop) {
      await shop.open('jinhuo_wyth_xzgys')
      return shop.page.getByText('浙北农资批发部')
    },
    slow: '**/jinhuo_wyth-*.js',
    comes: '生成退货单',
  },
  'a cancellation is not confirmed': {
    walk: cases['a cancellation is not confirmed'].walk,
    slow: '**/GetServerTime',
    comes: '确定',
  },
  'the next step chooses no buyer': {
    async walk(shop) {
      await shop.open('xiaoshou_lingshou_xzhp')
      await plus(shop.page, goods).click()
      return button(shop.page, '下一步')
    },
    slow: '**/GetSaleMemberList',
    comes: '陈大山',
    isRow: true,
  },
  'a courier has delivered nothing': { walk: deliver, slow: '**/QueryDeliveryOrdeById*', comes: '送达', after: 700 },
}

for (const [name, { walk, slow, comes, isRow, after = 400 }] of Object.entries(lateCases)) {
  test(`tapped again as the answer comes late, ${name}`, async ({ shop, page }) => {
    await shop.signIn()
    const spot = await middleOf(await walk(shop))
    const before = await books(shop)
    // Set only after the walk, so that the way to the control is not slowed, just what its tap
    // asks for.
    await delay(page, slow)
    const { tap, waits } = await hurriedFinger(page)
    await tap(spot)
    const next = isRow ? page.getByText(comes, { exact: true }) : button(page, comes)
    // This waits until the late button is attached, then marks and moves it. As the animations
    // stand still, the time given to waits counts from its coming, however slow the machine is.
    await failIfTapped(next)
    await moveTo(next, spot)
    await waits(after)
    await tap(spot)
    await expect(next).toBeVisible()
    expect(await books(shop)).toEqual(before)
  })
}

test.describe(() => {
  test.use({ device: 'desktopTerminal' })
  test('a receipt is printed once for a double tap, and again for the next', async ({ shop, page }) => {
    const { id } = await shop.control('sell', { lines })
    await shop.signIn()
    await shop.open(`xiaoshou_xiaoshoudanju_xq?id=${id}`)
    const spot = await middleOf(button(page, '打印'))
    const { tap, waits } = await hurriedFinger(page)
    await tap(spot)
    await expect.poll(() => shop.printed()).toHaveLength(1)
    // No time has passed since the first tap, so this one must not print. The one after 600
    // milliseconds must, which makes two receipts out of three taps.
    await tap(spot)
    await waits(600)
    await tap(spot)
    await expect.poll(() => shop.printed()).toHaveLength(2)
  })
})

test('whoever answers a question before it could be read gets through by tapping on', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('wode')
  const spot = await middleOf(page.getByText('退出登录'))
  const { tap, waits } = await hurriedFinger(page)
  await tap(spot)
  await moveTo(button(page, '确定'), spot)
  // Taps come at 0 and 300 milliseconds and leave the question open; the one after the loop comes
  // at 600 and answers it. An ignored tap must therefore not start the wait anew.
  for (const _ of [300, 600]) {
    await tap(spot)
    await waits(300)
  }
  await expect(page).toHaveURL(/wode$/)
  await tap(spot)
  await expect(page).toHaveURL(/login$/)
})

test('a tap that was meant for the page does not answer a reminder that comes up under it', async ({ shop, page }) => {
  await noReminders(shop)
  await shop.signIn()
  // The warning is switched on only after signing in, and time is stopped before the index page
  // opens, so the reminder comes up with its animations standing still.
  await answers(shop, 'GoodsStock/EarlyWarning', { data: true })
  await shop.open('allMenu')
  const { tap, rests } = await hurriedFinger(page)
  await shop.open('index')
  const { x, y } = (await button(page, '不再提示').boundingBox())!
  // Twenty pixels in from the corner lies on the button itself, so the tap would answer the
  // reminder if it were taken.
  await tap({ x: x + 20, y: y + 20 })
  await rests()
  // The reminder can still be closed by hand, which shows that the early tap did not answer it.
  await press(page, '关闭')
  await expect(page.getByRole('button', { name: /库存预警/ })).toBeVisible()
})

test('a role that was saved twice over says nothing of the next one', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xitongshezhi_jiaoseguanli')
  await button(page, '编辑').last().click()
  const spot = await middleOf(button(page, '保存并新增'))
  const { tap } = await hurriedFinger(page)
  await tap(spot)
  await told(page, '新增角色')
  // Once 新增角色 is told, the same button belongs to the next, empty role. It keeps its place, so
  // nothing has to be moved under the finger.
  await failIfTapped(button(page, '保存并新增'))
  await tap(spot)
})

test("a dialog's save that got lost is not sent again by the second tap, and is by the next", async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('ziliao_huiyuanguanli_xq?id=m-1')
  await press(page, '赊销额度')
  await page.getByRole('textbox', { name: '赊销额度' }).fill('100')
  const spot = await middleOf(button(page, '保存'))
  // The fault is set before the first tap, so that this save is the one that gets lost.
  await shop.control('fault', { path: 'SetCreditAmount', kind: 'lose' })
  const { tap, rests } = await hurriedFinger(page)
  await tap(spot)
  await told(page, '数据提交失败，请稍后重试')
  await tap(spot)
  await rests()
  await press(page, '保存')
  await told(page, '设置成功')
  // One request comes from the first tap and one from the press after the rest; a third would mean
  // that the second tap had sent too.
  expect(shop.sent('/SetCreditAmount')).toHaveLength(2)
})

test('a stepper takes every tap, but a row that moves up and a diagnosis are not removed too', async ({
  shop,
  page,
}) => {
  // The spot is measured once, so when a row goes away the next one moves under the finger. Each
  // result is awaited before the next tap, and time runs again at the end for the steps that
  // follow.
  async function tapThrice(control: Locator, afterEach: (count: number) => Promise<unknown>) {
    const spot = await middleOf(control)
    const { tap, rests } = await hurriedFinger(page)
    for (const count of [1, 2, 3]) {
      await tap(spot)
      await afterEach(count)
    }
    await rests()
  }
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  await tapThrice(plus(page, goods), count => expect(row(page, goods).locator('output')).toHaveText(`${count}`))

  await shop.open('prescriptionAdd')
  for (let more = 0; more < 3; more++) await press(page, '添加诊断')
  // Three diagnoses are added to the one that is there. The first tap leaves three of the four,
  // and the count must stay at three after the other two.
  await tapThrice(button(page, /^删除诊断/), () => expect(page.getByRole('tab')).toHaveCount(3))

  const names = ['甲', '乙', '丙']
  await page.route('**/MyCollectFormulaList*', route => {
    const data = names.map(name => ({ formula: { id: name, formulaName: `配方${name}` } }))
    return route.fulfill({ json: { code: 1, data } })
  })
  await page.route('**/Formula/Delete*', route => {
    // Each deletion shortens the list that the server gives next. After one, 乙 and 丙 remain; a
    // second would leave a single button and fail the count.
    names.shift()
    return route.fulfill({ json: { code: 1 } })
  })
  await shop.open('recipe')
  await page.getByRole('tab', { name: '我的收藏' }).click()
  await tapThrice(button(page, '取消收藏').first(), () => expect(button(page, '取消收藏')).toHaveCount(2))
  expect(shop.sent('/Formula/Delete')).toHaveLength(1)
})

test('a thumb draws the list that its tap has just brought up, and taps through what is told', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  await shop.open('allMenu')
  const [tile, spot] = [button(page, '零售开单').first(), { x: 180, y: 400 }]
  await tile.click({ trial: true })
  // Puts the tile where the goods list will be, so that the finger is already over the list when
  // it opens.
  await moveTo(tile, spot)
  const { tap } = await hurriedFinger(page)
  await tap(spot)
  await expect(row(page, goods)).toBeVisible()
  const list = page.locator('.picker-goods')
  // The drag is repeated until the list has moved by more than 50 pixels, as a first one may come
  // before the list can scroll.
  await expect(async () => {
    await drag(page, spot, { x: 0, y: -200 })
    expect(await list.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(50)
  }).toPass()

  const more = plus(page, goods)
  await more.scrollIntoViewIfNeeded()
  await button(page, /^查看购物车/).click()
  const toast = page.locator('.adm-toast-main')
  const { x, y, width, height } = (await toast.boundingBox())!
  const middle = { x: x + width / 2, y: y + height / 2 }
  // The plus button is laid under the middle of the message; a count of 1 then shows that the tap
  // went through it.
  await moveTo(more, middle)
  await tap(middle)
  await expect(row(page, goods).locator('output')).toHaveText('1')
})

test('a held or repeated enter key answers no question that it brought up', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xitongshezhi_jiaoseguanli')
  // Keys are sent over the protocol because it lets a press carry its own time and be marked as a
  // repeat, which the ordinary keyboard calls do not offer.
  const keys = await page.context().newCDPSession(page)
  await button(page, '删除').last().focus()
  await pause(500)
  // The protocol counts in seconds, so later presses are given as seconds after this moment,
  // whatever the machine's speed.
  const start = Date.now() / 1000
  async function enter(after: number, autoRepeat = false) {
    const key = { key: 'Enter', text: '\r', windowsVirtualKeyCode: 13, timestamp: start + after }
    await keys.send('Input.dispatchKeyEvent', { type: 'keyDown', autoRepeat, ...key })
  }
  await enter(0)
  const question = page.getByText('确认删除该条记录')
  await expect(question).toBeVisible()
  // A held key at 0.7, then fresh presses at 1 and 1.4: each follows the one before by less than
  // half a second, and none may answer.
  await enter(0.7, true)
  await enter(1)
  await enter(1.4)
  await button(page, '确认').click({ trial: true })
  await pause(500)
  // At least 0.6 seconds after the press at 1.4, and not earlier than the real time: if 3.2
  // seconds have gone by, the key carries 3.2.
  await enter(Math.max(2, Date.now() / 1000 - start))
  await expect(question).toBeHidden()
})

test('the tab key reaches nothing beneath the panel or question on top', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xitongshezhi_dianyuanguanli')
  await press(page, '权限分配')
  const [role, save] = [page.getByLabel('选择角色'), button(page, '保存')]
  await expect(role).toBeVisible()
  // The focus carries over from step to step, so the order counts. One Tab from the save button
  // leads back to the role, and Shift+Tab from the role leads to the save button: the panel is a
  // closed ring.
  for (const [keys, reached] of [
    [['Tab'], role],
    [['Tab', 'Tab'], save],
    [['Tab'], role],
    [['Shift+Tab'], save],
  ] as const) {
    for (const key of keys) await page.keyboard.press(key)
    await expect(reached).toBeFocused()
  }
})

test.describe(() => {
  test.use({ device: 'paymentTerminal' })
  for (const [answer, walk] of Object.entries({
    仍要提交: (shop: Shop) => repeatLostTransfer(shop).then(() => press(shop.page, '确定')),
    已收款: (shop: Shop) => toTerminal(shop).then(() => press(shop.page, '终端已退出，核对结果')),
  })) {
    test(`the enter key never answers "${answer}"`, async ({ shop, page }) => {
      await shop.signIn()
      await walk(shop)
      await button(page, answer).click({ trial: true })
      // This key goes to whatever has the focus; the press further down focuses the button itself
      // first. The pauses leave time for a wrong answer to show, since the button is still visible
      // at the start.
      await page.keyboard.press('Enter')
      await pause(500)
      await button(page, answer).press('Enter')
      await pause(500)
      await expect(button(page, answer)).toBeVisible()
    })
  }
})
