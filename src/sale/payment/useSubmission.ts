import { decimal } from '../../core/values/money'
import { isPaymentCode } from '../../money/codePayment'
import { useSubmit } from '../../ui/submit'
import type { CheckoutState } from '../checkout/checkoutState'
import { saleKeys } from '../keys'
import { isSameSale, type Sale } from './order'
import { awaitedSale, isOpen } from './payment'
import type { Road } from './paymentWork'
import { type Found, type Step, type Submitted, takeSteps } from './steps'
import { usePayment } from './usePayment'

interface Checkout<Order extends Submitted, Placed> {
  steps: Step<Order>[]
  /** The order as it stands on the page. */
  submitted(): Omit<Order, 'repeatsEarlier'>
  /** The same once it has passed the steps, as its payment needs it. */
  placed(passed: Order & Found): Placed
}

/** From the tap that submits an order to its end. The page draws `dialogs` anywhere. */
export function useSubmission<Order extends Submitted, Placed extends Sale<object>>(
  road: Road<Placed>,
  { steps, submitted, placed }: Checkout<Order, Placed>,
) {
  const { submit, pending } = useSubmit()
  const { payment, tell, repeatsEarlier, dialogs } = usePayment(road)

  async function addOrder() {
    const order = submitted()
    const read = (state: CheckoutState) => ({ ...state, setAnew: undefined })
    order.change(read)
    tell({ type: 'submitted' })
    const passed = await takeSteps(steps, { ...order, state: read(order.state), repeatsEarlier } as Order)
    if (passed) tell({ type: 'passed', sale: placed(passed) })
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
      if (!awaited || !isPaymentCode(code) || !isSameSale(awaited.order, submitted().order)) return false
      saleKeys.barCode.set(code)
      tell({ type: 'codeScanned', code })
      return true
    },
    dialogs,
  }
}

/** What the payment of every order needs of it. */
export function payable({ id, told, state, totals, terminalFen }: Submitted & Found) {
  const isCash = state.onlinePayType === '现金'
  const isAtTerminal = terminalFen !== undefined
  const paid = decimal(state.paid)
  const collected = isAtTerminal ? paid.toNumber() : isCash ? undefined : totals.toCollect
  const depositBeside = isAtTerminal ? decimal(totals.toCollect).minus(paid).toNumber() : undefined
  return { id: id!, told, isCash, collected, depositBeside, terminalFen, state, totals }
}
