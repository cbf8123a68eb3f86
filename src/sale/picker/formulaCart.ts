import type { CartLine, FormulaGoods, PickerRow } from '../records'
import { newLine } from './cart'

/** The cart of a dosing formula, with its quantities whatever the stock, and the goods that the warehouse does not list. */
export function formulaCart(goods: FormulaGoods[], rows: PickerRow[]): { cart: CartLine[]; missing: FormulaGoods[] } {
  const isOf = (row: PickerRow, entry: FormulaGoods) => String(row.id) === String(entry.storeGoodsId)
  const cart = rows.flatMap(row => {
    const entries = goods.filter(entry => isOf(row, entry))
    const selectCount = entries.reduce((sum, entry) => sum + Number(entry.quantity ?? 0), 0)
    return selectCount > 0 ? [{ ...newLine(row), selectCount }] : []
  })
  return { cart, missing: goods.filter(entry => !rows.some(row => isOf(row, entry))) }
}
