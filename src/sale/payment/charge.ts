/**
 * Charging the payment code that a customer shows: in the store's own pay way, or by a payment order, for which the
 * clerk has to say whose code it is.
 */
import { $http, refusalOf } from '../../core/servers/server'
import { type Amount, toFen } from '../../core/values/money'
import { type ChargeState, type CodeKind, hasFailed, type PayWaySetup, scanWay } from '../../money/codePayment'
import { addPayOrder, anyAnswer, payOrderState } from '../../money/payOrders'
import type { Sale } from './order'
import type { Payable, PaymentEvent } from './payment'

export async function chargeInPayWay(
  { id, state, totals }: Sale,
  code: string,
  payWays: PayWaySetup[],
): Promise<PaymentEvent> {
  const data = {
    ...scanWay(payWays),
    outTradeNo: id,
    totalAmount: toFen(totals.toCollect),
    payType: state.onlinePayType,
    accountNo: code,
  }
  try {
    const answer = await $http({ url: '/Api/Pay/UnifiedOrder', data, loading: 'covered', showMsg: false })
    return { type: answer.data ? 'charged' : 'refused' }
  } catch (failure) {
    const answer = refusalOf(failure)
    return answer ? { type: 'refused', reason: answer.msg } : { type: 'lost' }
  }
}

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

/** Only a payment order has given the charge an id of its own. */
export async function chargeState({ id, paymentId }: Payable): Promise<ChargeState> {
  if (paymentId) return payOrderState(paymentId)
  const { data, dataExtend } = await anyAnswer({ url: `/Api/Pay/PayOrderQueryById?id=${id}` })
  if (data === true) return 'paid'
  return hasFailed(dataExtend) ? 'failed' : 'pending'
}
