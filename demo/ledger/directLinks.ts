/** Applications for a direct link to a wholesaler of the platform. */
import { ACCEPTED, APPLIED } from '../../src/online/directLinks/records'
import { DIRECT_LINK } from '../../src/suppliers/records'
import { refuse } from '../refuse'
import { boundSuppliers, DIRECT_SUPPLIER, linkDirectly } from './market'
import { platformStoreOf } from './platform'
import { HEAD } from './stores'
import type { Seed, World } from './world'

/**
 * Keeps a store's applications in world.linkApplications, one for each supplier. Applying checks
 * the store's present suppliers and its own earlier applications, then leaves a record in the
 * applied state; accepting marks that record and passes the same pair on to linkDirectly.
 */
interface LinkApplication {
  id: string
  storeId: string
  supplierStoreId: string
  state: number
}

declare module './world' {
  interface World {
    linkApplications: LinkApplication[]
  }
}

const REFUSED = 2

export const seed: Seed = {
  linkApplications: () => [
    { id: 'link-1', storeId: HEAD, supplierStoreId: DIRECT_SUPPLIER, state: ACCEPTED },
    { id: 'link-2', storeId: HEAD, supplierStoreId: 'p-4', state: REFUSED },
  ],
}

/** `id` names a store, or an earlier application, which is then made again. */
export function applyForLink(world: World, storeId: string, id: unknown) {
  const own = world.linkApplications.filter(application => application.storeId === storeId)
  // An application's id is turned into its supplier first: 'link-2' from the head store leads to
  // 'p-4'. Another id goes to platformStoreOf as it came.
  const supplierStoreId = platformStoreOf(world, own.find(known => known.id === id)?.supplierStoreId ?? id).id
  const bound = boundSuppliers(world, storeId).find(({ boundStore }) => boundStore?.id === supplierStoreId)
  if (bound?.sourceType === DIRECT_LINK) refuse('已与该店铺直联')
  const former = own.find(known => known.supplierStoreId === supplierStoreId)
  if (former?.state === APPLIED) refuse('已申请过该店铺，请等待审核')
  // Reusing the record keeps its id and avoids a second one for the same supplier; a refused
  // application starts over this way.
  if (former) former.state = APPLIED
  else world.linkApplications.push({ id: world.newId('link-'), storeId, supplierStoreId, state: APPLIED })
}

export function acceptLink(world: World, application: LinkApplication) {
  application.state = ACCEPTED
  linkDirectly(world, application.supplierStoreId, application.storeId)
}
