/**
 * The servers. Each has a function of its own with the headers and the token it is meant to have.
 * An answer that arrives after its page was left is dropped; `outlivesPage` is for what must be
 * finished all the same.
 */
import { clientHeaders } from './device'
import { kept } from './keys'
import { queryPairs } from './query'
import { sessionEnded, subsidySessionEnded } from './session'
import { BaseApiByQuery, BaseApiUrlBySubsidy, baseRequestUrl } from './settings'
import { alert, loading, toast } from './tell'
import { whileHere } from './visit'

/** The ERP server's answer. */
export interface ApiResult<Data = unknown, Extend = unknown> {
  /** 1 is success. */
  code: number
  data: Data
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

/** A request that did not succeed: refused with an answer, or lost on the way without one. The user has been told. */
export class RequestFailure extends Error {
  constructor(readonly answer?: ApiResult) {
    super(answer?.msg ?? 'no answer')
  }
}

export interface Request {
  /** The path behind the server's base address. */
  url: string
  data?: object
  type?: 'POST' | 'GET'
  /** Shows the text of a refusal or a lost request: for a moment, or as an "alert" until it was read. */
  showMsg?: boolean | 'alert'
  /** What a lost request says. */
  lostMsg?: string
  /** Shows the loading indicator; "covered" also keeps the page from being touched meanwhile. */
  loading?: boolean | 'covered'
  outlivesPage?: boolean
  /** The answer's token is not the session's. */
  keepsToken?: boolean
}

/** The ERP server. Succeeds with the whole answer when its `code` is 1 and fails with a `RequestFailure` otherwise. */
export function $http<Data = unknown, Extend = unknown>(request: Request): Promise<ApiResult<Data, Extend>> {
  return settle(request, async () => {
    const token = kept.token.get()
    const renew = tokenRenewal()
    const answer = await send<ApiResult<Data, Extend>>(baseRequestUrl, request, {
      ...clientHeaders(),
      Authorization: token ? `Bearer ${token}` : '',
    })
    if (!request.keepsToken) renew(answer.token)
    if (answer.code === 1) return answer
    tell(request, answer.msg)
    throw new RequestFailure(answer)
  })
}

/** Takes over a new token for the session now running; one that comes after its end, or to the next user, is dropped. */
function tokenRenewal() {
  const userId = kept.userId.get()
  return (token?: string) => {
    if (token && kept.token.get() && kept.userId.get() === userId) kept.token.set(token)
  }
}

/** The subsidy server, with its own token as it was stored. Succeeds with every answer. */
export function $Subhttp<Data = unknown>(request: Request): Promise<ApiResult<Data>> {
  return settle({ ...request, showMsg: false }, async () => {
    const answer = await send<ApiResult<Data> & { Code?: number }>(BaseApiUrlBySubsidy, request, {
      Authorization: kept.aspAuthToken.get() ?? '',
    })
    if (answer.token) kept.aspAuthToken.set(answer.token)
    if ((answer.code ?? answer.Code) === 401) subsidySessionEnded()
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
      { Authorization: `Bearer ${kept.token.get() ?? ''}` },
      request.reqType === 'formData' ? new URLSearchParams(queryPairs({ ...request.data })) : undefined,
    )
    renew(answer.token)
    if (answer.code !== 1) tell(request, answer.msg)
    return answer
  })
}

/**
 * The services that count use, push messages and offer upgrades: they get no session token, and when
 * they fail nobody is told.
 */
export async function postQuietly<Answer>(
  address: string,
  body: object,
  headers: Record<string, string> = {},
): Promise<Answer | undefined> {
  try {
    const response = await fetch(address, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json; charset=utf-8', ...headers },
      body: JSON.stringify(body),
      keepalive: true,
    })
    return response.ok ? await response.json() : undefined
  } catch {
    return undefined
  }
}

function tell({ showMsg }: Request, text: string) {
  if (showMsg === 'alert' && text) alert(text)
  else if (showMsg !== false) toast(text)
}

/** Shows the indicator, tells of a lost request, and drops what comes after the page has gone. */
function settle<Answer>(request: Request, call: () => Promise<Answer>): Promise<Answer> {
  const told = call().catch(reason => {
    if (reason instanceof RequestFailure) throw reason
    tell(request, request.lostMsg ?? '系统错误')
    throw new RequestFailure()
  })
  const shown = request.loading ? loading(told, { covered: request.loading === 'covered' }) : told
  return request.outlivesPage ? shown : whileHere(shown)
}

async function send<Answer>(
  base: string,
  { url, data, type = 'POST' }: Request,
  headers: Record<string, string>,
  form?: URLSearchParams,
): Promise<Answer> {
  const token = kept.token.get() ?? ''
  const query = type === 'GET' && data ? `?${encodeURIComponent(JSON.stringify(data))}` : ''
  const response = await fetch(base + url + query, {
    method: type,
    headers: form ? headers : { 'Content-Type': 'application/json; charset=utf-8', ...headers },
    body: type === 'GET' ? undefined : (form ?? JSON.stringify(data ?? {})),
  })
  if (response.status === 401 || response.status === 403) {
    sessionEnded(response.status, token)
    throw new RequestFailure()
  }
  if (!response.ok) throw new Error(`status ${response.status}`)
  return response.json()
}
