import { awaitsPayment, payStates } from '../../src/nearby/orders/states'
import { sumOf } from '../ledger/amounts'
import { ordersOfTransaction } from '../ledger/shopOrders'
import { payScoreOrder } from '../ledger/storeScore'
import type { World } from '../ledger/world'

/** Whoever was asked for money pays now, before anybody asks whether he has. */
export function payNow(world: World) {
  for (const collection of world.collections) if (collection.state === 'open') collection.state = 'paid'
  // Only the newest order's code is on screen.
  for (const order of world.scoreOrders.slice(-1)) payScoreOrder(world, order)
}

/** What WeChat asks for under the code that it was handed; with `pays` that is paid. */
export function transaction(world: World, { code, pays }: { code: string; pays?: boolean }) {
  const ordered = world.scoreOrders.find(({ orderNo }) => orderNo === code)
  if (ordered) {
    if (pays) payScoreOrder(world, ordered)
    return { amount: ordered.money }
  }
  const due = ordersOfTransaction(world, code).filter(awaitsPayment)
  if (pays) for (const order of due) order.payStatus = payStates.paid
  return { amount: sumOf(due, order => order.orderTotalAmount) }
}
