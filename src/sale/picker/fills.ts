/** Sales that begin with a ready-made cart. */
import { getUrlParam, keepArguments } from '../../core/address'
import { alert } from '../../core/tell'
import { saleKeys } from '../keys'
import type { CartLine, PickerRow } from '../records'
import { formulaCart } from './formulaCart'

/** Makes the cart anew after each load, from every row of the warehouse, and tells what that lacks. */
export type Fill = (rows: PickerRow[]) => CartLine[]

/** The fill of the sale that the keys announce as the picker opens; none for an ordinary sale. */
export const announcedFill = (): Fill | undefined => formulaFill()

function formulaFill(): Fill | undefined {
  if (getUrlParam('isDoc') !== 'ok') return undefined
  const goods = saleKeys.myDocter.get()
  if (!goods) {
    // The formula's sale has ended and led back here: the next is an ordinary one.
    keepArguments({ isDoc: undefined })
    return undefined
  }
  return rows => {
    const { cart, missing } = formulaCart(goods, rows)
    const names = missing.map(entry => `${entry.goodsName}，`).join('')
    if (names) alert(`当前仓库暂无：${names}您可以进行转仓或者进货`)
    return cart
  }
}
