/*
 * Pins down which typed lines each kind of sale refuses, with which message, and what an accepted
 * line is kept as. The checks run through `complaint`, as a form would report them, so their order
 * counts as much as their conditions. The conversion is tested apart from them through `takeLine`.
 */
import { expect, test } from 'vitest'
import { complaint } from '../core/input/checks'
import {
  atCostLines,
  fieldsOfLine,
  type LinePlace,
  type LineRules,
  lineChecks,
  retailLines,
  takeLine,
  wholesaleLines,
} from './lineRules'

/**
 * A line that passes every rule against the stock of 12.5 used below; each case spoils one or two
 * of its fields.
 */
const fields = { retailPrice: '20', memberPrice: '18', tradePrice: '16', selectCount: '2' }

// The limits are inclusive: a member price of 20 passes beside a retail price of 20, and a count
// of 12.5 passes against a stock of 12.5.
test.each<[string, Partial<typeof fields>, LinePlace, string | undefined]>([
  ['a good line', {}, 'picker', undefined],
  ['no retail price', { retailPrice: '' }, 'picker', '请输入正确的零售价!'],
  ['a member price of 0', { memberPrice: '0.00' }, 'picker', '请输入正确的会员价!'],
  ['a member price equal to the retail price', { memberPrice: '20' }, 'picker', undefined],
  ['one fen above it', { memberPrice: '20.01' }, 'picker', '商品的会员价不得大于零售价!'],
  ['no count', { selectCount: '' }, 'picker', '请输入正确的商品数量!'],
  ['the whole stock', { selectCount: '12.5' }, 'picker', undefined],
  ['a thousandth more than the stock', { selectCount: '12.501' }, 'picker', '数量不能大于商品库存'],
  ['no count at the checkout', { selectCount: '0' }, 'checkout', '请输入正确的商品数量'],
])('the line dialog checks %s', (_, change, place, refusal) =>
  expect(complaint(lineChecks(retailLines, place, 12.5), { ...fields, ...change })).toBe(refusal),
)

// The cart of the retail and at-cost rules asks for at least 0.01, so 0.009 passes elsewhere but
// not there. 0.0009 is refused everywhere.
test.each([
  ['0.01', true, true],
  ['0.009', true, false],
  ['0.0009', false, false],
])('a count of %s is one: %s; also in the cart of a sale to farmers: %s', (selectCount, isCount, inCart) => {
  const isTaken = (rules: LineRules, place: LinePlace) =>
    complaint(lineChecks(rules, place, 12.5), { ...fields, selectCount }) === undefined
  for (const rules of [retailLines, wholesaleLines, atCostLines])
    for (const place of ['picker', 'cart', 'checkout'] as const)
      expect(isTaken(rules, place)).toBe(place === 'cart' && rules !== wholesaleLines ? inCart : isCount)
})

// Counts are rounded to three decimals, 1.23456 to 1.235. The retail checkout writes a fraction
// out as text, "2.500", and keeps a whole count as a number.
test.each<[string, LinePlace, number | string]>([
  ['2', 'picker', 2],
  ['1.23456', 'picker', 1.235],
  ['2.5', 'cart', 2.5],
  ['2.5', 'checkout', '2.500'],
  ['3', 'checkout', 3],
])('a count of %s from the %s is kept as %s', (selectCount, place, kept) =>
  expect(takeLine(retailLines, place, { ...fields, selectCount })).toEqual({
    retailPrice: 20,
    memberPrice: 18,
    selectCount: kept,
  }),
)

// Guards the way from line to fields and back: 0.125 must not become 0.13 when the price wasn't
// touched.
test('a price of three decimals stays while only the count is typed', () => {
  const line = { retailPrice: 0.15, memberPrice: 0.125, tradePrice: 0.1, selectCount: 10 }
  const typed = { ...fieldsOfLine(line), selectCount: '100' }
  expect(takeLine(retailLines, 'checkout', typed)).toEqual({ retailPrice: 0.15, memberPrice: 0.125, selectCount: 100 })
})

// Where two fields are wrong, the first check in the place's list speaks. With a trade price of
// 20.01 and no count, the picker names the count and the cart names the price.
test.each<[LinePlace, Partial<typeof fields>, string]>([
  ['picker', { tradePrice: '0', selectCount: '' }, '请输入正确的批发价!'],
  ['picker', { tradePrice: '20.01', selectCount: '' }, '请输入正确的商品数量'],
  ['cart', { tradePrice: '20.01', selectCount: '' }, '商品的批发价不得大于零售价!'],
  ['picker', { selectCount: '0.0004' }, '请输入正确的商品数量'],
  ['cart', { selectCount: '0.0009' }, '请输入正确的商品数量!'],
  ['checkout', { tradePrice: '20', selectCount: '12.501' }, '数量不能大于商品库存'],
])('a wholesale line on the %s refuses %o', (place, change, refusal) =>
  expect(complaint(lineChecks(wholesaleLines, place, 12.5), { ...fields, ...change })).toBe(refusal),
)

// The retail and member prices are absent from the result, not undefined or copied.
test('a wholesale line takes the trade price alone, and its count as a number', () =>
  expect(takeLine(wholesaleLines, 'checkout', { ...fields, selectCount: '1.23456' })).toEqual({
    tradePrice: 16,
    selectCount: 1.235,
  }))
