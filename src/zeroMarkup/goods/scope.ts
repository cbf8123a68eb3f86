/*
 * Gives the catalogue pages one shared scope, that of zero-price goods.
 */
import type { CatalogueScope } from '../../goods/list/GoodsList'

export const zeroMarkupGoods: CatalogueScope = {
  asks: { isZeroPriceGoods: true, goodsClassLabel: '' },
  isShelves: 'true',
  onEmptyLaterPage: 'keep',
}
