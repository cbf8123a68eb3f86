import { mallAppId } from '../settings'
import { toast } from '../tell'
import { host } from './host'

const notInHost = () => toast('请在手机应用中打开')

/** Opens a page of one of our mini-programs, which only the host can do. */
export function openMiniProgram(path: string, originalId: string) {
  const bridge = host()
  if (bridge?.openMiniProgram) bridge.openMiniProgram(path, mallAppId, originalId)
  else notInHost()
}

/** The mini-program that takes the money of a transaction. The host knows which one that is. */
export function openPaymentProgram(transactionCode: string) {
  const parameter = JSON.stringify({ appid: '', transactionCode, appsource: '1', type: 'APP' })
  const bridge = host()
  if (bridge?.openMiniProgram) bridge.openMiniProgram(`pages/weChatPay/weChatPay?data=${encodeURIComponent(parameter)}`)
  else notInHost()
}

/** Sends a WeChat friend the card of a mini-program's page. */
export function shareMiniProgram(path: string, title: string, description: string, picture: string) {
  const bridge = host()
  if (bridge?.shareMiniProgram) bridge.shareMiniProgram(path, title, description, picture)
  else notInHost()
}
