import { MenuTabs } from '../../account/MenuTabs'
import { getSearchParams, replace } from '../../core/navigation/address'

/** The neighbours are opened for the same member and branch as this page was. */
export function SalesTabs() {
  const { name, branchStoreId, pageType } = getSearchParams()
  return <MenuTabs of="R_ERP_1005" go={page => replace(page, { name, branchStoreId, pageType })} />
}
