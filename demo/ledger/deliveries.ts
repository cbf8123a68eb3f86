/** The couriers of web-shop orders: one delivery for each order, which its courier alone moves on. */
import { deliveryStates } from '../../src/online/deliveries/records'
import { stateName, stepFrom } from '../../src/online/deliveries/states'
import { orderStates } from '../../src/online/documents/records'
import { refuse } from '../refuse'
import type { OnlineOrder } from './onlineOrders'
import { staffOf, type User } from './users'
import type { Seed, World } from './world'

export interface Delivery {
  id: string
  /**
   * The order's number with its leading non-digits replaced by PS; the digits stay the same.
   */
  orderNo: string
  storeId: string
  onlineOrderId: string
  /**
   * Copied at assignment, so a later change to the clerk's name or phone does not show here.
   */
  courier: Pick<User, 'id' | 'userName' | 'phone'>
  state: number
  /** The first entry is its making. */
  history: { state: number; userName: string; time: string }[]
}

declare module './world' {
  interface World {
    deliveries: Delivery[]
  }
}

export const seed: Seed = { deliveries: () => [] }

export const deliveryFor = (world: World, orderId: unknown) =>
  world.deliveries.find(({ onlineOrderId }) => onlineOrderId === orderId)

/**
 * State and history change together here, so the last entry matches the current state.
 */
function reach(world: World, { userName }: User, delivery: Delivery, state: number) {
  delivery.state = state
  delivery.history.push({ state, userName, time: world.now() })
}

/** Another courier replaces the one before, and begins anew. */
export function assignCourier(world: World, user: User, order: OnlineOrder, courierId: unknown): Delivery {
  if (!order.webShop?.address) refuse('该订单不需要配送')
  // Compares by size, so any state numbered at or above `done` counts as ended.
  if (order.orderState >= orderStates.done) refuse('订单已结束')
  const { id, userName, phone } =
    staffOf(world, user.storeId).find(clerk => clerk.id === courierId) ?? refuse('请选择配送员')
  const before = deliveryFor(world, order.id)
  // Comes before the check on arrival: naming the same courier again is no change, and keeps his
  // progress and history.
  if (before?.courier.id === id) return before
  if (before?.state === deliveryStates.arrived) refuse('订单已送达，不能更换配送员')
  // A replacement keeps the id of the delivery before it, so whoever holds that id finds the new
  // one, but its history starts empty.
  const delivery: Delivery = {
    id: before?.id ?? world.newId('delivery-'),
    orderNo: order.orderNo.replace(/^\D+/, 'PS'),
    storeId: user.storeId,
    onlineOrderId: order.id,
    courier: { id, userName, phone },
    state: deliveryStates.assigned,
    history: [],
  }
  reach(world, user, delivery, deliveryStates.assigned)
  // Taking the old one out keeps a single delivery for each order, which `deliveryFor` relies on.
  world.deliveries = [...world.deliveries.filter(other => other !== before), delivery]
  return delivery
}

/**
 * The wanted state must be the very next step. A repeated or outdated request no longer fits the
 * current state and is refused.
 */
export function advanceDelivery(world: World, user: User, delivery: Delivery, state: number) {
  if (delivery.courier.id !== user.id) refuse('只有该单的配送员可以操作')
  if (stepFrom(delivery.state)?.to !== state) refuse(`配送单${stateName(delivery.state)}，请刷新后重试`)
  reach(world, user, delivery, state)
}

/**
 * An order without a delivery is passed over. Otherwise the record stays in the list, with the
 * cancelling user in its history.
 */
export function cancelDelivery(world: World, user: User, orderId: string) {
  const delivery = deliveryFor(world, orderId)
  if (delivery) reach(world, user, delivery, deliveryStates.cancelled)
}
