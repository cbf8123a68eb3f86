/*
 * Plays lists of events through `nextPayment` and checks the phase in which they end, without a
 * server, a terminal or a clock. The sales and events below are shared between the cases, which
 * works because the transitions copy a sale before changing it. One table covers the way through a
 * payment, a separate test follows the change of id on a rescan, and another table asks
 * `brokenOff` what remains of a payment left halfway. The last one checks the text that names a
 * sale to the clerk.
 */
import { expect, test } from 'vitest'
import {
  answerLost,
  answerLostWithoutId,
  awaitedSale,
  brokenOff,
  isOpen,
  nextPayment,
  type Payable,
  type Payment,
  type PaymentEvent,
  paidNotBooked,
  saleSummary,
  terminalSilent,
} from './payment'

/**
 * `paid` is in yuan and `terminalFen` in fen, so the default 80 becomes 8000. Without `terminal`
 * the field is undefined, which means a sale off the terminal; with `paid: 0` it is 0, which still
 * means at the terminal, but with nothing to take. The cast hides that `told` is missing, so such
 * a sale cannot go to `saleSummary`.
 */
const sale = (way: string, { terminal = false, paid = 80 } = {}) =>
  ({ id: 'first', isCash: way === '现金', terminalFen: terminal ? paid * 100 : undefined }) as Payable

const passed = (of: Payable): PaymentEvent => ({ type: 'passed', sale: of })
/**
 * The transitions test whether there is a code and hand it on; they do not read its digits.
 */
const scanned: PaymentEvent = { type: 'codeScanned', code: '134567890123456789' }
const booked: PaymentEvent = { type: 'booked', booked: { orderNo: 'XS1', qrUrl: '' } }
const qr: PaymentEvent = { type: 'wayChosen', way: '聚合扫码支付' }
/**
 * The cast leaves out optional fields such as `reason` and `paymentId`. An event with a required
 * field, such as `renewed` with its `id`, has to be written out instead.
 */
const on = (
  type:
    | 'terminalPaid'
    | 'refused'
    | 'lost'
    | 'charged'
    | 'paid'
    | 'unpaid'
    | 'cancelled'
    | 'agreed'
    | 'declined'
    | 'submitted',
) => ({ type }) as PaymentEvent

/**
 * An event that the current phase does not handle returns the same payment, so a wrong order of
 * events shows up as an earlier phase and not as an exception.
 */
const play = (events: PaymentEvent[]) => events.reduce(nextPayment, { phase: 'editing' } as Payment)

const cash = sale('现金')
const online = sale('online')
const atTerminal = sale('现金', { terminal: true })
/**
 * Sent without a code, it reaches `answerLostWithoutId` on `lost`, because `sent` looks at this
 * flag before it looks at `isPaid`.
 */
const withoutId = { ...cash, isSentWithoutId: true }
/**
 * Brings its own sale, which replaces whatever sale the current phase holds.
 */
const late: PaymentEvent = { type: 'paidLate', sale: atTerminal }
/**
 * Runs through choosingCollection, awaitingPaymentCode, posting and charging to polling. `booked`
 * is stored on the sale on the way, so a later `paid` goes straight to finishing; without it the
 * order would be posted again.
 */
const polling = [passed(online), qr, scanned, booked, on('charged')]

// Names read on from the row above, but each row starts afresh from editing. Where the last event
// must be ignored, the expected phase is the one before it. After `declined` the sale stays as
// `kept`, so a scan still finds it and leads to posting; `submitted` drops it, and the same scan
// then changes nothing.
test.each<[string, PaymentEvent[], Payment['phase']]>([
  ['cash is booked at once', [passed(cash)], 'posting'],
  ['a booked cash sale is over', [passed(cash), booked], 'finishing'],
  ['a refused cash sale goes back to the clerk', [passed(cash), on('refused')], 'editing'],
  ['one without an answer may be booked', [passed(cash), on('lost')], answerLost],
  ['and is sent again under its id', [passed(cash), on('lost'), on('agreed')], 'posting'],

  ['the terminal takes the money first', [passed(atTerminal)], 'awaitingTerminal'],
  ['then the order is booked', [passed(atTerminal), on('terminalPaid')], 'posting'],
  [
    'a paid order that is refused is offered again',
    [passed(atTerminal), on('terminalPaid'), on('refused')],
    paidNotBooked,
  ],
  ['and so is one whose answer got lost', [passed(atTerminal), on('terminalPaid'), on('lost')], paidNotBooked],
  [
    'or is over, once the clerk has found it',
    [passed(atTerminal), on('terminalPaid'), on('lost'), booked],
    'finishing',
  ],
  ['without charging again', [passed(atTerminal), on('terminalPaid'), on('lost'), on('agreed')], 'posting'],
  ['nothing to take needs no terminal', [passed(sale('现金', { terminal: true, paid: 0 }))], 'posting'],
  ['nor with another way', [passed(sale('online', { terminal: true, paid: 0 })), qr], 'posting'],
  ['a second submission takes none', [passed(atTerminal), passed(cash)], 'awaitingTerminal'],
  ['money for a withdrawn sale is offered for booking', [late], paidNotBooked],
  ['also while the way is chosen for the next try', [passed(sale('online', { terminal: true })), late], paidNotBooked],
  ['or a code is awaited', [passed(online), qr, late], paidNotBooked],
  ['but it breaks into no order that is under way', [passed(cash), late], 'posting'],
  ['a repeated order for a payment code is taken back first', [{ type: 'repeated', sale: online }], 'cancelling'],
  ['the terminal reports money that nobody awaits', [on('terminalPaid')], 'editing'],
  ['the terminal reports twice', [passed(atTerminal), on('terminalPaid'), booked, on('terminalPaid')], 'finishing'],

  ['a payment code is scanned off the terminal', [passed(online), qr], 'awaitingPaymentCode'],
  ['the order is booked before the charge', [passed(online), qr, scanned], 'posting'],
  ['then charged', [passed(online), qr, scanned, booked], 'charging'],
  ['a second scan charges nothing', [...polling, scanned], 'polling'],
  ['a code that nobody awaits', [scanned], 'editing'],
  ['a code after the choice was cancelled still pays', [passed(online), on('declined'), scanned], 'posting'],
  ['so does one before the choice', [passed(online), scanned], 'posting'],
  ['but not at the payment terminal', [passed(sale('online', { terminal: true })), on('declined'), scanned], 'editing'],
  ['but not after another submission', [passed(online), on('declined'), on('submitted'), scanned], 'editing'],
  ['an order without an answer may stand unpaid', [passed(online), qr, scanned, on('lost')], 'cancelling'],
  ['a refused charge takes the order back', [passed(online), qr, scanned, booked, on('refused')], 'cancelling'],
  ['a charge without an answer may have arrived', [passed(online), qr, scanned, booked, on('lost')], 'polling'],
  ['a paid charge ends the sale', [...polling, on('paid')], 'finishing'],
  ['and nothing after it counts', [...polling, on('paid'), on('unpaid'), on('agreed')], 'finishing'],
  ['a failed payment takes the order back', [...polling, on('unpaid')], 'cancelling'],
  ['then offers a new scan', [...polling, on('unpaid'), on('cancelled')], 'paymentFailed'],
  ['which the clerk may decline', [...polling, on('unpaid'), on('cancelled'), on('declined')], 'editing'],
  ['a rescan asks no more', [...polling, on('agreed'), on('cancelled')], 'renewing'],
  [
    'an order that may still be paid allows no other',
    [...polling, on('unpaid'), on('lost'), on('submitted')],
    'cancelFailed',
  ],
  ['paid before it was taken back', [...polling, on('unpaid'), on('paid')], 'finishing'],
  ['without the answer to its order, that is asked anew', [{ type: 'repeated', sale: online }, on('paid')], 'posting'],

  ['an order without an id is not offered to be sent again', [passed(withoutId), on('lost')], answerLostWithoutId],
  ['it ends when the clerk has found it', [passed(withoutId), on('lost'), on('agreed')], 'finishing'],
])('%s', (_, events, phase) => expect(play(events).phase).toBe(phase))

test('a new attempt has a new id, and the old one is what is taken back', () => {
  // `agreed` while polling sets `rescans`, which makes the later `cancelled` lead to renewing and
  // not to paymentFailed.
  const cancelling = play([...polling, on('agreed')])
  expect(cancelling).toMatchObject({ phase: 'cancelling', sale: { id: 'first' } })
  // Continues from the state just checked. `renewed` replaces the id and clears `booked` and
  // `paymentId`, so nothing of the old attempt is carried into the new one.
  const renewed = [on('cancelled'), { type: 'renewed', id: 'second' } as const].reduce(nextPayment, cancelling)
  expect(awaitedSale(renewed)?.id).toBe('second')
  expect(isOpen(renewed)).toBe(true)
})

// Undefined stands for phases in which nothing is in doubt: here choosingCollection, where no
// order was sent, and finishing. Posting gives different answers depending on the sale: with
// `isPaid` it is paidNotBooked, for plain cash answerLost.
test.each<[string, PaymentEvent[], Payment['phase'] | undefined]>([
  ['before anything was sent', [passed(online)], undefined],
  ['while the terminal takes the money', [passed(atTerminal)], terminalSilent],
  ['with the money taken', [passed(atTerminal), on('terminalPaid')], paidNotBooked],
  ['while a cash sale is sent', [passed(cash)], answerLost],
  ['while one without an id is', [passed(withoutId)], answerLostWithoutId],
  ['while the customer pays', polling, 'cancelling'],
  ['after the sale', [...polling, on('paid')], undefined],
])('a payment broken off %s', (_, events, phase) => expect(brokenOff(play(events))?.phase).toBe(phase))

// The collected sum is named when it differs from the whole: 16.5 against 66.5 adds it, while
// undefined and 66.5 give the same short text.
test.each([
  [undefined, '陈大山，￥66.50'],
  [66.5, '陈大山，￥66.50'],
  [16.5, '陈大山，￥66.50，收款 ￥16.50'],
])('a sale of 66.50 of which %s is collected is called %s', (collected, text) =>
  expect(saleSummary({ told: { url: '', about: '', name: '销售单', partner: '陈大山', sum: 66.5 }, collected })).toBe(
    text,
  ),
)
