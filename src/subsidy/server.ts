/** The subsidy server for `book` and the lists: it tells and fails as `$http` does. */
import { $Subhttp, type ApiResult, Lost, orElse, Refused, type Request } from '../core/servers/server'
import { lostMsg, toast } from '../core/tell'

async function ask<Data, Extend>(request: Request, isGranted: (answer: ApiResult) => unknown) {
  const tell = (text: string) => request.showMsg !== false && toast(text)
  const answer = await $Subhttp(request).catch(orElse(undefined))
  // Without a code it is a gateway's answer, and says nothing.
  if (!answer || (answer.code ?? null) === null) {
    tell(request.lostMsg ?? lostMsg)
    throw new Lost()
  }
  if (answer.code === 1 && isGranted(answer)) return answer as ApiResult<Data, Extend>
  tell(answer.msg || lostMsg)
  throw new Refused(answer)
}

export const $subsidy = <Data = unknown, Extend = unknown>(request: Request) => ask<Data, Extend>(request, () => true)

/** For the calls that say no by an empty or false `data`. */
export const $granted = <Data = unknown>(request: Request) => ask<Data, unknown>(request, ({ data }) => data)

const rowsIn = <Row>(data: Row[] | null): Row[] => (Array.isArray(data) ? data : [])

export const $rows = async <Row>(request: Request) => rowsIn((await $subsidy<Row[]>(request)).data)

/** What every `useServerList` of this area says. */
export const subsidyList = { via: $subsidy, rowsOf: rowsIn }

export const withArgument = (path: string, name: string, value?: string | null) =>
  `${path}?${name}=${encodeURIComponent(value ?? '')}`
