/** How money goes back, and how much of it. */
import type Big from 'big.js'
import { type Amount, decimal } from '../core/values/money'

export const CASH = '1'
export const ON_ACCOUNT = '2'

/** How it may go back. */
export interface RefundTerms {
  /** Says why there is no choice. */
  cashOnly?: string
  /** The document left a debt, which a refund had better settle than be paid out. */
  owes?: boolean
}

export const firstRefundMethod = ({ cashOnly, owes }: RefundTerms): string => (owes && !cashOnly ? ON_ACCOUNT : CASH)

/** What a document says of its payment. */
export type PaidAmounts = Partial<
  Record<'payAmount' | 'accountDeductibleAmount' | 'actualPayAmount' | 'actualDepositAmount', Amount>
>

/** The money that changed hands for good: what was paid, less the change that was given, and a sale's deposit. */
export function cashBack({ payAmount, accountDeductibleAmount, ...paidIn }: PaidAmounts): Big {
  const paid = decimal(paidIn.actualPayAmount)
  const due = decimal(payAmount ?? paid).minus(decimal(accountDeductibleAmount))
  return (paid.gt(due) ? due : paid).plus(decimal(paidIn.actualDepositAmount))
}
