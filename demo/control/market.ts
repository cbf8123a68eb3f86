import { APPLIED } from '../../src/online/directLinks/records'
import { acceptLink } from '../ledger/directLinks'
import type { World } from '../ledger/world'

/** Every wholesaler who was asked for a direct link agrees. */
export function acceptLinks(world: World) {
  for (const application of world.linkApplications) if (application.state === APPLIED) acceptLink(world, application)
}
