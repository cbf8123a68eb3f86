/**
 * The payment of a sale, from the passed checks to the receipt, on one of three roads:
 *
 *   cash           posting → finishing
 *   terminal       awaitingTerminal → posting → finishing
 *   payment code   choosingCollection → awaitingPaymentCode → posting → charging → polling → finishing
 *
 * The table below says what may happen in which phase and what follows; anything else that arrives, a
 * late answer or a second scan, changes nothing. The work of each phase is done in `paymentWork.tsx`,
 * the clerk is asked in `PaymentDialog.tsx`.
 */
import { toFen } from '../../core/money'
import type { CheckoutState, CheckoutTotals } from '../checkout/checkoutState'
import type { SaleOrderRequest } from './order'

/** A sale that may be made: the checkout as it stood, and the order under the id that it is booked and charged with. */
export interface Sale {
  state: CheckoutState
  totals: CheckoutTotals
  order: SaleOrderRequest & { id: string }
  /** The payment terminal takes its money. */
  atPaymentTerminal: boolean
  /** Where it goes on when it was broken off. */
  checkoutPage: string
  /** The name of its charge, where the service gave one: its state is then asked under that. */
  paymentId?: string
}

/** What the server says of a booked order. */
export interface BookedOrder {
  orderNo: string
  /** Address in the receipt's QR code. */
  qrUrl: string
  prize?: { isPrize?: boolean; prizeGoodsList?: string[] | null; totalPrizeScore?: number | null } | null
}

export type TerminalWay = '现金' | '聚合扫码支付' | '消费'

export type Payment =
  /**
   * The checkout is the clerk's. A payment code still pays for the sale that is kept, and the terminal may
   * still report money for the one that the clerk has `withdrawn` from it.
   */
  | { phase: 'editing'; kept?: Sale; withdrawn?: Sale }
  | { phase: 'choosingCollection'; sale: Sale }
  /** The payment terminal takes the money. It reports no failure: that the clerk has to tell. */
  | { phase: 'awaitingTerminal'; sale: Sale; way: TerminalWay }
  /** The scanner waits for a payment code. The clerk may close it and go on. */
  | { phase: 'awaitingPaymentCode'; sale: Sale }
  /** The order is booked: before the customer's `code` is charged, or for money that is already there. */
  | { phase: 'posting'; sale: Sale; code?: string; isPaid?: boolean }
  | { phase: 'charging'; sale: Sale; code: string; booked: BookedOrder }
  | { phase: 'polling'; sale: Sale; booked: BookedOrder }
  /** The unpaid order is taken back, and then a new scan is made or offered. */
  | { phase: 'cancelling'; sale: Sale; rescans?: boolean; reason?: string }
  | { phase: 'paymentFailed'; sale: Sale; reason?: string }
  /** A new attempt gets a new id. */
  | { phase: 'renewing'; sale: Sale }
  | { phase: 'finishing'; sale: Sale; booked: BookedOrder }
  // Something is unknown, and the clerk is asked before anything else happens.
  /** The page was left while the terminal took the money, or the terminal ended in silence: did it take it? */
  | { phase: 'unreported'; sale: Sale }
  /** A cash sale was sent, and nothing came back. */
  | { phase: 'unanswered'; sale: Sale; reason?: string }
  /** Paid, but the server has not booked it. */
  | { phase: 'unbooked'; sale: Sale; reason?: string }
  /** Not paid, but the server may still hold the goods for it. */
  | { phase: 'uncancelled'; sale: Sale }

export type PaymentEvent =
  /** The clerk submits anew; nothing older may be paid any more. */
  | { type: 'submitted' }
  | { type: 'passed'; sale: Sale }
  /** What the clerk submits is an earlier sale whose outcome is unknown. */
  | { type: 'repeated'; sale: Sale }
  | { type: 'wayChosen'; way: '聚合扫码支付' | '消费' }
  | { type: 'terminalPaid' }
  | { type: 'codeScanned'; code: string }
  | { type: 'booked'; booked: BookedOrder }
  /** The server said no, and why, or the outcome is unknown: nothing came back, now or at an earlier try. */
  | { type: 'refused'; reason?: string }
  | { type: 'lost'; reason?: string }
  | { type: 'charged'; paymentId?: string }
  | { type: 'paid' }
  | { type: 'unpaid' }
  | { type: 'cancelled' }
  | { type: 'renewed'; id: string }
  | { type: 'finished' }
  /** The two answers to a dialog. */
  | { type: 'agreed' }
  | { type: 'declined' }

/** What the clerk is asked in a phase. */
export interface Question {
  title?: string
  content: string
  /** An answer without an event leaves the payment for later. */
  answers: { text: string; event?: PaymentEvent }[]
}

export type Phase = Payment['phase']
/** A payment in this phase. */
export type In<P extends Phase> = Extract<Payment, { phase: P }>
type On<T extends PaymentEvent['type']> = Extract<PaymentEvent, { type: T }>
type Table = { [P in Phase]: { [T in PaymentEvent['type']]?: (now: In<P>, event: On<T>) => Payment } }

const editing = (): Payment => ({ phase: 'editing' })
const bookPaid = ({ sale }: { sale: Sale }): Payment => ({ phase: 'posting', sale, isPaid: true })

/** Cash is booked at once, but a payment terminal takes the money first, when there is any to take. */
const take = (sale: Sale, way: TerminalWay): Payment =>
  sale.atPaymentTerminal && toFen(sale.order.actualPayAmount) > 0
    ? { phase: 'awaitingTerminal', sale, way }
    : { phase: 'posting', sale }

const collect = (_: Payment, { sale }: { sale: Sale }): Payment =>
  sale.state.onlinePayType === '现金' ? take(sale, '现金') : { phase: 'choosingCollection', sale }

/** An order for a payment code is taken back first, which also tells whether it was paid. */
const repeat = (now: Payment, { sale }: On<'repeated'>): Payment =>
  sale.order.payType !== '现金' ? { phase: 'cancelling', sale } : collect(now, { sale })

/** Off the terminal a card is charged by its payment code too. */
const chooseCollectionWay = ({ sale }: In<'choosingCollection'>, { way }: On<'wayChosen'>): Payment =>
  sale.atPaymentTerminal ? take(sale, way) : { phase: 'awaitingPaymentCode', sale }

function charge(now: Payment, { code }: On<'codeScanned'>): Payment {
  const sale = awaitedSale(now)
  return sale ? { phase: 'posting', sale, code } : now
}

/** What an order that was sent is taken for until its answer comes. One for a payment code may stand unpaid. */
function sent({ sale, code, isPaid }: In<'posting'>, reason?: string): BrokenOff {
  if (code) return { phase: 'cancelling', sale }
  return { phase: isPaid ? 'unbooked' : 'unanswered', sale, reason }
}

const table: Table = {
  editing: {
    passed: collect,
    repeated: repeat,
    submitted: ({ withdrawn }) => ({ phase: 'editing', withdrawn }),
    terminalPaid: now => (now.withdrawn ? bookPaid({ sale: now.withdrawn }) : now),
    codeScanned: charge,
  },
  choosingCollection: {
    wayChosen: chooseCollectionWay,
    codeScanned: charge,
    declined: now => ({ phase: 'editing', kept: awaitedSale(now) }),
  },
  awaitingTerminal: {
    terminalPaid: bookPaid,
    declined: ({ sale }) => ({ phase: 'unreported', sale }),
  },
  awaitingPaymentCode: {
    submitted: editing,
    codeScanned: charge,
  },
  posting: {
    booked: ({ sale, code }, { booked }) =>
      code ? { phase: 'charging', sale, code, booked } : { phase: 'finishing', sale, booked },
    refused: ({ sale, isPaid }, { reason }) => (isPaid ? { phase: 'unbooked', sale, reason } : editing()),
    lost: (now, { reason }) => sent(now, reason),
  },
  charging: {
    charged: ({ sale, booked }, { paymentId }) => ({ phase: 'polling', sale: { ...sale, paymentId }, booked }),
    paid: ({ sale, booked }) => ({ phase: 'finishing', sale, booked }),
    refused: ({ sale }, { reason }) => ({ phase: 'cancelling', sale, reason }),
    // The charge may have arrived all the same.
    lost: ({ sale, booked }) => ({ phase: 'polling', sale, booked }),
  },
  polling: {
    paid: ({ sale, booked }) => ({ phase: 'finishing', sale, booked }),
    unpaid: ({ sale }) => ({ phase: 'cancelling', sale }),
    agreed: ({ sale }) => ({ phase: 'cancelling', sale, rescans: true }),
  },
  cancelling: {
    cancelled: ({ sale, rescans, reason }) =>
      rescans ? { phase: 'renewing', sale } : { phase: 'paymentFailed', sale, reason },
    // The customer was quicker. Sent again under its id, the order answers what a receipt needs.
    paid: bookPaid,
    lost: ({ sale }) => ({ phase: 'uncancelled', sale }),
  },
  paymentFailed: {
    agreed: ({ sale }) => ({ phase: 'renewing', sale }),
    declined: editing,
  },
  renewing: {
    renewed: ({ sale }, { id }) => ({
      phase: 'awaitingPaymentCode',
      sale: { ...sale, order: { ...sale.order, id }, paymentId: undefined },
    }),
    lost: editing,
  },
  finishing: {
    finished: editing,
  },
  unreported: {
    terminalPaid: bookPaid,
    agreed: bookPaid,
    declined: ({ sale }) => ({ phase: 'editing', withdrawn: sale }),
  },
  unanswered: {
    agreed: ({ sale }) => ({ phase: 'posting', sale }),
    declined: editing,
  },
  unbooked: {
    agreed: bookPaid,
    declined: editing,
  },
  uncancelled: {
    agreed: ({ sale }) => ({ phase: 'cancelling', sale }),
    declined: editing,
  },
}

export function nextPayment(now: Payment, event: PaymentEvent): Payment {
  const step = table[now.phase][event.type] as ((now: Payment, event: PaymentEvent) => Payment) | undefined
  return step ? step(now, event) : now
}

/** While the clerk may edit the checkout and submit it. */
export const isOpen = ({ phase }: Payment) => phase === 'editing' || phase === 'awaitingPaymentCode'

/** The sale that a customer's payment code would pay for now. The payment terminal reads such codes itself. */
export function awaitedSale(now: Payment): Sale | undefined {
  if (now.phase === 'editing') return now.kept
  if (now.phase === 'choosingCollection' || now.phase === 'awaitingPaymentCode')
    return now.sale.atPaymentTerminal ? undefined : now.sale
}

/** Where a payment goes on that was broken off: the page was left, or its web view died. */
export type BrokenOff = In<'unreported' | 'unanswered' | 'unbooked' | 'cancelling'>

/** What a payment would be if it were broken off now; undefined while money and goods are where they belong. */
export function brokenOff(now: Payment): BrokenOff | undefined {
  switch (now.phase) {
    case 'awaitingTerminal':
      return { phase: 'unreported', sale: now.sale }
    case 'posting':
      return sent(now)
    case 'charging':
    case 'polling':
    case 'cancelling':
    case 'uncancelled':
      return { phase: 'cancelling', sale: now.sale }
    case 'unreported':
    case 'unanswered':
    case 'unbooked':
      return now
  }
}
