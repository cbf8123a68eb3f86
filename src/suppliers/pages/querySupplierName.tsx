/*
 * Searches the registered stores and keeps the one tapped as the name pick of a supplier form. The
 * pick travels through the `chosenName` draft and not through the address, so it has to be stored
 * before the page goes back.
 */
import { back, getUrlParam } from '../../core/navigation/address'
import { regionOf } from '../../core/regions/regionFields'
import { lostMsg } from '../../core/tell'
import type { PlatformStore } from '../../members/records'
import { hasKeyword, type StoreQuery, StoreSearch } from '../../members/registered/StoreSearch'
import { useServerList } from '../../ui/lists/useServerList'
import { chosenName } from '../formKeys'

/** The registered store that a supplier is named after, and linked to as long as it keeps that name. */
export default function SupplierNameSearch() {
  const supplierId = getUrlParam('for')
  // Without `for` in the address the pick belongs to the form of a new supplier, whose draft has
  // the id ''.
  const chosen = chosenName(supplierId ?? '')
  const first = { keyword: chosen.get()?.queryName ?? '' }
  const list = useServerList<PlatformStore, StoreQuery>('/Api/Store/SearchForPageList', first, {
    accepts: hasKeyword,
    lostMsg,
  })

  function choose(store: PlatformStore) {
    // This also removes a platform pick of another name. `queryName` is kept so that the next
    // search begins with the same keyword.
    chosen.set({
      queryName: list.draft.keyword,
      storeId: store.id,
      storeName: store.name ?? '',
      contactInformation: store.contactInformation ?? '',
      legalPersonName: store.legalPersonName ?? '',
      ...regionOf(store),
      address: store.address ?? '',
      enterpriseCreditCode: store.enterpriseCreditCode ?? '',
    })
    back()
  }

  const hint = supplierId ? '点击店铺，供应商即改用其名称' : '点击店铺，即填入供应商资料'
  return <StoreSearch title="搜索供应商名称" list={list} hint={hint} onChoose={choose} />
}
