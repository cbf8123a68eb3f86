/** Collecting by payment code as the clerk meets it: the scan, the wait, and what an earlier charge has left open. */
import { isInDoubt } from '../../core/doubt'
import { host, scan } from '../../core/host'
import { ToMoney } from '../../core/money'
import { RequestFailure } from '../../core/server'
import { alert, choose, confirm, toast } from '../../core/tell'
import { visitSignal } from '../../core/visit'
import { isPaymentCode, type ScanWay } from '../codePayment'
import { askState, bookOrder, charge, forget, isWithdrawn, keptOrder, ordersFor } from './charges'
import type { PayOrder, Wish } from './records'

/** A wish, and what its page does once it is paid and booked. */
export interface Errand {
  wish: Wish
  onBooked(): void
}

type OnlineErrand = Errand & { way: ScanWay }

const POLLS = 20

const named = ({ time, name, money }: PayOrder) => `${time} ${name} ￥${ToMoney(money)}`

/** After a lost answer nobody may be told that it is not booked: he might hand the money back. */
const unbooked = (order: PayOrder) =>
  `${named(order)} 已收款，${isInDoubt(order.id) ? '记账没有收到结果，可能已经记账。' : '但还没有记账。'}`

/** For a page that books at `url`. `onCaughtUp` hears of a booking that no form was waiting for. */
export function createCollection(url: string, onCaughtUp: () => void) {
  /** What the next payment code is charged for. One code uses it up. */
  let armed: OnlineErrand | undefined
  /** The newest order of this page. */
  let awaited: PayOrder | undefined
  let prompts = new AbortController()
  const bookings = new Map<string, Promise<boolean>>()

  /** Closes the prompts, and no code is charged until one is asked for again. */
  function disarm() {
    armed = undefined
    prompts.abort()
    prompts = new AbortController()
  }

  /** However many learn that an order is paid, the first of them books it. */
  function bookOnce(order: PayOrder, onBooked: () => void): Promise<boolean> {
    const booking =
      bookings.get(order.id) ??
      bookOrder(keptOrder(order.id) ?? order).then(isBooked => {
        if (isBooked) onBooked()
        else {
          bookings.delete(order.id)
          alert(`${unbooked(order)}请再次提交，不会重复扣款或记账。`)
        }
        return isBooked
      })
    bookings.set(order.id, booking)
    return booking
  }

  function catchUp(order: PayOrder) {
    // The scanner may stand open for this very money, and hide what the page says.
    if (armed?.wish.matter === order.matter) disarm()
    return bookOnce(order, () => {
      alert(`${named(order)} 已收款，现已补记。`)
      onCaughtUp()
    })
  }

  /** Asks before it books: the clerk may have handed the money back meanwhile. */
  async function offerBooking(order: PayOrder) {
    const dismissal = isInDoubt(order.id) ? '已核对，不再记账' : '已退款，不再记账'
    const answer = await choose(unbooked(order), '提示', ['补记这笔收款', dismissal])
    if (answer === '补记这笔收款') await catchUp(order)
    else if (answer) forget(order)
  }

  /** Asks every three seconds for a minute, or until it is stopped. Answers that are on their way still count, once. */
  function poll(order: PayOrder, onEnd: (state: 'paid' | 'failed') => void) {
    let left = POLLS
    let isDecided = false
    const stop = () => {
      left = 0
      clearInterval(timer)
    }
    const timer = setInterval(async () => {
      if (--left === 0) stop()
      const state = await askState(order)
      if (isDecided || (state !== 'paid' && state !== 'failed')) return
      isDecided = true
      stop()
      onEnd(state)
    }, 3000)
    visitSignal().addEventListener('abort', stop, { once: true })
    return { stop, isOn: () => left > 0 }
  }

  async function askForScan(errand: OnlineErrand) {
    if (!host()) return
    disarm()
    armed = errand
    const text = '店主扫码后提醒客户尽快支付！否则60秒后系统将自动撤单！'
    if (await confirm(text, { title: '请扫码收款', until: prompts.signal })) scan()
    else armed = undefined
  }

  async function receiveMoney(errand: OnlineErrand, authCode: string) {
    const order = await charge(errand.wish, url, errand.way, authCode)
    if (!order) return
    awaited = order
    let isGivenUp = false
    const polling = poll(order, state => {
      const isThisForm = awaited === order && (!armed || armed.wish.matter === order.matter)
      if (state === 'paid' && !isThisForm) return void catchUp(order)
      if (state === 'failed' && isGivenUp) return
      disarm()
      if (state === 'paid') bookOnce(order, errand.onBooked)
      else toast('支付失败，请稍后再试')
    })
    await confirm('用户正在支付，请等待！如需重新扫码，请点击确定！', { cancel: '', until: prompts.signal })
    if (!polling.isOn()) return
    polling.stop()
    isGivenUp = true
    askForScan(errand)
  }

  /** An order that nobody answers for may be paid. Only the clerk can say that it is not, and without his word it fails. */
  async function askOnce(order: PayOrder) {
    if (await askState(order, 'covered')) return
    const text = `${named(order)} 没有查到支付结果，顾客可能已经付款，请先核对。`
    if (!(await choose(text, '结果未知', ['没有付款，继续收款']))) throw new RequestFailure()
    if (isWithdrawn(order)) forget(order)
  }

  /** From another filling of the form, the same amount may as well be the next customer's. */
  async function isMeant(order: PayOrder, { formId }: Wish) {
    if (order.formId === formId) return true
    const text = `${unbooked(order)}现在提交的是同一笔吗？同一笔只记账，不再扣款。`
    const answer = await choose(text, '提示', ['是同一笔', '是新的一笔'])
    if (!answer) throw new RequestFailure()
    return answer === '是同一笔'
  }

  /**
   * Before money is taken, in cash too: asks for each open order once more, and books what is paid.
   * True when that was this very wish: then no more money may be taken for it.
   */
  async function settleEarlier({ wish, onBooked }: Errand): Promise<boolean> {
    const earlier = ordersFor(url)
    for (const order of earlier) if (!order.paid) await askOnce(order)
    // A late answer may have booked one meanwhile.
    for (const order of earlier.filter(({ id }) => bookings.has(id) || keptOrder(id)?.paid)) {
      if (order.matter === wish.matter && (await isMeant(order, wish))) {
        await bookOnce(order, onBooked)
        return true
      }
      if (!bookings.has(order.id)) await offerBooking(order)
    }
    return false
  }

  return {
    settleEarlier,

    async collect(errand: OnlineErrand) {
      if (!(await settleEarlier(errand))) askForScan(errand)
    },

    /** What the scanner has read. Only a payment code that was asked for is charged. */
    async takeCode(code: string) {
      const errand = armed
      if (!errand || !isPaymentCode(code)) return
      disarm()
      if (!(await settleEarlier(errand))) await receiveMoney(errand, code)
    },

    /** The form was changed or closed: no code is charged for what it said, and no late payment ends it. */
    withdraw() {
      armed = undefined
      awaited = undefined
    },

    /** As the page opens: takes up what an earlier visit has left. */
    async resume() {
      for (const order of ordersFor(url)) {
        const state = order.paid ? 'paid' : await askState(order)
        if (state === 'paid') await offerBooking(order)
        else if (state !== 'failed') poll(order, end => end === 'paid' && catchUp(order))
      }
    },
  }
}

export type Collection = ReturnType<typeof createCollection>
