import { exceeds } from '../../cart/lines'
import { decimal } from '../../core/values/money'
import { CANCELLED, type PurchaseDocumentInfo, type PurchaseDocumentRow, type SupplierSide } from '../records'

export const purchaseCancelPath = '/Api/OrderPurchase/Cancel'

export const mayCancel = ({ orderState, onlineOrderId }: PurchaseDocumentRow) =>
  orderState !== CANCELLED && !onlineOrderId

export const discountOf = ({ totalAmount, payAmount }: PurchaseDocumentInfo) =>
  decimal(totalAmount).minus(decimal(payAmount))

export const owesSupplier = ({ uppaidAmount }: SupplierSide) => decimal(uppaidAmount).lt(0)

/** A row does not tell its debt: what the account paid counts as owed too, and goes back there. */
export const wasUnderpaid = (row: PurchaseDocumentRow) => exceeds(row.payAmount, row.actualPayAmount)
