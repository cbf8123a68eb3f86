import { kept } from '../../core/keys'
import { buyerUrl } from '../requests'

/** Asks for all of the store's own goods, in one answer. */
export const allLocalGoods = () => ({
  url: buyerUrl('GetAllGoods'),
  data: { goodsName: '', storeId: kept.storeId.get() },
})
