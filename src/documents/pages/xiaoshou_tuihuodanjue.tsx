import { useEffect } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { getCKList } from '../../stock/warehouses'
import { thisMonth } from '../../ui/lists/DateQuery'
import { lastMonths } from '../list/filters'
import { ReturnList } from '../saleReturns/ReturnList'

/** The returns of one member, by his name and their days alone. */
export default function MemberReturns() {
  // The page of a return names its warehouse from these.
  useEffect(() => void getCKList(), [])
  return (
    <ReturnList
      url="/api/OrderSaleReturn/ListNew"
      first={{ ...lastMonths(1), goodsName: '', brachStoreId: '' }}
      reset={thisMonth()}
      tabs={<MenuTabs of="R_ERP_1005" />}
    />
  )
}
