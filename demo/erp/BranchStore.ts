/*
 * Lets a store see, bind and unbind its branches. Lists and single records are drawn from the
 * bindings of the caller's own store, and binding and unbinding pass that store's id to the
 * ledger, which does the work.
 */
import { type Action, ok, only, page } from '../erp'
import { type Binding, type BindRequest, bindingsOf, bindStore, rights, unbindStore } from '../ledger/bindings'
import { refuse } from '../refuse'

export const GetBranchStoreSelect: Action = ({ world, user }) =>
  ok(
    world.stores
      .filter(store => store.headStoreId === user.storeId)
      .map(store => ({ branchStoreId: store.id, branchStoreName: store.storeName })),
  )

/**
 * These fields are both shown in a record and searched by the list, so one that is added here
 * takes part in both.
 */
const texts = ['branchStoreName', 'contactName', 'contactPhone'] as const

const branchRecord = (binding: Binding) =>
  only(binding, 'id', 'branchStoreId', 'bindState', 'bindDate', ...texts, ...rights)

/**
 * All three texts must match, but one that the body leaves out or empty matches every binding,
 * even one that lacks the field.
 */
export const GetBranchStoreList: Action = ({ world, user, body }) =>
  page(
    bindingsOf(world, user.storeId)
      .filter(binding => binding.isChainStore === body.isChainStore)
      .filter(binding => texts.every(field => (binding[field] ?? '').includes(body[field] ?? '')))
      .map(branchRecord),
    body,
  )

export const GetBranchStoreEntity: Action = ({ world, user, query }) =>
  ok(branchRecord(bindingsOf(world, user.storeId).find(({ id }) => id === query.get('id')) ?? refuse('分店不存在')))

export const AddBranchStore: Action<BindRequest> = ({ world, user, body }) => {
  bindStore(world, user.storeId, body)
  return ok()
}

export const DeleteBranchStore: Action = ({ world, user, query }) => {
  unbindStore(world, user.storeId, query.get('branchStoreId'))
  return ok()
}

export { GetZeroPriceBranchStoreSelect } from './answers/zeroMarkup'
