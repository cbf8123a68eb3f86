import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type ChargeState, isPaymentCode, scanWay, waitForCharge } from './codePayment'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Plays one charge whose state follows the list, then stays pending; answers the outcome, its second and the questions asked. */
async function play(states: (ChargeState | 'lost')[], stopAfter?: number) {
  let asked = 0
  const visit = new AbortController()
  const start = Date.now()
  let outcome: string | undefined
  let second: number | undefined
  waitForCharge(async () => {
    const state = states[asked++] ?? 'pending'
    if (state === 'lost') throw new Error('no answer')
    return state
  }, visit.signal).then(end => {
    outcome = end
    second = (Date.now() - start) / 1000
  })
  if (stopAfter) setTimeout(() => visit.abort(), stopAfter * 1000)
  await vi.advanceTimersByTimeAsync(120_000)
  return { outcome, second, asked }
}

test.each([
  ['paid at the fourth question', ['pending', 'pending', 'lost', 'paid'], { outcome: 'paid', second: 12, asked: 4 }],
  ['refused by the service', ['pending', 'failed'], { outcome: 'failed', second: 6, asked: 2 }],
  ['never decided', [], { outcome: 'failed', second: 60, asked: 19 }],
] as const)('a charge %s', async (_, states, expected) => expect(await play([...states])).toEqual(expected))

test('a charge that nobody waits for any more is not asked about', async () =>
  expect(await play([], 10)).toEqual({ outcome: undefined, second: undefined, asked: 3 }))

test('a store without a way to scan codes has none', () => {
  const setup = (subPayWayStr: string) => [
    { merchantId: 'm', payList: [{ payWay: 'w', subPayList: [{ subPayWayStr, subPayWay: 's' }] }] },
  ]
  expect(scanWay(setup('ScanM'))).toEqual({ merchantId: 'm', payWay: 'w', subPayWay: 's' })
  expect(scanWay(setup('JsApi'))).toBeUndefined()
  expect(scanWay([])).toBeUndefined()
  expect(['134567890123456789', '6901234567892', '13456789012345678x'].map(isPaymentCode)).toEqual([true, false, false])
})
