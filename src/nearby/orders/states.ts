/** What the codes of an order mean, and what its buyer can do in each state. */
import { readTime } from '../../core/values/time'
import { PAID_ON_DELIVERY, PAID_ONLINE } from '../cart/cartLines'
import type { PeripheralOrderRecord } from '../records'

type State = Pick<PeripheralOrderRecord, 'payType' | 'deliveryType' | 'payStatus' | 'orderStatus' | 'signForStatus'>

export const payStates = { unpaid: 0, paid: 1, abandoned: 9 }
export const orderStates = { running: 10, done: 20, afterSales: 30, cancelling: 90, cancelled: 91, abandoned: 99 }
export const shippingStates = { unsent: 0, sent: 1, signedFor: 2 }

const payLabels = { [payStates.unpaid]: '未支付', [payStates.paid]: '已支付', [payStates.abandoned]: '已放弃' }
const shippingLabels = {
  [shippingStates.unsent]: '未发货',
  [shippingStates.sent]: '已发货',
  [shippingStates.signedFor]: '已签收',
}
const orderLabels = {
  [orderStates.running]: '进行中',
  [orderStates.done]: '已完成',
  [orderStates.afterSales]: '售后中',
  [orderStates.cancelling]: '取消中',
  [orderStates.cancelled]: '已取消',
  [orderStates.abandoned]: '已放弃',
}
const payWayLabels = { [PAID_ONLINE]: '线上支付', [PAID_ON_DELIVERY]: '货到付款' }

const labelOf = (labels: Record<number, string>, code?: number | null) => labels[code ?? -1] ?? ''

export const isRunning = (order: State) => order.orderStatus === orderStates.running

export const awaitsPayment = (order: State) =>
  isRunning(order) && order.payType === PAID_ONLINE && order.payStatus === payStates.unpaid

export const payLabel = (order: State) => labelOf(payLabels, order.payStatus)
export const shippingLabel = (order: State) => labelOf(shippingLabels, order.signForStatus)
export const orderLabel = (order: State) => (awaitsPayment(order) ? '待支付' : labelOf(orderLabels, order.orderStatus))

/** The list has a shorter word for a cancelled one. */
export const listedLabel = (order: State) => (order.orderStatus === orderStates.cancelled ? '取消' : orderLabel(order))

export function waysLabel({ payType, deliveryType }: State) {
  const paid = labelOf(payWayLabels, payType)
  return paid && `${paid}-${deliveryType === 1 ? '自提' : '外送'}`
}

/** Milliseconds in which an order can be paid online. */
const PAY_WINDOW = 15 * 60_000

/** When that ends; for an order whose time is not known it begins at `present`. */
export const payDeadline = (orderTime: string | null | undefined, present: Date) =>
  new Date((readTime(orderTime ?? '') ?? present).getTime() + PAY_WINDOW)
