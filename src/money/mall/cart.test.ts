/*
 * Pins down the cart's rules: counts are rounded and capped, totals are exact, reloaded goods
 * replace old ones, and a phone is synced only by agreement. Each case builds a cart with
 * `withCount` from one shared product and passes it on to the function under test.
 */
import { expect, test } from 'vitest'
import type { MemberRecord } from '../../members/records'
import { canAfford, exchangeOrder, totalScore, withCount, withLoaded } from './cart'

/**
 * The two specifications differ in score and stock, so reading the second one by mistake would
 * change the results below.
 */
const specificate = [
  { id: 'first', score: 0.1, quantity: 3 },
  { id: 'second', score: 9, quantity: 99 },
]
const goods = { id: 'g', goodsName: '量杯', specificate }
const member = (traits: Partial<MemberRecord>) => ({ id: 'm', ...traits }) as MemberRecord

// The line already holds 2, so these cases also show that a count replaces the old one and is not
// added to it. 1.23456 is rounded to 1.235, 3.5 is cut to the stock of 3, and 0 removes the line.
test.each([
  ['1.23456', [1.235]],
  [3.5, [3]],
  [0, []],
])('a count of %s leaves %j', (count, counts) =>
  expect(withCount([{ ...goods, saleCount: 2 }], goods, count).map(line => line.saleCount)).toEqual(counts),
)

// In plain floating point 0.1 × 3 gives 0.30000000000000004, which would fail both the total and
// the balance of exactly 0.3. The `accountScore` of 99 never helps a member whose `tobrixScore` is
// too low or null.
test('the first specification prices a line, and a balance equal to the total is enough', () => {
  const cart = withCount([], goods, 3)
  expect(totalScore(cart)).toBe(0.3)
  expect([0.3, 0.29, null].map(tobrixScore => canAfford(member({ tobrixScore, accountScore: 99 }), cart))).toEqual([
    true,
    false,
    false,
  ])
})

// A new name alone is no change, and the message still uses the name that the cart held.
test('a line takes the score and the stock that were loaded last, and says so', () => {
  const cart = withCount([], goods, 3)
  expect(withLoaded(cart, [{ ...goods, goodsName: '新量杯' }]).changes).toEqual([])
  const now = { ...goods, specificate: [{ id: 'first', score: 5, quantity: 2 }] }
  expect(withLoaded(cart, [now])).toEqual({
    cart: [{ ...now, saleCount: 2 }],
    changes: ['量杯：单个积分由 0.1 变为 5，库存只有 2 件'],
  })
  // Without a specification there is no stock to take from, so the line goes.
  expect(withLoaded(cart, [{ ...goods, specificate: [] }]).cart).toEqual([])
})

test.each([
  [true, true, true],
  [true, false, false],
  [null, true, false],
])('phones that differ: %s, agreed: %s, brought in line: %s', (isUpdateStoreMmeberPhone, syncsPhone, sent) => {
  const order = exchangeOrder([], member({ isUpdateStoreMmeberPhone }), {
    verificationCode: '1',
    remark: '',
    syncsPhone,
  })
  expect(order.isUpdateStoreMmeberPhone).toBe(sent)
})
