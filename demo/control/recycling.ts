import { foundPoint } from '../ledger/recyclingOrders'
import type { World } from '../ledger/world'

/** Makes the head store a primary point, as the past does, but without any order. */
export function recyclingPoint(world: World) {
  return foundPoint(world)
}

/** Changes what the programme asks for at its steps, or how the region settles fees. */
export function recyclingRules(world: World, changed: Partial<World['recyclingRules']>) {
  Object.assign(world.recyclingRules, changed)
}
