/*
 * Offers the goods base as a picker while a goods is being created, and hands the chosen record on
 * through goodsKeys.addGoods. A record whose measure is empty, zero or no number is shown as
 * having no specification.
 */
import { back, backOrReplace, getUrlParam } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { GoodsBaseList } from '../base/GoodsBaseList'
import { goodsKeys } from '../keys'

/** The goods base, for a goods that is being created. */
export default () => (
  <GoodsBaseList
    title="新增商品-选择商品"
    placeholder="商标、成份、登记证号、条形码、二维码"
    searchKey={goodsKeys.addGoodsMes}
    countText={count => `搜索结果：${count}种商品`}
    specText={({ specMetering, specPackageStr, unit }) =>
      Number(specMetering) ? words`商品规格：${specPackageStr}/${unit}` : '商品规格：暂无'
    }
    details={{ key: goodsKeys.goodsBaseMes, page: 'addGoods_goodsList_detail' }}
    onChoose={record => {
      // Stored before leaving, so the next page can read it. With from=tjsp the way leads to the
      // purchase page, otherwise simply back.
      goodsKeys.addGoods.set(record)
      if (getUrlParam('from') === 'tjsp') backOrReplace('jinhuo_wyjh_tjjhsp')
      else back()
    }}
  />
)
