/** What each phase of a payment has the server, the host and the printer do, and the event in which it ends. */
import { book, isInDoubt, settleDoubt } from '../../core/doubt'
import { scan } from '../../core/host'
import { toFen } from '../../core/money'
import { $http, orElse, RequestFailure } from '../../core/server'
import { getOrderId } from '../../core/serverCalls'
import { AppName } from '../../core/settings'
import { lastingAlert, loading, success, toast } from '../../core/tell'
import { now } from '../../core/time'
import { type ChargeState, hasFailed, type PayWaySetup, scanWay, waitForCharge } from '../../money/codePayment'
import { anyAnswer, payOrderState } from '../../money/payOrders'
import { saleKeys } from '../keys'
import { endPrescriptionSale, forgetSale, nextSale } from '../leaving'
import { soldPrescription } from '../prescription/prescription'
import type { SaleProfile } from '../profile'
import { saleMatter } from './order'
import type { BookedOrder, In, PaymentEvent, Phase, Sale } from './payment'

/** What the work needs of the checkout. */
interface Counter {
  profile: SaleProfile
  payWays: PayWaySetup[]
  print(sale: Sale, booked: BookedOrder): Promise<void>
  /** The checkout still shows this sale. */
  shows(sale: Sale): boolean
}

type Outcome = Promise<PaymentEvent | undefined>
type Work<P extends Phase = Phase> = (now: In<P>, counter: Counter, signal: AbortSignal) => Outcome

/** The server has answered, and said no. */
const refusal = (failure: unknown) => (failure instanceof RequestFailure ? failure.answer : undefined)

const failed = (failure: unknown): PaymentEvent => {
  const answer = refusal(failure)
  return answer ? { type: 'refused', reason: answer.msg } : { type: 'lost' }
}

/** What is done in each phase; in the others the clerk is asked, or edits the checkout. */
const work: { [P in Phase]?: Work<P> } = {
  async awaitingTerminal({ sale: { order }, way }, { profile }) {
    profile.payment.askTerminal?.(way, toFen(order.actualPayAmount), order.id)
    return undefined
  },
  async awaitingPaymentCode() {
    if (scan()) return undefined
    toast('当前设备无法扫码，请选择现金收款')
    return { type: 'submitted' }
  },
  posting: postOrder,
  charging: (now, counter) => counter.profile.payment.charge?.(now.sale, now.code) ?? pay(now, counter),
  async polling({ sale }, _, signal) {
    const end = await waitForCharge(() => chargeState(sale), signal)
    return { type: end === 'paid' ? 'paid' : 'unpaid' }
  },
  cancelling: payCancel,
  renewing: payAgain,
  finishing: finishSale,
}

/** Does the work of the phase that has just begun. What it ends in counts while the phase lasts. */
export const workOn: Work = async (payment, counter, signal) =>
  (work[payment.phase] as Work | undefined)?.(payment, counter, signal)

async function postOrder({ sale, isPaid }: In<'posting'>, { profile }: Counter): Outcome {
  const { id } = sale.order
  try {
    const { data, dataExtend } = await book<{ entity?: BookedOrder['prize']; qrUrl?: string } | null, string | null>({
      ...saleMatter(profile.payment.url, sale.order),
      id,
      isPaid,
      data: sale.order,
      keep: sale,
      // Otherwise the question that follows tells the reason.
      showMsg: !isPaid && !isInDoubt(id),
      lostMsg: '',
    })
    if (profile.sellsPrescriptions) storePrescription(sale)
    return {
      type: 'booked',
      booked: { orderNo: dataExtend ?? '', qrUrl: data?.qrUrl ?? '', prize: data?.entity },
    }
  } catch (failure) {
    return { type: isInDoubt(id) ? 'lost' : 'refused', reason: refusal(failure)?.msg }
  }
}

/** Charges the customer's payment code for the order. */
async function pay({ sale: { order, state, totals }, code }: In<'charging'>, { payWays }: Counter): Outcome {
  const data = {
    ...scanWay(payWays),
    outTradeNo: order.id,
    totalAmount: toFen(totals.toCollect),
    payType: state.onlinePayType,
    accountNo: code,
  }
  try {
    const answer = await $http({ url: '/Api/Pay/UnifiedOrder', data, loading: 'covered', showMsg: false })
    return { type: answer.data ? 'charged' : 'refused' }
  } catch (failure) {
    return failed(failure)
  }
}

/** Takes the unpaid order back. */
async function payCancel({ sale }: In<'cancelling'>): Outcome {
  const { order } = sale
  const url = `/Api/RetailSalesOrder/NoPayCancel?id=${order.id}`
  try {
    await $http({ url, showMsg: false, loading: 'covered' })
    settleDoubt(order.id)
    return { type: 'cancelled' }
  } catch (failure) {
    // Refused when the customer was quicker, which only a look at the charge tells.
    const isPaid = refusal(failure) && (await chargeState(sale).catch(orElse('pending'))) === 'paid'
    return { type: isPaid ? 'paid' : 'lost' }
  }
}

/** The next attempt to pay is for a new order id. */
async function payAgain(): Outcome {
  const id = await loading(getOrderId(), { covered: true }).catch(orElse(undefined))
  return id ? { type: 'renewed', id } : { type: 'lost' }
}

/** After the sale: the prize, the receipt, and an empty cart for the next buyer. */
async function finishSale({ sale, booked }: In<'finishing'>, { profile, print, shows }: Counter): Outcome {
  const isOver = shows(sale)
  if (isOver) forgetSale(profile)
  if (booked.prize?.isPrize) await lastingAlert(<Prize {...booked.prize} />, '中奖记录')
  // The sale stands, whatever the printer makes of it.
  print(sale, booked).catch(() => lastingAlert('打印失败'))
  success(profile.payment.doneText)
  if (isOver) {
    nextSale(profile)
    return undefined
  }
  lastingAlert(`已完成的是修改前的订单（${sale.totals.payAmount.toFixed(2)}元），页面上的商品还没有结算！`)
  return { type: 'finished' }
}

async function chargeState({ order, paymentId }: Sale): Promise<ChargeState> {
  if (paymentId) return payOrderState(paymentId)
  const url = `/Api/Pay/PayOrderQueryById?id=${order.id}`
  const { data, dataExtend } = await anyAnswer({ url })
  if (data === true) return 'paid'
  return hasFailed(dataExtend) ? 'failed' : 'pending'
}

/** A sold prescription is stored once more, beside the payment and whatever becomes of it. */
function storePrescription({ state: { buyer } }: Sale) {
  const prescription = saleKeys.isPrescriptionSale.get() && saleKeys.prescriptionSaleList.get()
  if (!prescription) return
  endPrescriptionSale()
  const data = soldPrescription(prescription, buyer, now())
  $http({ url: '/Api/StoreRecipe/Add', data, outlivesPage: true, showMsg: false }).then(
    () => success('新增成功'),
    // A toast would give way to the one that ends the sale.
    failure => lastingAlert(`销售不受影响，但处方记录未能保存：${refusal(failure)?.msg ?? '系统错误'}`),
  )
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
