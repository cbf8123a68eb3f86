/*
 * Pins which counts the list and the detail page refuse, and that a count changes a stock line
 * only where the line covers that warehouse.
 */
import { expect, test } from 'vitest'
import type { StockListRow } from '../records'
import { afterAdjustment, refusedInDetail, refusedInList } from './counting'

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
  ['-', wrong, wrong],
  ['-1', wrong, wrong],
])('a count of %j: the list says %s, the detail %s', (typed, inList, inDetail) =>
  expect([refusedInList(typed), refusedInDetail(typed)]).toEqual([inList, inDetail]),
)

test.each([
  ['leaves 23 of 25 in all warehouses', undefined, 25, [23, 16.1]],
  ['leaves 8 of the 10 that were shown of this one', 'street', 10, [8, 5.6]],
  ['leaves the figure of another one alone', 'shop', 15, [15, 10.5]],
])('8 counted where 10 are booked %s', (_, wareHouseId, goodsQuantity, left) => {
  // A line without a wareHouseId stands for all warehouses and moves by 8 - 10 = -2, as does the
  // line of "street"; the line of "shop" comes back as it was, so the 10.5 here has to fit its 15
  // × 0.7.
  const row = { wareHouseId, goodsQuantity, costPrice: 0.7, goodsPrice: 10.5 } as StockListRow
  const after = afterAdjustment(row, 'street', '8', 10)
  expect([after.goodsQuantity, after.goodsPrice]).toEqual(left)
})
