import type { MemberRecord } from '../../src/members/records'
import { type Action, ok } from '../erp'
import { type Member, membersOf } from '../ledger/members'
import { storeOf } from '../ledger/stores'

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
