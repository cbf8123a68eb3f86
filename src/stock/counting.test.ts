/*
 * Pins which typed counts the list and the detail page refuse, what passes as a whole number, and
 * how a count changes a stock line.
 */
import { expect, test } from 'vitest'
import { afterAdjustment, checkCountOnDetail, checkCountOnList, isWholeNumber } from './counting'
import type { StockListRow } from './records'

const wrong = '请输入正确的盘点数量'
const decimals = '请输入至小数点后3位！'

test.each([
  ['8', undefined, undefined],
  ['0', undefined, undefined],
  ['0.5', undefined, undefined],
  ['05', wrong, undefined],
  ['00.5', wrong, undefined],
  ['1.2345', undefined, decimals],
  ['', wrong, wrong],
  ['-1', wrong, wrong],
  ['8箱', wrong, wrong],
])('a count of %j, on the stock list and on the detail page', (typed, onList, onDetail) => {
  expect(checkCountOnList(typed)).toBe(onList)
  expect(checkCountOnDetail(typed)).toBe(onDetail)
})

test.each([
  ['20', true],
  ['0', true],
  ['07', false],
  ['1.5', false],
  ['-3', false],
  ['', false],
])('%j is a whole number: %s', (typed, isWhole) => expect(isWholeNumber(typed)).toBe(isWhole))

test('8 counted where 10 are booked leaves 23 of 25 in all warehouses', () => {
  const row = { goodsQuantity: 25, costPrice: 0.7, goodsPrice: 17.5 } as StockListRow
  // The count shifts the total by its difference, 25 - 10 + 8 = 23, and 23 × 0.7 has to be 16.1
  // exactly: plain floating point would give 16.099999999999998 and fail here.
  expect(afterAdjustment(row, '8', 10)).toMatchObject({ goodsQuantity: 23, goodsPrice: 16.1 })
})
