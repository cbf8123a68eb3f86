import type { ReactNode } from 'react'
import type { CheckoutState, CheckoutTotals } from './checkout'

interface Checkout {
  state: CheckoutState
  totals: CheckoutTotals
  /** The running clock of the page, "YYYY-MM-DD HH:mm:ss": dates the sale when the clerk has chosen no time. */
  clock(): string
  printsReceipt: boolean
  /** Opens the drawer of the payment terminal for a cash sale. */
  opensCashBox: boolean
  /** Sets what is paid now to all that is due: an unknown buyer may owe nothing. */
  payInFull(): void
  /** Chooses a collection way, as a tap on it does: online once the store's pay ways have arrived. */
  chooseCollection(way: CheckoutState['onlinePayType']): void
}

export interface Submission {
  /** From the tap to the receipt. A second tap does nothing. */
  submit(): void
  pending: boolean
  /** The store can collect by payment code. */
  hasPayWays: boolean
  /** Takes a scan as a customer's payment code while one is awaited; false leaves it to the page. */
  takePaymentCode(code: string): boolean
  /** The dialogs of the payment; the page draws them anywhere. */
  dialogs: ReactNode
}

export function useSubmission(_checkout: Checkout): Submission {
  return { submit() {}, pending: false, hasPayWays: false, takePaymentCode: () => false, dialogs: null }
}
