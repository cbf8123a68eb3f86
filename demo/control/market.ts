import { APPLIED } from '../../src/online/directLinks/records'
import { acceptLink } from '../ledger/directLinks'
import { warningId } from '../ledger/distributors'
import type { World } from '../ledger/world'

/** Every wholesaler who was asked for a direct link agrees. */
export function acceptLinks(world: World) {
  for (const application of world.linkApplications) if (application.state === APPLIED) acceptLink(world, application)
}

/** Below this stock of a goods at a distributor, the head store is warned. */
export function distributorWarning(world: World, set: { storeId: string; goodsId: string; warning: number }) {
  world.distributorWarnings.set(warningId(set.storeId, set.goodsId), set.warning)
}
