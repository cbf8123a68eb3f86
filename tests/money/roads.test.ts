/** The shop's flows that take money, against the demo ERP: whichever request fails, it is taken once and booked once. */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { payNow } from '../../demo/control/payers'
import { paymentCodes } from '../../demo/ledger/codes'
import { openCollection } from '../../demo/ledger/collections'
import { type Fault, takeFault } from '../../demo/ledger/faults'
import { SCORE_GOODS } from '../../demo/ledger/storeScore'
import type { World } from '../../demo/ledger/world'
import { Refusal } from '../../demo/refuse'
import { answer } from '../../demo/services/erp'
import { createWorld } from '../../demo/world'
import { beginVisit } from '../../src/core/navigation/visit'
import { askState, chargesFor, openCollectionMoney } from '../../src/money/collection/charges'
import { createCollector } from '../../src/money/collection/collector'
import { createRecharge, type ShownOrder } from '../../src/money/score/recharge'
import type { OrderFacts } from '../../src/money/score/rechargeOrder'

/** What the clerk was told, and the questions that stand open. */
const screen = vi.hoisted(() => ({ told: [] as string[], open: new Map<string, (answer: unknown) => void>() }))

// Dialogs become data: messages are kept in the order told, and a question stays open under its
// own text until `reply` answers it.
vi.mock('../../src/core/tell', () => {
  const tell = (text: string) => void screen.told.push(text)
  const ask = (text: string, { until }: { until?: AbortSignal } = {}) =>
    new Promise(resolve => {
      screen.open.set(text, resolve)
      // A question called off is only removed. Its promise is never settled, so code that awaits
      // it without watching the signal would stay there.
      until?.addEventListener('abort', () => screen.open.delete(text))
    })
  const loading = (work: unknown) => work
  return { lostMsg: '没有回音', toast: tell, alert: tell, success: tell, confirm: ask, choose: ask, loading }
})
vi.mock('../../src/core/host/host', () => ({ host: () => ({}), scan() {} }))
vi.mock('../../src/core/session', () => ({}))
vi.mock('../../src/core/input/keyboard', () => ({ layOver: () => () => {} }))
vi.mock('../../src/core/navigation/address', () => ({ formOnScreen: () => '', isOpenedInSession: () => true }))
vi.mock('../../src/core/host/device', () => ({ clientHeaders: () => ({}) }))

let world: World
let asked: string[]

/**
 * Takes the place of `fetch` and hands the request to the demo ERP in this process. Where a fault
 * strikes decides what it means: lose stops before the ERP acts, loseAnswer after it has acted,
 * and refuse answers without asking it.
 */
async function serve(address: string, { body }: { body: string }) {
  const { pathname, searchParams: query } = new URL(address, 'http://demo')
  const path = pathname.replace('/demo/erp', '')
  // Noted before any fault, so `times` counts lost requests too.
  asked.push(path)
  const fault = takeFault(world, path)
  // `fetch` rejects with a TypeError when the network fails, so the code under test sees the error
  // it would meet in a browser.
  if (fault?.kind === 'lose') throw new TypeError('lost')
  let text = JSON.stringify({ code: 0, msg: '拒绝' })
  const call = { world, method: 'POST', path, query, headers: { authorization: 'own' }, body: Buffer.from(body) }
  try {
    if (fault?.kind !== 'refuse') text = String((await answer(call)).body)
  } catch (reason) {
    // Only a refusal by the ERP becomes an answer; any other error is a defect and must fail the
    // test.
    if (!(reason instanceof Refusal)) throw reason
  }
  if (fault?.kind === 'loseAnswer') throw new TypeError('lost')
  // The answer was worked out before the wait, so it tells the state at the time of asking, even
  // if that has changed since.
  if (fault?.kind === 'delay') await new Promise(resolve => setTimeout(resolve, fault.milliseconds))
  return { ok: true, status: 200, text: async () => text }
}

beforeEach(() => {
  vi.useFakeTimers()
  world = createWorld()
  world.sessions.set('own', world.users[0])
  asked = []
  screen.told = []
  // Stands for the browser's storage. It outlives every page opened within a test, which is how a
  // reload is imitated, and starts empty for the next test.
  const kept = new Map<string, string>()
  vi.stubGlobal('fetch', serve)
  vi.stubGlobal('localStorage', {
    getItem: (name: string) => kept.get(name) ?? null,
    setItem: (name: string, text: string) => kept.set(name, text),
    removeItem: (name: string) => kept.delete(name),
  })
})
afterEach(() => void vi.useRealTimers())

/**
 * The async form also lets promises run between timers, so zero seconds is enough to finish work
 * that is already due.
 */
const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000)
const times = (action: string) => asked.filter(path => path.endsWith(action)).length

/** Answers the open question that holds these words; false when there is none. */
async function reply(words: string, given: unknown = true) {
  await seconds(0)
  const [text, resolve] = [...screen.open].find(([text]) => text.includes(words)) ?? []
  // Removed before it is answered, since the answer may open a question with the same words, which
  // must stay.
  screen.open.delete(text ?? '')
  resolve?.(given)
  await seconds(0)
  return resolve !== undefined
}

const kinds = ['lose', 'loseAnswer', 'refuse'] as const
const everyFault = (...paths: string[]): Fault[] => paths.flatMap(path => kinds.map(kind => ({ path, kind })))

describe.each([
  {
    url: '/Api/StoreInCome/Add' as const,
    body: { amount: '0.29', incomeId: 'income-type-1', remark: '', incomeName: '技术服务费' },
    // A function, because the world is made anew for each test and its lists are replaced within
    // one; a list read here would be out of date.
    records: () => world.incomes,
  },
  {
    url: '/Api/CreditBill/Add' as const,
    body: { actualAmount: 0.29, billType: 5, remark: '', storeMemberId: 'm-1', storeMemberType: 1, payType: '' },
    records: () => world.accountEntries,
  },
])('a collection for $url', ({ url, body, records }) => {
  const way = { merchantId: 'm', payWay: 'w', subPayWay: 's' }

  // Stands for a visit to the page: questions of the last visit are gone, while storage and world
  // remain. Another `formId` makes it a newly filled form of the same amount.
  function openPage(formId = 'first') {
    beginVisit()
    screen.open.clear()
    const collection = createCollector(url, () => {})
    const errand = { way, wish: { money: '0.29', name: '款项', matter: 'same', formId, body }, onBooked: vi.fn() }
    async function submit() {
      // An earlier charge is settled first, and a new one begins only when that reports nothing
      // settled. The order keeps money already paid from being asked for twice.
      if (!(await collection.settleEarlier(errand))) collection.collect(errand)
    }
    async function confirms(code = paymentCodes.paid) {
      // Not awaited, since it may itself be waiting for the question answered on the next line.
      // The code is handed over only if a scan was really asked for.
      submit()
      if (await reply('店主扫码')) collection.takeCode(code)
      await seconds(0)
    }
    return { ...collection, errand, submit, confirms }
  }

  function expectOnce() {
    // Failed or open collections may remain; what counts is one paid collection of 29 fen and one
    // booking of 0.29 under the same id.
    const paid = world.collections.filter(({ state }) => state === 'paid')
    expect(paid).toMatchObject([{ fen: 29 }])
    expect(records()).toMatchObject([{ id: paid[0].id, amount: 0.29, payType: '微信' }])
  }

  const faults = everyFault('UnifiedOrderResult', 'PayOrderQueryByIdResult', url)
  // Nine faults alone and each followed by any of the nine: 9 × (1 + 9) = 90 cases.
  const pairs = faults.flatMap(first => [[first], ...faults.map(second => [first, second])])

  test('is taken and booked once, after any fault and any two', async () => {
    for (const pair of pairs) {
      Object.assign(world, {
        collections: [],
        incomes: [],
        accountEntries: [],
        faults: pair.map(fault => ({ ...fault })),
      })
      const page = openPage()
      // Two faults can spoil two tries at most, and the third has none left to meet. Each try
      // waits 126 seconds, past the two minutes after which an order that never arrived counts as
      // failed.
      for (let tries = 0; tries < 3 && page.errand.onBooked.mock.calls.length === 0; tries++) {
        await page.confirms()
        await seconds(126)
      }
      expect(page.errand.onBooked, JSON.stringify(pair)).toHaveBeenCalledOnce()
      expectOnce()
    }
  })

  test.each(everyFault(url))('that is paid outlives a reload: $kind', async fault => {
    world.faults = [fault]
    await openPage().confirms()
    await seconds(9)
    // The page comes back with another form and no new confirmation, so it has only what was
    // stored to go by. The third visit must find nothing left to book.
    openPage('second').resume()
    expect(await reply(fault.kind === 'refuse' ? '没有提交成功' : '可能已经生成', '补记这笔收款')).toBe(true)
    expectOnce()
    openPage('third').resume()
    expect(await reply('款项已收')).toBe(false)
  })

  test('that is paid after its page was left is booked by the next, whose open scanner then charges nothing', async () => {
    await openPage().confirms(paymentCodes.unanswered)
    const next = openPage('second')
    next.resume()
    next.submit()
    await reply('店主扫码')
    // The customer pays while the new page has its scanner open. The next question learns of it,
    // and the code scanned after that must be dropped; charging it would leave two paid
    // collections.
    payNow(world)
    await seconds(3)
    next.takeCode(paymentCodes.paid)
    await seconds(9)
    expectOnce()
  })

  test('that was paid unseen is booked at the next confirmation, without a scan', async () => {
    const page = openPage()
    await page.confirms(paymentCodes.unanswered)
    await reply('用户正在支付')
    await reply('店主扫码', false)
    payNow(world)
    // Confirming asks for the earlier order first, finds it paid and books it, so no scan is
    // requested.
    await page.submit()
    expectOnce()
  })

  test.each([
    [{ code: 0, data: null, dataExtend: false }, 'failed'],
    [{ code: 0, data: true, dataExtend: '微信' }, 'paid'],
    [{ code: 0, data: null, dataExtend: null }, undefined],
  ])('is read from a refusal too, and not given up for one that says nothing: %j', async (said, state) => {
    await openPage().confirms(paymentCodes.unanswered)
    await seconds(180)
    // Replaced only after the order was placed and the page's own questions have ended, so the
    // prepared answer reaches nothing but `askState`.
    vi.stubGlobal('fetch', async () => new Response(JSON.stringify(said)))
    expect(await askState(chargesFor(url)[0])).toBe(state)
  })

  test.each([
    ['while the clerk waits', false],
    ['after he has given up', true],
  ])('that reaches the service long after its request was lost is booked: %s', async (_, givesUp) => {
    world.faults = [{ path: 'UnifiedOrderResult', kind: 'lose' }]
    const page = openPage()
    await page.confirms()
    if (givesUp) await reply('用户正在支付')
    // Ninety seconds is still within the two minutes, so the order must not have been given up
    // when it turns up late under the same id.
    await seconds(90)
    const [{ id }] = chargesFor(url)
    openCollection(world, { id, storeId: world.users[0].storeId, fen: 29, code: paymentCodes.paid })
    await seconds(9)
    expectOnce()
    expect(page.errand.onBooked).toHaveBeenCalledOnce()
  })

  test('that never reaches the service has failed after two minutes', async () => {
    world.faults = [{ path: 'UnifiedOrderResult', kind: 'lose' }]
    await openPage().confirms()
    await seconds(123)
    expect([chargesFor(url), screen.told.pop()]).toEqual([[], '支付失败，请稍后再试'])
  })

  test('that is paid after its page was left is found by the home page', async () => {
    await openPage().confirms(paymentCodes.unanswered)
    beginVisit()
    expect(await openCollectionMoney()).toMatchObject([{ state: '收款结果待核对' }])
    payNow(world)
    expect(await openCollectionMoney()).toMatchObject([
      { state: '已收款，待入账', summary: expect.stringContaining('款项 ￥0.29') },
    ])
  })

  test('asks twenty times, and the last answer counts', async () => {
    await openPage().confirms(paymentCodes.unanswered)
    // Twenty questions in a minute are three seconds apart: by second 59 nineteen have been asked,
    // and only the one at second 60 can see the payment.
    await seconds(59)
    payNow(world)
    await seconds(60)
    expect(times('PayOrderQueryByIdResult')).toBe(20)
    expectOnce()
  })

  test('ends in silence after a minute, and offers no scan', async () => {
    await openPage().confirms(paymentCodes.unanswered)
    await seconds(120)
    await reply('用户正在支付')
    // After the last question no message is told, and closing the wait opens no new scan, since
    // the result of the first order is still unknown.
    expect([times('PayOrderQueryByIdResult'), screen.told, screen.open.size]).toEqual([20, [], 0])
  })

  test.each([
    ['is asked for before the new charge', 0],
    ['answers late', 5000],
  ])('that is scanned anew books the first order when that %s', async (_, milliseconds) => {
    const page = openPage()
    await page.confirms(paymentCodes.unanswered)
    world.faults = [{ path: 'PayOrderQuery', kind: 'delay', milliseconds }]
    payNow(world)
    // In the late case the question goes out at second 3 and is answered at second 8, after the
    // clerk has stopped waiting and scanned anew. In the other no question has gone out before he
    // does.
    await seconds(milliseconds ? 3 : 0)
    await reply('用户正在支付')
    page.takeCode(paymentCodes.paid)
    await seconds(70)
    expectOnce()
    expect([times('UnifiedOrderResult'), times(url), page.errand.onBooked.mock.calls.length]).toEqual([1, 1, 1])
  })

  test('charges no second code while the first order cannot be asked for', async () => {
    const page = openPage()
    await page.confirms(paymentCodes.unanswered)
    await reply('用户正在支付')
    // Without an answer about the first order it may have been paid, so the second code must wait
    // behind a question.
    world.faults = [{ path: 'PayOrderQuery', kind: 'lose' }]
    page.takeCode(paymentCodes.paid)
    expect(await reply('没有查到支付结果', '')).toBe(true)
    expect(times('UnifiedOrderResult')).toBe(1)
  })

  test('of the same amount from another form is not taken for the unbooked one unasked', async () => {
    world.faults = [{ path: url, kind: 'refuse' }]
    await openPage().confirms()
    await seconds(9)
    const next = openPage('second')
    next.submit()
    // The same amount could be the same payment or another one, and only the clerk knows. After he
    // says it is another, the old one is booked first and the new code is charged as a second
    // collection.
    await reply('是同一笔吗', '不是，另收一笔')
    await reply('没有提交成功', '补记这笔收款')
    next.takeCode(paymentCodes.paid)
    await seconds(9)
    expect(records().map(({ id }) => id)).toEqual(world.collections.map(({ id }) => id))
    expect(records()).toHaveLength(2)
  })

  test('charges only a payment code, and only one that was asked for', async () => {
    const page = openPage()
    // No scan has been asked for yet, so even a good code is ignored. The 17 and 20 digits after
    // it are no payment codes, and the one that follows is charged and fails. With that the scan
    // is over, and the last code charges nothing.
    page.takeCode(paymentCodes.paid)
    await page.confirms('1'.repeat(17))
    page.takeCode('1'.repeat(20))
    expect(times('UnifiedOrderResult')).toBe(0)
    page.takeCode(paymentCodes.failed)
    await seconds(3)
    page.takeCode(paymentCodes.paid)
    expect([times('UnifiedOrderResult'), screen.told]).toEqual([1, ['支付失败，请稍后再试']])
  })
})

describe('a recharge', () => {
  const facts: OrderFacts = {
    money: 10,
    goodsId: SCORE_GOODS,
    payWay: { payWay: 'w', subPayWay: 's' },
    device: { isCounter: true, isTerminal: false },
    sourceUrl: '',
    app: {},
  }

  // The same spies serve as the callbacks given to the recharge and as the record of what it
  // called.
  function openPage() {
    beginVisit()
    screen.open.clear()
    const page = { show: vi.fn<(order?: ShownOrder) => void>(), startOver: vi.fn(), openRecords: vi.fn() }
    return { ...page, ...createRecharge(page) }
  }

  test.each(everyFault('PayOrders/Add', 'getPayGoodsOrder'))('is paid once: $path, $kind', async fault => {
    world.faults = [fault]
    const page = openPage()
    for (let tries = 0; tries < 2 && page.openRecords.mock.calls.length === 0; tries++) {
      // The fault may make placing fail, which is expected here; the next try then follows as a
      // second tap would.
      await page.place(facts).catch(() => {})
      if (page.show.mock.lastCall?.[0]) world.scoreOrders[world.scoreOrders.length - 1].asked = 3
      await seconds(30)
    }
    expect(page.openRecords).toHaveBeenCalledOnce()
    // Ten yuan buy 1000 points, and a single change proves that a repeated order was not credited
    // as well.
    expect(world.scoreChanges).toMatchObject([{ type: 1, score: 1000 }])
  })

  test.each([
    ['paid meanwhile, it is finished', true, true, 1, undefined],
    ['given up though it was paid meanwhile, it is finished', true, false, 1, undefined],
    ['unpaid, it is renewed for every payment app', false, true, 2, '微信、支付宝或者云闪付扫码：￥10元'],
  ])('runs out after ten questions; %s', async (_, pays, renews, orders, text) => {
    const page = openPage()
    await page.place(facts)
    expect(page.show.mock.lastCall?.[0]?.text).toBe('微信扫码：￥10元')
    // Set so far down that the ten questions do not bring the demo to pay the order by itself.
    world.scoreOrders[0].asked = -99
    await seconds(60)
    expect(times('ByOrderNo')).toBe(10)
    // Paid after the last question, so nobody has noticed yet. Whether the clerk renews or gives
    // up, the order must be asked for once more before it is replaced or dropped.
    if (pays) payNow(world)
    await reply('二维码已失效', renews)
    expect([world.scoreOrders.length, page.show.mock.lastCall?.[0]?.text]).toEqual([orders, text])
    expect(page.openRecords).toHaveBeenCalledTimes(pays ? 1 : 0)
  })

  test('is no longer asked for once another amount is chosen', async () => {
    const page = openPage()
    await page.place(facts)
    await seconds(3)
    page.clear()
    await seconds(30)
    // One question had gone out by second 3; clearing must stop the rest, or an abandoned order
    // could still finish on the page.
    expect(times('ByOrderNo')).toBe(1)
  })
})
