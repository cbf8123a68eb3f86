/** How a session ends, and what is forgotten then. */
import { open } from './address'
import { host } from './host'
import { type Entry, kept } from './keys'
import { alert } from './tell'

const identity = [kept.cookieUserInfo, kept.powerInfo, kept.cookieUserLgoinInfo, kept.token]
const reminders = [kept.hideTempGoodsAlert, kept.hideDisGoodsAlert, kept.hideStockAlert]

/** One list for each moment. What is not named stays, menus and switches among it. */
const forgotten = {
  /** The server no longer knows the session (401) or the device (403). */
  ended: [...identity, kept.tobrixVersion, kept.isAdmin, kept.regionId, ...reminders],
  /** The user signs out, or the subsidy server ends the session. */
  signedOut: [
    ...identity,
    kept.isAdmin,
    kept.regionId,
    kept.hasWasteAddress,
    kept.canNotSale,
    kept.hasChain,
    ...reminders,
  ],
}

function forget(entries: Pick<Entry<unknown>, 'remove'>[]) {
  host()?.DeleteLogin()
  for (const entry of entries) entry.remove()
}

let expiryNotice: ReturnType<typeof setTimeout> | undefined

/** The ERP server answered with status 401 (expired, told after two seconds) or 403 (refused, told at once). */
export function sessionEnded(status: 401 | 403) {
  clearTimeout(expiryNotice)
  const leave = async (text: string) => {
    await alert(text)
    forget(forgotten.ended)
    open('login')
  }
  if (status === 403) return leave('设备授权认证失败！')
  const token = kept.token.get()
  expiryNotice = setTimeout(() => {
    // Somebody may have signed in again meanwhile.
    if (kept.token.get() === token) leave('您的登录已过期，请重新登录！')
  }, 2000)
}

/** The subsidy server no longer knows the session. */
export async function subsidySessionEnded() {
  await alert('当前登录信息过期，请重新登录')
  forget(forgotten.signedOut)
  open('login')
}
