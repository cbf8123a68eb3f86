import type { PurchaseOrderRequest } from '../../src/stock/purchaseOrder'
import { type Action, ok } from '../erp'
import { bookPurchase } from '../ledger/purchases'

export const Add: Action<PurchaseOrderRequest> = ({ world, user, body }) => {
  const { id, orderNo } = bookPurchase(world, user, body)
  return ok({ qrUrl: `http://trace.demo/order?id=${id}` }, { dataExtend: orderNo })
}
