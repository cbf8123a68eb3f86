/*
 * Lists the returns to suppliers. `useSupplierDocuments` brings the list, its search and the
 * picked supplier, and this page adds the filters and the form of a row. Rows have no actions
 * here; a tap opens the detail page.
 */
import { open } from '../../core/navigation/address'
import { daysFilter } from '../../ui/lists/DateQuery'
import { DocumentList } from '../list/DocumentList'
import { goodsTypeFilter, useWarehouseFilter } from '../list/filters'
import { bySupplier, type SupplierQuery, useSupplierDocuments } from '../purchases/useSupplierDocuments'
import type { PurchaseReturnDocumentRow as Row } from '../records'

/** What was sent back to suppliers. */
export default function PurchaseReturns() {
  const documents = useSupplierDocuments<Row>('/Api/OrderPurchaseReturn/List', () => ({ purchaseOrderNo: '' }))
  const warehouseFilter = useWarehouseFilter()
  return (
    <DocumentList<Row, SupplierQuery>
      {...documents}
      title="退货单据"
      filters={[documents.partner.filter, daysFilter, warehouseFilter, goodsTypeFilter]}
      rows={{
        partner: bySupplier,
        amount: { label: '退款金额', figure: row => row.actualAmount },
        // Only the id goes along; the detail page loads the document by it.
        onOpen: ({ id }) => open('jinhuo_tuihuodanju_xiangqing', { id }),
      }}
    />
  )
}
