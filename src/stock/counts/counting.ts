/** What a clerk may enter for a counted stock, and what a count does to a stock line. */
import type Big from 'big.js'
import { decimal } from '../../core/values/money'
import type { StockListRow } from '../records'

const wrong = '请输入正确的盘点数量'
const isCount = (typed: string) => typed !== '' && Number(typed) >= 0

/** Why the stock list refuses a counted stock, if it does. It may be 0; whoever types "05" may mean 0.5. */
export const refusedInList = (typed: string) => (isCount(typed) && !/^0\d/.test(typed) ? undefined : wrong)

/** The same on the page of one goods. */
export function refusedInDetail(typed: string) {
  if (!isCount(typed)) return wrong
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
