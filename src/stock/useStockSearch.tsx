import { getUrlParam } from '../core/address'
import { kept } from '../core/keys'
import type { FilterLists } from '../goods/classes'
import { useGoodsSearch } from '../goods/list/useGoodsSearch'
import { stockKeys } from './keys'
import { useStockPlace } from './useStockPlace'

/** How the lists of stock are searched: as goods, in a branch and a warehouse. `load` asks for the first page. */
export function useStockSearch(load: () => void, lists?: FilterLists) {
  const place = useStockPlace()
  const { asked, head, panel } = useGoodsSearch({
    // A sale picker that ran short leaves the name of its goods.
    startText: (getUrlParam('goodsName') && stockKeys.dbcbGoodsName.get()) || '',
    lists,
    query: (goodsName, { goodsType, detailType, tag }) => ({
      wareHouseId: place.wareHouseId,
      storeId: kept.cookieUserInfo.get()?.storeId,
      goodsName,
      goodsType,
      goodsCategoryCode: detailType?.value,
      goodsClassLabel: tag,
      brachStoreId: place.branchId,
    }),
    load,
    onReset: place.reset,
  })
  return { asked, place, head, panel: panel(place.rows) }
}
