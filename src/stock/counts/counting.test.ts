import { expect, test } from 'vitest'
import type { StockListRow } from '../records'
import { afterAdjustment, checkCount } from './counting'

const wrong = '请输入正确的盘点数量'
const decimals = '请输入至小数点后3位！'

test.each([
  ['8', undefined],
  ['0', undefined],
  ['0.5', undefined],
  ['1.2345', decimals],
  ['', wrong],
  ['-1', wrong],
])('a count of %j: %s', (typed, refusal) => expect(checkCount(typed)).toBe(refusal))

test.each([
  ['leaves 23 of 25 in all warehouses', undefined, 25, [23, 16.1]],
  ['leaves 8 of the 10 that were shown of this one', 'street', 10, [8, 5.6]],
  ['leaves the figure of another one alone', 'shop', 15, [15, 10.5]],
])('8 counted where 10 are booked %s', (_, wareHouseId, goodsQuantity, left) => {
  const row = { wareHouseId, goodsQuantity, costPrice: 0.7, goodsPrice: 10.5 } as StockListRow
  const after = afterAdjustment(row, 'street', '8', 10)
  expect([after.goodsQuantity, after.goodsPrice]).toEqual(left)
})
