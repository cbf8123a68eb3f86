import type { DocumentRows } from '../list/DocumentRow'
import type { SaleDocumentRow } from '../records'
import { howPaid } from './saleLines'

/** How a sale stands in every list of sales. */
export const saleRows = {
  partner: { label: '客户', of: row => row.storeMemberName },
  amount: { label: '实付金额', figure: row => row.actualPayAmount },
  total: { label: '应付金额', figure: row => row.payAmount },
  note: { label: '支付方式', of: howPaid },
} satisfies Omit<DocumentRows<SaleDocumentRow>, 'onOpen'>
