import { kept } from '../../core/keys'
import { $list } from '../../core/servers/server'
import type { LocalGoodsCandidate } from '../records'
import { buyerUrl } from '../requests'

/** All of the store's own goods, in one answer. */
export const getLocalGoods = () =>
  $list<LocalGoodsCandidate>({
    url: buyerUrl('GetAllGoods'),
    data: { goodsName: '', storeId: kept.storeId.get() },
    loading: true,
  })
