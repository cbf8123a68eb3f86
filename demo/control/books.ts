import { offeredScans } from '../ledger/offeredScans'
import type { World } from '../ledger/world'
import { bookPast } from '../world'

/** Every list of records that the world holds, but for the users with their passwords. */
export type Ledger = {
  [Name in Exclude<keyof World, 'users'> as World[Name] extends unknown[] ? Name : never]: World[Name]
}

export const ledger = (world: World) =>
  Object.fromEntries(Object.entries(world).filter(([name, records]) => Array.isArray(records) && name !== 'users'))

/** Gives a scenario's world its ninety days of trade; to be asked before anything else is booked. */
export function past(world: World) {
  bookPast(world)
}

export const scans = offeredScans
