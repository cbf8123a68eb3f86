/** Runs the table of `collection.ts` for a page: what each phase asks of the clerk and the servers, and how it ends. */

import { host, scan } from '../../core/host/host'
import { visitSignal } from '../../core/navigation/visit'
import { demandRoom } from '../../core/servers/book'
import { isInDoubt } from '../../core/servers/doubts'
import { alert, choose, confirm, toast } from '../../core/tell'
import { isPaymentCode } from '../codePayment'
import { unbookedWords } from '../openMoney'
import { askState, bookCharge, chargesFor, forget, isWithdrawn, keptCharge, named, sendCharge, watch } from './charges'
import {
  type Collection,
  type CollectionEvent,
  type Errand,
  type In,
  isFor,
  nextCollection,
  type OnlineErrand,
  type Phase,
} from './collection'
import type { BookingUrl, Charge } from './records'

type Outcome = Promise<CollectionEvent | undefined>
type Work<P extends Phase = Phase> = (now: In<P>, signal: AbortSignal) => Outcome

const stopped = { type: 'stopped' } as const

const wordsFor = ({ id }: Charge) => unbookedWords('账单', isInDoubt(id))
const unbooked = (charge: Charge) => `${named(charge)}：${wordsFor(charge).state}`

async function bookOrTell(charge: Charge) {
  const isBooked = await bookCharge(charge)
  if (!isBooked) alert(`${unbooked(charge)}请再次提交，不会重复扣款或记账。`)
  return isBooked
}

/** Only its button ends it: the device's back key, pressed out of habit, would ask a customer who is paying for a new scan. */
async function showWait(until: AbortSignal) {
  while (!(await confirm('用户正在支付，请等待！如需重新扫码，请点击确定！', { cancel: '', until }))) {}
}

/** A charge that nobody answers for may be paid. Only the clerk can say that it is not. */
async function isAccountedFor(charge: Charge) {
  if (charge.paid || (await askState(charge, 'covered'))) return true
  const text = `${named(charge)} 没有查到支付结果，顾客可能已经付款，请先核对。`
  if (!(await choose(text, '结果未知', ['没有付款，继续收款']))) return false
  if (isWithdrawn(charge)) forget(charge)
  return true
}

/** For a page that books at `url`. `onCaughtUp` hears of a booking that no form was waiting for. */
export function createCollector(url: BookingUrl, onCaughtUp: () => void) {
  let now: Collection = { phase: 'idle' }
  let phase = new AbortController()
  /** Whoever waits for the end of the checks. */
  let onChecked: ((end: Collection) => void) | undefined

  function tell(event: CollectionEvent) {
    const next = nextCollection(now, event)
    if (next === now) return
    now = next
    phase.abort()
    phase = new AbortController()
    if (now.phase !== 'checking' && now.phase !== 'booking') onChecked?.(now)
    const { signal } = phase
    ;(work[now.phase] as Work | undefined)?.(now, signal).then(end => end && !signal.aborted && tell(end))
  }

  const work: { [P in Phase]?: Work<P> } = {
    checking: checkEarlier,
    async scanning(_, until) {
      const text = '店主扫码后提醒客户尽快支付！否则60秒后系统将自动撤单！'
      if (!host() || !(await confirm(text, { title: '请扫码收款', until }))) return stopped
      scan()
    },
    async charging({ errand, code }) {
      const charge = await sendCharge(errand.wish, url, errand.way, code)
      if (!charge) return stopped
      follow(charge)
      return { type: 'charged', charge }
    },
    waiting: (_, until) => showWait(until).then(() => ({ type: 'rescanWanted' })),
    overdue: (_, until) => showWait(until).then(() => stopped),
    async declined() {
      toast('支付失败，请稍后再试')
      return stopped
    },
    async booking({ errand, charge }) {
      if (!(await bookOrTell(charge))) return stopped
      errand.onBooked()
      return { type: 'booked' }
    },
  }

  async function checkEarlier({ errand: { wish } }: In<'checking'>, signal: AbortSignal): Outcome {
    for (const charge of chargesFor(url)) if (!(await isAccountedFor(charge))) return stopped
    for (const charge of chargesFor(url).filter(({ paid }) => paid)) {
      if (signal.aborted) return
      if (isFor(charge, wish)) return { type: 'paid', charge }
      if (charge.matter === wish.matter) {
        // From another filling of the form, the same amount may as well be the next customer's.
        const text = `${unbooked(charge)}现在提交的是同一笔吗？`
        const answer = await choose(text, '提示', ['是，只记账不再扣款', '不是，另收一笔'])
        if (answer !== '不是，另收一笔') return answer ? { type: 'meant', charge } : stopped
      }
      await offerBooking(charge)
    }
    return { type: 'cleared' }
  }

  /** Asks for a charge as long as it may be paid, whatever becomes of its form. */
  async function follow(charge: Charge) {
    const end = await watch(charge, visitSignal())
    if (end !== 'paid') return tell({ type: end === 'failed' ? 'failed' : 'ranOut', charge })
    // The checks may have found it first.
    if (!keptCharge(charge.id)) return
    tell({ type: 'paid', charge })
    if (now.phase !== 'booking' || now.charge.id !== charge.id) await catchUp(charge)
  }

  async function catchUp(charge: Charge) {
    if (!keptCharge(charge.id) || !(await bookOrTell(charge))) return
    alert(`${named(charge)} 已收款，现已补记。`)
    onCaughtUp()
  }

  /** Asks before it books: the clerk may have handed the money back meanwhile. */
  async function offerBooking(charge: Charge) {
    const answer = await choose(unbooked(charge), '提示', ['补记这笔收款', wordsFor(charge).dismissal])
    if (answer === '补记这笔收款') await catchUp(charge)
    else if (answer) forget(charge)
  }

  return {
    /**
     * Before money is taken, in cash too: asks for each open charge once more, and books what is paid. True when
     * no money may be taken: one has paid for this very wish, or the clerk could not say.
     */
    settleEarlier: (errand: Errand) =>
      new Promise<boolean>(resolve => {
        onChecked = end => resolve(end.phase !== 'cleared')
        tell({ type: 'confirmed', errand })
        if (now.phase !== 'checking') resolve(true)
      }),

    /** Asks for the customer's code, once `settleEarlier` has found nothing. */
    collect(errand: OnlineErrand) {
      demandRoom()
      tell({ type: 'scanWanted', errand })
    },

    /** What the scanner has read. Only a payment code that was asked for is charged. */
    takeCode(code: string) {
      if (isPaymentCode(code)) tell({ type: 'codeScanned', code })
    },

    /** The form was changed or closed: no code is charged for what it said, and no late payment ends it. */
    withdraw: () => tell({ type: 'withdrawn' }),

    /** As the page opens: takes up what an earlier visit has left. */
    async resume() {
      for (const charge of chargesFor(url)) {
        const state = charge.paid ? 'paid' : await askState(charge)
        if (state === 'paid') await offerBooking(charge)
        else if (state !== 'failed') follow(charge)
      }
    },
  }
}

export type Collector = ReturnType<typeof createCollector>
