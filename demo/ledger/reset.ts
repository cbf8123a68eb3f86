/** A store begins anew. */
import { catalogueOf } from './goods'
import type { Store } from './stores'
import { warehousesOf } from './warehouses'
import type { World } from './world'

/** Takes all records of the store but its staff, its bound stores, and the warehouse and supplier that every store begins with. */
export function clearStore(world: World, store: Store) {
  const places = warehousesOf(world, store.id).map(({ id }) => id)
  world.batches = world.batches.filter(batch => !places.includes(batch.wareHouseId))
  for (const [name, records] of Object.entries(world)) {
    if (!Array.isArray(records) || ['users', 'roles', 'bindings'].includes(name)) continue
    Reflect.set(
      world,
      name,
      records.filter(record => record.storeId !== store.id || record.isDefault),
    )
  }
  // A chain has one catalogue, the head's.
  if (store.headStoreId) return
  const removed = catalogueOf(world, store.id).splice(0)
  world.formerGoods.push(...removed)
  world.batches = world.batches.filter(batch => !removed.some(({ id }) => id === batch.goodsId))
}
