/*
 * Ties a counter checkout to the shared submission. A tap makes `useSubmission` call `submitted`,
 * which captures the page; the order then passes the steps, and `placed` turns the result into the
 * sale that is paid along `road`. The order is built by one function at each of these points, so
 * that they differ only in the state, totals and image they are given.
 */
import { device } from '../../core/host/host'
import { toFen } from '../../core/values/money'
import { scanWay } from '../../money/codePayment'
import { usePayWays } from '../../money/usePayWays'
import { offerOnline } from '../checkout/checkoutEvents'
import { soldFormula } from '../keys'
import type { SaleProfile } from '../profile'
import { counterRoad } from './counterRoad'
import { type Sale, saleMatter } from './order'
import { endsCheckout } from './paymentWork'
import type { CounterSale, Found } from './steps'
import { useSaleReceipt } from './useSaleReceipt'
import { payable, useSubmission } from './useSubmission'

interface Checkout extends Pick<CounterSale, 'state' | 'totals' | 'note' | 'application' | 'opensCashBox' | 'change'> {
  /** The document time of this moment. */
  orderTime(): string
  printsReceipt: boolean
}

/** The submission of a counter sale, up to its receipt. */
export function useCounterSubmission(profile: SaleProfile, checkout: Checkout) {
  const { note, application, printsReceipt, change } = checkout
  const { pages, payment } = profile
  const atPaymentTerminal = device() === 'paymentTerminal' && Boolean(payment.askTerminal)
  // `submission` is declared below, so this callback must not be called before that declaration
  // has run. Once a submission is pending, ways to pay that arrive late no longer change the
  // checkout.
  const { payWays, knownPayWays } = usePayWays(arrived => {
    if (!submission.pending && (atPaymentTerminal || scanWay(arrived))) change(offerOnline)
  }, !payment.charge)
  const printReceipt = useSaleReceipt(payment.receipt)
  // Without an argument it reads the page; with a passed order it takes the state, totals and
  // `imgUrl` from there. Each call asks for the document time again.
  const orderOf = ({ state, totals, imgUrl }: Pick<Sale, 'state' | 'totals'> & Found = checkout) => ({
    ...payment.order(state, totals, {
      orderTime: checkout.orderTime(),
      atPaymentTerminal,
      formula: profile.sellsPrescriptions ? soldFormula() : undefined,
      note,
      cropOf: application?.cropOf,
    }),
    imgUrl,
  })

  // Made anew at each render, with an empty list until the ways to pay have arrived. A checkout
  // that prints nothing still supplies a `print`, one that resolves at once.
  const road = counterRoad({
    profile,
    payWays: payWays ?? [],
    print: printsReceipt ? printReceipt : async () => {},
    // The order is built when `ends` is called, not when the road is made, so its document time is
    // that of the call.
    ends: sale => endsCheckout(sale, orderOf()),
  })
  const submission = useSubmission<CounterSale, Sale>(road, {
    steps: payment.steps,
    submitted() {
      const order = orderOf()
      const isForTerminal = atPaymentTerminal && (payment.terminalTakesCash || checkout.state.onlinePayType !== '现金')
      // `payable` takes any defined value as a payment at the terminal, so a sale that is not for
      // the terminal must leave this undefined rather than zero.
      const terminalFen = isForTerminal ? toFen(order.actualPayAmount) : undefined
      return { ...checkout, order, told: saleMatter(payment.url, order), terminalFen, knownPayWays }
    },
    // `payable` relies on the steps having given the order an id. It returns no order, hence the
    // one built here is added.
    placed(passed) {
      const order = orderOf(passed)
      return { ...payable(passed), order, checkoutPage: pages.checkout }
    },
  })
  /** The store can charge a customer's payment code, or the server has yet to say that it cannot. */
  const takesPaymentCodes = !payWays || Boolean(scanWay(payWays))
  return { ...submission, takesPaymentCodes }
}
