import { open } from '../../core/address'
import { confirm } from '../../core/tell'
import { openPayment, saleKeys } from '../keys'

/** Notes money that the terminal reports for a sale which is not on screen, and answers that sale. */
export function noteLateMoney() {
  const left = openPayment().get()
  if (left && left.phase !== 'unreported') return undefined
  const sale = left?.sale ?? saleKeys.withdrawnSale.get()
  if (sale) openPayment().set({ phase: 'unbooked', sale })
  return sale
}

/** On any page but a checkout, the clerk is then called back. */
export async function noteLatePayment() {
  const sale = noteLateMoney()
  if (sale && (await confirm('终端已收款，但销售单还没有提交！', { ok: '去提交', cancel: '稍后处理' })))
    open(sale.checkoutPage)
}
