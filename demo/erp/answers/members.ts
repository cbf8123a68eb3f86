/** A member in the words of the ERP server, and back. */
import type { MemberBody } from '../../../src/members/form/memberFields'
import type { MemberRecord } from '../../../src/members/records'
import { numberOf, sumOf, yuan } from '../../ledger/amounts'
import { type Member, memberGrades } from '../../ledger/members'
import { regionAt } from '../../ledger/regions'
import type { World } from '../../ledger/world'

/** His sales and returns, and what he has spent by them. */
export function tradeOf(world: World, { id }: Member) {
  // Only finished documents count, so a cancelled sale no longer adds to what he spent.
  const own = (kind: 'sale' | 'saleReturn') =>
    world.documents.filter(document => document.partnerId === id && document.kind === kind && document.state === 'done')
  const [sales, returns] = [own('sale'), own('saleReturn')]
  // Sales of 300 and 120 with a return of 50 give 370.
  return { sales, returns, spent: yuan(sumOf(sales, sale => sale.total) - sumOf(returns, given => given.total)) }
}

export function memberRow(world: World, member: Member): MemberRecord {
  // The member's store has to be in world.stores, otherwise the next line throws.
  const store = world.stores.find(({ id }) => id === member.storeId)!
  const isBrachStore = store.headStoreId !== undefined
  // A negative balance is what he owes: -80 gives haveCreditAmount 80, and 50 gives 0. A head
  // store has no branchStoreId, but its name is still told in branchStoreName.
  return {
    id: member.id,
    memberName: member.name,
    memberNumber: member.number,
    memberGradeStr: memberGrades.find(({ value }) => value === member.memberGrade)?.label,
    phoneNumber: member.phone,
    address: member.address,
    createTimeStr: member.time,
    accountAmount: member.accountAmount,
    accountScore: member.accountScore,
    creditAmount: member.creditAmount,
    haveCreditAmount: Math.max(0, -member.accountAmount),
    totalConsumptionAmount: tradeOf(world, member).spent,
    isBind: member.bindUserId !== undefined,
    isBrachStore,
    branchStoreId: isBrachStore ? store.id : null,
    branchStoreName: store.storeName,
  }
}

/**
 * Turns YYYYMMDD into YYYY-MM-DD by rewriting the first six characters. A text shorter than that
 * passes unchanged, and an absent one stays undefined.
 */
const dashed = (date?: string) => date?.replace(/^(....)(..)/, '$1-$2-')

/**
 * Later spreads win over earlier ones where names meet. The regionId is a path, of which only the
 * last part is looked up: 'a/b/c' asks for 'c'. An absent origin spreads to nothing.
 */
export const wholeMember = (world: World, member: Member): MemberRecord => ({
  ...memberRow(world, member),
  ...regionAt(member.regionId.split('/').pop()!),
  ...member.card,
  ...member.origin,
  memberGrade: member.memberGrade,
  departmentTag: member.departmentTag,
  tobrixScore: member.tobrixScore,
  depositAmount: member.depositAmount,
  isInfoCompleted: member.isInfoCompleted,
  idCardNo: member.idCard,
  idCardUrl: member.idCardUrl,
  birthdayStr: dashed(member.card.birthday),
  startDateStr: dashed(member.card.startDate),
  endDateStr: dashed(member.card.endDate),
  bindUserId: member.bindUserId,
  bindStoreName: member.boundStore?.name,
})

/** What a form says of a member. The quick add leaves out grade, type and identity card. */
export function traitsOf(body: MemberBody): Partial<Member> {
  const { sex, nation, birthday, organ, startDate, endDate, classify, classifyId } = body
  // Every key is present, even where the form left the field out, so assigning the result to a
  // member overwrites the old value with a default or undefined. The origin counts only together
  // with a classifyId; a classify alone is dropped.
  return {
    name: body.memberName,
    number: body.memberNumber,
    accountScore: numberOf(body.accountScore),
    phone: body.phoneNumber,
    address: body.address,
    regionId: body.regionId,
    memberGrade: body.memberGrade ?? '1',
    departmentTag: body.departmentTag ?? 0,
    idCard: body.idCardNo ?? '',
    card: { sex, nation, birthday, organ, startDate, endDate },
    idCardUrl: body.idCardUrl,
    origin: classifyId ? { classify: classify ?? '', classifyId } : undefined,
  }
}
