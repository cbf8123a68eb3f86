/*
 * Pins down the rules of the purchase cart: which line an id means, which gifts go with it, how
 * created goods are found again, and what the checks and the line dialog let through. Most tests
 * build lines with the helpers below and compare the cart as a string of ids in which a gift
 * carries a plus, so a wrong order fails as well as a wrong line.
 */
import { expect, test } from 'vitest'
import { wholeStep } from '../cart/quantity'
import type { GiftLine } from '../cart/records'
import { complaint } from '../core/input/checks'
import { askedLine, buy, cartChecks, showAddGoods, stillBought, withGifts, withoutLine } from './cart'
import { inCart, lineChecks, onOrder, onRow, takeLine } from './lineRules'
import { withSharedDates } from './order/order'
import type { PurchaseLine } from './records'

const line = (id: string, more = {}) => ({ id, goodName: id, number: 1, costPrice: 10, ...more }) as PurchaseLine
const gift = (id: string, giftGoodsParentId: string) => line(id, { isGift: true, giftGoodsParentId, costPrice: 0 })
const names = (lines: PurchaseLine[]) => lines.map(({ id, isGift }) => (isGift ? `+${id}` : id)).join(' ')

/**
 * The goods b is here in three roles: bought, given twice with a, and given with itself. An id
 * alone would therefore hit the wrong line, and withoutLine is handed the object at a place
 * instead.
 */
const cart = [line('a'), gift('b', 'a'), gift('c', 'a'), gift('b', 'a'), line('b'), gift('b', 'b')]

test.each([
  ['a line takes its gifts', 0, 'b +b'],
  ['a gift takes its twins on that line only', 1, 'a +c b +b'],
  ['a line leaves the gifts of its goods on other lines', 4, 'a +b +c +b'],
])('deleting: %s', (_, place, left) => expect(names(withoutLine(cart, cart[place]))).toBe(left))

// The third value is the number of scanned pieces, and 0 stands for a tap. A tap leaves 2.5 as it
// is, a scan of 1 makes it 3.5, and a new line never starts below 1.
test.each([
  ['a new goods begins with one', [], 0, 1],
  ['or with as many as were scanned', [], 2, 2],
  ['a tap asks for what is in the cart', [line('a', { number: 2.5 })], 0, 2.5],
  ['a scanned piece is one more', [line('a', { number: 2.5 })], 1, 3.5],
  ['a gift of the same goods does not count', [gift('a', 'b')], 1, 1],
])('%s', (_, cart, pieces, number) => expect(askedLine(cart, line('a'), pieces).number).toBe(number))

test('buying a goods never prices its gifts', () => {
  const change = { number: 5, costPrice: 7 }
  // Only the bought b at the fifth place gets the price 7; its gifts stay at 0.
  expect(buy(cart, line('b'), change).map(({ costPrice }) => costPrice)).toEqual([10, 0, 0, 0, 7, 0])
  // c is in the cart only as a gift, so buying it adds a line at the end.
  expect(names(buy(cart, line('c'), change))).toBe(`${names(cart)} c`)
})

test('every new gift goes behind its line, the newest first', () => {
  const given = (id: string, parent: string) =>
    ({ id, goodsName: id, selectCount: '1.500', costPrice: 9, isGift: true, giftGoodsParentId: parent }) as GiftLine
  const lines = withGifts([line('a'), gift('b', 'a'), line('b')], [given('x', 'b'), given('y', 'a'), given('z', 'a')])
  expect(names(lines)).toBe('a +z +y +b b +x')
  // The gift came with a price of 9, which the zero prices overwrite. Its count is taken over as
  // the string it was.
  expect(lines[1]).toMatchObject({ goodName: 'z', number: '1.500', costPrice: 0 })
})

test('a created goods is bought at the levels that were given a count', () => {
  const rows = [1, 2].map(packageLevel =>
    line(`level${packageLevel}`, { goodName: '新药', registerID: null, specMetering: 20, packageLevel }),
  )
  const form = { goodsName: '新药', registerNumber: '', specMetering: '20.00' }
  const created = [
    { ...form, packageLevel: 1, number: 0 },
    { ...form, packageLevel: 2, number: 3 },
    { ...form, packageLevel: 1, number: 4, specMetering: 50 },
  ]
  // Level 1 matches but has the count 0, and the last entry matches no row because of its 50.
  // Level 2 is found although its form says '20.00', since the content is compared as a number,
  // and it keeps the row's price of 10.
  expect(showAddGoods([], rows, created)).toMatchObject([{ id: 'level2', number: 3, costPrice: 10 }])
})

test('a created goods is not taken for an older one of other units, and is bought no more once its line is deleted', () => {
  const rows = ['20千克/卷', '20米/卷', '20千克/件', '20米/件'].map(specifications =>
    line(specifications, {
      goodName: '绳',
      specMetering: 20,
      packageLevel: 1,
      specifications,
      packageUnit: specifications.slice(-1),
    }),
  )
  // Name, content and level fit all four rows. The unit 米 inside the specification rules out two
  // of them, and the package unit 件 one more.
  const created = [
    { goodsName: '绳', specMetering: '20', specUnit: '米', packageUnit: '件', packageLevel: 1, number: 2 },
  ]
  const bought = showAddGoods([], rows, created)
  expect(names(bought)).toBe('20米/件')
  // rows[0] is sold by 千克 and 卷, so it does not pass for the created goods, whose entry is
  // dropped.
  expect([stillBought(bought, created), stillBought([rows[0]], created)]).toEqual([created, []])
})

// The count of 1 passes the first check; the total of 1 × 0 fails the second.
test('a cart that costs nothing does not go on', () =>
  expect(complaint(cartChecks, [line('a', { costPrice: 0 })])).toBe('进货数量有误，请检查'))

// 2.5 becomes 2 before the step, so it goes to 3 or 1; 0.5 becomes 0 and stays there rather than
// going below.
test('a step drops the fraction first', () =>
  expect([wholeStep('2.500', 1), wholeStep(2.5, -1), wholeStep(0.5, -1)]).toEqual([3, 1, 0]))

test.each([
  [onRow, '2.12345', '3', 2.123],
  [onRow, '0.0001', '3', '请输入正确的商品数量!'],
  [onRow, '1', '0', '请输入正确的商品价格!'],
  [inCart, '', '', '请输入正确的商品数量！'],
  [onOrder, '2.5', '3', '2.500'],
  [onOrder, '2.', '3', 2],
  [onOrder, '.5', '3', '0.500'],
  [onOrder, '0.0001', '3', '请输入正确的商品数量'],
])('line dialog %#', (place, number, costPrice, outcome) => {
  const typed = { number, costPrice }
  // takeLine runs only when no check complains, so an outcome is either the complaint or the
  // count. On the order that count may be a string with three decimals.
  expect(complaint(lineChecks(place), typed) ?? takeLine(typed, place, true).number).toBe(outcome)
})

test('a pesticide that passes by the date of its gift is sent with that date', () => {
  const expirationStartDate = '2026-03-01 08:00'
  const lines = [
    line('a', { goodsType: 1 }),
    line('a', { goodsType: 1, isGift: true, expirationStartDate }),
    line('a', { goodsType: 1, isGift: true, expirationStartDate: '2026-04-01 08:00' }),
    line('b', { goodsType: 1 }),
  ]
  // The first line has no date and gets that of a gift with the same id. Gifts keep their own
  // dates, and b, which has no gift, stays without one.
  expect(withSharedDates(lines).map(line => line.expirationStartDate?.slice(0, 7))).toEqual([
    '2026-03',
    '2026-03',
    '2026-04',
    undefined,
  ])
})
