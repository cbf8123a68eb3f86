import { decimal } from '../../core/values/money'
import { CANCELLED, type PurchaseDocumentInfo, type PurchaseDocumentRow, type SupplierSide } from '../records'

export const purchaseCancelPath = '/Api/OrderPurchase/Cancel'

export const mayCancel = ({ orderState, onlineOrderId }: PurchaseDocumentRow) =>
  orderState !== CANCELLED && !onlineOrderId

export const discountOf = ({ totalAmount, payAmount }: PurchaseDocumentInfo) =>
  decimal(totalAmount).minus(decimal(payAmount))

export const owesSupplier = ({ uppaidAmount }: SupplierSide) => decimal(uppaidAmount).lt(0)

/** The account with the supplier has paid the rest, or owes it. A row does not tell which. */
export const wasUnderpaid = ({ payAmount, actualPayAmount }: PurchaseDocumentRow) =>
  decimal(payAmount).gt(decimal(actualPayAmount))
