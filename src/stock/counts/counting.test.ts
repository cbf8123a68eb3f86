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
  ['8箱', wrong],
])('a count of %j: %s', (typed, refusal) => expect(checkCount(typed)).toBe(refusal))

test('8 counted where 10 are booked leaves 23 of 25 in all warehouses', () => {
  const row = { goodsQuantity: 25, costPrice: 0.7, goodsPrice: 17.5 } as StockListRow
  expect(afterAdjustment(row, '8', 10)).toMatchObject({ goodsQuantity: 23, goodsPrice: 16.1 })
})
