/** The stores that a store has bound to itself: the branches of its chain, and its distributors. */
import type { BranchPermissions } from '../../src/account/records'
import { AddDays, dateText, now } from '../../src/core/values/time'
import type { BranchRecord, FoundStore } from '../../src/suppliers/bindings/records'
import { refuse } from '../refuse'
import { checkCode, smsPurposes } from './sms'
import { BRANCH, HEAD, storeOf } from './stores'
import { PAST_DAYS, type Seed, type World } from './world'

export interface Binding extends BranchRecord {
  /** The store that bound the other. */
  storeId: string
  isChainStore: boolean
}

declare module './world' {
  interface World {
    bindings: Binding[]
  }
}

export const rights = [
  'isGoodsState',
  'isSetAccount',
  'isSetAccountToExcel',
  'isSetModify',
  'isSetDelete',
  'isSetDeleteAll',
  'isSetCreditAmount',
  'isDistributionProcess',
] as const

const noRights: BranchPermissions = Object.fromEntries(rights.map(right => [right, false]))

export const seed: Seed = {
  bindings: world =>
    [BRANCH, 'p-6', 'p-7'].map((id, index) => ({
      ...newBinding(HEAD, bindableStore(world, id), id === BRANCH),
      id: `binding-${index + 1}`,
      bindDate: `${dateText(AddDays(now(), -PAST_DAYS - 30 + index * 9))} 09:30:00`,
    })),
}

/** The stores that sign in to this world, and the others of the platform. */
export const bindableStores = (world: World): FoundStore[] => [
  ...world.stores.flatMap(({ id, storeName }) => {
    const owner = world.users.find(user => user.storeId === id && user.isAdmin)
    return owner && !world.platformStores.some(firm => firm.id === id)
      ? { id, name: storeName, storeManPhone: owner.phone, legalPersonName: owner.userName }
      : []
  }),
  ...world.platformStores,
]

const bindableStore = (world: World, id: string) =>
  bindableStores(world).find(store => store.id === id) ?? refuse('店铺不存在')

/** It begins without any right. */
const newBinding = (storeId: string, bound: FoundStore, isChainStore: boolean) => ({
  storeId,
  isChainStore,
  branchStoreId: bound.id,
  branchStoreName: bound.name,
  contactName: bound.legalPersonName,
  contactPhone: bound.storeManPhone,
  bindState: 1,
  ...noRights,
})

export const bindingsOf = (world: World, storeId: string) => world.bindings.filter(known => known.storeId === storeId)

export const bindingInForce = (world: World, storeId: string, boundId: unknown) =>
  bindingsOf(world, storeId).find(known => known.branchStoreId === boundId && known.bindState === 1)

/** What its chain head grants a user's store; a store without one may do everything. */
export function rightsOf(world: World, user: { storeId: string }): BranchPermissions {
  const binding = bindingInForce(world, storeOf(world, user).headStoreId ?? '', user.storeId)
  return Object.fromEntries(rights.map(right => [right, binding?.[right] ?? true]))
}

export interface BindRequest {
  branchStoreId: string
  contactPhone: string
  verificationCode: string
  isChainStore: boolean
}

/** Binds a store whose owner has agreed by his code. One that was bound before gets its old row back. */
export function bindStore(world: World, storeId: string, request: BindRequest) {
  const { branchStoreId, contactPhone, verificationCode, isChainStore } = request
  const bound = bindableStore(world, branchStoreId)
  if (bound.id === storeId) refuse('不能绑定本店')
  if (bound.storeManPhone !== contactPhone) refuse('手机号码不是该店店主的')
  checkCode(world, contactPhone, verificationCode, isChainStore ? smsPurposes.bindBranch : smsPurposes.bindPartner)
  if (bindingInForce(world, storeId, bound.id)) refuse('该店铺已绑定')
  if (isChainStore) joinChain(world, storeId, bound)
  const former = bindingsOf(world, storeId).find(known => known.branchStoreId === bound.id)
  const binding = { ...newBinding(storeId, bound, isChainStore), bindDate: world.now() }
  if (former) Object.assign(former, binding)
  else world.bindings.push({ ...binding, id: world.newId('binding-new-') })
}

/** A store of the platform has had no books in this world: it begins with its head's settings and an empty warehouse. */
function joinChain(world: World, headStoreId: string, { id, name }: FoundStore) {
  const head = world.stores.find(store => store.id === headStoreId)!
  if (head.headStoreId) refuse('分店不能绑定分店')
  const known = world.stores.find(store => store.id === id)
  if (known) known.headStoreId = headStoreId
  else {
    world.stores.push({ ...JSON.parse(JSON.stringify(head)), id, storeName: name, headStoreId })
    world.warehouses.push({ id: world.newId('ck-new-'), storeId: id, warehouseName: '默认', isDefault: true })
  }
}

/** Its row stays, as ended. */
export function unbindStore(world: World, storeId: string, boundId: unknown) {
  const binding = bindingInForce(world, storeId, boundId) ?? refuse('该店铺未绑定')
  binding.bindState = 3
  const branch = world.stores.find(store => store.id === boundId && store.headStoreId === storeId)
  if (branch) branch.headStoreId = undefined
}
