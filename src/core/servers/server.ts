/**
 * The servers. Each has a function of its own with the headers and the token it is meant to have.
 * An answer that arrives after its page was left is dropped; `outlivesPage` is for what must be
 * finished all the same.
 */

import { clientHeaders } from '../host/device'
import { kept, subsidySession } from '../keys'
import { isOpenedInSession } from '../navigation/address'
import { whileHere } from '../navigation/visit'
import { sessionEnded, subsidySessionEnded } from '../session'
import { analysisUrl, BaseApiByQuery, BaseApiUrlBySubsidy, baseRequestUrl, pictureServiceUrl } from '../settings'
import { alert, loading, lostMsg, tellLoss, toast } from '../tell'
import { fetchInTime } from './deadline'
import { queryPairs } from './query'
import { readJson } from './readJson'

/** The ERP server's answer. */
export interface ApiResult<Data = unknown, Extend = unknown> {
  /** 1 is success. */
  code: number
  /** Null for whatever is empty, also with success. `$list` and `$record` deal with that. */
  data: Data | null
  /** A second payload: an order number, a key, a list or a payment state. */
  dataExtend: Extend
  msg: string
  /** Replaces the session token. */
  token?: string
  /** Size of the whole list of which `data` is a page. */
  totalCount?: number
  /** The edition number, at sign-in. */
  version?: string
}

/**
 * Ends the work that waited for a request. The user has been told why, so it is no error, and nobody has to catch it. The
 * classes below say what has happened.
 */
export abstract class RequestFailure extends Error {
  readonly answer?: ApiResult
}

/** The server has said no. */
export class Refused extends RequestFailure {
  constructor(readonly answer: ApiResult) {
    super(answer.msg)
  }
}

/** No answer has come, or an empty one: the server may have done it all the same. */
export class Lost extends RequestFailure {}

/** Nothing was sent or done: the user has said no, or something is missing. */
export class GivenUp extends RequestFailure {}

/** The server has done nothing, since it knows the session no more. Of that the user is being told. */
class SessionEnded extends GivenUp {}

/** What the server has answered, where it said no. */
export const refusalOf = (reason: unknown) => (reason instanceof RequestFailure ? reason.answer : undefined)

/** For a `catch`: goes on with a stand-in after a failed request. Anything else is an error, and stays one. */
export const orElse =
  <StandIn>(standIn: StandIn) =>
  (reason: unknown): StandIn => {
    if (reason instanceof RequestFailure) return standIn
    throw reason
  }

/**
 * For a `catch`: goes on with a stand-in where the server has refused. A lost request stays a failure, and may be sent
 * again.
 */
export const ifRefused =
  <StandIn>(standIn: StandIn) =>
  (reason: unknown): StandIn => {
    if (reason instanceof RequestFailure && reason.answer) return standIn
    throw reason
  }

/**
 * For the `catch` of a deed on a record, which may no longer be as it is shown: mostly somebody else was quicker where the
 * server refuses it, and without an answer it may be done all the same.
 */
export const showAnew =
  (reload: () => unknown) =>
  (reason: unknown): never => {
    if (refusalOf(reason) || reason instanceof Lost) reload()
    throw reason
  }

/**
 * For the submit of a dialog: fails where the server has done nothing, so that what was typed stays. Undefined when the
 * outcome is unknown, of which the user has been told what to check first, or when he has given it up.
 */
export const unlessRefused = <Answer>(booking: Promise<Answer>): Promise<Answer | undefined> =>
  booking.catch(failure => {
    if (refusalOf(failure) || failure instanceof SessionEnded) throw failure
    return orElse(undefined)(failure)
  })

/** For whoever catches everything to stay usable: what is not a failed request is an error, and reaches the console. */
export function reportFault(reason: unknown) {
  if (!(reason instanceof RequestFailure)) console.error(reason)
}

export interface Request {
  /** The path behind the server's base address. */
  url: string
  /** An empty object unless given. */
  data?: object | null
  type?: 'POST' | 'GET'
  /** Shows the text of a refusal or a lost request: for a moment, or as an "alert" until it was read. */
  showMsg?: boolean | 'alert'
  /** What a lost request says. */
  lostMsg?: string
  /** A lost request is an alert, whatever a refusal is. */
  alertsLoss?: boolean
  /** Shows the loading indicator; "covered" also keeps the page from being touched meanwhile. */
  loading?: boolean | 'covered'
  outlivesPage?: boolean
  /** The server may take minutes: a file, a recognition, an export. */
  isLong?: boolean
  /** The answer's token is not the session's. */
  keepsToken?: boolean
}

/** The ERP server. Succeeds with the whole answer when its `code` is 1 and fails with a `RequestFailure` otherwise. */
export const $http = <Data = unknown, Extend = unknown>(request: Request) =>
  withSession<Data, Extend>(baseRequestUrl, request)

/** The business-analysis service: it is sent the same headers and answers alike, but renews no session. */
export const $analysis = <Data>(request: Request) =>
  withSession<Data, unknown>(analysisUrl, { ...request, type: 'GET', keepsToken: true })

function withSession<Data, Extend>(base: string, request: Request): Promise<ApiResult<Data, Extend>> {
  return settle(request, async () => {
    const token = kept.token.get()
    const renew = tokenRenewal()
    const answer = await send<ApiResult<Data, Extend>>(base, request, {
      ...clientHeaders(),
      Authorization: token ? `Bearer ${token}` : '',
    })
    if (!hasCode(answer)) throw new Error('no code')
    if (!request.keepsToken) renew(answer.token)
    if (answer.code === 1) return answer
    // A tap waits for it, and must not seem to have been heard by nobody.
    tell(request, answer.msg || (request.loading === 'covered' ? lostMsg : ''))
    throw new Refused(answer)
  })
}

/** A gateway on the way answers in JSON too. Only the server's own no is a refusal. */
const hasCode = (answer: ApiResult | null) => (answer?.code ?? null) !== null

/** The rows that the ERP server answers; none where it sends null. */
export async function $list<Row>(request: Request): Promise<Row[]> {
  return (await $http<Row[]>(request)).data ?? []
}

/** What the ERP server answers, where nothing can be done without it: an empty answer is told, and fails, as a lost one. */
export async function $record<Data>(request: Request): Promise<Data> {
  const { data } = await $http<Data>(request)
  if (data === null || data === undefined || data === '') throw lost({ lostMsg, ...request })
  return data
}

/** What the ERP server answers to a file: `Code` 1 is success, and the caller tells any other. */
export interface FormAnswer<Data> {
  Code: number
  Msg?: string | null
  Data?: Data | null
}

/** Sends a file to the ERP server as the one part of a form, with the page covered. */
export function postForm<Data>(url: string, part: string, file: File): Promise<FormAnswer<Data>> {
  const request: Request = { url, loading: 'covered', lostMsg, isLong: true }
  const form = new FormData()
  form.append(part, file)
  return settle(request, () => send<FormAnswer<Data>>(baseRequestUrl, request, signedHeaders(), form))
}

const signedHeaders = () => ({ ...clientHeaders(), Authorization: `Bearer ${kept.token.get() ?? ''}` })

/** Remembers the session that is running. The function that it answers tells later whether it is still the same. */
function sessionWatch() {
  const [userId, storeId] = [kept.userId.get(), kept.storeId.get()]
  // Without a session there is nothing to compare: the call may be a sign-in that another sign-in has overtaken.
  const hadSession = Boolean(kept.token.get())
  return () => hadSession && Boolean(kept.token.get()) && kept.userId.get() === userId && kept.storeId.get() === storeId
}

/** Keeps the new token that an answer brings, unless the session has ended since or another user has signed in. */
function tokenRenewal() {
  const isSameSession = sessionWatch()
  return (token?: string) => {
    if (token && isSameSession()) kept.token.set(token)
  }
}

/** The subsidy server, with its own token as it was stored. Succeeds with every answer. */
export function $Subhttp<Data = unknown>(request: Request): Promise<ApiResult<Data>> {
  return settle({ ...request, showMsg: false }, async () => {
    const isSameSession = sessionWatch()
    const token = subsidySession.aspAuthToken.get() ?? ''
    const told = await send<ApiResult<Data> & { Code?: number }>(BaseApiUrlBySubsidy, request, {
      ...clientHeaders(),
      Authorization: token,
    })
    // The end of a session has two spellings. Either is a refusal, and leaves no write in doubt.
    const answer = told.Code === 401 ? { ...told, code: 401 } : told
    if (!isSameSession()) return answer
    // A call that was still on its way with a former token says nothing about the session of today.
    if (answer.code === 401 && token === (subsidySession.aspAuthToken.get() ?? '')) subsidySessionEnded()
    if (answer.token) subsidySession.aspAuthToken.set(answer.token)
    return answer
  })
}

/** The query service, or another of its kind by base address. Succeeds with every answer. */
export function $httpByQuery<Data = unknown>(
  request: Request & { reqType?: 'json' | 'formData' },
  base = BaseApiByQuery,
): Promise<ApiResult<Data>> {
  return settle(request, async () => {
    const renew = tokenRenewal()
    const answer = await send<ApiResult<Data>>(
      base,
      request,
      signedHeaders(),
      request.reqType === 'formData' ? new URLSearchParams(queryPairs({ ...request.data })) : undefined,
    )
    renew(answer.token)
    if (answer.code !== 1) tell(request, answer.msg)
    return answer
  })
}

/** The query service, failing as `$http` does: lists and writes go `via` it. It calls the size of a list `hits`. */
export async function $query<Data>(request: Request & { reqType?: 'formData' }): Promise<ApiResult<Data>> {
  const answer: ApiResult<Data> & { hits?: number } = await $httpByQuery<Data>(request)
  if (!hasCode(answer)) throw lost(request)
  if (answer.code !== 1) throw new Refused(answer)
  return { ...answer, totalCount: answer.hits }
}

/** The outside service that composes posters. It gets none of our headers, and wants its JSON under the type of a form. */
export function postToPictureService(body: object): Promise<{ code: number; image?: string; msg?: string }> {
  const request: Request = { url: '/image/image_processing', loading: 'covered', lostMsg }
  const sent = { method: 'POST', headers: { 'Content-Type': 'application/x-www-form-urlencoded' } }
  return settle(request, async () => {
    const { text } = await fetchInTime(pictureServiceUrl + request.url, { ...sent, body: JSON.stringify(body) }, true)
    return JSON.parse(text)
  })
}

/**
 * The services that count use, push messages, offer upgrades and adverts: they learn which client asks, but get
 * no session token. When they fail nobody is told.
 */
export const postQuietly = <Answer>(address: string, body: object, headers: Record<string, string> = {}) =>
  fetchQuietly<Answer>(address, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json; charset=utf-8', ...clientHeaders(), ...headers },
    body: JSON.stringify(body),
  })

export const getQuietly = <Answer>(address: string) => fetchQuietly<Answer>(address, { cache: 'no-cache' })

async function fetchQuietly<Answer>(address: string, request: RequestInit): Promise<Answer | undefined> {
  try {
    const { ok, text } = await fetchInTime(address, request)
    return ok ? JSON.parse(text) : undefined
  } catch {
    return undefined
  }
}

function tell({ showMsg }: Request, text: string, say = toast) {
  if (showMsg === 'alert' && text) alert(text)
  else if (showMsg !== false) say(text)
}

function lost(request: Request, begun = performance.now()): RequestFailure {
  // What covers the page was sent by a tap, and its own words are true of it.
  const say = request.loading === 'covered' ? toast : (text: string) => tellLoss(text, begun)
  tell(request.alertsLoss ? { ...request, showMsg: 'alert' } : request, request.lostMsg ?? '系统错误', say)
  return new Lost()
}

/** Shows the indicator, tells of a lost request, and drops what comes after the page has gone. */
function settle<Answer>(request: Request, call: () => Promise<Answer>): Promise<Answer> {
  const begun = performance.now()
  const told = call().catch(reason => {
    throw reason instanceof RequestFailure ? reason : lost(request, begun)
  })
  const shown = request.loading ? loading(told, { covered: request.loading === 'covered' }) : told
  return request.outlivesPage ? shown : whileHere(shown)
}

async function send<Answer>(
  base: string,
  { url, data, type = 'POST', isLong }: Request,
  headers: Record<string, string>,
  form?: URLSearchParams | FormData,
): Promise<Answer> {
  const token = kept.token.get() ?? ''
  const query = type === 'GET' && data ? `?${encodeURIComponent(JSON.stringify(data))}` : ''
  const sent = {
    method: type,
    headers: form ? headers : { 'Content-Type': 'application/json; charset=utf-8', ...headers },
    body: type === 'GET' ? undefined : (form ?? JSON.stringify(data === undefined ? {} : data)),
  }
  const { ok, status, text } = await fetchInTime(base + url + query, sent, isLong)
  // Another tab may have ended the session. Where there was none, nothing has expired: a sign-in was lost.
  if ((status === 401 && (token || isOpenedInSession())) || status === 403) {
    sessionEnded(status, token)
    throw new SessionEnded()
  }
  if (!ok) throw new Error(`status ${status}`)
  return readJson(text)
}
