/*
 * Reads the address and sets up the shared return list from it, either for the store with its tabs
 * and warehouse filter, or for one member without them.
 */
import { useState } from 'react'
import { kept } from '../../core/keys'
import { getSearchParams } from '../../core/navigation/address'
import { goodsNameFilter, goodsTypeFilter, lastMonths, saleTypeFilter, useWarehouseFilter } from '../list/filters'
import { ReturnList } from '../saleReturns/ReturnList'
import { SalesTabs } from '../sales/SalesTabs'

/** All returns of the store or a branch, or those of the member whom the address names. */
export default function StoreReturns() {
  // Passed as an initializer, so the address is read once, at the first render, and later renders
  // keep those values.
  const [{ branchStoreId = '', storeMemberId = '', pageType }] = useState(getSearchParams)
  // Held from the first render, so a reset goes back to the same first day even if the page stays
  // open past midnight.
  const [{ startTime }] = useState(() => lastMonths(3))
  const isForMember = pageType === 'member'
  const warehouseFilter = useWarehouseFilter()
  const reset = { ...lastMonths(3), startTime, goodsName: '', orderType: '', warehouseId: '' }
  // What the list starts with: the reset values plus the fields that a reset does not name, such
  // as the branch and the member.
  const first = {
    ...reset,
    goodsType: '',
    storeId: kept.cookieUserInfo.get()?.storeId,
    brachStoreId: branchStoreId,
    storeMemberId,
  }
  return (
    <ReturnList<typeof first>
      url="/api/OrderSaleReturn/List"
      first={first}
      reset={reset}
      filters={[goodsNameFilter, isForMember ? undefined : warehouseFilter, saleTypeFilter, goodsTypeFilter]}
      isForMember={isForMember}
      tabs={!isForMember && <SalesTabs />}
    />
  )
}
