/*
 * Shows the stock-taking record that the list left in `stockKeys.pandianjiluOneData`, without a
 * request of its own.
 */
import { Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Page } from '../../ui/Page'
import { stockKeys } from '../keys'

/** One stock-taking in full. */
export default function StockTaking() {
  // Empty when no record was stored before, for instance if the page is opened directly; the empty
  // picture is shown then.
  const record = stockKeys.pandianjiluOneData.get()
  return (
    <Page title="商品盘点详情">
      {record ? (
        <Details
          lines={[
            ['盘点商品：', record.goodsName],
            ['商品类型：', record.goodsTypeName],
            ['包装规格：', record.specifications],
            ['库存数量：', record.stockQuantity],
            ['盘点数量：', record.inventoryQuantity],
            ['盘点结果：', record.inventoryResult],
            ['是否调整差值：', record.isAdjustName],
            ['盘点人：', record.createName],
            ['盘点时间：', record.createTimeStr],
            ['盘点单号：', record.number],
          ]}
        />
      ) : (
        <EmptyPicture />
      )}
    </Page>
  )
}
