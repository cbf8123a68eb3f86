/**
 * From the tap that submits an order to its end. The order passes the `steps` of its kind; from then on it is a sale,
 * which the table of `payment.ts` leads through its phases.
 */
import { useEffect, useReducer } from 'react'
import { useHostCallback } from '../../core/host/host'
import { reload } from '../../core/navigation/address'
import { takeInHand } from '../../core/otherTabs'
import { demandRoom } from '../../core/servers/book'
import { askIfRepeat } from '../../core/servers/doubtQuestions'
import type { Told } from '../../core/servers/doubtRules'
import { decimal } from '../../core/values/money'
import { isPaymentCode } from '../../money/codePayment'
import { useSubmit } from '../../ui/submit'
import { useEscape } from '../../ui/useKeys'
import type { CheckoutState } from '../checkout/checkoutState'
import { openPayment, saleKeys } from '../keys'
import { isOfThisTab, keepPayment, noteLateMoney, takeUpLateMoney } from './keptPayment'
import { isSameSale, type Sale } from './order'
import { PaymentDialog } from './PaymentDialog'
import { awaitedSale, isBeingPaid, isOpen, nextPayment, type Payment, terminalSilent } from './payment'
import { type OrderKind, workOn } from './phases'
import { type Found, type Step, type Submitted, takeSteps } from './steps'

/** With what is done before the payment. */
interface SubmittedKind<Order extends Submitted, Placed extends Sale<object>> extends OrderKind<Placed> {
  steps: Step<Order>[]
  /** The order as it stands on the page. */
  submitted(): Omit<Order, 'repeatsEarlier'>
  /** What its payment, and the page after a reload, need of it beside what every sale has. */
  placed(passed: Order & Found): Omit<Placed, keyof ReturnType<typeof saleOf> | 'checkoutPage'>
}

/** The page makes sure that a payment which was broken off is its own (`PaymentFirst`), and draws `dialogs` anywhere. */
export function usePayment<Order extends Submitted, Placed extends Sale<object>>(kind: SubmittedKind<Order, Placed>) {
  const { submit, pending } = useSubmit()
  const [payment, dispatch] = useReducer(
    nextPayment,
    undefined,
    (): Payment => openPayment().get() ?? { phase: 'editing' },
  )

  function seeToLateMoney() {
    const sale = takeUpLateMoney()
    // A sale that is ending has its receipt first.
    if (!sale || payment.phase === 'finishing') return
    if (sale.checkoutPage === kind.checkoutPage) dispatch({ type: 'paidLate', sale })
    else reload()
  }

  useEffect(() => {
    const left = keepPayment(payment)
    const putDown = left && takeInHand(left.sale.id)
    const phase = new AbortController()
    workOn(payment, kind, phase.signal).then(event => {
      if (event && !phase.signal.aborted) dispatch(event)
    })
    seeToLateMoney()
    return () => {
      phase.abort()
      putDown?.()
    }
  }, [payment])

  // The device's back key, pressed out of habit, would leave him paying for nobody.
  useEscape(() => {}, isBeingPaid(payment))

  useHostCallback('getPayState', () => {
    if (payment.phase === 'awaitingTerminal' || payment.phase === terminalSilent) dispatch({ type: 'terminalPaid' })
    else if (noteLateMoney()) seeToLateMoney()
  })

  /**
   * Before a new id or any money is taken. True when the clerk means an earlier sale whose outcome is unknown:
   * that one then goes on. Fails when he wants neither, or the device could not keep a payment.
   */
  async function repeatsEarlier(told: Told) {
    // Begun in another tab since this page was opened. It comes first.
    const begun = openPayment().get()
    if (begun && !isOfThisTab(begun.sale)) {
      reload()
      return true
    }
    demandRoom()
    const earlier = await askIfRepeat<Placed>(told)
    if (earlier) dispatch({ type: 'repeated', sale: { ...earlier.keep, isRepeat: true } })
    return earlier !== undefined
  }

  async function addOrder() {
    const order = kind.submitted()
    const read = (state: CheckoutState) => ({ ...state, setAnew: undefined })
    order.change(read)
    dispatch({ type: 'submitted' })
    const passed = await takeSteps(kind.steps, { ...order, state: read(order.state), repeatsEarlier } as Order)
    if (!passed) return
    const sale = { ...saleOf(passed), ...kind.placed(passed), checkoutPage: kind.checkoutPage }
    dispatch({ type: 'passed', sale })
  }

  return {
    /** A second tap does nothing. */
    submitOrder() {
      if (isOpen(payment)) submit(addOrder)
    },
    pending: pending || !isOpen(payment),
    /** Takes a scan as the customer's payment code, while one is awaited for the order on screen. */
    takePaymentCode(code: string) {
      const awaited = awaitedSale(payment) as Placed | undefined
      if (!awaited || !isPaymentCode(code) || !isSameSale(awaited.order, kind.submitted().order)) return false
      saleKeys.barCode.set(code)
      dispatch({ type: 'codeScanned', code })
      return true
    },
    dialogs: <PaymentDialog payment={payment} collection={kind.collection} dispatch={dispatch} />,
  }
}

/** What the payment of any order needs to know. */
function saleOf({ id, told, state, totals, terminalFen }: Submitted & Found) {
  const isCash = state.onlinePayType === '现金'
  const isAtTerminal = terminalFen !== undefined
  const paid = decimal(state.paid)
  const collected = isAtTerminal ? paid.toNumber() : isCash ? undefined : totals.toCollect
  const depositBeside = isAtTerminal ? decimal(totals.toCollect).minus(paid).toNumber() : undefined
  return { id: id!, told, isCash, collected, depositBeside, terminalFen, state, totals }
}
