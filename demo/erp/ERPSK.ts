/*
 * Takes payment for an order made by orderScore and lets the client ask until it is paid.
 * ERPTransactionPay returns the payment address, with the order number in dataExtend; the client
 * then asks by that number, and the asking itself moves the order on.
 */
import { type Action, ok } from '../erp'
import { orderScore, payScoreOrder } from '../ledger/storeScore'
import { refuse } from '../refuse'

const subPayList = [
  { subPayWayStr: 'App', subPayWay: 'QR-APP' },
  { subPayWayStr: 'ScanS', subPayWay: 'QR-SHOW' },
]

export const QueryChargePayWay: Action = () => ok([{ payList: [{ payWay: 'QR', subPayList }] }])

export const ERPTransactionPay: Action = ({ world, user, body }) => {
  if (!body.subPayWay) refuse('请选择支付方式')
  const orderNo = orderScore(world, user.storeId, body)
  return ok(`https://pay.demo/any/${orderNo}`, { dataExtend: orderNo })
}

/** The payer is done by the third question. */
export const getPayGoodsOrderByOrderNo: Action = ({ world, user, query }) => {
  const order =
    world.scoreOrders.find(({ orderNo, storeId }) => orderNo === query.get('orderNo') && storeId === user.storeId) ??
    refuse('订单不存在')
  order.asked += 1
  // Runs before isPaid is read, so a payment made by this call shows in the same answer.
  if (order.asked >= 3) payScoreOrder(world, order)
  return ok({ payState: order.isPaid ? 2 : 1 })
}
