import type { CodeKind } from '../../money/codePayment'
import { addPayOrder } from '../../money/payOrders'
import { openPayment } from '../../sale/keys'
import type { PaymentEvent, Sale } from '../../sale/payment/payment'
import { type SaleProfile, wholesale } from '../../sale/profile'
import { partsOrder, partsStops } from './order'

async function charge({ order, state, totals }: Sale, authCode: string): Promise<PaymentEvent> {
  const answer = await addPayOrder({
    sourceType: 2,
    sourceId: order.id,
    payMoney: totals.toCollect,
    payType: state.onlinePayType as CodeKind,
    authCode,
  })
  if (answer.state === 'failed') return { type: 'refused', reason: answer.reason }
  return answer.state === 'paid' ? { type: 'paid' } : { type: 'charged', paymentId: answer.paymentId }
}

/** The wholesale sale within the suit editor: paid in cash, by WeChat or by Alipay, and never on the terminal. */
export const partsSale: SaleProfile = {
  ...wholesale,
  pages: { ...wholesale.pages, checkout: 'suitAdd' },
  payment: { ...wholesale.payment, order: partsOrder, stops: partsStops, askTerminal: undefined, charge },
}

/** Such a sale whose payment was broken off. The editor comes back with its lines, so no other suit may begin before it. */
export function unsettledPartsSale(): Sale | undefined {
  const sale = openPayment().get()?.sale
  return sale?.checkoutPage === partsSale.pages.checkout ? sale : undefined
}
