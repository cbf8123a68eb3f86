import { decimal } from '../../core/values/money'
import { CANCELLED, type PurchaseDocumentInfo, type PurchaseDocumentRow, type SupplierSide } from '../records'

export const purchaseCancelPath = '/Api/OrderPurchase/Cancel'

export const mayCancel = ({ orderState, onlineOrderId }: PurchaseDocumentRow) =>
  orderState !== CANCELLED && !onlineOrderId

export const discountOf = ({ totalAmount, payAmount }: PurchaseDocumentInfo) =>
  decimal(totalAmount).minus(decimal(payAmount))

export const owesSupplier = ({ uppaidAmount }: SupplierSide) => decimal(uppaidAmount).lt(0)

/** No money was given for it: the account with the supplier has paid it, or owes it. A row does not tell which. */
export const onAccount = ({ payAmount, actualPayAmount }: PurchaseDocumentRow) =>
  decimal(payAmount).minus(decimal(actualPayAmount))

export const wasUnderpaid = (row: PurchaseDocumentRow) => onAccount(row).gt(0)
