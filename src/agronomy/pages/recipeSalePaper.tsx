/*
 * Lists the retail sales that the server finds for the formula id in the address. One description
 * of the rows serves both the table and the cards, so opening a sale works the same in both.
 */
import { getUrlParam, open } from '../../core/navigation/address'
import { DocumentCard, type DocumentRows, documentTable } from '../../documents/list/DocumentRow'
import type { SaleDocumentRow } from '../../documents/records'
import { saleRows } from '../../documents/sales/saleRows'
import { PagedList } from '../../ui/lists/PagedList'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'

const rows: DocumentRows<SaleDocumentRow> = {
  ...saleRows,
  // Stands after the spread so that it wins over an onOpen that saleRows may bring.
  onOpen: ({ id }) => open('xiaoshou_xiaoshoudanju_xq', { id }),
}

/** The sales that were made from one formula. */
export default function FormulaSales() {
  const query = { formulaId: getUrlParam('id'), isPublicFormula: false }
  const list = useServerList<SaleDocumentRow>('/Api/RetailSalesOrder/List', query, listMessages)
  return (
    <Page title="配方销售单据">
      <PagedList list={list} idOf={row => row.id} table={documentTable(rows)}>
        {row => <DocumentCard row={row} rows={rows} />}
      </PagedList>
    </Page>
  )
}
