import { payScoreOrder } from '../ledger/storeScore'
import type { World } from '../ledger/world'

/** Whoever was asked for money pays now, before anybody asks whether he has. */
export function payNow(world: World) {
  for (const collection of world.collections) if (collection.state === 'open') collection.state = 'paid'
  for (const order of world.scoreOrders) payScoreOrder(world, order)
}
