/*
 * Upsets a running world by writing straight to its fields: a queued fault, no sessions, a refused
 * device, a newer version.
 */
import type { Fault } from '../ledger/faults'
import type { World } from '../ledger/world'

export function fault(world: World, coming: Fault) {
  world.faults.push(coming)
}

export const expire = (world: World) => world.sessions.clear()

export function refuseDevice(world: World) {
  world.deviceRefused = true
}

export function offerVersion(world: World, { version }: { version: string }) {
  world.newerVersion = version
}
