/**
 * The payment of a sale, from the passed checks to the receipt. The table below says what may happen
 * in which phase and what follows; anything else that arrives, a late answer or a second scan, changes
 * nothing. The work of each phase is done in `paymentWork.ts`.
 */
import { toFen } from '../core/money'
import type { CheckoutState, CheckoutTotals } from './checkout'
import type { SaleOrderRequest } from './order'

/** A sale that may be made: the checkout as it stood, and the order under the id that it is booked and charged with. */
export interface Sale {
  state: CheckoutState
  totals: CheckoutTotals
  order: SaleOrderRequest & { id: string }
  atPaymentTerminal: boolean
}

/** What the server says of a booked order. */
export interface BookedOrder {
  orderNo: string
  /** Address in the receipt's QR code. */
  qrUrl: string
  prize?: { isPrize?: boolean; prizeGoodsList?: string[]; totalPrizeScore?: number }
}

export type TerminalWay = '现金' | '聚合扫码支付' | '消费'

export type Payment =
  /** The checkout is the clerk's. A payment code still pays for the sale that is kept. */
  | { phase: 'editing'; kept?: Sale }
  | { phase: 'choosing'; sale: Sale }
  /** The payment terminal takes the money. The clerk may edit and submit again when it gave up. */
  | { phase: 'atTerminal'; sale: Sale; way: TerminalWay }
  /** The scanner waits for a payment code. The clerk may close it and go on. */
  | { phase: 'scanning'; sale: Sale }
  /** The order is booked: before the customer's `code` is charged, or for money that is already there. */
  | { phase: 'booking'; sale: Sale; code?: string; isPaid?: boolean }
  /** Paid, but the server has not booked it. */
  | { phase: 'unbooked'; sale: Sale }
  | { phase: 'charging'; sale: Sale; code: string; booked: BookedOrder }
  | { phase: 'waiting'; sale: Sale; booked: BookedOrder }
  /** The unpaid order is taken back, and then a new scan is made or offered. */
  | { phase: 'cancelling'; sale: Sale; rescans: boolean }
  | { phase: 'failed'; sale: Sale }
  /** A new attempt gets a new id. */
  | { phase: 'renewing'; sale: Sale }
  | { phase: 'finishing'; sale: Sale; booked: BookedOrder }

export type PaymentEvent =
  /** The clerk submits anew; nothing older may be paid any more. */
  | { type: 'submitted' }
  | { type: 'passed'; sale: Sale }
  /** An older sale turned out to be unfinished. */
  | { type: 'resumed'; sale: Sale; isPaid: boolean }
  | { type: 'wayChosen'; way: '聚合扫码支付' | '消费' }
  | { type: 'terminalPaid' }
  | { type: 'codeScanned'; code: string }
  | { type: 'booked'; booked: BookedOrder }
  /** The server said no, or nothing came back. */
  | { type: 'refused' }
  | { type: 'lost' }
  | { type: 'charged' }
  | { type: 'paid' }
  | { type: 'unpaid' }
  | { type: 'cancelled' }
  | { type: 'renewed'; id: string }
  | { type: 'finished' }
  /** The two answers to a dialog. */
  | { type: 'agreed' }
  | { type: 'declined' }

type Phase = Payment['phase']
type In<P extends Phase> = Extract<Payment, { phase: P }>
type On<T extends PaymentEvent['type']> = Extract<PaymentEvent, { type: T }>
type Table = { [P in Phase]: { [T in PaymentEvent['type']]?: (now: In<P>, event: On<T>) => Payment } }

const editing = (): Payment => ({ phase: 'editing' })

/** By cash it is booked at once, elsewhere the money comes first; nothing to take needs no terminal. */
const take = (sale: Sale, way: TerminalWay): Payment =>
  sale.atPaymentTerminal && toFen(sale.order.actualPayAmount) > 0
    ? { phase: 'atTerminal', sale, way }
    : { phase: 'booking', sale }

const collect = (sale: Sale): Payment =>
  sale.state.onlinePayType === '现金' ? take(sale, '现金') : { phase: 'choosing', sale }

const submission = {
  passed: (_: Payment, { sale }: On<'passed'>) => collect(sale),
  resumed: (_: Payment, { sale, isPaid }: On<'resumed'>): Payment => ({ phase: 'booking', sale, isPaid }),
}

const table: Table = {
  editing: {
    ...submission,
    submitted: editing,
    codeScanned: (now, { code }) => (now.kept ? { phase: 'booking', sale: now.kept, code } : now),
  },
  choosing: {
    wayChosen: ({ sale }, { way }) => (sale.atPaymentTerminal ? take(sale, way) : { phase: 'scanning', sale }),
    declined: ({ sale }) => ({ phase: 'editing', kept: sale }),
  },
  atTerminal: {
    ...submission,
    terminalPaid: ({ sale }) => ({ phase: 'booking', sale, isPaid: true }),
  },
  scanning: {
    ...submission,
    submitted: editing,
    codeScanned: ({ sale }, { code }) => ({ phase: 'booking', sale, code }),
  },
  booking: {
    booked: ({ sale, code }, { booked }) =>
      code ? { phase: 'charging', sale, code, booked } : { phase: 'finishing', sale, booked },
    refused: ({ sale, isPaid }) => (isPaid ? { phase: 'unbooked', sale } : editing()),
    // An order for a payment code may stand unpaid now. A cash sale is sent again under its id.
    lost: ({ sale, code, isPaid }) => {
      if (code) return { phase: 'cancelling', sale, rescans: false }
      return isPaid ? { phase: 'unbooked', sale } : editing()
    },
  },
  unbooked: {
    agreed: ({ sale }) => ({ phase: 'booking', sale, isPaid: true }),
    declined: editing,
  },
  charging: {
    charged: ({ sale, booked }) => ({ phase: 'waiting', sale, booked }),
    refused: ({ sale }) => ({ phase: 'cancelling', sale, rescans: false }),
    // The charge may have arrived all the same.
    lost: ({ sale, booked }) => ({ phase: 'waiting', sale, booked }),
  },
  waiting: {
    paid: ({ sale, booked }) => ({ phase: 'finishing', sale, booked }),
    unpaid: ({ sale }) => ({ phase: 'cancelling', sale, rescans: false }),
    agreed: ({ sale }) => ({ phase: 'cancelling', sale, rescans: true }),
  },
  cancelling: {
    cancelled: ({ sale, rescans }) => ({ phase: rescans ? 'renewing' : 'failed', sale }),
    // The customer was quicker. Sent again under its id, the order answers what a receipt needs.
    paid: ({ sale }) => ({ phase: 'booking', sale, isPaid: true }),
  },
  failed: {
    agreed: ({ sale }) => ({ phase: 'renewing', sale }),
    declined: editing,
  },
  renewing: {
    renewed: ({ sale }, { id }) => ({ phase: 'scanning', sale: { ...sale, order: { ...sale.order, id } } }),
    paid: ({ sale }) => ({ phase: 'booking', sale, isPaid: true }),
    lost: editing,
  },
  finishing: {
    finished: editing,
  },
}

export function nextPayment(now: Payment, event: PaymentEvent): Payment {
  const step = table[now.phase][event.type] as ((now: Payment, event: PaymentEvent) => Payment) | undefined
  return step ? step(now, event) : now
}

/** While the clerk may edit the checkout and submit it. */
export const isOpen = ({ phase }: Payment) => phase === 'editing' || phase === 'scanning' || phase === 'atTerminal'

/** The sale that a customer's payment code would pay for now. */
export const awaitedSale = (payment: Payment): Sale | undefined =>
  payment.phase === 'scanning' ? payment.sale : payment.phase === 'editing' ? payment.kept : undefined

/** A sale that was sent to the server, until it is known to stand or to be taken back. */
export interface UnsettledSale {
  sale: Sale
  /** The money is there. */
  isPaid: boolean
  /** A payment code was to pay for it: without that money it is taken back. */
  byCode: boolean
}
