/** The catalogue as rows of the purchase picker: built and ordered once it is loaded, then searched in memory. */
import type { Naming } from '../../cart/offer'
import type { SortChoice, SortOrder } from '../../cart/sort'
import { groupPackages } from '../../goods/packageRows'
import type { CatalogueLevel, PurchaseRow } from '../records'

export const catalogueNaming: Naming<CatalogueLevel> = {
  name: row => row.goodName,
  detailType: row => row.productSType,
}

/** What runs lowest comes first: that is what is bought. */
export const defaultSort: SortChoice = { type: '1', sort: 'down' }
export const sortOrders: SortOrder[] = [{ type: '1', first: 'down', down: '库存从少到多', up: '库存从多到少' }]

/** The goods of a top class, or of all, each shown at its smallest level. */
export function buildRows(levels: CatalogueLevel[], goodsClass: string, { sort }: SortChoice): PurchaseRow[] {
  const direction = sort === 'up' ? -1 : 1
  return groupPackages(levels, ({ id, packageLevel, specifications }) => ({
    id,
    packageLevel,
    specifications: specifications ?? '',
  }))
    .filter(row => !goodsClass || String(row.goodsCodeType) === goodsClass)
    .sort((a, b) => direction * (a.goodsQuantity - b.goodsQuantity))
}
