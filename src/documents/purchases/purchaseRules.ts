import { decimal } from '../../core/values/money'
import { CANCELLED, type PurchaseDocumentInfo, type PurchaseDocumentRow, type SupplierSide } from '../records'

export const purchaseCancelPath = '/Api/OrderPurchase/Cancel'

export const mayCancel = ({ orderState, onlineOrderId }: PurchaseDocumentRow) =>
  orderState !== CANCELLED && !onlineOrderId

export const discountOf = ({ totalAmount, payAmount }: PurchaseDocumentInfo) =>
  decimal(totalAmount).minus(decimal(payAmount))

export const owesSupplier = ({ uppaidAmount }: SupplierSide) => decimal(uppaidAmount).lt(0)

/** No money was given for it yet. A row does not tell its debt: what the account paid counts too, and goes back there. */
export const unpaidOf = ({ payAmount, actualPayAmount }: PurchaseDocumentRow) =>
  decimal(payAmount).minus(decimal(actualPayAmount))

export const wasUnderpaid = (row: PurchaseDocumentRow) => unpaidOf(row).gt(0)
