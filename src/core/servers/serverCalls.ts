/** Small calls to the ERP server that every area makes. */
import { kept } from '../keys'
import { lostMsg, toast } from '../tell'
import { now, timeText } from '../values/time'
import { $http, $record, Lost, orElse, Refused, type RequestFailure } from './server'

/** The server's time as "YYYY-MM-DD HH:mm:ss"; undefined without an answer. */
export async function askServerTime(loading?: 'covered'): Promise<string | undefined> {
  const answer = await $http<string>({ url: '/Api/Erp/GetServerTime', showMsg: false, loading }).catch(
    orElse(undefined),
  )
  return answer?.data || undefined
}

/** The server's time, for a tap that waits for it. Without an answer it is the device's, at UTC+8. */
export const getSystemTime = async (): Promise<string> => (await askServerTime('covered')) ?? timeText(now())

/** A new document id. Without one the user has been told why, and it fails. */
export const getOrderId = () =>
  $record<string>({
    url: '/Api/RetailSalesOrder/GetOrderId',
    loading: 'covered',
    lostMsg: '数据提交失败，请稍后再试',
  })

/** The key that partner sites accept for the signed-in user. Without one the user has been told, and it fails. */
export async function getPlatformKey(): Promise<string> {
  const token = encodeURIComponent(kept.token.get() ?? '')
  const url = `/Api/User/GetApiPlatformAuthToken?token=${token}`
  const answer = await $http<string>({ url, showMsg: false, keepsToken: true }).catch(
    (failure: RequestFailure) => failure.answer,
  )
  if (answer?.code === 1 && answer.data) return String(answer.data)
  toast(answer ? '获取平台标识失败,你没有访问权限，请联系管理员!' : lostMsg)
  throw answer ? new Refused(answer) : new Lost()
}
