import { type Action, ok } from '../erp'

export const GetBranchStoreSelect: Action = ({ world, user }) =>
  ok(
    world.stores
      .filter(store => store.headStoreId === user.storeId)
      .map(store => ({ branchStoreId: store.id, branchStoreName: store.storeName })),
  )
