import { payScoreOrder } from '../ledger/storeScore'
import type { World } from '../ledger/world'

/** Whoever was asked for money pays now, before anybody asks whether he has. */
export function payNow(world: World) {
  for (const collection of world.collections) if (collection.state === 'open') collection.state = 'paid'
  // Only the newest order's code is on screen.
  for (const order of world.scoreOrders.slice(-1)) payScoreOrder(world, order)
}
