import { equipPoint } from '../ledger/subsidySales'
import type { World } from '../ledger/world'

/** Makes the head store a service point with projects and stock, as the past does, but without any sale. */
export const subsidyPoint = (world: World) => equipPoint(world)

/** Approves and delivers all that waits. What comes later waits for the next call. */
export function subsidyOfficeWorks(world: World) {
  world.subsidyWaitSeconds = 86_400
  for (const awaited of [...world.pointApplications, ...world.farmerApplications, ...world.subsidyPurchases])
    awaited.dueAt = ''
}

export const expireSubsidy = (world: World) => world.subsidySessions.clear()
