/*
 * Joins a supplier filter and a server list into the props that a page of supplier documents
 * spreads into `DocumentList`. The caller gives the address and the request fields of its own
 * kind. Those are worked out from the current query whenever a request body is built.
 */
import { MenuTabs } from '../../account/MenuTabs'
import { getUrlParam, open } from '../../core/navigation/address'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { byOrderTime } from '../list/DocumentList'
import { lastMonths } from '../list/filters'
import { usePickedPartner } from '../list/usePickedPartner'
import type { SupplierDocumentRow } from '../records'

/**
 * A function, so the date range is worked out at each call and does not age with the module.
 */
const unfiltered = () => ({
  ...lastMonths(1),
  storeSupplierName: '',
  goodsName: '',
  warehouseId: '',
  isCancelled: false,
  isGift: false,
})
/**
 * `goodsType` is kept apart and is therefore not among the reset values.
 */
export type SupplierQuery = ReturnType<typeof unfiltered> & { goodsType: string }

export const bySupplier = { label: '供应商', of: (row: SupplierDocumentRow) => row.storeSupplierName }

/** What the lists of purchases and of their returns both give `DocumentList`; `ownFields` completes the request. */
export function useSupplierDocuments<Row>(url: string, ownFields: (query: SupplierQuery) => object) {
  const partner = usePickedPartner<SupplierQuery>({
    label: '供应商：',
    name: 'supplierName',
    field: 'storeSupplierName',
    openPicker: () => open('xuanzegys'),
  })
  // A `name` in the page address starts the list filtered by that supplier.
  const list = useServerList<Row, SupplierQuery>(
    url,
    { ...unfiltered(), goodsType: '', storeSupplierName: getUrlParam('name') ?? '' },
    {
      ...listMessages,
      body(query) {
        // The two switches are taken out here, and `ownFields`, spread last, may send them in its
        // own form or override a shared field.
        const { isCancelled: _, isGift: __, ...shared } = query
        return { ...shared, storeId: '', ...byOrderTime, ...ownFields(query) }
      },
    },
  )
  return {
    list,
    partner,
    search: { field: 'goodsName' as const, placeholder: '请输入要查询的商品名' },
    reset: unfiltered(),
    tabs: <MenuTabs of="R_ERP_1004" />,
  }
}
