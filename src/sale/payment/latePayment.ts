import { open } from '../../core/address'
import { confirm } from '../../core/tell'
import { openPayment } from '../keys'

/** The terminal reports money while the checkout is not on screen: it is noted at once, and the clerk is called back. */
export async function noteLatePayment() {
  const left = openPayment().get()
  if (left?.phase !== 'unreported') return
  openPayment().set({ phase: 'unbooked', sale: left.sale })
  if (await confirm('终端已收款，但销售单还没有提交！', { ok: '去提交', cancel: '稍后处理' }))
    open(left.sale.checkoutPage)
}
