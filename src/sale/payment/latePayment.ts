/** What the device keeps of a payment, and the money that the terminal reports when nobody waits for it. */
import { open } from '../../core/navigation/address'
import { confirm } from '../../core/tell'
import { moneyState, type OpenMoney } from '../../money/openMoney'
import { isPaidHere, openPayment, saleKeys, withdrawnSale } from '../keys'
import { brokenOff, type Payment, saleSummary } from './payment'

/** At each new phase, before its work begins. Answers what is kept of it. */
export function keepPayment(payment: Payment) {
  const left = brokenOff(payment)
  if (left) {
    openPayment().set(left)
    saleKeys.paymentHere.set(left.sale.id)
  } else if (isPaidHere(openPayment().get()?.sale)) openPayment().remove()
  const isTakenUp = left && left.sale.id === withdrawnSale().get()?.sale.id
  if (isTakenUp || payment.phase === 'awaitingTerminal') withdrawnSale().remove()
  if (payment.phase === 'editing' && payment.withdrawn) withdrawnSale().set({ sale: payment.withdrawn })
  return left
}

/** Notes the terminal's report for the sale that it was asked for last, and answers that sale. */
export function noteLateMoney() {
  const left = openPayment().get()
  const sale = left?.phase === 'unreported' ? left.sale : withdrawnSale().get()?.sale
  if (!sale) return undefined
  withdrawnSale().set({ sale, isPaid: true })
  if (left?.sale.id === sale.id) openPayment().remove()
  return sale
}

/** Such money is the open payment as soon as no other is. Answers its sale then. */
export function takeUpLateMoney() {
  const late = withdrawnSale().get()
  if (!late?.isPaid || openPayment().get()) return undefined
  openPayment().set({ phase: 'unbooked', sale: late.sale })
  return late.sale
}

/** On any page but a checkout, the clerk is called back. */
export async function noteLatePayment() {
  const sale = noteLateMoney()
  if (!sale) return
  takeUpLateMoney()
  const text = `终端已收款，但销售单还没有提交！（${saleSummary(sale)}）`
  if (await confirm(text, { ok: '去提交', cancel: '稍后处理' })) open(sale.checkoutPage)
}

/** A payment that was broken off, whatever is known of it: no other sale begins before it is settled. */
export function openSaleMoney(): OpenMoney[] {
  takeUpLateMoney()
  const left = openPayment().get()
  if (!left) return []
  const { id, checkoutPage } = left.sale
  return [{ id, summary: saleSummary(left.sale), state: moneyState(left.phase === 'unbooked'), page: checkoutPage }]
}
