/** The payment of a sale at the counter, from the tap that submits it to the next sale. */
import { device } from '../../core/host/host'
import { $http, Lost, refusalOf } from '../../core/servers/server'
import { lastingAlert, success } from '../../core/tell'
import { toFen } from '../../core/values/money'
import { now } from '../../core/values/time'
import { scanWay } from '../../money/codePayment'
import { usePayWays } from '../../money/usePayWays'
import { offerOnline } from '../checkout/checkoutEvents'
import { saleKeys, soldFormula } from '../keys'
import { endPrescriptionSale, forgetSale, nextSale } from '../leaving'
import { soldPrescription } from '../prescription/prescription'
import type { SaleProfile } from '../profile'
import { chargeInPayWay } from './charge'
import { type Sale, saleMatter } from './order'
import { useSaleReceipt } from './saleReceipt'
import type { CounterSale, Found } from './steps'
import { usePayment } from './usePayment'

/**
 * What the checkout page hands over, as it stands at the present render. `change` is the one way
 * in which this code alters the state of the page.
 */
interface Checkout extends Pick<CounterSale, 'state' | 'totals' | 'note' | 'application' | 'opensCashBox' | 'change'> {
  /** The document time of this moment. */
  orderTime(): string
  printsReceipt: boolean
}

/**
 * Fits one kind of counter sale to the shared `usePayment`. The profile supplies the rules, the
 * checkout the live values, and the closures below join the two. `usePayment` decides when each of
 * them is called.
 */
export function useCounterPayment(profile: SaleProfile, checkout: Checkout) {
  const { note, application, printsReceipt, change } = checkout
  const { pages, payment: rules } = profile
  const atPaymentTerminal = device() === 'paymentTerminal' && Boolean(rules.askTerminal)
  // The callback reads `payment`, which is declared further down, so it must not be called before
  // this render has got past that declaration. While a payment is pending the checkout is left
  // alone, as its pay type then belongs to a submitted order.
  const { payWays, knownPayWays } = usePayWays(arrived => {
    if (!payment.pending && (atPaymentTerminal || scanWay(arrived))) change(offerOnline)
  }, !rules.charge)
  const print = useSaleReceipt(rules.receipt)
  // Builds the order twice for one sale: from the page at the tap, then from what passed the
  // steps, whose state, totals and `imgUrl` may differ. The note and `cropOf` come from the
  // checkout both times, and the document time is asked for anew at each call.
  const orderOf = ({ state, totals, imgUrl }: Pick<Sale, 'state' | 'totals'> & Found = checkout) => ({
    ...rules.order(state, totals, {
      orderTime: checkout.orderTime(),
      atPaymentTerminal,
      formula: profile.sellsPrescriptions ? soldFormula() : undefined,
      note,
      cropOf: application?.cropOf,
    }),
    imgUrl,
  })

  const payment = usePayment<CounterSale, Sale>({
    checkoutPage: pages.checkout,
    steps: rules.steps,
    // Taken once at the tap. The `told` made here goes through the steps and into the sale unless
    // a step replaces it, while the order itself is built again in `placed`.
    submitted() {
      const order = orderOf()
      const isForTerminal = atPaymentTerminal && (rules.terminalTakesCash || checkout.state.onlinePayType !== '现金')
      // Undefined means that the terminal has no part in the sale, as with 现金 where
      // `terminalTakesCash` is not set. Otherwise `usePayment` collects `state.paid` and keeps the
      // rest as `depositBeside`: with 50 to collect and 30 paid, it collects 30 and 20 stands
      // beside.
      const terminalFen = isForTerminal ? toFen(order.actualPayAmount) : undefined
      return { ...checkout, order, told: saleMatter(rules.url, order), terminalFen, knownPayWays }
    },
    placed: passed => ({ order: orderOf(passed) }),
    collection: rules.collection,
    // The id is spread last, so it wins over an id that the order might carry.
    body: ({ order, id }) => ({ ...order, id }),
    askTerminal: rules.askTerminal,
    charge: rules.charge ?? ((sale, code) => chargeInPayWay(sale, code, payWays ?? [])),
    // The prescription is read from `saleKeys`, so it is dealt with before the sale is forgotten.
    forget(sale) {
      if (profile.sellsPrescriptions) storePrescription(sale)
      forgetSale(profile)
    },
    print: printsReceipt ? print : undefined,
    doneText: rules.doneText,
    leave: () => nextSale(profile),
  })
  /** The store can charge a customer's payment code, or the server has yet to say that it cannot. */
  const takesPaymentCodes = !payWays || Boolean(scanWay(payWays))
  return { ...payment, takesPaymentCodes }
}

/** A sold prescription is stored once more, when its sale is paid. */
function storePrescription({ state: { buyer } }: Sale) {
  // The list is read only when the sale is marked as a prescription sale. Without the mark or the
  // list, nothing is sent.
  const prescription = saleKeys.isPrescriptionSale.get() && saleKeys.prescriptionSaleList.get()
  if (!prescription) return
  // `prescription` already holds what is to be stored, so the prescription sale can end here
  // without waiting for the server.
  endPrescriptionSale()
  const data = soldPrescription(prescription, buyer, now())
  // Nobody awaits this request: the sale goes on whatever the answer, and both outcomes are dealt
  // with here.
  $http({ url: '/Api/StoreRecipe/Add', data, outlivesPage: true, showMsg: false }).then(
    () => success('新增成功'),
    failure => {
      // `Lost` leaves open whether the record was saved, so the clerk is told to check first.
      // Other failures show the refusal's own message, or 系统错误 where there is none.
      const outcome =
        failure instanceof Lost
          ? '没有收到保存结果，可能已经保存，请先核对'
          : `未能保存：${refusalOf(failure)?.msg ?? '系统错误'}`
      // A toast would give way to the one that ends the sale.
      lastingAlert(`销售不受影响，但处方记录${outcome}`)
    },
  )
}
