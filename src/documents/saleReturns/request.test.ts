/*
 * Checks what a return request carries (points, suit shares, deposits) and what the clerk is told
 * before it is booked. The helpers take the real path from a sale through returnables and
 * returnLine to saleReturnRequest, so a change in how lines are built shows up here as well. Sales
 * are kept minimal, and each test adds just the fields its rule depends on.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { decimal } from '../../core/values/money'
import type { Choice, SaleDocumentInfo, SaleLine, SaleSuitPart } from '../records'
import { CASH, ON_ACCOUNT } from '../refundRules'
import { refundCaution, refundTerms, returnChecks, returnTotals, saleReturnRequest } from './request'
import { ownLines, returnables, returnLine } from './returnLines'

/**
 * Ten units still held at a price of 5, unless a test says otherwise.
 */
const line = (id: string, more: Partial<SaleSuitPart> = {}): SaleSuitPart => ({
  id,
  goodsId: `g-${id}`,
  minGoodsId: `g-${id}`,
  goodsName: id,
  quantity: 10,
  goodsPrice: 5,
  goodsDealPrice: 5,
  ...more,
})
const sale = (saleGoods: SaleLine[], more: Partial<SaleDocumentInfo> = {}): SaleDocumentInfo => ({
  id: 's',
  saleGoods,
  ...more,
})
/**
 * Choices match returnables by position, so there must not be more of them than the sale has
 * lines.
 */
const picked = (sold: SaleDocumentInfo, ...choices: Choice[]) =>
  choices.map((choice, place) => returnLine(returnables(sold)[place], choice))
/**
 * Deposits are switched off unless a test asks for them.
 */
const request = (sold: SaleDocumentInfo, choices: Choice[], yajinKg = false) =>
  saleReturnRequest(sold, picked(sold, ...choices), { remark: '无', refundMethod: '1', orderTime: '', yajinKg })

// One unit comes back per line. A score of 9 over 2 held and 1 returned gives 3; 1.6 and 1.7 add
// up to 3.3 and are cut to 3, where cutting each first would give 2. Three thirds fall just short
// of 1 until the sum is rounded to 8 places.
test.each<[string, Partial<SaleLine>[], number]>([
  ['by the units sold, not those held', [{ score: 9, quantity: 2, returnQuantity: 1 }], 3],
  ['summed before they are cut', [{ score: 16 }, { score: 17 }], 3],
  ['in thirds that make a whole', Array(3).fill({ score: 1, quantity: 3 }), 1],
  ['never for a gift', [{ score: 50, isGift: true }], 0],
])('points go back %s', (_, lines, points) => {
  const sold = sale(lines.map((more, place) => line(String(place), more)))
  expect(
    request(
      sold,
      lines.map(() => ({ count: 1, price: 5 })),
    ).totalScore,
  ).toBe(points)
})

// At 10, two parts take 3.33 and the last takes the remaining 3.34. At 25, 60 percent is 15, or
// 7.5 for each of two units. If all parts were free, units decide: 8 over 4 units is 2 each. In
// the last case 3 x 6.67 is 20.01, which leaves -0.01, and the free part is sent at 0.
test.each([
  // Units and deal price of each part within one suit; the return price; units and price as sent for two suits.
  {
    parts: [
      [1, 4],
      [1, 4],
      [1, 4],
    ],
    price: 10,
    sent: [
      [2, 3.33],
      [2, 3.33],
      [2, 3.34],
    ],
  },
  {
    parts: [
      [2, 60],
      [1, 40],
    ],
    price: 25,
    sent: [
      [4, 7.5],
      [2, 10],
    ],
  },
  {
    parts: [
      [3, 0],
      [1, 0],
    ],
    price: 8,
    sent: [
      [6, 2],
      [2, 2],
    ],
  },
  {
    parts: [
      [3, 20],
      [1, 0],
    ],
    price: 20,
    sent: [
      [6, 6.67],
      [2, 0],
    ],
  },
])('a suit returned at $price is split among its parts', ({ parts, price, sent }) => {
  // Three suits are held, so a part's quantity is three times its units; the request divides by
  // the suit's quantity to get the units back.
  const list = parts.map(([units, goodsDealPrice], place) =>
    line(String(place), { quantity: units * 3, goodsDealPrice }),
  )
  // A part's deal price counts for its share in one suit, so the parts add up to the price of the
  // suit.
  const goodsDealPrice = parts.reduce((sum, [, each]) => sum + each, 0)
  const sold = sale([], { saleSuitGoods: [{ ...line('suit', { quantity: 3, goodsDealPrice }), list }] })
  const { returnGoods, totalReturnAmount } = request(sold, [{ count: 2, price }])
  expect(returnGoods.map(goods => [goods.quantity, goods.goodsReturnPrice])).toEqual(sent)
  // The total comes from the suit's own price, not from its rounded parts: 6 x 6.67 would give
  // 40.02 instead of 40.
  expect(totalReturnAmount).toBe(price * 2)
})

test('large amounts count in full, and deposits stand on the lines whatever the switch says', () => {
  const sold = sale([line('a', { goodsDeposit: 0.05, wareHouseId: 'first' }), line('b', { wareHouseId: 'other' })])
  const choices = [
    { count: '2.500', price: 1.01 },
    { count: 1, price: 1234567 },
  ]
  // 2.5 x 1.01 is 2.525, rounded to 2.53 before 1234567 is added. The line deposit of 0.125 stays
  // unrounded, and the second line goes to the first line's warehouse, not its own.
  expect(request(sold, choices)).toMatchObject({
    totalReturnAmount: 1234569.53,
    totalGoodsDeposit: 0,
    returnGoods: [
      { spsl: '2.500', quantity: 2.5, goodsDeposit: 0.125, isGift: 'false' },
      { spsl: '1', wareHouseId: 'first' },
    ],
  })
  // The sale names no collected deposit, so the 0.125 is simply rounded.
  expect(request(sold, choices, true).totalGoodsDeposit).toBe(0.13)
  expect(returnTotals(sold, picked(sold, ...choices), true).refund.toNumber()).toBe(1234569.66)
})

test.each([
  [6, 4],
  [3, 1],
  [0, 0],
])(
  'of a deposit of 6, collected with %s and a third back already, the rest returns %s',
  (actualDepositAmount, back) => {
    // Three were sold at a deposit of 2, and one is back. Returning the other two makes 4 due, but
    // if just 3 were collected and 2 are gone, 1 is left.
    const sold = sale([line('a', { quantity: 2, returnQuantity: 1, goodsDeposit: 2 })], { actualDepositAmount })
    expect(request(sold, [{ count: 2, price: 5 }], true).totalGoodsDeposit).toBe(back)
  },
)

test('a deposit that goes back in parts of a fen is back in full at the end, and no more', () => {
  // Each half is due 0.125. The first return rounds to 0.13; the second gets 0.25 less that 0.13,
  // which is 0.12, where rounding each on its own would pay out 0.26.
  const back = [0, 0.5].map(returnQuantity => {
    const sold = sale([line('a', { quantity: 1 - returnQuantity, returnQuantity, goodsDeposit: 0.25 })], {
      actualDepositAmount: 0.25,
    })
    return request(sold, [{ count: 0.5, price: 5 }], true).totalGoodsDeposit
  })
  expect(back).toEqual([0.13, 0.12])
})

test('stored lines of another sale are dropped, and the others are checked against what is held now', () => {
  const stored = picked(sale([line('a'), line('b')]), { count: 9, price: 4 }, { count: 1, price: 5 })
  expect(complaint(returnChecks, stored)).toBeUndefined()
  // Line a keeps its typed count of 9 and price, but its stock is now 8, so lines that passed
  // before fail.
  const own = ownLines(stored, returnables(sale([line('a', { quantity: 8 }), line('c')])))
  expect(own).toMatchObject([{ id: 'a', spsl: 9, goodsDealPrice: '4.00' }])
  expect(complaint(returnChecks, own)).toBe('退货数量大于库存不能退货！')
})

// Zero-markup goods come before anonymity when both apply, and a single such line is enough.
test.each([
  ['陈大山', false, undefined],
  ['[匿名]', false, '匿名用户仅支持现金退款'],
  ['[匿名]', true, '零差价商品仅能现金退款'],
  ['陈大山', true, '零差价商品仅能现金退款'],
])('the refund of %s, zero-markup goods %s', (storeMemberName, isZeroPriceGoods, text) =>
  expect(refundTerms(sale([line('a'), line('b', { isZeroPriceGoods })], { storeMemberName })).cashOnly).toBe(text),
)

// 50 x 2.41 is 120.50, 0.20 over the payment. 49 come to 118.09 and fit, but the last bottle then
// finds just 2.21 left, so the same 0.20 shows up there.
test.each([
  [50, 0, 0.2],
  [49, 0, 0],
  [1, 118.09, 0.2],
])(
  'of 50 bottles sold for 120.30, %d at 2.41 after %d went back are %d more than was paid',
  (count, returnPayAmount, excess) => {
    const sold = sale([line('a', { quantity: 50 })], { payAmount: 120.3, returnPayAmount })
    expect(returnTotals(sold, picked(sold, { count, price: 2.41 }), false).excess.toNumber()).toBe(excess)
  },
)

// A negative uppaidAmount is a debt. Paying cash against it hides the excess caution; refunding on
// account brings that caution back and drops the one about the debt.
test.each([
  [CASH, -70, 3, 0, '此单欠款 70.00 元，请先核对'],
  [ON_ACCOUNT, -70, 0, 0, ''],
  [ON_ACCOUNT, -70, 3, 0, '退款比顾客所付多 3.00 元'],
  [CASH, 5, 0, 0, ''],
  [CASH, 5, 0, 2, '押金功能未开启，已收的押金 2.00 元不会退还'],
])(
  'refund method %s for a sale that left %d, with %d too much and %d of deposit kept, is cautioned by %s',
  (method, uppaidAmount, excess, depositKept, text) => {
    const totals = { excess: decimal(excess), depositKept: decimal(depositKept) }
    expect(refundCaution(sale([], { uppaidAmount }), method, totals)).toBe(text)
  },
)

// Two bottles at a deposit of 2 make 4, which is either returned or reported as kept, never both.
// Where nothing was collected, nothing is kept.
test.each([
  [true, 2, 4, 0],
  [false, 2, 0, 4],
  [false, 0, 0, 0],
])('with deposits switched %s, of one of %d a bottle %d go back and %d stay', (yajinKg, each, deposit, depositKept) => {
  const sold = sale([line('a', { goodsDeposit: each })], { actualDepositAmount: each * 10 })
  const totals = returnTotals(sold, picked(sold, { count: 2, price: 5 }), yajinKg)
  expect([totals.deposit, totals.depositKept].map(Number)).toEqual([deposit, depositKept])
  // The request works out its deposit from its own goods lines, so it is checked against the
  // figure the clerk was shown.
  expect(request(sold, [{ count: 2, price: 5 }], yajinKg).totalGoodsDeposit).toBe(deposit)
})
