import { sumOf } from '../../core/values/money'
import type { CartLine, FormulaGoods, PickerRow } from '../records'
import { newLine } from './cart'

/** The cart of a dosing formula, with its quantities whatever the stock, and the goods that the warehouse does not list. */
export function formulaCart(goods: FormulaGoods[], rows: PickerRow[]): { cart: CartLine[]; missing: FormulaGoods[] } {
  const isOf = (row: PickerRow, entry: FormulaGoods) => String(row.id) === String(entry.storeGoodsId)
  const cart = rows.flatMap(row => {
    const entries = goods.filter(entry => isOf(row, entry))
    const selectCount = sumOf(entries.map(entry => entry.quantity)).toNumber()
    return selectCount > 0 ? [{ ...newLine(row), selectCount }] : []
  })
  return { cart, missing: goods.filter(entry => !rows.some(row => isOf(row, entry))) }
}

/**
 * A ready-made cart after new stock has come: what had been cut or left out for want of it follows, and what the clerk
 * has added, changed or taken out stays so.
 */
export function refilled(held: CartLine[], before: CartLine[], now: CartLine[]): CartLine[] {
  const countIn = (lines: CartLine[], { id }: CartLine) => Number(lines.find(line => line.id === id)?.selectCount ?? 0)
  // Never fewer, or the cart would shrink unseen.
  const hasGrown = (line: CartLine) =>
    countIn(before, line) === Number(line.selectCount) && countIn(now, line) > Number(line.selectCount)
  return [
    ...held.map(line => (hasGrown(line) ? { ...line, selectCount: countIn(now, line) } : line)),
    ...now.filter(line => !held.some(({ id }) => id === line.id) && countIn(before, line) === 0),
  ].filter(line => Number(line.selectCount) > 0)
}
