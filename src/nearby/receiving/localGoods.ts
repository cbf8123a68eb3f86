import { kept } from '../../core/keys'
import { $list } from '../../core/servers/server'
import { nearbyKeys } from '../keys'
import type { LocalGoodsCandidate } from '../records'
import { buyerUrl } from '../requests'
import { withChoice } from './receiving'

/** All of the store's own goods, in one answer. */
export const getLocalGoods = () =>
  $list<LocalGoodsCandidate>({
    url: buyerUrl('GetAllGoods'),
    data: { goodsName: '', storeId: kept.storeId.get() },
    loading: true,
  })

/** The order line `joinId` is received as this goods. */
export function chooseFor(joinId: string, goods: LocalGoodsCandidate) {
  const { chooseLocalGoods } = nearbyKeys
  chooseLocalGoods.set(withChoice(chooseLocalGoods.get() ?? [], { ...goods, joinId }))
}
