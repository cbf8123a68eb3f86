/*
 * Offers the goods base as a picker for the goods editor. The choice travels through
 * goodsKeys.scanListChooseGoods.
 */
import { back } from '../../core/navigation/address'
import { GoodsBaseList } from '../base/GoodsBaseList'
import { goodsKeys } from '../keys'

/** The goods base, for the goods editor. */
export default () => (
  <GoodsBaseList
    title="选择商品"
    searchKey={goodsKeys.editGoodsMore}
    countText={count => `共${count}种商品`}
    specText={record => record.specPackage || record.specPackageStr}
    details={{ key: goodsKeys.editGoodsBaseMes, page: 'scanList_detail' }}
    onChoose={record => {
      // Set before going back, so that the editor finds it on its return.
      goodsKeys.scanListChooseGoods.set(record)
      back()
    }}
  />
)
