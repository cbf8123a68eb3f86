import { GoodsBaseDetail } from '../base/GoodsBaseDetail'
import { goodsKeys } from '../keys'

/** For the goods editor. */
export default () => <GoodsBaseDetail goods={goodsKeys.editGoodsBaseMes.get()} />
