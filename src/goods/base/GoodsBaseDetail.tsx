/*
 * Shows a goods of the goods base as labelled lines that can't be edited. Without a goods the
 * labels remain and their values are undefined.
 */
import { Details } from '../../ui/Details'
import { Page } from '../../ui/Page'
import type { GoodsBaseRecord } from '../records'

export const GoodsBaseDetail = ({ goods }: { goods?: GoodsBaseRecord }) => (
  <Page title="商品详情">
    <Details
      lines={[
        ['商标名', goods?.goodName],
        ['规格', goods?.specPackage],
        ['登记证号', goods?.registerID],
        ['生产商', goods?.manufacturerName],
        ['剂型', goods?.dosage],
        ['登记名称', goods?.name],
        ['商品类型', goods?.productSType],
        ['毒性', goods?.toxicity],
      ]}
    />
  </Page>
)
