import { GoodsBaseDetail } from '../base/GoodsBaseDetail'
import { goodsKeys } from '../keys'

/** Of a goods that is being created. */
export default () => <GoodsBaseDetail goods={goodsKeys.goodsBaseMes.get()} />
