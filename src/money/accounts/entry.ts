/** An entry that is made by hand: what is offered, what is checked, and what is sent. */

import { isCounting, isPlainAmount } from '../../core/input/patterns'
import { digestOf } from '../../core/servers/doubtRules'
import { decimal } from '../../core/values/money'
import { words } from '../../core/values/words'
import type { HolderChoice } from './holders'
import type { CreditBillAddRequest, CreditBillType } from './records'

export const ADD_ENTRY = '/Api/CreditBill/Add'

const REFUND = '退款单'
const REPAYMENT = '还款'

export interface EntryFields {
  holder?: HolderChoice
  type?: CreditBillType
  amount: string
  remark: string
}

export interface EntryRules {
  /** Beside refund, repayment and prepayment. */
  moreTypes: string[]
  isAmount(typed: string): boolean
}

export const newAccountRules: EntryRules = { moreTypes: [], isAmount: isCounting }
export const entryRules: EntryRules = { moreTypes: ['物流费'], isAmount: isPlainAmount }

/** Types are known by their labels, and keep the server's order. */
export const offeredTypes = (types: CreditBillType[], prepayment: string, { moreTypes }: EntryRules) =>
  types.filter(({ label }) => [REFUND, REPAYMENT, prepayment, ...moreTypes].includes(label))

/** The first field that is wrong, and what is said of it. */
export function flawOf({ holder, type, amount }: EntryFields, noun: string, { isAmount }: EntryRules) {
  if (!holder) return { field: 'holder', text: `请选择${noun}` }
  if (!type) return { field: 'type', text: '请选择账款类型' }
  if (!isAmount(amount) || decimal(amount).gt(99_999_999)) return { field: 'amount', text: '请填写正确的账款金额' }
}

/** Of fields without a flaw. */
export const entryBody = (
  { holder, type, amount, remark }: EntryFields,
  storeMemberType: number,
): CreditBillAddRequest => ({
  actualAmount: type!.label === REFUND ? 0 - Number(amount) : Number(amount),
  billType: type!.value,
  remark,
  storeMemberId: holder!.value,
  storeMemberType,
})

/** An entry as a write in doubt is told, on whatever form. The next of the same holder may be its repeat, corrected. */
export const toldEntry = (
  { storeMemberId, billType, actualAmount, remark }: CreditBillAddRequest,
  { holder, type }: EntryFields,
) => ({
  name: words`${holder?.label}的${type?.label}`,
  url: ADD_ENTRY,
  about: storeMemberId,
  sum: actualAmount,
  digest: digestOf([storeMemberId, billType, actualAmount, remark]),
})

/** An entry whose money is to be collected by payment code. `formId` tells one filling of the form from the next. */
export function entryWish(entry: CreditBillAddRequest, fields: EntryFields, formId: string) {
  const { storeMemberId, billType, actualAmount: money } = entry
  const { name } = toldEntry(entry, fields)
  const matter = `${storeMemberId} ${billType} ${money}`
  return { name, matter, money, formId, body: { ...entry, id: '', payType: '' } }
}

/** It is measured by the balance. */
export const settlesBalance = (type?: CreditBillType) => [REFUND, REPAYMENT].includes(type?.label ?? '')

/** A member's prepayment: the one entry for which money is collected and a receipt printed. */
export const isCollected = (type?: CreditBillType) => Number(type?.value) === 5
