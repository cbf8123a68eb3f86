/** The money block of an order, sold or bought: from its total down to what is owed or given back. */
import Big from 'big.js'
import { only } from '../core/records'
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
  /** The fields that hold what he has typed. */
  typed?: string[]
  /**
   * The fields whose typed amount was replaced by another change, such as a deleted line. They are marked until he
   * types there or submits.
   */
  setAnew?: string[]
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

export function settle(bill: Bill, { discount, payType, paid }: MoneyFields): Settlement {
  const due = cents(bill.total).minus(decimal(discount))
  const balance = decimal(bill.balance)
  const usable = payType === 1 && balance.gt(0) ? balance : new Big(0)
  const deducted = due.gt(0) ? (usable.lt(due) ? usable : due) : new Big(0)
  return {
    payAmount: due.toNumber(),
    accountDeductibleAmount: deducted.toNumber(),
    leftToPay: due.minus(deducted).toNumber(),
    balanceBefore: balance.toNumber(),
    balanceAfter: balance.minus(deducted).toNumber(),
    uppaidAmount: cents(decimal(paid).plus(deducted)).minus(due).toNumber(),
  }
}

/**
 * The change or debt of a sale with a deposit. What was given beyond the price of the goods pays the deposit first, and
 * only the rest goes back.
 */
export const afterDeposit = (uppaidAmount: Amount, deposit: Amount): number =>
  Math.min(decimal(uppaidAmount).toNumber(), Math.max(decimal(uppaidAmount).minus(decimal(deposit)).toNumber(), 0))

/** Takes what the clerk types into one of the fields. */
export const typeAmount = <Fields extends MoneyFields>(fields: Fields, name: keyof Fields & string, text: string) => ({
  ...fields,
  [name]: text,
  typed: [...without(name, fields.typed), name],
  setAnew: without(name, fields.setAnew),
})

/** A discount stays within the total as it is typed. */
export function typeDiscount<Fields extends MoneyFields>(bill: Bill, fields: Fields, text: string) {
  const total = cents(bill.total)
  return typeAmount(fields, 'discount', decimal(text).gt(total) ? total.toString() : text)
}

/** Works out a field that may hold what he has typed: then he is to notice. */
export function setAnew<Fields extends MoneyFields>(fields: Fields, name: keyof Fields & string, text: string): Fields {
  const { typed, setAnew = [] } = fields
  const isLost = typed?.includes(name) && !decimal(fields[name] as string).eq(decimal(text))
  return {
    ...fields,
    [name]: text,
    ...(isLost && { typed: without(name, typed), setAnew: [...setAnew, name] }),
  }
}

/** It was agreed for other lines, or with another partner. */
export const endDiscount = <Fields extends MoneyFields>(fields: Fields): Fields => setAnew(fields, 'discount', '0')

const without = (name: string, names: string[] = []) => names.filter(other => other !== name)

/**
 * What follows a change of lines, discount or deduction: the discount stays within the total, and all that
 * is left is paid. So a debt or change is always typed last.
 */
export function paidInFull<Fields extends MoneyFields>(bill: Bill, fields: Fields): Fields {
  const total = cents(bill.total)
  const capped = decimal(fields.discount).gt(total) ? setAnew(fields, 'discount', total.toString()) : fields
  return setAnew(capped, 'paid', decimal(settle(bill, capped).leftToPay).toFixed(2))
}

/**
 * After a change, the amount that the clerk has typed as paid stands while there is still as much to pay. Else it is
 * set anew, as it always is where the balance pays everything.
 */
export function paidAfter<Fields extends MoneyFields>(
  { leftToPay }: Pick<Settlement, 'leftToPay'>,
  bill: Bill,
  fields: Fields,
): Fields {
  const settlement = settle(bill, fields)
  return settlement.leftToPay === leftToPay && !isCovered(settlement) ? fields : paidInFull(bill, fields)
}

/** Whom an order is for, and its lines as `linesText` tells them. */
interface Matter {
  partnerId?: string
  lines: string
}

/** The money fields as they stood when their page was left, with what they were set for. */
export interface LeftMoney extends MoneyFields, Matter {
  leftToPay: number
}

export const leftMoney = (bill: Bill, fields: MoneyFields, matter: Matter): LeftMoney => ({
  ...only(fields, 'discount', 'payType', 'paid', 'typed', 'setAnew'),
  ...matter,
  leftToPay: settle(bill, fields).leftToPay,
})

/** After a side trip, on which lines and balance may have changed. Only that partner's account was to be drawn on. */
export function resumedMoney(bill: Bill, left: LeftMoney, matter: Matter): MoneyFields {
  const fields = only(left, 'discount', 'payType', 'paid', 'typed', 'setAnew')
  if (left.partnerId !== matter.partnerId) return paidInFull(bill, { ...endDiscount(fields), payType: 2 })
  return paidAfter(left, bill, left.lines === matter.lines ? fields : endDiscount(fields))
}

/** A code or a card gives no change: it pays a part of what is left, or all of it. */
export function paidAtMostInFull<Fields extends MoneyFields>(bill: Bill, fields: Fields): Fields {
  return settle(bill, fields).uppaidAmount > 0 ? paidInFull(bill, fields) : fields
}

/** The balance pays everything, which locks the paid field. */
export const isCovered = ({ accountDeductibleAmount, leftToPay }: Settlement) =>
  accountDeductibleAmount > 0 && leftToPay === 0

/** Goods for which nothing is asked, because of the discount alone. */
export const isGivenAway = (bill: Bill, fields: MoneyFields) =>
  cents(bill.total).gt(0) && settle(bill, fields).payAmount <= 0

/** A field that is left empty holds 0. */
export const leftAmount = (typed: string) => typed || '0'
