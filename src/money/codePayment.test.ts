/*
 * Tests the polling of a charge, the choice of a way to collect, and the recognition of payment
 * codes. The polling runs on fake timers, so two minutes pass at once and `Date.now` follows the
 * simulated clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type ChargeState, isPaymentCode, pollCharge, scanWay } from './codePayment'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Plays one charge whose state follows the list, then stays pending; answers the outcome, its second and the questions asked. */
async function play(states: (ChargeState | 'lost')[], stopAfter?: number) {
  let asked = 0
  const visit = new AbortController()
  const start = Date.now()
  let outcome: string | undefined
  let second: number | undefined
  pollCharge(
    async () => {
      // A lost question counts as asked too, and uses up its place in the list.
      const state = states[asked++] ?? 'pending'
      if (state === 'lost') throw new Error('no answer')
      return state
    },
    19,
    visit.signal,
  ).then(end => {
    outcome = end
    second = (Date.now() - start) / 1000
  })
  if (stopAfter) setTimeout(() => visit.abort(), stopAfter * 1000)
  // Twice the minute after which polling gives up, so an outcome still undefined means that the
  // promise never settled in that time.
  await vi.advanceTimersByTimeAsync(120_000)
  return { outcome, second, asked }
}

// Questions come three seconds apart, the first after three: the fourth falls at second 12. The
// 19th falls at 57, and the poll ends at 60.
test.each([
  ['is paid at the fourth question', ['pending', 'pending', 'lost', 'paid'], { outcome: 'paid', second: 12, asked: 4 }],
  ['is refused by the service', ['pending', 'failed'], { outcome: 'failed', second: 6, asked: 2 }],
  ['that nobody decides is given up after a minute', [], { outcome: 'pending', second: 60, asked: 19 }],
] as const)('a charge %s', async (_, states, expected) => expect(await play([...states])).toEqual(expected))

// Stopped at second 10, it has asked at 3, 6 and 9.
test('a charge that nobody waits for any more is not asked about', async () =>
  expect(await play([], 10)).toEqual({ outcome: undefined, second: undefined, asked: 3 }))

test('a store collects by payment code once it may scan them', () => {
  const setup = (subPayWayStr: string) => [
    { merchantId: 'm', payList: [{ payWay: 'w', subPayList: [{ subPayWayStr, subPayWay: 's' }] }] },
  ]
  expect(scanWay(setup('ScanM'))).toEqual({ merchantId: 'm', payWay: 'w', subPayWay: 's' })
  expect(scanWay(setup('JsApi'))).toBeUndefined()
  expect(scanWay([])).toBeUndefined()
})

test.each([
  ['134567890123456789', true],
  ['6901234567892', false],
  ['13456789012345678x', false],
])('%s is a payment code: %s', (text, isCode) => expect(isPaymentCode(text)).toBe(isCode))
