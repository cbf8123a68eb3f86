/** What the two online pickers make of their answers. */
import { exceeds, isPositive } from '../../cart/lines'
import { roundCount } from '../../cart/quantity'
import { decimal } from '../../core/values/money'
import { isPriced, newLine } from '../../sale/picker/cart'
import { buildRows, packageRows } from '../../sale/picker/pickerRows'
import type { CartLine } from '../../sale/records'
import type { Shortage } from '../../suppliers/distributors/stock'
import type { OnlineRow, PartnerPrice } from '../order/cart'
import type { DistributionGoodsRecord, SupplierGoodsRecord } from '../records'

/** A supplier's goods under the names that all pickers use. They go by his ids: the own catalogue may lack one, or hold two of them as one. */
export const requestRows = (offered: SupplierGoodsRecord[]): OnlineRow[] =>
  packageRows(
    offered.map(goods => ({
      ...goods,
      id: goods.targetStoreGoodsId,
      goodsId: goods.id,
      goodsName: goods.goodName || goods.registerName || '',
      goodsCategoryName: goods.productSType,
    })),
  )

/** The own stock of a warehouse, first what the partner carries. */
export function distributionRows(stock: DistributionGoodsRecord[], isBranch: boolean, isReversed: boolean) {
  const rows: OnlineRow[] = buildRows(stock, [])
  if (isReversed) rows.reverse()
  for (const row of rows) row.isBranch = isBranch
  return [...rows.filter(row => row.isAbleSaleOrPurchase), ...rows.filter(row => !row.isAbleSaleOrPurchase)]
}

/** The cart for what a distributor runs short of, as far as the stock goes; and the goods of which it has too little, or no price. */
export function prefill(wanted: Shortage[], rows: OnlineRow[]) {
  // He may list two goods of one name and package, which are one line here.
  const counts = new Map<OnlineRow, number>()
  for (const { goodsName, specifications, poornum } of wanted) {
    const row = rows.find(row => row.goodsName === goodsName && row.specifications === specifications)
    if (row && isPositive(poornum)) counts.set(row, roundCount(decimal(poornum).plus(counts.get(row) ?? 0)))
  }
  const found = [...counts].map(([row, count]) => ({ row, count }))
  const priced = found.filter(({ row }) => isPriced(row))
  const cart = priced
    .filter(({ row }) => row.goodsQuantity > 0)
    .map(({ row, count }): CartLine => ({ ...newLine(row), selectCount: Math.min(count, row.goodsQuantity) }))
  return {
    cart,
    short: priced.filter(({ row, count }) => decimal(row.goodsQuantity).lt(count)).map(({ row }) => row),
    unpriced: found.map(({ row }) => row).filter(row => !isPriced(row)),
  }
}

interface Offer {
  isPriced(row: OnlineRow): boolean
  /** The price that is the partner's to change. */
  theirPrice?: PartnerPrice
}

/** A cart that was left, as far as its goods are offered by now, and what the clerk has to know of that. */
export function asOffered(cart: CartLine[], rows: OnlineRow[], { isPriced, theirPrice }: Offer) {
  const changes: string[] = []
  const lines = cart.flatMap((line): CartLine[] => {
    const row = rows.find(({ id }) => id === line.id)
    if (!row) return [line]
    const isGone = !isPriced(row) || !(row.goodsQuantity > 0)
    const isTooMuch = exceeds(line.selectCount, row.goodsQuantity)
    const isRepriced = theirPrice && row[theirPrice] !== line[theirPrice]
    if (isGone) changes.push(`${line.goodsName}已没有${isPriced(row) ? '库存' : '价格'}，移出购物车`)
    else if (isTooMuch) changes.push(`${line.goodsName}库存只有 ${row.goodsQuantity}${row.packageUnit ?? ''}`)
    if (!isGone && isRepriced) changes.push(`${line.goodsName}价格已变`)
    const selectCount = isTooMuch ? row.goodsQuantity : line.selectCount
    return isGone ? [] : [{ ...line, selectCount, ...(theirPrice && { [theirPrice]: row[theirPrice] }) }]
  })
  return { lines, changes }
}
