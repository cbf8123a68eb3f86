/** What goes back to a supplier: a line for each package level, all from one warehouse. Levels never convert. */

import { isPositive, type LineFacts, putLine, removeLine } from '../../cart/lines'
import { decimal } from '../../core/values/money'
import { groupPackages, shownRows } from '../../goods/packageRows'
import type { StockListRow } from '../../stock/records'
import type { Choice } from '../records'

/** A package level in the warehouse, known by its goods id. */
export type StockRow = Pick<
  StockListRow,
  | 'id'
  | 'baseGoodsId'
  | 'packageLevel'
  | 'packageUnit'
  | 'specifications'
  | 'goodsName'
  | 'goodsQuantity'
  | 'costPrice'
  | 'minImgUrl'
  | 'isLimit'
  | 'isEnable'
  | 'isZeroPriceGoods'
> & {
  createTimeStr?: string | null
}

export const offeredRows = (rows: StockRow[], offersZeroMarkup: boolean) =>
  rows.filter(row => offersZeroMarkup || !row.isZeroPriceGoods)

/** Each goods under the id of its smallest level, which stands for it in the list and knows the others. */
export function initGoodsList(rows: StockRow[]) {
  const levels = groupPackages(
    rows.map(row => ({ ...row })),
    row => ({ ...row, specifications: row.specifications ?? '' }),
  )
  return new Map(shownRows(levels).map(row => [row.id, row]))
}

export interface Place {
  wareHouseId: string
  wareHouseName: string
}

/** `costPrice` is the return price and `oldPrice` the cost; `kucun` is the stock when the line was made. */
export type ReturnCartLine = ReturnType<typeof returnCartLine>

export const returnCartLine = (row: StockRow, place: Place) => ({
  id: row.id,
  goodsId: row.id,
  goodsname: row.goodsName,
  ...chosenFields({ count: 1, price: row.costPrice }),
  oldPrice: String(row.costPrice ?? ''),
  kucun: String(row.goodsQuantity ?? 0),
  packageUnit: row.packageUnit ?? '',
  specPackage: row.specifications ?? '',
  specifications: row.specifications ?? '',
  isEnable: Boolean(row.isEnable),
  isLimit: Boolean(row.isLimit),
  isZeroPriceGoods: Boolean(row.isZeroPriceGoods),
  ...place,
})

export function chosenFields({ count, price }: Choice) {
  const costPrice = decimal(price).round(3).toNumber()
  return { quantity: String(count), costPrice, goodsprice: costPrice }
}

/** The `pieces` that were scanned join those that the cart holds, as far as the stock goes. */
export function withPieces(line: ReturnCartLine, held: ReturnCartLine | undefined, pieces: number): ReturnCartLine {
  if (pieces === 0) return line
  const count = decimal(held?.quantity).plus(pieces)
  return { ...line, quantity: count.gt(decimal(line.kucun)) ? line.kucun : count.toFixed() }
}

/** A count of 0 takes the line out. The stock may have changed since it was made. */
export function setgoods(cart: ReturnCartLine[], line: ReturnCartLine, choice: Choice): ReturnCartLine[] {
  if (!isPositive(choice.count)) return removeLine(cart, line.id)
  return putLine(cart, line, { ...chosenFields(choice), kucun: line.kucun })
}

export const lineFacts = (line: ReturnCartLine): LineFacts => ({
  name: line.goodsname,
  specifications: line.specifications,
  unit: line.packageUnit,
  count: line.quantity,
  price: line.costPrice,
})
