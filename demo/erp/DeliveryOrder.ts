/*
 * Lists, shows and moves along the delivery orders of the signed-in user's store. A delivery's own
 * id is looked up among that store's deliveries, while the lookup by source order goes through
 * deliveryFor. The record sent to the client is put together on each request from the delivery,
 * its online order and its store. Creation and state changes are left to assignCourier and
 * advanceDelivery in the ledger.
 */
import { type DeliveryOrderRecord, deliveryStates } from '../../src/online/deliveries/records'
import { ALL_STATES, stateName } from '../../src/online/deliveries/states'
import { type Action, type ErpCall, ok, only, page } from '../erp'
import { advanceDelivery, assignCourier, type Delivery, deliveryFor } from '../ledger/deliveries'
import { tradingStore } from '../ledger/market'
import { onlineOrderOf } from '../ledger/orderSteps'
import { refuse } from '../refuse'
import { orderLines } from './answers/onlineOrders'

const ownDeliveries = ({ world, user }: ErpCall) => world.deliveries.filter(({ storeId }) => storeId === user.storeId)

/**
 * Another store's delivery meets the same refusal as an unknown id, since the search covers own
 * deliveries only.
 */
const namedDelivery = (call: ErpCall) =>
  ownDeliveries(call).find(({ id }) => id === call.query.get('orderId')) ?? refuse('配送单不存在')

function deliveryRecord({ world, user }: ErpCall, delivery: Delivery): DeliveryOrderRecord {
  const { courier, history } = delivery
  const order = onlineOrderOf(world, user, delivery.onlineOrderId)
  const store = tradingStore(world, delivery.storeId)
  // The first history entry with the state gives the time; a state not yet reached gives
  // undefined.
  const timeOf = (reached: number) => history.find(({ state }) => state === reached)?.time
  return {
    ...only(delivery, 'id', 'orderNo'),
    orderState: delivery.state,
    sourceOrderNo: order.orderNo,
    createDate: history[0].time,
    createUser: history[0].userName,
    sendStoreName: store.storeName,
    sendStorePhone: store.contactInformation,
    receiveStoreName: order.createName,
    receivePhone: order.accountPhone,
    receiveAddress: order.webShop?.address,
    deliveryUser: courier.userName,
    deliveryPhone: courier.phone,
    deliveryUserId: courier.id,
    acceptDate: timeOf(deliveryStates.accepted),
    deliveryDate: timeOf(deliveryStates.underWay),
    arrivalDate: timeOf(deliveryStates.arrived),
    historyList: history.map(({ state, userName, time }) => ({
      optionName: stateName(state),
      optionUser: userName,
      optionUserDate: time,
    })),
    detailsList: orderLines(world, order).map(line =>
      only(line, 'goodsName', 'specPackage', 'packageUnit', 'quantity'),
    ),
  }
}

export const AddDeliveryOrder: Action = ({ world, user, body }) => {
  assignCourier(world, user, onlineOrderOf(world, user, body.sourceOrderId), body.deliveryUserId)
  return ok()
}

export const QueryDeliveryOrdeForPage: Action = call => {
  const { body } = call
  // These fields are matched on the built records because receiveStoreName comes from the online
  // order, not from the delivery. A missing field counts as empty text, so an empty search still
  // lets it through.
  const searched = ['orderNo', 'deliveryUser', 'receiveStoreName'] as const
  const rows = ownDeliveries(call)
    .filter(({ state }) => [ALL_STATES, String(state)].includes(body.orderState))
    .map(delivery => deliveryRecord(call, delivery))
    .filter(record => searched.every(field => (record[field] ?? '').includes(body[field])))
  // Turned round before the list is cut into pages. reverse() works in place, but here on the new
  // array made by the filters, so world.deliveries keeps its order.
  return page(rows.reverse(), body)
}

export const QueryDeliveryOrdeById: Action = call => ok(deliveryRecord(call, namedDelivery(call)))

export const QueryDeliveryOrdeBySourceOrderId: Action = call =>
  ok(deliveryRecord(call, deliveryFor(call.world, call.query.get('sourceOrderId')) ?? refuse('该订单还没有配送单')))

export const UpdateDeliveryOrdeStatus: Action = call => {
  // The status comes as query text and is made a number; a missing one becomes 0.
  advanceDelivery(call.world, call.user, namedDelivery(call), Number(call.query.get('status')))
  return ok()
}
