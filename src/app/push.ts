/** Push messages: the host hands them over through any of three callbacks. */
import { answerHost, host } from '../core/host/host'
import { kept } from '../core/keys'
import { addressKind } from '../core/navigation/addressKind'
import { openAddress } from '../core/navigation/openAddress'
import { postQuietly } from '../core/servers/server'
import { CrmUrl, EopToken } from '../core/settings'
import { endTask } from '../ui/endTask'
import { uiKeys } from '../ui/keys'
import { appKeys } from './keys'
import { type PushEvent, type PushMessage, parsed, withOpened } from './pushMessages'

function onNativePush(given: unknown) {
  const event = parsed(given as PushEvent | string)
  if (event?.type === 'token') {
    appKeys.pushToken.set({ token: event.token, vendor: event.vendor })
    reportPushToken()
  } else if (event?.type === 'message' && event.action === 'click') {
    const message = parsed(event.message)
    if (!message?.url) return
    const opened = withOpened(appKeys.openedPushes.get() ?? [], `${event.vendor ?? ''} ${event.messageId}`, Date.now())
    if (!opened) return
    appKeys.openedPushes.set(opened)
    openMessage(message)
  }
}

/**
 * Whether the user is past the sign-in page, and the page that a push message has asked for before that. Mostly its tap
 * has started the shop.
 */
let isInside = false
let waiting: string | undefined

function openMessage({ type, url, appId, originalId }: PushMessage) {
  if (String(type) === '4') host()?.openMiniProgram?.(url, appId, originalId)
  else if (!isInside && addressKind(url) === 'page') waiting = url
  else openReal(url, String(type) === '2')
}

/**
 * Opens what a push message names. During the beginner's tour the address of a sale shows the tour's example, so the
 * tour ends first.
 */
function openReal(url: string, inBrowser = false) {
  if (addressKind(url) === 'page' && uiKeys.isGuide.get()) {
    waiting = url
    endTask(false)
  } else openAddress(url, { inBrowser })
}

/** With each page that has opened. */
export function openWaitingPush(page: string) {
  isInside = page !== 'login' && Boolean(kept.token.get())
  const url = waiting
  if (!isInside || url === undefined) return
  waiting = undefined
  openReal(url)
}

let reported = ''

/** Tells the push service, once signed in, which user this device belongs to. */
export function reportPushToken() {
  const push = appKeys.pushToken.get()
  const user = kept.cookieUserInfo.get()
  if (!push || !user || !kept.token.get() || reported === `${push.token} ${user.userId}`) return
  reported = `${push.token} ${user.userId}`
  postQuietly(
    `${CrmUrl}/Api/V1/Eop/PublicJPush/AddJpushId`,
    { JpushId: push.token, Vendor: push.vendor, UserId: user.userId, StoreId: user.storeId, PlatformCode: 'P_ERP_UI' },
    { EopToken },
  )
}

answerHost('onNativePush', onNativePush)
answerHost('onPushToken', onNativePush)
answerHost('onPushMessage', onNativePush)
