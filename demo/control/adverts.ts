/*
 * Switches on the world's flag for showing the splash advert.
 */
import type { World } from '../ledger/world'

export function offerSplash(world: World) {
  world.showsSplash = true
}
