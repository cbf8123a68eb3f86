/*
 * Keeps the accounts between a store and its members or suppliers: their balances, the entries
 * behind one balance, and new entries made by hand. `storeMemberType` in the body decides
 * throughout which side is meant, both whose accounts are searched and which table turns an
 * entry's kind into the client's number and label. A positive balance counts as an advance, a
 * negative one as arrears.
 */
import type { AccountSummary, CreditBillAddRequest, CreditBillEntry } from '../../src/money/accounts/records'
import { type Action, type ErpCall, ok, page } from '../erp'
import { type AccountEntry, bookEntry, type Holder } from '../ledger/accounts'
import { sumOf } from '../ledger/amounts'
import { paidCollection } from '../ledger/collections'
import { chainMembers } from '../ledger/members'
import { storeOf } from '../ledger/stores'
import { suppliersOf } from '../ledger/suppliers'
import type { World } from '../ledger/world'
import { refuse } from '../refuse'

const MEMBER = 1

/**
 * Keyed by every kind of entry, so that a new kind won't compile until it has a number and a
 * label.
 */
type Types = Record<AccountEntry['kind'], { value: number; label: string }>

const memberTypes: Types = {
  debt: { value: 1, label: '销售欠款' },
  deduction: { value: 2, label: '账户抵扣' },
  repayment: { value: 3, label: '还款' },
  return: { value: 4, label: '销售退货' },
  prepayment: { value: 5, label: '预收账单' },
  refund: { value: 7, label: '退款单' },
  freight: { value: 8, label: '物流费' },
  cancellation: { value: 9, label: '单据作废' },
}
/**
 * Suppliers share the members' table but for three kinds. Only the return changes its number, 6
 * here and 4 there; the other two just get labels of their own.
 */
const supplierTypes: Types = {
  ...memberTypes,
  debt: { value: 1, label: '进货欠款' },
  return: { value: 6, label: '进货退货' },
  prepayment: { value: 5, label: '预付账单' },
}
const typesOf = (storeMemberType: number) => (storeMemberType === MEMBER ? memberTypes : supplierTypes)
/**
 * Only these kinds can be booked through `Add`. The number of another one, such as 1 for a debt,
 * is refused.
 */
const madeByHand = ['repayment', 'prepayment', 'refund', 'freight'] as const

export const SaleCreditType: Action = () => ok(Object.values(memberTypes))
export const PurchaseCreditType: Action = () => ok(Object.values(supplierTypes))

const holders = ({ world, user, body }: ErpCall): Holder[] =>
  body.storeMemberType === MEMBER
    ? chainMembers(world, user, body.storeId)
    : suppliersOf(world, storeOf(world, user, body.storeId).id)

const named = (call: ErpCall) => holders(call).find(({ id }) => id === call.body.storeMemberId) ?? refuse('账户不存在')

export const List: Action = call => {
  const { storeMemberType, storeUserName = '' } = call.body
  const found = holders(call).filter(({ name }) => name.includes(storeUserName))
  const accounts = found.map(
    ({ id, name, accountAmount }): AccountSummary => ({
      storeMemberId: id,
      storeMemberName: name,
      storeMemberType,
      storeMemberTypeName: storeMemberType === MEMBER ? '会员' : '供应商',
      accountAmount,
    }),
  )
  const { data: objectList, totalCount } = page(accounts, call.body)
  // The sums run over all accounts found and not just the page: balances of 100, -30 and 50 give
  // an advance of 150, arrears of 30 and a balance of 120.
  const balanceAmount = sumOf(found, holder => holder.accountAmount)
  const advanceAmount = sumOf(found, holder => Math.max(0, holder.accountAmount))
  const arrearsAmount = sumOf(found, holder => Math.max(0, -holder.accountAmount))
  return ok({ balanceAmount, advanceAmount, arrearsAmount, objectList }, { totalCount })
}

/**
 * With a document behind it, an entry shows that document's total and deduction beside the amount
 * booked. Without one, its own amount stands in for the total and the deduction is 0.
 */
function entryRecord(world: World, entry: AccountEntry, types: Types): CreditBillEntry {
  const source = world.documents.find(({ id }) => id === entry.sourceId)
  // The type tells which kind of document stands behind an entry, so a cancelled return stays a return.
  const type = source?.kind.endsWith('Return') ? types.return : types[entry.kind]
  return {
    orderNo: entry.orderNo,
    billType: type.value,
    storeMemberTypeName: type.label,
    accountAmount: source?.total ?? entry.amount,
    accountDeductibleAmount: source?.deduction ?? 0,
    actualAmount: entry.amount,
    remark: entry.remark,
    createName: entry.clerkName,
    createTimeStr: entry.time,
    sourceId: entry.sourceId,
  }
}

export const BillList: Action = call => {
  const { world, body } = call
  const { id } = named(call)
  // The type is filtered after the conversion, since the body asks by the client's number, and
  // that depends on the source document as well as on the entry. No type, or 0, lets all entries
  // through.
  const entries = world.accountEntries
    .filter(({ holderId }) => holderId === id)
    .map(entry => entryRecord(world, entry, typesOf(body.storeMemberType)))
    .filter(({ billType }) => !body.billType || billType === body.billType)
  return page(entries.reverse(), body)
}

export const Add: Action<CreditBillAddRequest> = call => {
  const { world, user, body } = call
  const { id, actualAmount: amount, payType, remark } = body
  // A request sent again under an id that is already booked is answered as done, without a second
  // entry.
  if (id && world.accountEntries.some(entry => entry.id === id)) return ok()
  const kind =
    madeByHand.find(kind => typesOf(body.storeMemberType)[kind].value === body.billType) ?? refuse('账款类型不正确')
  // A refund comes as a negative amount, the other kinds as positive ones: 50 paid back is -50.
  // Zero passes for all of them.
  if (kind === 'refund' ? amount > 0 : amount < 0) refuse('账款金额不正确')
  // Stands before the booking, so that no entry is written if the payment is refused.
  if (payType) paidCollection(world, user.storeId, id, amount)
  bookEntry(world, user, named(call), { id, kind, amount, payType: payType || '现金', remark })
  return ok()
}
