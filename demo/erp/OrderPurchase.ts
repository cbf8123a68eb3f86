import { type Action, ok } from '../erp'
import { bookPurchase, type PurchaseOrder } from '../ledger/purchases'

export const Add: Action<PurchaseOrder> = ({ world, user, body }) =>
  ok(true, { dataExtend: bookPurchase(world, user, body).orderNo })
