/** What each phase of a payment has the server, the host and the printer do, and the event in which it ends. */

import { scan } from '../../core/host/host'
import { book } from '../../core/servers/book'
import { tellOutdated } from '../../core/servers/doubtQuestions'
import { isInDoubt, noteDoubt, settleDoubt } from '../../core/servers/doubts'
import { $http, orElse, RequestFailure, reportFault } from '../../core/servers/server'
import { getOrderId } from '../../core/servers/serverCalls'
import { AppName } from '../../core/settings'
import { lastingAlert, loading, toast } from '../../core/tell'
import type { Amount } from '../../core/values/money'
import { type ChargeState, type CodeKind, hasFailed, pollCharge } from '../../money/codePayment'
import { addPayOrder, anyAnswer, payOrderState } from '../../money/payOrders'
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

/** What a checkout brings to the payment of its sales. */
export interface Road<Sale extends Payable = Payable> {
  checkoutPage: string
  /** Asked before money is collected online. */
  collection: Question
  /** The order as it is sent. */
  body(sale: Sale): object
  /** Absent where the terminal takes no money at all. */
  askTerminal?(way: TerminalWay, fen: number, orderId: string): void
  /** Charges the customer's payment code for the order, which stands. */
  charge(sale: Sale, code: string): Promise<PaymentEvent>
  /** Ends a sale that is booked and paid. True when it has left the page. */
  finish(sale: Sale, booked: BookedOrder): Promise<boolean>
}

type Outcome = Promise<PaymentEvent | undefined>
type Work<P extends Phase = Phase> = (now: In<P>, road: Road, signal: AbortSignal) => Outcome

/** The server has answered, and said no. */
export const refusal = (failure: unknown) => (failure instanceof RequestFailure ? failure.answer : undefined)

/** With the tick that asks no more, the minute after which the order is taken back. */
const QUESTIONS = 19

/** What is done in each phase; in the others the clerk is asked, or edits the checkout. */
const work: { [P in Phase]?: Work<P> } = {
  async awaitingTerminal({ sale, way }, road) {
    road.askTerminal?.(way, sale.terminalFen!, sale.id)
    return undefined
  },
  async awaitingPaymentCode() {
    if (scan()) return undefined
    toast('当前设备无法扫码，请选择现金收款')
    return { type: 'submitted' }
  },
  posting: postOrder,
  charging: ({ sale, code }, road) => road.charge(sale, code),
  async polling({ sale }, _, signal) {
    const end = await pollCharge(() => chargeState(sale), QUESTIONS, signal)
    return { type: end === 'paid' ? 'paid' : 'unpaid' }
  },
  cancelling: payCancel,
  renewing: payAgain,
  async finishing({ sale, booked }, road) {
    settleDoubt(sale.id)
    return (await road.finish(sale, booked)) ? undefined : { type: 'finished' }
  },
  async dismissing({ sale, isSettled }) {
    if (isSettled) settleDoubt(sale.id)
    else noteDoubt({ ...sale.told, id: sale.id, keep: sale })
    return { type: 'finished' }
  },
}

/** Does the work of the phase that has just begun. What it ends in counts while the phase lasts. */
export const workOn: Work = async (payment, road, signal) =>
  (work[payment.phase] as Work | undefined)?.(payment, road, signal)

async function postOrder({ sale, isPaid }: In<'posting'>, road: Road): Outcome {
  const { id } = sale
  try {
    const { data, dataExtend } = await book<{ entity?: BookedOrder['prize']; qrUrl?: string } | null, string | null>({
      ...sale.told,
      id,
      isPaid,
      data: road.body(sale),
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
    return { type: isRefused ? 'refused' : 'lost', reason: refusal(failure)?.msg }
  }
}

/** A road's `charge` where the clerk names the kind of the code. */
export async function chargeByPayOrder(
  sourceId: string,
  payMoney: Amount,
  payType: CodeKind,
  authCode: string,
): Promise<PaymentEvent> {
  const answer = await addPayOrder({ sourceType: 2, sourceId, payMoney, payType, authCode })
  if (answer.state === 'failed') return { type: 'refused', reason: answer.reason }
  return answer.state === 'pending' ? { type: 'charged', paymentId: answer.paymentId } : { type: answer.state }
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
    const answer = refusal(failure)
    const state = answer && (await loading(chargeState(sale), { covered: true }).catch(orElse('pending')))
    return state === 'paid' ? { type: 'paid' } : { type: 'lost', reason: answer?.msg }
  }
}

/** The next attempt to pay is for a new order id. */
async function payAgain(): Outcome {
  const id = await getOrderId().catch(orElse(undefined))
  return id ? { type: 'renewed', id } : { type: 'lost' }
}

async function chargeState({ id, paymentId }: Payable): Promise<ChargeState> {
  if (paymentId) return payOrderState(paymentId)
  const { data, dataExtend } = await anyAnswer({ url: `/Api/Pay/PayOrderQueryById?id=${id}` })
  if (data === true) return 'paid'
  return hasFailed(dataExtend) ? 'failed' : 'pending'
}

/** For a road's `finish`, before the receipt. */
export async function tellPrize({ prize }: BookedOrder) {
  if (prize?.isPrize) await lastingAlert(<Prize {...prize} />, '中奖记录')
}

/**
 * For a `finish`: false when the checkout has more to settle. What the clerk has changed since is told, also how he
 * collects: whoever has chosen to collect online waits for money that was booked as cash.
 */
export function endsCheckout<Order extends Sold>(sale: Sale<Order>, shown: Order): boolean {
  const isOver = isAllOf(sale, shown)
  if (!isOver)
    lastingAlert(
      `已完成的是修改前的订单（${saleSummary(sale)}），页面上的商品还没有结算！${sale.isRepeat ? '请先去掉其中已经结算的。' : ''}`,
    )
  else if (sale.isRepeat && !isSameSale(sale.order, shown)) tellOutdated(sale.told)
  return isOver
}

const Prize = ({ prizeGoodsList, totalPrizeScore }: NonNullable<BookedOrder['prize']>) => (
  <>
    {!prizeGoodsList?.length && <p>暂无信息</p>}
    {prizeGoodsList?.map((goods, index) => (
      <p key={index}>{goods}</p>
    ))}
    <p>
      总中奖{AppName}积分：{totalPrizeScore ?? 0}
    </p>
  </>
)
