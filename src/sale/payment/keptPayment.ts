/**
 * What the device keeps of payments, so that no money is forgotten when a page is left or its web view dies:
 *
 *   openPayment     The store's payment under way. It is set before anything is sent or taken, and removed once its end
 *                   is known. No other sale begins before that (`PaymentFirst`).
 *   paymentOfTab    The id of its sale, in the tab that is at work on it. Other tabs find the same `openPayment`.
 *   withdrawnSale   The sale of which the clerk has said that the terminal took no money for it. Money that the terminal
 *                   reports later is for this sale, which then becomes the open payment. It is removed as its checkout
 *                   goes on with that, or as the terminal is asked anew.
 */
import { open } from '../../core/navigation/address'
import { confirm } from '../../core/tell'
import { moneyState, type OpenMoney } from '../../money/openMoney'
import { openPayment, saleKeys, withdrawnSale } from '../keys'
import { brokenOff, type Payable, type Payment, paidNotBooked, saleSummary, terminalSilent } from './payment'

/** Whether the payment of this sale was begun or taken up in this tab; otherwise another may be at work on it. */
export const isOfThisTab = (sale?: Payable) => sale !== undefined && sale.id === saleKeys.paymentOfTab.get()

/** The sale whose payment was broken off on this checkout, which alone knows its shape. */
export function brokenOffSale<Sale extends Payable>(checkoutPage: string) {
  const sale = openPayment().get()?.sale
  return sale?.checkoutPage === checkoutPage ? (sale as Sale) : undefined
}

/** At each new phase, before its work begins. Answers what is kept of it. */
export function keepPayment(payment: Payment) {
  const left = brokenOff(payment)
  if (left) {
    openPayment().set(left)
    saleKeys.paymentOfTab.set(left.sale.id)
  } else if (isOfThisTab(openPayment().get()?.sale)) openPayment().remove()
  const isTakenUp = left && left.sale.id === withdrawnSale().get()?.sale.id
  if (isTakenUp || payment.phase === 'awaitingTerminal') withdrawnSale().remove()
  if (payment.phase === 'editing' && payment.withdrawn) withdrawnSale().set({ sale: payment.withdrawn })
  return left
}

/** The terminal reports money that no page waits for: it is for the sale that it was asked for last. Answers that. */
export function noteLateMoney() {
  const left = openPayment().get()
  const sale = left?.phase === terminalSilent ? left.sale : withdrawnSale().get()?.sale
  if (!sale) return undefined
  withdrawnSale().set({ sale, isPaid: true })
  if (left?.sale.id === sale.id) openPayment().remove()
  return sale
}

/** Such money is the open payment as soon as no other is. Answers its sale then. */
export function takeUpLateMoney() {
  const late = withdrawnSale().get()
  if (!late?.isPaid || openPayment().get()) return undefined
  openPayment().set({ phase: paidNotBooked, sale: late.sale })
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

/** For the home page: the payment that has to be settled before the next sale. */
export function openSaleMoney(): OpenMoney[] {
  takeUpLateMoney()
  const left = openPayment().get()
  if (!left) return []
  const { id, checkoutPage } = left.sale
  return [{ id, summary: saleSummary(left.sale), state: moneyState(left.phase === paidNotBooked), page: checkoutPage }]
}
