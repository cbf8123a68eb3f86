import { goodsById } from '../ledger/goods'
import { foundPoint } from '../ledger/recyclingOrders'
import { type Lot, putIn } from '../ledger/recyclingStock'
import type { World } from '../ledger/world'

/** Makes the head store a primary point, as the past does, but without any order. */
export function recyclingPoint(world: World) {
  return foundPoint(world)
}

/** Changes what the programme asks for at its steps, or how the region settles fees. */
export function recyclingRules(world: World, changed: Partial<World['recyclingRules']>) {
  Object.assign(world.recyclingRules, changed)
}

/** Gives goods of the chain a packaging deposit, by their ids. */
export function deposits(world: World, byId: Record<string, number>) {
  for (const [id, deposit] of Object.entries(byId)) goodsById(world, id).deposit = deposit
}

/** Packaging lies at the head store's point, without any order. */
export function recyclingStock(world: World, lot: Lot) {
  putIn(world, foundPoint(world).id, [lot])
}
