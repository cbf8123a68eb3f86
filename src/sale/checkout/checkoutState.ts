/** The checkout as it stands: what the clerk has set, and the money that follows from it. */

import type { GiftLine } from '../../cart/records'
import type { MemberRecord } from '../../members/records'
import type { CodeKind } from '../../money/codePayment'
import type { LeftMoney, MoneyFields, Settlement } from '../../money/settlement'
import type { SalePrices } from '../prices'
import type { CartLine } from '../records'

export interface Salesman {
  id: string
  userName: string
  phone?: string | null
}

export interface CheckoutState extends MoneyFields {
  lines: CartLine[]
  gifts: GiftLine[]
  buyer: MemberRecord
  /** The prices that count for this buyer. */
  prices: SalePrices
  /** Online in whatever way the customer's code names, or in one that the clerk has to name. */
  onlinePayType: '现金' | 'online' | CodeKind
  /** The clerk has decided on it: by a tap, or by typing what he was given. */
  isWayChosen: boolean
  /** As typed, in yuan. */
  collectedDeposit: string
  /** This sale earns points. */
  isScore: boolean
  remark: string
  salesman: Salesman
  /** Packaging deposits are charged. */
  yajinKg: boolean
  /** Points per yuan. */
  myScore: number
}

/** What the clerk had set when he left the checkout for a side trip, and what he had set it for. */
export interface LeftCheckout
  extends LeftMoney,
    Pick<CheckoutState, 'onlinePayType' | 'isWayChosen' | 'collectedDeposit' | 'isScore' | 'remark' | 'salesman'> {
  depositDue: number
}

/** All in yuan, worked out from the state by `calculatemoney`. */
export interface CheckoutTotals extends Settlement {
  /** Sums of the cart at retail and at the reduced prices. */
  retailTotal: number
  reducedTotal: number
  depositDue: number
  /** What is handed back above 0, what is owed below. The order's `uppaidAmount` leaves the deposit out. */
  changeOrDebt: number
  /** Paid, with what that leaves of the deposit. */
  toCollect: number
  /** Points that the sale earns; 0 for a passing buyer. */
  totalScore: number
  /** Points that it would earn at the reduced prices, whoever buys. */
  reducedScore: number
}
