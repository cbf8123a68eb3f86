/** What each phase of a payment has the server, the host and the printer do, and the event in which it ends. */
import { scan } from '../../core/host/host'
import { book } from '../../core/servers/book'
import { tellOutdated } from '../../core/servers/doubtQuestions'
import { isInDoubt, noteDoubt, settleDoubt } from '../../core/servers/doubts'
import { $http, orElse, RequestFailure, refusalOf, reportFault } from '../../core/servers/server'
import { getOrderId } from '../../core/servers/serverCalls'
import { AppName } from '../../core/settings'
import { lastingAlert, loading, success, toast } from '../../core/tell'
import { pollCharge } from '../../money/codePayment'
import { chargeState } from './charge'
import { isAllOf, isSameSale, type Sale, type Sold } from './order'
import {
  type BookedOrder,
  type In,
  type Payable,
  type PaymentEvent,
  type Phase,
  type Question,
  saleSummary,
  type TerminalWay,
} from './payment'

/** What each kind of order does in its own way while it is paid, and when that is over. */
export interface OrderKind<Placed extends Payable = Payable> {
  checkoutPage: string
  /** Asked before money is collected online. */
  collection: Question
  /** The order as it is sent. */
  body(sale: Placed): object
  /** Absent where the terminal takes no money at all. */
  askTerminal?(way: TerminalWay, fen: number, orderId: string): void
  /** Charges the customer's payment code for the order, which stands. */
  charge(sale: Placed, code: string): Promise<PaymentEvent>

  /** What the checkout shows by now. */
  submitted(): { order: Sold }
  /** Drops the cart of a sale that is over, with all that belongs to it. */
  forget(sale: Placed): void
  /** Absent while no receipt is wanted. */
  print?(sale: Placed, booked: BookedOrder): Promise<void>
  doneText: string
  /** From a sale that is over to the next page. */
  leave(): void
}

type Outcome = Promise<PaymentEvent | undefined>
type Work<P extends Phase = Phase> = (now: In<P>, kind: OrderKind, signal: AbortSignal) => Outcome

/** With the tick that asks no more, the minute after which the order is taken back. */
const QUESTIONS = 19

/** What is done in each phase; in the others the clerk is asked, or edits the checkout. */
const work: { [P in Phase]?: Work<P> } = {
  async awaitingTerminal({ sale, way }, kind) {
    kind.askTerminal?.(way, sale.terminalFen!, sale.id)
    return undefined
  },
  async awaitingPaymentCode() {
    if (scan()) return undefined
    toast('当前设备无法扫码，请选择现金收款')
    return { type: 'submitted' }
  },
  posting: postOrder,
  charging: ({ sale, code }, kind) => kind.charge(sale, code),
  async polling({ sale }, _, signal) {
    const end = await pollCharge(() => chargeState(sale), QUESTIONS, signal)
    return { type: end === 'paid' ? 'paid' : 'unpaid' }
  },
  cancelling: payCancel,
  renewing: payAgain,
  finishing: finishSale,
  async dismissing({ sale, isSettled }) {
    if (isSettled) settleDoubt(sale.id)
    else noteDoubt({ ...sale.told, id: sale.id, keep: sale })
    return { type: 'finished' }
  },
}

/** Does the work of the phase that has just begun. What it ends in counts while the phase lasts. */
export const workOn: Work = async (payment, kind, signal) =>
  (work[payment.phase] as Work | undefined)?.(payment, kind, signal)

async function postOrder({ sale, isPaid }: In<'posting'>, kind: OrderKind): Outcome {
  const { id } = sale
  try {
    const { data, dataExtend } = await book<{ entity?: BookedOrder['prize']; qrUrl?: string } | null, string | null>({
      ...sale.told,
      id,
      isPaid,
      data: kind.body(sale),
      keep: sale,
      // Otherwise the question that follows tells the reason.
      showMsg: !isPaid && !isInDoubt(id),
      lostMsg: '',
    })
    return {
      type: 'booked',
      booked: { orderNo: dataExtend ?? '', qrUrl: data?.qrUrl ?? '', prize: data?.entity },
    }
  } catch (failure) {
    reportFault(failure)
    // Only a no to the very first try, which leaves no doubt, says that nothing stands.
    const isRefused = failure instanceof RequestFailure && !isInDoubt(id)
    return { type: isRefused ? 'refused' : 'lost', reason: refusalOf(failure)?.msg }
  }
}

/** Takes the unpaid order back. */
async function payCancel({ sale }: In<'cancelling'>): Outcome {
  const url = `/Api/RetailSalesOrder/NoPayCancel?id=${sale.id}`
  try {
    await $http({ url, showMsg: false, loading: 'covered' })
    settleDoubt(sale.id)
    return { type: 'cancelled' }
  } catch (failure) {
    // Refused when the customer was quicker, which only a look at the charge tells.
    const answer = refusalOf(failure)
    const state = answer && (await loading(chargeState(sale), { covered: true }).catch(orElse('pending')))
    return state === 'paid' ? { type: 'paid' } : { type: 'lost', reason: answer?.msg }
  }
}

/** The next attempt to pay is for a new order id. */
async function payAgain(): Outcome {
  const id = await getOrderId().catch(orElse(undefined))
  return id ? { type: 'renewed', id } : { type: 'lost' }
}

/** After the payment: the prize, the receipt, and an empty cart for the next buyer. */
async function finishSale({ sale, booked }: In<'finishing'>, kind: OrderKind): Outcome {
  settleDoubt(sale.id)
  const isOver = endsCheckout(sale as Sale<Sold>, kind.submitted().order)
  // Before anything waits: a reload must not find the cart of an order that stands.
  if (isOver) kind.forget(sale)
  await tellPrize(booked)
  // The order stands, whatever the printer makes of it.
  kind.print?.(sale, booked).catch(() => lastingAlert('打印失败'))
  success(kind.doneText)
  if (!isOver) return { type: 'finished' }
  kind.leave()
}

/**
 * False when the checkout has more to settle. What the clerk has changed since is told, also how he collects: whoever
 * has chosen to collect online waits for money that was booked as cash.
 */
function endsCheckout(sale: Sale<Sold>, shown: Sold): boolean {
  const isOver = isAllOf(sale, shown)
  if (!isOver)
    lastingAlert(
      `已完成的是修改前的订单（${saleSummary(sale)}），页面上的商品还没有结算！${sale.isRepeat ? '请先去掉其中已经结算的。' : ''}`,
    )
  else if (sale.isRepeat && !isSameSale(sale.order, shown)) tellOutdated(sale.told)
  return isOver
}

async function tellPrize({ prize }: BookedOrder) {
  if (!prize?.isPrize) return
  const { prizeGoodsList, totalPrizeScore } = prize
  await lastingAlert(
    <>
      {!prizeGoodsList?.length && <p>暂无信息</p>}
      {prizeGoodsList?.map((goods, index) => (
        <p key={index}>{goods}</p>
      ))}
      <p>
        总中奖{AppName}积分：{totalPrizeScore ?? 0}
      </p>
    </>,
    '中奖记录',
  )
}
