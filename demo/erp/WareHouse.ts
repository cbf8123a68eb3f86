/*
 * Lists, adds, renames and deletes a store's warehouses. `own` finds the one to change within the
 * user's store, and `freeName` guards the names for both adding and renaming. The lists show
 * warehouses through `record`, which leaves out the store's id.
 */
import { type Action, ok, page } from '../erp'
import { storeOf } from '../ledger/stores'
import type { User } from '../ledger/users'
import { type Warehouse, warehousesOf } from '../ledger/warehouses'
import type { World } from '../ledger/world'
import { refuse } from '../refuse'

const record = ({ id, warehouseName, isDefault }: Warehouse) => ({ id, warehouseName, isDefault, status: 1 })

/** The default warehouse comes first. */
export const GetAll: Action = ({ world, user, query }) =>
  ok(
    warehousesOf(world, storeOf(world, user, query.get('brachStoreId')).id)
      .sort((a, b) => Number(b.isDefault) - Number(a.isDefault))
      .map(record),
  )

export const GetPage: Action = ({ world, user, body }) =>
  page(
    warehousesOf(world, user.storeId)
      .filter(warehouse => warehouse.warehouseName.includes(body.warehouseName ?? ''))
      .map(record),
    body,
  )

export const Add: Action = ({ world, user, body }) => {
  // The name is checked before anything is added, and a new warehouse does not become the default.
  const warehouseName = freeName(world, user, body.warehouseName)
  world.warehouses.push({ id: world.newId('ck-'), storeId: user.storeId, warehouseName, isDefault: false })
  return ok()
}

export const Update: Action = ({ world, user, body }) => {
  const warehouse = own(world, user, body.id)
  // An unchanged name skips the check: `freeName` would find this very warehouse under it and
  // refuse.
  if (body.warehouseName !== warehouse.warehouseName) {
    warehouse.warehouseName = freeName(world, user, body.warehouseName)
  }
  return ok()
}

export const Delete: Action = ({ world, user, query }) => {
  const warehouse = own(world, user, query.get('id'))
  if (warehouse.isDefault) refuse('默认仓库不能删除')
  // Batches that are used up, with a count of 0, do not stand in the way.
  if (world.batches.some(batch => batch.wareHouseId === warehouse.id && batch.count > 0)) {
    refuse('该仓库还有库存，不能删除')
  }
  // `indexOf` compares by identity, so `own` has to hand out the listed object itself. For a copy
  // it would give -1, and `splice` would take out the last warehouse.
  world.warehouses.splice(world.warehouses.indexOf(warehouse), 1)
  return ok()
}

/**
 * Another store's warehouse is refused like an unknown one.
 */
const own = (world: World, user: User, id: unknown): Warehouse =>
  warehousesOf(world, user.storeId).find(warehouse => warehouse.id === id) ?? refuse('仓库不存在')

function freeName(world: World, user: User, name: unknown): string {
  if (typeof name !== 'string' || !name) return refuse('请输入仓库名称')
  // Names are compared exactly and within one store, so two stores may use the same name.
  if (warehousesOf(world, user.storeId).some(known => known.warehouseName === name)) refuse('仓库名称已存在')
  return name
}
