/** What a clerk may enter for a counted stock, and what a count does to a stock line. */
import type Big from 'big.js'
import { isMistyped } from '../../core/input/typedNumber'
import { decimal } from '../../core/values/money'
import type { StockListRow } from '../records'

export const isAboveZero = (typed: string) => !isMistyped(typed) && decimal(typed).gt(0)

/** Why a counted stock is refused, if it is. It may be 0. */
export function checkCount(typed: string) {
  if (typed === '' || isMistyped(typed)) return '请输入正确的盘点数量'
  if (/\.\d{4}/.test(typed)) return '请输入至小数点后3位！'
}

/** A stock line with another stock, and what that is worth. */
const withStock = (row: StockListRow, goodsQuantity: Big): StockListRow => ({
  ...row,
  goodsQuantity: goodsQuantity.toNumber(),
  goodsPrice: goodsQuantity.times(decimal(row.costPrice)).toNumber(),
})

/** A stock line once some of it was packed or unpacked into another level. */
export const afterPacking = (row: StockListRow, quantity: string): StockListRow =>
  withStock(row, decimal(row.goodsQuantity).minus(decimal(quantity)))

/**
 * A stock line once the book stock of one warehouse was set to the count: the stock that was offered
 * there goes out of the figure, and the count comes in.
 */
export const afterAdjustment = (row: StockListRow, counted: string, offered: number): StockListRow =>
  withStock(row, decimal(row.goodsQuantity).minus(offered).plus(decimal(counted)))
