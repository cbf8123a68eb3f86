import { type Action, ok } from '../../erp'
import type { TradeDocument } from '../../ledger/documents'
import { bookSale, type SaleOrder } from '../../ledger/sales'
import { refuse } from '../../refuse'

/** Takes each id once, and answers a repeat as it did the first time. */
export const addSale =
  (channel: TradeDocument['channel']): Action<SaleOrder> =>
  ({ world, user, body: order }) => {
    const document = bookSale(world, user, order, channel)
    if (document.state === 'cancelled') refuse('订单已撤销，请重新提交')
    const prize =
      Number(order.payAmount) >= 5000
        ? { isPrize: true, prizeGoodsList: ['大客户回馈：20积分'], totalPrizeScore: 20 }
        : { isPrize: false }
    return ok({ entity: prize, qrUrl: `http://trace.demo/order?id=${order.id}` }, { dataExtend: document.orderNo })
  }
