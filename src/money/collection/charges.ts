/**
 * The life of a charge that comes before its record: open, then paid, then booked. It is kept on the
 * device from before it is sent, so no lost answer, reload or page left can make the store forget it.
 */
import { book } from '../../core/servers/book'
import { settleDoubt } from '../../core/servers/doubts'
import { orElse, RequestFailure } from '../../core/servers/server'
import { lostMsg, toast } from '../../core/tell'
import { guid } from '../../core/values/guid'
import { ToMoney, toFen } from '../../core/values/money'
import { addSecond, now, timeText } from '../../core/values/time'
import { type ChargeState, pollCharge, type ScanWay } from '../codePayment'
import { openCollections } from '../keys'
import { moneyState, type OpenMoney } from '../openMoney'
import { anyAnswer } from '../payOrders'
import { printCollection } from './receipt'
import { type BookingUrl, type Charge, settlingPages, type Wish } from './records'

const all = () => openCollections().get() ?? []

function keep(charges: Charge[]) {
  if (charges.length) openCollections().set(charges)
  else openCollections().remove()
}

const note = ({ id }: Charge, news: Partial<Charge>) =>
  keep(all().map(other => (other.id === id ? { ...other, ...news } : other)))

export const chargesFor = (url: string) => all().filter(charge => charge.url === url)
export const keptCharge = (id: string) => all().find(charge => charge.id === id)

export const named = ({ time, name, money }: Charge) => `${time} ${name} ￥${ToMoney(money)}`

export function forget({ id }: Charge) {
  keep(all().filter(charge => charge.id !== id))
  settleDoubt(id)
}

/** The service withdraws an unpaid charge after a minute; the second is for one that was slow to arrive. */
export const isWithdrawn = ({ time }: Charge) => time < timeText(addSecond(now(), -120))

/** Charges a customer's code. Undefined, and told, when nothing was charged; without an answer the charge may stand. */
export async function sendCharge(wish: Wish, url: BookingUrl, way: ScanWay, accountNo: string) {
  const charge: Charge = { ...wish, id: guid(), url, time: timeText(now()) }
  keep([...all(), charge])
  const { merchantId, payWay, subPayWay } = way
  const data = { merchantId, outTradeNo: charge.id, totalAmount: toFen(wish.money), accountNo, payWay, subPayWay }
  const request = { url: '/Api/Pay/UnifiedOrderResult', data, keepsToken: true }
  const answer = await anyAnswer({ ...request, loading: 'covered' }).catch(orElse(undefined))
  // Only a refusal or an empty answer means that nothing was charged. Anything else may be an order that the customer
  // pays.
  if (answer && (answer.code !== 1 || !answer.data)) {
    forget(charge)
    toast('下单失败，请稍后再试')
    return undefined
  }
  if (answer) note(charge, { hasArrived: true })
  else toast(lostMsg)
  return charge
}

/** Asks the service how a charge stands, and keeps what it says. Undefined when it says nothing of the charge. */
export async function askState(charge: Charge, loading: 'covered' | false = false): Promise<ChargeState | undefined> {
  const url = `/Api/Pay/PayOrderQueryByIdResult?id=${charge.id}`
  const answer = await anyAnswer({ url, loading }).catch(orElse(undefined))
  if (answer?.data === true) note(charge, { paid: { payType: String(answer.dataExtend ?? '') } })
  const kept = keptCharge(charge.id)
  // A slow answer that says “not yet paid” does not undo a payment that is known by now.
  if (answer?.data === true || kept?.paid) return 'paid'
  const isCalledFailed = answer?.dataExtend === false
  if (!isCalledFailed && answer?.code !== 1) return undefined
  // The service also says “failed” of a charge that has not reached it yet.
  const hasFailed = isCalledFailed && kept?.hasArrived
  if (!hasFailed && !isWithdrawn(charge)) return 'pending'
  forget(charge)
  return 'failed'
}

/** Asks for a minute; for a charge whose request had no answer, until it is withdrawn for certain. */
export function watch(charge: Charge, signal: AbortSignal) {
  const ask = async () => (keptCharge(charge.id) ? ((await askState(charge)) ?? 'pending') : 'failed')
  return pollCharge(ask, keptCharge(charge.id)?.hasArrived ? 20 : 41, signal)
}

/** Books a paid charge under its own id, and prints its receipt. False when that failed; the reason has been told. */
export async function bookCharge(charge: Charge): Promise<boolean> {
  const { id, url, name, money, body, paid, receipt } = keptCharge(charge.id) ?? charge
  const data = { ...body, id, ...('payType' in body && paid) }
  try {
    await book({ name, url, data, id, row: id, sum: money, isPaid: true, lostMsg: '' })
  } catch (failure) {
    if (!(failure instanceof RequestFailure)) throw failure
    if (!failure.answer) toast(lostMsg)
    return false
  }
  // Of two who have booked it at once, the first prints.
  if (receipt && keptCharge(id)) printCollection(receipt, '在线支付')
  forget(charge)
  return true
}

/** The charges that are paid, or may be: nobody asks for them while their page is away. */
export async function openCollectionMoney(): Promise<OpenMoney[]> {
  const found: OpenMoney[] = []
  for (const charge of all()) {
    const state = charge.paid ? 'paid' : await askState(charge)
    if (state !== 'failed')
      found.push({
        id: charge.id,
        state: moneyState(state === 'paid'),
        summary: named(charge),
        page: settlingPages[charge.url],
      })
  }
  return found
}
