/*
 * Joins a user with the store that his storeId names into one flat record, leaving the store's
 * fields out when there is no such store.
 */
import type { User } from '../../ledger/users'
import type { World } from '../../ledger/world'

/** A user with his store, as the client keeps him. */
export function userInfo(world: World, user: User) {
  const store = world.stores.find(known => known.id === user.storeId)
  // The store's phone of its manager is that of the first admin found there. A regionId like
  // 'a/b/c' gives the regionIdStr 'c'.
  const ownStore = store && {
    storeId: store.id,
    storeName: store.storeName,
    storePhone: store.contactInformation,
    storeManPhone: world.users.find(other => other.storeId === store.id && other.isAdmin)?.phone,
    departmentName: store.storeName,
    regionId: store.regionId,
    regionIdStr: store.regionId.split('/').pop(),
    moneyScore: store.moneyScore,
  }
  return {
    userId: user.id,
    userName: user.userName,
    roleId: user.roleId ?? 'role-owner',
    isAdmin: user.isAdmin,
    isRegStore: store !== undefined,
    isModifyRegion: true,
    isAccountServices: false,
    ...ownStore,
  }
}
