import type { CatalogueScope } from '../../goods/list/GoodsList'

export const zeroMarkupGoods: CatalogueScope = {
  asks: { isZeroPriceGoods: true },
  isShelves: 'true',
  onEmptyLaterPage: 'keep',
}
