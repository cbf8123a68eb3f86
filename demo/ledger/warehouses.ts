/*
 * Keeps the warehouses of the stores and finds them by store or by id. `defaultWarehouse` takes
 * the first one marked as default among those of `warehousesOf`, and refuses if there is none, so
 * a store needs a default one before anything is booked through it. `warehouseOf` starts from an
 * id instead.
 */
import { refuse } from '../refuse'
import { BRANCH, CENTRAL, HEAD, storeOf } from './stores'
import type { User } from './users'
import type { Seed, World } from './world'

export interface Warehouse {
  id: string
  storeId: string
  warehouseName: string
  isDefault: boolean
}

declare module './world' {
  interface World {
    warehouses: Warehouse[]
  }
}

export const seed: Seed = {
  warehouses: () => [
    { id: 'ck-1', storeId: HEAD, warehouseName: '门店仓', isDefault: true },
    { id: 'ck-2', storeId: HEAD, warehouseName: '东街仓库', isDefault: false },
    { id: 'ck-3', storeId: HEAD, warehouseName: '冷藏间', isDefault: false },
    { id: 'ck-4', storeId: BRANCH, warehouseName: '默认', isDefault: true },
    { id: 'ck-central', storeId: CENTRAL, warehouseName: '默认', isDefault: true },
  ],
}

export const warehousesOf = (world: World, storeId: string) =>
  world.warehouses.filter(warehouse => warehouse.storeId === storeId)

export const defaultWarehouse = (world: World, storeId: string): Warehouse =>
  warehousesOf(world, storeId).find(warehouse => warehouse.isDefault) ?? refuse('仓库不存在')

/** A warehouse of the user's store, or of a branch of it. */
export function warehouseOf(world: World, user: User, id: unknown): Warehouse {
  const warehouse = world.warehouses.find(known => known.id === id) ?? refuse('仓库不存在')
  // Called for its check, not its result: if it throws, the warehouse is not handed out.
  storeOf(world, user, warehouse.storeId)
  return warehouse
}
