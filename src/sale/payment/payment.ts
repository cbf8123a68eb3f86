/**
 * The payment of a sale, from the passed checks to the receipt, in one of three ways:
 *
 *   cash           posting → finishing
 *   terminal       awaitingTerminal → posting → finishing
 *   payment code   choosingCollection → awaitingPaymentCode → posting → charging → polling → finishing
 *
 * The table below says what may happen in which phase and what follows; anything else that arrives, a
 * late answer or a second scan, changes nothing. `usePayment.tsx` runs it for a checkout: the work of each
 * phase is done in `phases.tsx`, the clerk is asked in `PaymentDialog.tsx`.
 */
import { summaryOf, type Told } from '../../core/servers/doubtRules'
import { decimal, ToMoney } from '../../core/values/money'

/** What the payment knows of a sale. Each checkout adds what its order, its receipt and its return after a reload need. */
export interface Payable {
  /** It is booked, charged and taken back under this id. */
  id: string
  /** The order does not carry the id, so the server would book it as often as it is sent. */
  isSentWithoutId?: boolean
  /** Where it is booked, and the partner, goods and sum by which questions name it. */
  told: Told
  isCash: boolean
  /** Yuan that the terminal or the customer's code is asked for. Balance, debt and deposit part them from the sum. */
  collected?: number
  /** What the payment terminal takes, for a sale that is paid there. */
  terminalFen?: number
  /** Yuan of the deposit that the clerk collects himself, beside what the terminal takes. */
  depositBeside?: number
  /** The clerk has said that what the checkout shows is this sale, corrected since. */
  isRepeat?: boolean
  /** Where it goes on when it was broken off. */
  checkoutPage: string
  /** The order as it stands while its payment code is charged. */
  booked?: BookedOrder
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

/** Names a sale, and the money that the clerk looks for on the terminal or would hand back. */
export function saleSummary({ told, collected }: Pick<Payable, 'told' | 'collected'>): string {
  const isWhole = collected === undefined || decimal(collected).eq(decimal(told.sum))
  return isWhole ? summaryOf(told) : `${summaryOf(told)}，收款 ￥${ToMoney(collected)}`
}

export type TerminalWay = '现金' | '聚合扫码支付' | '消费'

// What may be unknown when a payment is broken off. Devices keep the values until the clerk has answered.

/** The page was left while the terminal took the money, or the terminal ended in silence: did it take it? */
export const terminalSilent = 'unreported'
/** A cash sale was sent, and nothing came back. */
export const answerLost = 'unanswered'
/** The same of one that cannot be sent again: the clerk has to look whether it stands. */
export const answerLostWithoutId = 'unchecked'
/** The server has not said that the order stands. */
export const paidNotBooked = 'unbooked'

export type Payment =
  /**
   * The checkout is the clerk's. A payment code still pays for the sale that is kept, and the terminal may
   * still report money for the one that the clerk has `withdrawn` from it.
   */
  | { phase: 'editing'; kept?: Payable; withdrawn?: Payable }
  | { phase: 'choosingCollection'; sale: Payable }
  /** The payment terminal takes the money. It reports no failure: that the clerk has to tell. */
  | { phase: 'awaitingTerminal'; sale: Payable; way: TerminalWay }
  /** The scanner waits for a payment code. The clerk may close it and go on. */
  | { phase: 'awaitingPaymentCode'; sale: Payable }
  /** The order is booked: before the customer's `code` is charged, or for money that is already there. */
  | { phase: 'posting'; sale: Payable; code?: string; isPaid?: boolean }
  | { phase: 'charging'; sale: Payable; code: string }
  | { phase: 'polling'; sale: Payable }
  /** The unpaid order is taken back, and then a new scan is made or offered. */
  | { phase: 'cancelling'; sale: Payable; rescans?: boolean; reason?: string }
  | { phase: 'paymentFailed'; sale: Payable; reason?: string }
  /** A new attempt gets a new id. */
  | { phase: 'renewing'; sale: Payable }
  | { phase: 'finishing'; sale: Payable; booked: BookedOrder }
  // Something is unknown, and the clerk is asked before anything else happens.
  | { phase: typeof terminalSilent; sale: Payable }
  | { phase: typeof answerLost; sale: Payable; reason?: string }
  | { phase: typeof answerLostWithoutId; sale: Payable }
  | { phase: typeof paidNotBooked; sale: Payable; reason?: string }
  /** Neither known to be paid nor taken back. */
  | { phase: 'cancelFailed'; sale: Payable; reason?: string }
  /** The clerk has done with it. What he has not settled is asked about when the same is sold again. */
  | { phase: 'dismissing'; sale: Payable; isSettled: boolean }

export type PaymentEvent =
  /** The clerk submits anew; nothing older may be paid any more. */
  | { type: 'submitted' }
  | { type: 'passed'; sale: Payable }
  /** What the clerk submits is an earlier sale whose outcome is unknown. */
  | { type: 'repeated'; sale: Payable }
  | { type: 'wayChosen'; way: '聚合扫码支付' | '消费' }
  | { type: 'terminalPaid' }
  /** The terminal has reported money for a sale that was withdrawn from it. */
  | { type: 'paidLate'; sale: Payable }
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
const bookPaid = ({ sale }: { sale: Payable }): Payment => ({ phase: 'posting', sale, isPaid: true })
const isAtTerminal = ({ terminalFen }: Payable) => terminalFen !== undefined
const dismiss = (sale: Payable, isSettled: boolean): Payment => ({ phase: 'dismissing', sale, isSettled })

/** Money that is there comes before a sale for which none was asked yet. */
const paidLate = (_: Payment, { sale }: On<'paidLate'>): Payment => ({ phase: paidNotBooked, sale })

/** Where the answer to its order is not at hand, that is sent again under its id, and answers what a receipt needs. */
const finishPaid = ({ sale }: { sale: Payable }): Payment =>
  sale.booked ? { phase: 'finishing', sale, booked: sale.booked } : bookPaid({ sale })

/** Cash is booked at once, but a payment terminal takes the money first, when there is any to take. */
const take = (sale: Payable, way: TerminalWay): Payment =>
  sale.terminalFen ? { phase: 'awaitingTerminal', sale, way } : { phase: 'posting', sale }

const collect = (_: Payment, { sale }: { sale: Payable }): Payment =>
  sale.isCash ? take(sale, '现金') : { phase: 'choosingCollection', sale }

/** An order for a payment code is taken back first, which also tells whether it was paid. */
const repeat = (now: Payment, { sale }: On<'repeated'>): Payment =>
  sale.isCash || isAtTerminal(sale) ? collect(now, { sale }) : { phase: 'cancelling', sale }

/** Off the terminal a card is charged by its payment code too. */
const chooseCollectionWay = ({ sale }: In<'choosingCollection'>, { way }: On<'wayChosen'>): Payment =>
  isAtTerminal(sale) ? take(sale, way) : { phase: 'awaitingPaymentCode', sale }

function charge(now: Payment, { code }: On<'codeScanned'>): Payment {
  const sale = awaitedSale(now)
  return sale ? { phase: 'posting', sale, code } : now
}

/** What an order that was sent is taken for until its answer comes. One for a payment code may stand unpaid. */
function sent({ sale, code, isPaid }: In<'posting'>, reason?: string): BrokenOff {
  if (code) return { phase: 'cancelling', sale }
  if (sale.isSentWithoutId) return { phase: answerLostWithoutId, sale }
  return { phase: isPaid ? paidNotBooked : answerLost, sale, reason }
}

const table: Table = {
  editing: {
    passed: collect,
    repeated: repeat,
    submitted: editing,
    paidLate,
    codeScanned: charge,
  },
  choosingCollection: {
    wayChosen: chooseCollectionWay,
    paidLate,
    codeScanned: charge,
    declined: now => ({ phase: 'editing', kept: awaitedSale(now) }),
    cancelled: editing,
  },
  awaitingTerminal: {
    terminalPaid: bookPaid,
    declined: ({ sale }) => ({ phase: terminalSilent, sale }),
  },
  awaitingPaymentCode: {
    paidLate,
    submitted: editing,
    codeScanned: charge,
  },
  posting: {
    booked: ({ sale, code }, { booked }) =>
      code ? { phase: 'charging', sale: { ...sale, booked }, code } : { phase: 'finishing', sale, booked },
    refused: ({ sale, isPaid }, { reason }) => (isPaid ? { phase: paidNotBooked, sale, reason } : editing()),
    lost: (now, { reason }) => sent(now, reason),
  },
  charging: {
    charged: ({ sale }, { paymentId }) => ({ phase: 'polling', sale: { ...sale, paymentId } }),
    paid: finishPaid,
    refused: ({ sale }, { reason }) => ({ phase: 'cancelling', sale, reason }),
    // The charge may have arrived all the same.
    lost: ({ sale }) => ({ phase: 'polling', sale }),
  },
  polling: {
    paid: finishPaid,
    unpaid: ({ sale }) => ({ phase: 'cancelling', sale }),
    agreed: ({ sale }) => ({ phase: 'cancelling', sale, rescans: true }),
  },
  cancelling: {
    cancelled: ({ sale, rescans, reason }) =>
      rescans ? { phase: 'renewing', sale } : { phase: 'paymentFailed', sale, reason },
    // The customer was quicker.
    paid: finishPaid,
    lost: ({ sale }, { reason }) => ({ phase: 'cancelFailed', sale, reason }),
  },
  paymentFailed: {
    paidLate,
    agreed: ({ sale }) => ({ phase: 'renewing', sale }),
    declined: editing,
  },
  renewing: {
    paidLate,
    renewed: ({ sale }, { id }) => ({
      phase: 'awaitingPaymentCode',
      sale: { ...sale, id, booked: undefined, paymentId: undefined },
    }),
    lost: editing,
  },
  finishing: {
    finished: editing,
  },
  [terminalSilent]: {
    terminalPaid: bookPaid,
    agreed: bookPaid,
    declined: ({ sale }) => ({ phase: 'editing', withdrawn: sale }),
  },
  [answerLost]: {
    agreed: ({ sale }) => ({ phase: 'posting', sale }),
    booked: ({ sale }, { booked }) => ({ phase: 'finishing', sale, booked }),
    declined: editing,
  },
  [answerLostWithoutId]: {
    agreed: ({ sale }) => ({ phase: 'finishing', sale, booked: { orderNo: '', qrUrl: '' } }),
    declined: ({ sale }) => dismiss(sale, true),
  },
  [paidNotBooked]: {
    agreed: bookPaid,
    booked: ({ sale }, { booked }) => ({ phase: 'finishing', sale, booked }),
    declined: ({ sale }) => dismiss(sale, true),
  },
  cancelFailed: {
    agreed: ({ sale }) => ({ phase: 'cancelling', sale }),
    declined: ({ sale }) => dismiss(sale, false),
  },
  dismissing: {
    finished: editing,
  },
}

export function nextPayment(now: Payment, event: PaymentEvent): Payment {
  const step = table[now.phase][event.type] as ((now: Payment, event: PaymentEvent) => Payment) | undefined
  return step ? step(now, event) : now
}

/** While the clerk may edit the checkout and submit it. */
export const isOpen = ({ phase }: Payment) => phase === 'editing' || phase === 'awaitingPaymentCode'

/** While the customer pays, at the terminal or by his code. */
export const isBeingPaid = ({ phase }: Payment) =>
  phase === 'awaitingTerminal' || phase === 'charging' || phase === 'polling'

/** The sale that a customer's payment code would pay for now. The payment terminal reads such codes itself. */
export function awaitedSale(now: Payment): Payable | undefined {
  if (now.phase === 'editing') return now.kept
  if (now.phase === 'choosingCollection' || now.phase === 'awaitingPaymentCode')
    return isAtTerminal(now.sale) ? undefined : now.sale
}

/** Where a payment goes on that was broken off: the page was left, or its web view died. */
export type BrokenOff = In<
  typeof terminalSilent | typeof answerLost | typeof answerLostWithoutId | typeof paidNotBooked | 'cancelling'
>

/** What a payment would be if it were broken off now; undefined while money and goods are where they belong. */
export function brokenOff(now: Payment): BrokenOff | undefined {
  switch (now.phase) {
    case 'awaitingTerminal':
      return { phase: terminalSilent, sale: now.sale }
    case 'posting':
      return sent(now)
    case 'charging':
    case 'polling':
    case 'cancelling':
    case 'cancelFailed':
      return { phase: 'cancelling', sale: now.sale }
    case terminalSilent:
    case answerLost:
    case answerLostWithoutId:
    case paidNotBooked:
      return now
  }
}
