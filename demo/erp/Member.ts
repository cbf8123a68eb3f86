import type { MemberRecord } from '../../src/members/records'
import { type Action, ok } from '../erp'
import type { Member } from '../ledger/members'
import { storeOf } from '../ledger/stores'

/** A store with more members gets the first of them, and asks again to search. */
const MOST = 500

export const GetSaleMemberList: Action = ({ world, user, body }) => {
  const members = world.members.filter(member => member.storeId === user.storeId)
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
  memberNumber: member.id.replace(/\D/g, '').padStart(6, '0'),
  accountAmount: member.accountAmount,
  accountScore: member.accountScore,
  memberGrade: member.memberGrade,
  isInfoCompleted: member.isInfoCompleted,
  storeMemberAddress: member.address,
  regionId: member.regionId,
  bindUserId: null,
  isBind: false,
  branchStoreId: null,
})

/** What the head store grants a store; a branch does not see purchase prices. */
export const GetAll: Action = ({ world, user }) => ok({ isGoodsState: !storeOf(world, user).headStoreId })
