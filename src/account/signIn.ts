/**
 * The ways to sign in. Each ends on the home page, where an account without a store fills one in, or in the middle of
 * the sale or purchase that the end of the last session has broken off.
 */

import { host } from '../core/host/host'
import { kept } from '../core/keys'
import { back, getUrlParam, readAddress, reload, replace } from '../core/navigation/address'
import { visitSignal, wait, whileHere } from '../core/navigation/visit'
import { $http, Lost, type Request, refusalOf } from '../core/servers/server'
import { confirm, lostMsg, success, toast } from '../core/tell'
import { hasStore } from '../core/user'
import { agreePrivacy } from './agreements'
import { accountKeys } from './keys'
import { type SignInAnswer, startSession } from './startSession'

type Manner = Pick<Request, 'showMsg' | 'lostMsg' | 'outlivesPage'>
type Answer = SignInAnswer & { isForNextPage: boolean }

async function ask(action: string, data: object, tells: Manner = { lostMsg }): Promise<Answer> {
  const page = visitSignal()
  const answer = await $http({ url: `/Api/Erp/${action}`, data, ...tells })
  // Without a token the sign-in page would come again, and might sign in by itself without an end.
  if (answer.data && answer.token) return { ...(answer as SignInAnswer), isForNextPage: page.aborted }
  if (tells.lostMsg) toast(tells.lostMsg)
  throw new Lost()
}

function enter(answer: Answer, byHand = false) {
  const isSameUser = kept.userId.get() === answer.data.userId
  startSession(answer)
  if (byHand) accountKeys.toLogin.set(true)
  if (hasStore(answer.data)) {
    if (answer.isForNextPage) return reload()
    if (isSameUser && getUrlParam('goesOn')) return back()
    // The device's back key has led there already, and the sign-in page only stood in for it.
    return isSameUser && getUrlParam('run') ? reload() : replace('index')
  }
  success('恭喜您，登录成功')
  replace('mendianziliaotianxie')
}

/**
 * By password. The host alone keeps it, for the next start of the shop. Whoever opens another address before the answer
 * has come is let in there.
 */
export async function signIn(loginName: string, password: string, byHand = false) {
  const answer = await ask('Login', { loginName, password }, { lostMsg, outlivesPage: true })
  // Another sign-in was quicker.
  if (answer.isForNextPage && kept.token.get()) return
  enterWithPassword(answer, loginName, password, byHand)
}

/** Not for a user without a store, nor for one who was sent to the sign-in page to sign in `anew`. */
export const sessionGoesOn = () =>
  Boolean(kept.token.get()) && hasStore(kept.cookieUserInfo.get()) && !getUrlParam('anew')

/** The last link from another app, and the page on which it is followed. */
let followedLink: { visit: AbortSignal; ended: Promise<unknown> } | undefined

/**
 * By what the host keeps, which renews the session. Where the server gives no answer, the old one will do. A link that
 * has started the shop comes first: this gets in only when the link does not.
 */
export async function signInAsKept(loginName: string, password: string) {
  const answer = await ask('Login', { loginName, password }, { lostMsg: '' }).catch(reason => {
    if (reason instanceof Lost && sessionGoesOn()) return undefined
    if (reason instanceof Lost) toast(lostMsg)
    throw reason
  })
  if (followedLink?.visit === visitSignal()) await whileHere(followedLink.ended)
  if (answer) enterWithPassword(answer, loginName, password)
  else replace('index')
}

function enterWithPassword(answer: Answer, loginName: string, password: string, byHand = false) {
  host()?.SaveLogin?.(loginName, password)
  accountKeys.wxLogin.remove()
  enter(answer, byHand)
}

export async function signInByCode(phone: string, verificationCode: string) {
  const answer = await ask('LoginByCode', { phone, verificationCode })
  // The next start must not come back as the user whose password the host still keeps.
  host()?.DeleteLogin()
  enter(answer, true)
}

/** False when the WeChat account belongs to no user yet. */
export async function signInByWeChat(openId: string): Promise<boolean> {
  try {
    const answer = await ask('LoginByWeChat', { openId }, { showMsg: false })
    accountKeys.wxLogin.set(true)
    enter(answer)
    return true
  } catch (reason) {
    const refusal = refusalOf(reason)
    if (refusal?.code === 2) return false
    toast(refusal?.msg ?? lostMsg)
    throw reason
  }
}

export const bindWeChat = (openId: string) => $http({ url: '/Api/User/BindWeChat', data: { openId } })

/** By the payment terminal's own account, which the server registers when it is new. Nobody knows its password to type it. */
export async function loginByNewLand(loginName: string, password: string): Promise<void> {
  kept.token.remove()
  const account = { loginName, password }
  try {
    if (!(await isRegistered(account))) return
    const answer = await ask('Login', account, { lostMsg: '' })
    accountKeys.newLandLoginName.set(loginName)
    enterWithPassword(answer, loginName, password)
  } catch (reason) {
    if (reason instanceof Lost && (await confirm(lostMsg, { ok: '重试' }))) return loginByNewLand(loginName, password)
    throw reason
  }
}

/** A terminal that the server refuses to register leaves the shop. */
async function isRegistered(data: object): Promise<boolean> {
  try {
    await $http({ url: '/Api/Erp/RegisterTo', data, showMsg: false })
    return true
  } catch (reason) {
    if (reason instanceof Lost) throw reason
    toast('自动注册失败 ，请联系管理员')
    await wait(2000)
    host()?.onBackPress?.()
    return false
  }
}

/** By a link from another app: "tobrixerp://tobrix/login?userName=…&password=…". Nobody is signed out for it unasked. */
export function smsLogin(link: string) {
  const signingIn = followLink(link)
  followedLink = { visit: visitSignal(), ended: Promise.allSettled([signingIn]) }
  return signingIn
}

async function followLink(link: string) {
  const { userName, password } = readAddress(link).args
  if (!userName || !password || !(await agreePrivacy())) return
  if (kept.token.get() && !(await confirm(`退出当前账号，改用 ${userName} 登录？`))) return
  await signIn(userName, password)
}

/** Keeps the host's sign-in true after the password or the phone was changed. */
export function renewKeptLogin(changed: { userName?: string; password?: string }) {
  const login = keptLogin()
  if (login && !accountKeys.wxLogin.get())
    host()?.SaveLogin?.(changed.userName ?? login.userName, changed.password ?? login.password)
}

/** The sign-in that the host keeps. */
export function keptLogin(): { userName: string; password: string } | undefined {
  try {
    const { userName, password } = JSON.parse(host()?.GetLogin?.() || '{}')
    return userName && password ? { userName, password } : undefined
  } catch {
    return undefined
  }
}
