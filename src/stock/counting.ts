/** What a clerk may enter for a counted or a smallest stock, and what a count does to a stock line. */
import type Big from 'big.js'
import { decimal } from '../core/money'
import type { StockListRow } from './records'

/** 0, or digits without a leading zero. */
export const isWholeNumber = (typed: string) => /^(0|[1-9]\d*)$/.test(typed)

const isCount = (typed: string) => /^(\d+\.?\d*|\.\d+)$/.test(typed)

export const isAboveZero = (typed: string) => isCount(typed) && decimal(typed).gt(0)

/** The stock list takes no leading zeros. */
export const checkCountOnList = (typed: string) =>
  isCount(typed) && !/^0[^.]/.test(typed) ? undefined : '请输入正确的盘点数量'

/** The stock detail takes them, but no more than three decimals. */
export function checkCountOnDetail(typed: string) {
  if (!isCount(typed)) return '请输入正确的盘点数量'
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
