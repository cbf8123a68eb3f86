import type { GoodsAddBody } from '../../src/goods/creation/goodsAdd'
import type { PurchaseOrderRequest } from '../../src/stock/purchaseOrder'
import { type Action, ok } from '../erp'
import { createGoods } from '../ledger/goods'
import { bookPurchase } from '../ledger/purchases'

export const Add: Action<PurchaseOrderRequest> = ({ world, user, body }) => {
  const { id, orderNo } = bookPurchase(world, user, body)
  return ok({ qrUrl: `http://trace.demo/order?id=${id}` }, { dataExtend: orderNo })
}

export const GoodsAdd: Action<{ goods: GoodsAddBody }> = ({ world, body }) => ok(createGoods(world, body.goods))
