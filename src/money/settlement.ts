/** The money block of an order, sold or bought: from its total down to what is owed or given back. */
import Big from 'big.js'
import type { Check } from '../core/input/checks'
import { isMistyped } from '../core/input/typedNumber'
import { type Amount, cents, decimal } from '../core/values/money'

/** What is settled: the total of the lines, and the account of the member or supplier. */
export interface Bill {
  total: Amount
  balance: Amount
}

/** What the clerk has set; the fields as typed, in yuan. */
export interface MoneyFields {
  discount: string
  /** 1 deducts from the balance, 2 does not. */
  payType: 1 | 2
  paid: string
}

/** All in yuan. */
export interface Settlement {
  /** What is due after the discount. */
  payAmount: number
  /** The part of it that the balance pays. */
  accountDeductibleAmount: number
  /** The part that is left to pay now. */
  leftToPay: number
  balanceBefore: number
  balanceAfter: number
  /** Change above 0, debt below. */
  uppaidAmount: number
}

/** Before anything is charged or booked. */
export const moneyChecks: Check<MoneyFields>[] = [
  [({ discount }) => isMistyped(discount), '请输入正确的优惠金额'],
  [({ paid }) => isMistyped(paid), '请输入正确的实付金额'],
]

/** A marked field counts for nothing in the sums that are shown meanwhile. */
const counted = (typed: string) => decimal(isMistyped(typed) ? 0 : typed)

export function settle(bill: Bill, { discount, payType, paid }: MoneyFields): Settlement {
  const due = cents(bill.total).minus(counted(discount))
  const balance = decimal(bill.balance)
  const usable = payType === 1 && balance.gt(0) ? balance : new Big(0)
  const deducted = due.gt(0) ? (usable.lt(due) ? usable : due) : new Big(0)
  return {
    payAmount: due.toNumber(),
    accountDeductibleAmount: deducted.toNumber(),
    leftToPay: due.minus(deducted).toNumber(),
    balanceBefore: balance.toNumber(),
    balanceAfter: balance.minus(deducted).toNumber(),
    uppaidAmount: cents(counted(paid).plus(deducted)).minus(due).toNumber(),
  }
}

/**
 * What follows a change of lines, discount or deduction: the discount stays within the total, and all that
 * is left is paid. So a debt or change is always typed last.
 */
export function paidInFull<Fields extends MoneyFields>(bill: Bill, fields: Fields): Fields {
  const total = cents(bill.total)
  const capped = counted(fields.discount).gt(total) ? { ...fields, discount: total.toString() } : fields
  return { ...capped, paid: decimal(settle(bill, capped).leftToPay).toFixed(2) }
}

/**
 * The same after each change: while it leaves as much to pay as before, what the clerk has typed as paid stands. It
 * doesn't where the balance pays everything.
 */
export function paidAfter<Fields extends MoneyFields>(
  { leftToPay }: Pick<Settlement, 'leftToPay'>,
  bill: Bill,
  fields: Fields,
): Fields {
  const settlement = settle(bill, fields)
  return settlement.leftToPay === leftToPay && !isCovered(settlement) ? fields : paidInFull(bill, fields)
}

/** The money fields as they stood when their page was left, with the partner and the rest that they were set for. */
export interface LeftMoney extends MoneyFields {
  partnerId?: string
  leftToPay: number
}

export const leftMoney = (bill: Bill, fields: MoneyFields, partnerId?: string): LeftMoney => ({
  discount: fields.discount,
  payType: fields.payType,
  paid: fields.paid,
  partnerId,
  leftToPay: settle(bill, fields).leftToPay,
})

/** After a side trip, on which lines and balance may have changed. Another partner's account is not drawn on unasked. */
export function resumedMoney(bill: Bill, left: LeftMoney, partnerId?: string): MoneyFields {
  const isSamePartner = left.partnerId === partnerId
  const fields: MoneyFields = { discount: left.discount, payType: isSamePartner ? left.payType : 2, paid: left.paid }
  return isSamePartner ? paidAfter(left, bill, fields) : paidInFull(bill, fields)
}

/** A code or a card gives no change: it pays a part of what is left, or all of it. */
export function paidAtMostInFull<Fields extends MoneyFields>(bill: Bill, fields: Fields): Fields {
  return settle(bill, fields).uppaidAmount > 0 ? paidInFull(bill, fields) : fields
}

/** The balance pays everything, which locks the paid field. */
export const isCovered = ({ accountDeductibleAmount, leftToPay }: Settlement) =>
  accountDeductibleAmount > 0 && leftToPay === 0

/** A field that is left empty holds 0. */
export const leftAmount = (typed: string) => (isMistyped(typed) || decimal(typed).gt(0) ? typed : '0')
