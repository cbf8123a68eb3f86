/**
 * The life of a charge that comes before its record: open, then paid, then booked. It is kept on the
 * device from before it is sent, so no lost answer, reload or page left can make the store forget it.
 */
import { book, settleDoubt } from '../../core/doubt'
import { guid } from '../../core/guid'
import { toFen } from '../../core/money'
import { orElse, RequestFailure } from '../../core/server'
import { lostMsg, toast } from '../../core/tell'
import { addSecond, now, timeText } from '../../core/time'
import type { ChargeState, ScanWay } from '../codePayment'
import { openCollections } from '../keys'
import { anyAnswer } from '../payOrders'
import { printCollection } from './receipt'
import type { PayOrder, Wish } from './records'

const all = () => openCollections().get() ?? []

function keep(orders: PayOrder[]) {
  if (orders.length) openCollections().set(orders)
  else openCollections().remove()
}

export const ordersFor = (url: string) => all().filter(order => order.url === url)
export const keptOrder = (id: string) => all().find(order => order.id === id)

export function forget({ id }: PayOrder) {
  keep(all().filter(order => order.id !== id))
  settleDoubt(id)
}

/** The service withdraws an unpaid order after a minute; the second is for an order that was slow to arrive. */
export const isWithdrawn = ({ time }: PayOrder) => time < timeText(addSecond(now(), -120))

/** Charges a customer's code. Undefined when the service refused; without an answer the charge may stand. */
export async function charge(wish: Wish, url: string, way: ScanWay, accountNo: string): Promise<PayOrder | undefined> {
  const order = { ...wish, id: guid(), url, time: timeText(now()) }
  keep([...all(), order])
  const { merchantId, payWay, subPayWay } = way
  const data = { merchantId, outTradeNo: order.id, totalAmount: toFen(wish.money), accountNo, payWay, subPayWay }
  const request = { url: '/Api/Pay/UnifiedOrderResult', data, keepsToken: true }
  const answer = await anyAnswer({ ...request, loading: 'covered' }).catch(orElse(undefined))
  if (!answer) toast(lostMsg)
  if (!answer || (answer.code === 1 && answer.data === true)) return order
  forget(order)
  toast('下单失败，请稍后再试')
}

/** Asks the service how an order stands, and keeps what it says. Undefined when it says nothing of the order. */
export async function askState(order: PayOrder, loading: 'covered' | false = false): Promise<ChargeState | undefined> {
  const url = `/Api/Pay/PayOrderQueryByIdResult?id=${order.id}`
  const answer = await anyAnswer({ url, loading }).catch(orElse(undefined))
  if (answer?.data === true) {
    const paid = { payType: String(answer.dataExtend ?? '') }
    keep(all().map(other => (other.id === order.id ? { ...other, paid } : other)))
  }
  // An answer that was overtaken cannot take a payment back.
  if (answer?.data === true || keptOrder(order.id)?.paid) return 'paid'
  if (answer?.dataExtend !== false) {
    if (answer?.code !== 1) return undefined
    if (!isWithdrawn(order)) return 'pending'
  }
  forget(order)
  return 'failed'
}

/** Books a paid order under its own id, and prints its receipt. False when that failed; the reason has been told. */
export async function bookOrder(order: PayOrder): Promise<boolean> {
  const { id, url, name, body, paid, receipt } = order
  const data = { ...body, id, ...('payType' in body && paid) }
  try {
    await book({ name, url, data, id, about: id, lostMsg: '' })
  } catch (failure) {
    if (!(failure instanceof RequestFailure)) throw failure
    if (!failure.answer) toast(lostMsg)
    return false
  }
  forget(order)
  if (receipt) printCollection(receipt, '在线支付')
  return true
}
