import { Details } from '../../ui/Details'
import { Page } from '../../ui/Page'
import { goodsKeys } from '../keys'

/** What the goods base knows of a goods. */
export default function GoodsBaseDetail() {
  const goods = goodsKeys.editGoodsBaseMes.get()
  return (
    <Page title="商品详情">
      <Details
        lines={[
          ['商标名', goods?.goodName],
          ['商品规格', goods?.specPackage],
          ['登记证号', goods?.registerID],
          ['生产商', goods?.manufacturerName],
          ['毒性', goods?.toxicity],
          ['商品类型', goods?.productSType],
          ['剂型', goods?.dosage],
          ['登记名称', goods?.name],
        ]}
      />
    </Page>
  )
}
