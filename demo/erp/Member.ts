import type { MemberBody } from '../../src/members/form/memberFields'
import type { MemberRecord } from '../../src/members/records'
import { type Action, type ErpCall, ok, only, page } from '../erp'
import { numberOf, sumOf } from '../ledger/amounts'
import { bindingInForce, rights, rightsOf } from '../ledger/bindings'
import { reachableMembers } from '../ledger/bulkSms'
import { exchangeForGoods, exchangeForPlatformScore } from '../ledger/memberPoints'
import {
  addMember,
  chainMemberOf,
  chainMembers,
  changeMember,
  freeNumber,
  type Member,
  memberGrades,
  membersOf,
  memberTypes,
} from '../ledger/members'
import { boundStore } from '../ledger/platform'
import { checkCode } from '../ledger/sms'
import { BRANCH, storeOf } from '../ledger/stores'
import { describeSupplier, supplierOf } from '../ledger/suppliers'
import { unitById } from '../ledger/units'
import { memberCropsOf } from '../ledger/zeroMarkup'
import { refuse } from '../refuse'
import { memberRow, tradeOf, traitsOf, wholeMember } from './answers/members'

/** A store with more members gets the first of them, and asks again to search. The branch counts as such a one. */
const MOST = 500

export const GetSaleMemberList: Action = ({ world, user, body }) => {
  const members = membersOf(world, user.storeId)
  const wanted = String(body.memberName ?? '').toLowerCase()
  const found = members.filter(({ name, phone, firstLetter, idCard }) =>
    [name, phone, firstLetter, idCard].some(text => text.toLowerCase().includes(wanted)),
  )
  const { storeName: branchStoreName } = storeOf(world, user)
  const answered = found.slice(0, body.getCount ?? MOST).map(member => ({ ...saleMember(member), branchStoreName }))
  return ok(answered, { dataExtend: members.length > MOST || user.storeId === BRANCH })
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
  tobrixScore: member.tobrixScore,
  depositAmount: member.depositAmount,
  departmentTag: member.departmentTag,
  memberGrade: member.memberGrade,
  isInfoCompleted: member.isInfoCompleted,
  storeMemberAddress: member.address,
  regionId: member.regionId,
  bindUserId: member.bindUserId,
  isBind: member.bindUserId !== undefined,
  branchStoreId: null,
})

export const MemberGrade: Action = () => ok(memberGrades)
export const GetDepartmentTagType: Action = () => ok(memberTypes)

/** The members of a recycling point are those of its store. */
export const GetDepList: Action = ({ world, query }) =>
  ok(
    membersOf(world, unitById(world, query.get('DepartmentId')).storeId).map(member => ({
      ...only(member, 'id', 'departmentTag', 'idCardUrl'),
      memberName: member.name,
      phoneNumber: member.phone,
    })),
  )

export const CreateNumber: Action = ({ world, user }) => ok(freeNumber(world, user.storeId))

/** The member that the address names. */
const named = ({ world, user, query }: ErpCall) => chainMemberOf(world, user, query.get('memberId'))

export const GetMemberById: Action = call => ok(wholeMember(call.world, named(call)))
export const GetMemberScore: Action = call => ok(only(named(call), 'accountScore'))

/** The newest first. */
export const SearchMember: Action = ({ world, user, body }) => {
  const holds = (text: string, wanted?: string) => text.includes(wanted?.trim() ?? '')
  const found = chainMembers(world, user, body.brachStoreId)
    .filter(({ id }) => !body.id || id === body.id)
    .filter(({ name, phone }) => holds(name, body.memberName) && holds(phone, body.phoneNumber))
    .filter(({ number, address }) => holds(number, body.memberNumber) && holds(address, body.address))
    .sort((one, other) => other.time.localeCompare(one.time))
  const answer = page(found, body)
  return { ...answer, data: (answer.data as Member[]).map(member => memberRow(world, member)) }
}

export const GetMemberList: Action = ({ world, user, body }) =>
  ok(
    chainMembers(world, user, body.brachStoreId)
      .filter(({ name }) => name.includes(body.memberName ?? ''))
      .slice(0, body.getCount || undefined)
      .map(member => ({
        ...only(saleMember(member), 'id', 'memberName', 'memberNumber', 'phoneNumber', 'accountAmount'),
        branchStoreName: storeOf(world, user, member.storeId).storeName,
      })),
  )

export const GetMemberOrderStatistics: Action = call => {
  const { sales, returns, spent } = tradeOf(call.world, named(call))
  const saleTime = sales
    .map(sale => sale.time)
    .sort()
    .pop()
  return ok({ saleNum: sales.length, saleReturnNum: returns.length, saleMoney: spent, saleTime })
}

export const GetMemberCropInfoById: Action = call => ok(memberCropsOf(call.world, named(call).id))

/** A sale, which names its pages with capitals, serves the store's own members; the reports know those of its branches too. */
export const GetZeroPriceSaleMemberList: Action = ({ world, user, body }) => {
  const members = body.PageIndex ? membersOf(world, user.storeId) : chainMembers(world, user)
  const rows = members
    .filter(({ name, phone, idCard }) => [name, phone, idCard].some(text => text.includes(body.memberName ?? '')))
    .map((member): MemberRecord => {
      const crops = memberCropsOf(world, member.id)
      return {
        ...saleMember(member),
        branchStoreName: storeOf(world, user, member.storeId).storeName,
        plantingArea_Money: sumOf(crops, crop => crop.plantingArea_Money ?? 0),
        plantingArea_UseMoney: sumOf(crops, crop => crop.plantingArea_UseMoney ?? 0),
      }
    })
  return page(rows, { pageIndex: body.PageIndex, pageSize: body.PageSize, ...body })
}

export const Add: Action<MemberBody> = ({ world, user, body }) => {
  addMember(world, user.storeId, traitsOf(body))
  return ok()
}

export const Edit: Action<MemberBody> = ({ world, user, body }) => {
  changeMember(world, chainMemberOf(world, user, body.id), traitsOf(body))
  return ok()
}

export const Delete: Action<{ param: string[] }> = ({ world, user, body }) => {
  if (!rightsOf(world, user).isSetDelete) refuse('暂无删除会员的权限')
  for (const member of body.param.map(id => chainMemberOf(world, user, id))) member.isDeleted = true
  return ok()
}

export const SetCreditAmount: Action = ({ world, user, body }) => {
  if (!/^\d+(\.\d\d?)?$/.test(body.amount)) refuse('赊销额度不正确')
  const members = body.isAll ? membersOf(world, user.storeId) : [chainMemberOf(world, user, body.id)]
  for (const member of members) member.creditAmount = Number(body.amount)
  return ok()
}

export const ScoreExchange: Action = ({ world, user, body }) => {
  exchangeForGoods(world, chainMemberOf(world, user, body.memberId), {
    ...only(body, 'goodsName', 'remark'),
    goodsQuantity: numberOf(body.goodsQuantity),
    exchangeScore: numberOf(body.exchangeScore),
  })
  return ok()
}

/** An end without a time counts to the end of its day. */
export const SearchScoreExchange: Action = ({ world, user, body }) => {
  const { id } = chainMemberOf(world, user, body.memberId)
  const { start, end } = body
  const found = world.scoreExchanges
    .filter(
      ({ memberId, time }) =>
        memberId === id && (!start || time >= start) && (!end || time.slice(0, end.length) <= end),
    )
    .map(record => ({
      ...only(record, 'id', 'goodsName', 'goodsQuantity', 'exchangeScore', 'remark'),
      createTime: record.time,
    }))
  return page(found.reverse(), body)
}

export const ExchangeTobrixScore: Action = ({ world, user, body }) => {
  exchangeForPlatformScore(world, storeOf(world, user), chainMemberOf(world, user, body.id), numberOf(body.score))
  return ok()
}

export const SearchFarmerUser: Action = ({ world, body }) =>
  ok(world.farmerUsers.filter(({ phone }) => phone === body.keyword))

export const BindUser: Action = ({ world, user, body }) => {
  const member = chainMemberOf(world, user, body.id)
  const farmer =
    world.farmerUsers.find(({ id, phone }) => id === body.userId && phone === body.phone) ?? refuse('农户不存在')
  checkCode(world, farmer.phone, body.verificationCode)
  member.bindUserId = farmer.id
  return ok()
}

export const UnBindUser: Action = ({ world, user, body }) => {
  chainMemberOf(world, user, body.id).bindUserId = undefined
  return ok()
}

/** The head hands a member to its first branch, and takes him back. */
export const SetMemberToBrachStore: Action = call => {
  const branch = call.world.stores.find(store => store.headStoreId === call.user.storeId) ?? refuse('没有可绑定的分店')
  named(call).storeId = branch.id
  return ok()
}

export const RevokeMemberBrachStore: Action = call => {
  if (storeOf(call.world, call.user).headStoreId) refuse('请联系总店解除绑定')
  named(call).storeId = call.user.storeId
  return ok()
}

export const GetAll: Action = ({ world, user }) => ok(rightsOf(world, user))

/** A switch that is not sent keeps its value. */
export const SetAll: Action = ({ world, user, body }) => {
  const binding = bindingInForce(world, user.storeId, body.bindingStoreId) ?? refuse('该店铺未绑定')
  if (binding.id !== body.id) refuse('绑定记录不存在')
  const sent = { ...body, isDistributionProcess: body.IsDistributionProcess }
  for (const right of rights) binding[right] = sent[right] ?? binding[right]
  return ok()
}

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
  const holder = supplier ?? chainMemberOf(world, user, body.id)
  holder.boundStore = store
  return ok()
}

/** Only who has a phone can be sent a text. */
export const SendSMSSearch: Action = ({ world, user, body }) => {
  const members = reachableMembers(world, user.storeId)
  const found = members.filter(({ name, phone }) => name.includes(body.memberName) && phone.includes(body.memberPhone))
  return page(
    found.map(({ id, name, phone }) => ({ id, memberName: name, phoneNumber: phone })),
    body,
    members.length,
  )
}
