/** What a clerk may enter for a counted stock, and what a count does to a stock line. */
import type Big from 'big.js'
import { decimal } from '../../core/values/money'
import type { StockListRow } from '../records'

/** Why a counted stock is refused, if it is. It may be 0. */
export function checkCount(typed: string) {
  if (typed === '' || Number(typed) < 0) return '请输入正确的盘点数量'
  if (/\.\d{4}/.test(typed)) return '请输入至小数点后3位！'
}

/** A stock line once the stock of one warehouse has changed, and what the line is worth then. */
function withChange(row: StockListRow, warehouse: string, change: Big): StockListRow {
  if (row.wareHouseId && row.wareHouseId !== warehouse) return row
  const goodsQuantity = decimal(row.goodsQuantity).plus(change)
  return {
    ...row,
    goodsQuantity: goodsQuantity.toNumber(),
    goodsPrice: goodsQuantity.times(decimal(row.costPrice)).toNumber(),
  }
}

/** A stock line once some of it was packed or unpacked into another level. */
export const afterPacking = (row: StockListRow, warehouse: string, quantity: string): StockListRow =>
  withChange(row, warehouse, decimal(0).minus(decimal(quantity)))

/**
 * A stock line once the book stock of one warehouse was set to the count: the stock that was offered
 * there goes out of the figure, and the count comes in.
 */
export const afterAdjustment = (row: StockListRow, warehouse: string, counted: string, offered: number): StockListRow =>
  withChange(row, warehouse, decimal(counted).minus(offered))
