/** How a session ends, and what is forgotten then. */

import { device, host } from './host/host'
import { hiddenReminders, kept, subsidySession, unitFlags } from './keys'
import { getUrlParam, open } from './navigation/address'
import { clearEverything, clearUser, type Entry } from './storage/keyForms'
import { lastingAlert } from './tell'

const identity = [kept.cookieUserInfo, kept.powerInfo, kept.cookieUserLgoinInfo, kept.token]
/** The next user may have no unit in the programmes. */
const unit = Object.values({ ...unitFlags, ...subsidySession })
const reminders = Object.values(hiddenReminders)
const rights = [kept.isAdmin, kept.regionId, kept.canNotSale, kept.hasChain]

/** One list for each way to go. What is not named stays, menus and switches among it. */
const forgotten = {
  /** The server no longer knows the session (401) or the device (403). */
  expired: [...identity, kept.tobrixVersion, kept.isAdmin, kept.regionId, ...reminders],
  /** The user signs out, or the subsidy server no longer knows the session. */
  signedOut: [...identity, ...rights, ...reminders],
  /** The account has no store yet, or a store without data: it signs in anew. */
  startsOver: identity,
}

function forget(moment: keyof typeof forgotten) {
  host()?.DeleteLogin()
  for (const entry of [...forgotten[moment], ...unit] as Pick<Entry<unknown>, 'remove'>[]) entry.remove()
}

/** The payment terminal signs in through its host and closes the shop instead of showing the sign-in page. */
function leave() {
  const exit = device() === 'paymentTerminal' ? host()?.exit : undefined
  if (exit) exit()
  else open('login')
}

/** The user signs out. */
export function signOut() {
  forget('signedOut')
  leave()
}

/** Leaves an account without a store. */
export function startOver() {
  forget('startsOver')
  open('login')
}

/**
 * The store's data were cleared, and what the user had chosen of them goes too. Inside the host the keys of the
 * session stay, until the next sign-in replaces them.
 */
export function signInAfterReset() {
  clearUser()
  if (host()) host()?.DeleteLogin()
  else forget('startsOver')
  signInAgain({ anew: true })
}

/** Forgets everything that this device keeps, and what its host keeps. */
export function clearCache() {
  clearEverything()
  host()?.clearData?.()
  host()?.DeleteLogin()
  signInAgain()
}

/**
 * Signs in with what the device keeps: the sign-in page does so by itself, the payment terminal through its host, since
 * nobody there knows a password to type.
 */
function signInAgain(how?: { anew?: true; goesOn?: boolean }) {
  open('login', how)
  if (device() === 'paymentTerminal') host()?.newLandLogin?.()
}

/** In the middle of a sale or a purchase, the next sign-in leads back to it. */
const signInToGoOn = () => signInAgain({ goesOn: getUrlParam('run') !== null || undefined })

let expiryNotice: ReturnType<typeof setTimeout> | undefined
let telling = false

async function tellAndForget(text: string, moment: keyof typeof forgotten, next: () => void, isStillSo = () => true) {
  if (telling) return
  telling = true
  await lastingAlert(text)
  telling = false
  if (!isStillSo()) return
  forget(moment)
  next()
}

/** A server answered the token `sent` with status 401: expired, told after two seconds; or 403: refused, told at once. */
export function sessionEnded(status: 401 | 403, sent: string) {
  clearTimeout(expiryNotice)
  if (status === 403) return tellAndForget('设备授权认证失败！', 'expired', () => open('login'))
  // A call that was still on its way with a former token says nothing about the session of today. Nor does a notice
  // that is read after a link or the terminal has signed in anew.
  const isRunning = () => (kept.token.get() ?? '') === sent
  expiryNotice = setTimeout(() => {
    if (isRunning()) tellAndForget('您的登录已过期，请重新登录！', 'expired', signInToGoOn, isRunning)
  }, 2000)
}

/** The subsidy server no longer knows the session. */
export const subsidySessionEnded = () => tellAndForget('当前登录信息过期，请重新登录', 'signedOut', leave)
