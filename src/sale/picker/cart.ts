/** The cart of a sale: one line for each goods id, in the order in which they were added. */
import Big from 'big.js'
import { lineAmount } from '../lineAmount'
import type { CartLine, PickerRow } from '../records'

/** Changes the line of a goods, or adds it. */
export function putLine(
  cart: CartLine[],
  row: PickerRow,
  change: Pick<CartLine, 'selectCount'> & Partial<CartLine>,
): CartLine[] {
  if (!cart.some(line => line.id === row.id)) return [...cart, { ...row, isGift: false, ...change }]
  return cart.map(line => (line.id === row.id ? { ...line, ...change } : line))
}

export const removeLine = (cart: CartLine[], id: string): CartLine[] => cart.filter(line => line.id !== id)

/** The stock of newly loaded rows reaches the lines that were taken from them. */
export const renewStock = (cart: CartLine[], rows: PickerRow[]): CartLine[] =>
  cart.map(line => {
    const row = rows.find(({ id }) => id === line.id)
    return row ? { ...line, goodsQuantity: row.goodsQuantity } : line
  })

export const cartTotal = (cart: CartLine[], price: 'retailPrice'): Big =>
  cart.reduce((sum, line) => sum.plus(lineAmount(line, price)), new Big(0))
