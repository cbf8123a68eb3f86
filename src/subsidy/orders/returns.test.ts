/*
 * Tries the money and quantities of partial returns: what may come back, what it refunds and what
 * is sent. A stored line goes through asCharged where the price paid for its grams matters, then
 * withRefunds or refundFor prices the part, and returnRequest turns yuan into fen. Refunds are
 * differences between rounded running totals, so several cases return goods in steps and compare
 * the sum with what was paid.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { lineAmount } from '../amounts'
import type { ReturnLine } from '../records'
import {
  asCharged,
  asHeldNow,
  refundFor,
  returnable,
  returnChecks,
  returnRequest,
  stillPaid,
  withRefunds,
} from './returns'

// The 50 grams left are below the usual least of 100, so the least drops to 50. In doubles 0.3 -
// 0.1 falls just short of 0.2, and withoutDust keeps that from refusing the whole rest.
test.each([
  ['克', '500', null, 99, '退货数量不能小于100克'],
  ['克', '150', 100, 50, undefined],
  ['千克', '0.3', 0.1, 0.2, undefined],
  ['千克', '3', 0, 0.05, '退货数量不能小于0.1千克'],
  ['袋', '4', 2, 3, '退货数量不能超过可退数量2袋'],
  ['袋', null, null, 99, undefined],
])('%s: of %s sold and %s returned, %s', (saleUnit, saleCount, returnCount, count, refusal) =>
  expect(complaint(returnChecks({ id: '1', saleUnit, saleCount, returnCount }), count)).toBe(refusal),
)

test('a return goes out in whole fen', () => {
  const line = { id: '1', packageUnit: '袋', specMetering: 3, convertScale: 2, active: true, returnNum: 3 }
  // The second line is loose: 10 / 3 is rounded to 3.33 a kilogram before it is multiplied by 3,
  // hence 9.99 and not 10.00.
  const selectedGoods = withRefunds([
    { ...line, saleUnit: '袋', goodsPrice: 19.99, totalAmout: 79.96 },
    { ...line, saleUnit: '千克', goodsPrice: 10 },
  ])
  expect(returnRequest({ selectedGoods }, '破损').detailEidtRequst).toMatchObject([
    { goodsPrice: 1999, totalAmout: 7996, returnAmount: 5997, returnCount: 3, returnConvertScale: 6, comm: '破损' },
    { goodsPrice: 1000, returnAmount: 999, returnUnit: '千克' },
  ])
})

test('what a colleague has taken back meanwhile is not returned once more', () => {
  const line = { id: '1', saleUnit: '袋', saleCount: '4', returnCount: 0, active: true, returnNum: 3 }
  const now = (returnCount: number) => asHeldNow([line], [{ id: '1', saleCount: '4', returnCount }])
  expect([0, 2, 4].map(count => now(count)[0])).toMatchObject([
    { active: true, returnNum: 3 },
    { active: true, returnNum: 2, returnCount: 2 },
    { active: false, returnNum: 0 },
  ])
  // A line that the order no longer lists stays as it was chosen.
  expect(asHeldNow([line], [])).toEqual([line])
})

test.each([
  ['瓶', 5, 1, 99.95, 79.96],
  // As a server leaves the amount that takes off what has come back.
  ['瓶', 5, 1, 79.96, 79.96],
  ['瓶', 5, null, 99.95, 99.95],
  // A millilitre at 0.01999, and at 0.02 where its price was rounded.
  ['毫升', 700, 200, 13.99, 9.99],
  ['毫升', 700, 200, 9.99, 9.99],
  // The return took a fen more from this line than its part cost, for the sake of the order's sum.
  ['毫升', 700, 200, 9.98, 9.99],
  ['毫升', 700, 200, 14, 10],
  ['毫升', 700, 200, 10, 10],
])(
  'what a farmer still has comes back at its price, by return and by cancellation: %s, %d less %s, now at %d',
  (saleUnit, saleCount, returnCount, totalAmout, refund) => {
    // Both ways subtract rounded sums. At 0.01999 the 700 millilitres cost 13.99 and the 200
    // returned 4.00, which leaves 9.99.
    const priced = { id: '1', packageUnit: '瓶', specMetering: 1000, goodsPrice: 19.99 }
    const line = asCharged({ ...priced, saleUnit, saleCount, returnCount, totalAmout })
    expect([refundFor(line, returnable(line)), stillPaid([line])]).toEqual([refund, refund])
  },
)

// Without a count, stillPaid takes the line's 84 as the price of a single unit, while a refund
// still goes by the price: 2 × 28.
test('a line that does not tell what was sold comes back at its price', () => {
  const line = { id: '1', packageUnit: '袋', saleUnit: '袋', goodsPrice: 28, saleCount: null, totalAmout: 84 }
  expect([refundFor(line, 2), stillPaid([line])]).toEqual([56, 84])
})

test.each([
  ['千克', 1, [0.25, 0.25, 0.25, 0.25]],
  ['千克', 0.7, [0.1, 0.2, 0.1, 0.3]],
  ['克', 1000, [150, 350, 500]],
])(
  'loose goods by the %s that come back in parts give back what was paid, and no fen more or less',
  (saleUnit, saleCount, parts) => {
    const priced = { id: '1', saleUnit, saleCount, packageUnit: '袋', specMetering: 3, goodsPrice: 10 }
    // At 10 for 3 grams the thousand would cost 3333.33, far from 3.35, so asCharged falls back to
    // 3.35 / 1000 a gram.
    const paid = saleUnit === '克' ? 3.35 : lineAmount(priced)
    let line = asCharged({ ...priced, totalAmout: paid, returnCount: 0 })
    const refunds = parts.map(count => {
      const refund = refundFor(line, count)
      line = { ...line, returnCount: Number(line.returnCount) + count }
      return refund
    })
    expect(refunds.reduce((sum, refund) => sum + refund).toFixed(2)).toBe(paid.toFixed(2))
    expect(stillPaid([line])).toBe(0)
  },
)

test('an order comes back for what was paid, at once or line by line: its sum was rounded, not its lines', () => {
  const line = { saleUnit: '克', saleCount: 500, packageUnit: '袋', specMetering: 1000, goodsPrice: 0.25 }
  // Each line costs exactly 0.125, shown as 0.13, but the order's sum is 0.25.
  const sold = ['a', 'b'].map(id => ({ ...line, id, totalAmout: 0.13, returnCount: 0, active: true, returnNum: 500 }))
  const refunds = (lines: ReturnLine[]) => withRefunds(lines).map(({ refund }) => refund)
  const [first, second] = sold
  expect(stillPaid(sold)).toBe(0.25)
  expect(refunds(sold)).toEqual([0.12, 0.13])
  // Alone, the first line gives back 0.13. Once it is back, the second gets the 0.12 that remains
  // of 0.25.
  expect(refunds([first, { ...second, active: false }])).toEqual([0.13])
  expect(refunds([{ ...asCharged({ ...first, returnCount: 500 }), active: false, returnNum: 0 }, second])).toEqual([
    0.12,
  ])
})

test('grams come back at what was paid for them, whatever they cost now', () => {
  const line = { id: '1', saleUnit: '毫升', packageUnit: '瓶', specMetering: 1000, goodsPrice: 14, saleCount: '1000' }
  // The list price would make 14.00 of the litre. The 10 paid matches 0.01 a millilitre, so half
  // of it refunds 5.00.
  const sold = { ...asCharged({ ...line, totalAmout: 10 }), active: true, returnNum: 500 }
  const [returned] = returnRequest({ selectedGoods: withRefunds([sold]) }, '').detailEidtRequst
  expect(returned).toMatchObject({ returnAmount: 500, totalAmout: 1000, goodsPrice: 1400 })
  // The charged price serves the reckoning here and must not go out with the line, whose
  // goodsPrice stays the listed one.
  expect(returned).not.toHaveProperty('chargedPrice')
})
