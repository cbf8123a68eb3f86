/** The collection in which the clerk names WeChat or Alipay, and the service gives each charge an id of its own. */
import { erpDeviceNo, erpDeviceSN } from '../core/host/device'
import { host } from '../core/host/host'
import { $http, orElse, type Request, RequestFailure } from '../core/servers/server'
import { AppName, downloadPageUrl, isProjectVk, weChatAppId } from '../core/settings'
import { alert } from '../core/tell'
import { type Amount, decimal } from '../core/values/money'
import { type ChargeState, type CodeKind, hasFailed } from './codePayment'

/** A payment service tells how a charge stands in its refusals too. Fails only when nothing came back. */
export const anyAnswer = (request: Request) =>
  $http({ ...request, showMsg: false }).catch(failure => {
    if (failure instanceof RequestFailure && failure.answer) return failure.answer
    throw failure
  })

/** False, and told, for a store that is known not to collect in this way. */
export async function mayCollectByCode(): Promise<boolean> {
  const answer = await $http({ url: '/Api/StorePayment/InfoById', showMsg: false }).catch(orElse(undefined))
  if (!answer || answer.data) return true
  await alert('您还未开通微信/支付宝扫码收款功能，如有需要，请联系客服工作人员申请开通！', '提示', '取消')
  return false
}

/** How the payment services know this client. */
export function payingApp() {
  const appName = isProjectVk ? AppName : `${AppName}erp`
  const appId = isProjectVk ? weChatAppId : ''
  return { appName, wapnName: appName, wapUrl: downloadPageUrl, erpDeviceSN, erpDeviceNo, appId }
}

interface PayOrderRequest {
  /** The kind of the document that is paid for, and its id. */
  sourceType: number
  sourceId: string
  payMoney: Amount
  payType: CodeKind
  /** The customer's payment code. */
  authCode: string
}

type ChargeAnswer =
  { state: 'paid' | 'lost' } | { state: 'pending'; paymentId: string } | { state: 'failed'; reason?: string }

/** Charges a payment code. One that was answered without an id, and is not paid at once, has failed. */
export async function addPayOrder(order: PayOrderRequest): Promise<ChargeAnswer> {
  const data = {
    ...order,
    payMoney: decimal(order.payMoney).toFixed(2),
    userIp: host()?.GetIp?.(),
    app: payingApp(),
  }
  const answer = await anyAnswer({ url: '/Api/PayOrders/Add', data, loading: 'covered' }).catch(orElse(undefined))
  if (!answer) return { state: 'lost' }
  if (answer.code === 1) return { state: 'paid' }
  if (answer.data && !hasFailed(answer.dataExtend)) return { state: 'pending', paymentId: String(answer.data) }
  return { state: 'failed', reason: answer.msg }
}

export async function payOrderState(paymentId: string): Promise<ChargeState> {
  const { dataExtend } = await anyAnswer({ url: `/Api/PayOrders/InfoById?id=${encodeURIComponent(paymentId)}` })
  if (dataExtend === '已付款') return 'paid'
  return hasFailed(dataExtend) ? 'failed' : 'pending'
}
