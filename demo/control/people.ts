import type { World } from '../ledger/world'

/** Whom the demo panel offers to sign in as. */
export const people = (world: World) =>
  world.users
    .filter(user => user.plays)
    .map(({ id, userName, phone, password, plays, storeId }) => ({
      id,
      userName,
      phone,
      password,
      plays,
      storeName: world.stores.find(store => store.id === storeId)?.storeName ?? '',
    }))

export type Person = ReturnType<typeof people>[number]
