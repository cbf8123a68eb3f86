/** What runs around the start of every page, in this order. */
import { mayKnowDevice, readDeviceIdentity } from '../core/host/device'
import { answerHost, device, hasCustomerDisplay, host } from '../core/host/host'
import { reportPageView } from '../core/servers/usage'
import { isProjectVk } from '../core/settings'
import { noteLatePayment } from '../sale/payment/keptPayment'
import { appKeys } from './keys'
import { fetchMenuPages } from './pages'
import { openWaitingPush, reportPushToken } from './push'
import { checkUpgrade } from './upgrade'

export function beforePage(page: string) {
  // A checkout lights the customer display itself; the retail one goes on with what it shows.
  if (page !== 'xiaoshou_lingshou' && hasCustomerDisplay()) host()?.closeSecondaryScreen?.()
  // A page that takes money itself answers in its place.
  answerHost('getPayState', noteLatePayment)
  readDeviceIdentity()
}

/** What nobody waits for begins when the page has been drawn. */
export function afterPage(page: string) {
  setTimeout(finishStart, 50, page)
}

let webViewChecked = false

function finishStart(page: string) {
  reportPageView(page)
  fetchMenuPages()
  reportPushToken()
  openWaitingPush(page)
  if (!appKeys.isUpgrade.get() && mayKnowDevice()) {
    appKeys.isUpgrade.set(true)
    checkUpgrade()
    if (!isProjectVk) host()?.startPush?.()
  }
  if (webViewChecked) return
  webViewChecked = true
  if (!isProjectVk && device() !== 'paymentTerminal') host()?.clearLocalCache?.()
}
