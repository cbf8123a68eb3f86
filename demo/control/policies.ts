import { policySwitches } from '../ledger/policies'
import type { World } from '../ledger/world'

/** Turns these of the region's switches on, and all others off; without `on` it only tells how they stand. */
export function policies(world: World, { on }: { on?: string[] }) {
  if (on) world.policies = new Set(on)
  return policySwitches(world)
}
