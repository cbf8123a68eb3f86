import type { MemberRecord } from '../../src/members/records'
import { type Action, ok } from '../erp'
import { addMember, type Member, memberOf, membersOf } from '../ledger/members'
import { boundStore } from '../ledger/platform'
import { storeOf } from '../ledger/stores'
import { describeSupplier, supplierOf } from '../ledger/suppliers'

/** A store with more members gets the first of them, and asks again to search. */
const MOST = 500

export const GetSaleMemberList: Action = ({ world, user, body }) => {
  const members = membersOf(world, user.storeId)
  const wanted = String(body.memberName ?? '').toLowerCase()
  const found = members.filter(({ name, phone, firstLetter, idCard }) =>
    [name, phone, firstLetter, idCard].some(text => text.toLowerCase().includes(wanted)),
  )
  return ok(found.slice(0, MOST).map(saleMember), { dataExtend: members.length > MOST })
}

const saleMember = (member: Member): MemberRecord => ({
  id: member.id,
  memberName: member.name,
  firstLetter: member.firstLetter,
  phoneNumber: member.phone,
  idCardNo: member.idCard,
  memberNumber: member.number,
  accountAmount: member.accountAmount,
  accountScore: member.accountScore,
  memberGrade: member.memberGrade,
  isInfoCompleted: member.isInfoCompleted,
  storeMemberAddress: member.address,
  regionId: member.regionId,
  bindUserId: member.bindUserId,
  isBind: member.bindUserId !== undefined,
  branchStoreId: null,
})

/** What the head store grants a store; a branch does not see purchase prices. */
export const GetAll: Action = ({ world, user }) => ok({ isGoodsState: !storeOf(world, user).headStoreId })

/** Skips entries without a name, and phones that a member has already. */
export const AddList: Action<{ memberName: string; phoneNumber: string }[]> = ({ world, user, body }) => {
  const phones = new Set(membersOf(world, user.storeId).map(member => member.phone))
  for (const { memberName: name, phoneNumber: phone } of body) {
    if (name.trim() && !(phone && phones.has(phone))) addMember(world, user.storeId, { name, phone })
    phones.add(phone)
  }
  return ok()
}

/** Binds a member (`type` 1) or a supplier (2) to a platform store, or with `storeId` null to none. */
export const BindStore: Action = ({ world, user, body }) => {
  const store = body.storeId ? boundStore(world, body.storeId) : undefined
  const supplier = body.type === 2 ? supplierOf(world, user.storeId, body.id) : undefined
  if (supplier && body.override) describeSupplier(world, supplier, body)
  const holder = supplier ?? memberOf(world, user.storeId, body.id)
  holder.boundStore = store
  return ok()
}
