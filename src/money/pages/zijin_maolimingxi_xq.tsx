/*
 * Shows one sale from the gross profit list, with a button that opens its sales document. The row
 * comes from the key that the list filled before it opened this page, while the branch and the
 * wish to see costs come from the address.
 */
import { Button } from 'antd-mobile'
import { useCostRight } from '../../account/branches'
import { getUrlParam, open } from '../../core/navigation/address'
import { Details } from '../../ui/Details'
import { Page } from '../../ui/Page'
import { HandedOver } from '../HandedOver'
import { yuanText } from '../reports/amounts'
import { reportKeys } from '../reports/keys'
import type { GrossProfitRow } from '../reports/records'

const title = '毛利详情'

export default () => (
  <HandedOver entry={reportKeys.mlmxList} title={title}>
    {sale => <GrossProfit sale={sale} />}
  </HandedOver>
)

function GrossProfit({ sale }: { sale: GrossProfitRow }) {
  // The right is checked again here, so the address alone does not bring up the cost and profit
  // lines.
  const showCostPrice = useCostRight() && getUrlParam('showCostPrice') === 'true'
  // The address spells the branch brachStoreId, but the document page is given it as
  // branchStoreId.
  const openDocument = () =>
    open('xiaoshou_xiaoshoudanju_xq', { id: sale.id, branchStoreId: getUrlParam('brachStoreId') })
  return (
    <Page
      title={title}
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={openDocument}>
            查看单据
          </Button>
        </div>
      }
    >
      <Details
        lines={[
          ['客户', sale.memberName],
          ['总金额', yuanText(sale.totalAmount)],
          showCostPrice && ['成本', yuanText(sale.totalGoodsCostAmount)],
          ['应收金额', yuanText(sale.payAmount)],
          showCostPrice && ['毛利', yuanText(sale.profit)],
          ['时间', sale.createTimeString],
          ['单据号', sale.orderNo],
        ]}
      />
    </Page>
  )
}
