import { useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react'
import { $http, type ApiResult, orElse, type Request } from '../../core/servers/server'
import { lostMsg, toast } from '../../core/tell'
import { scrollToTop } from '../Page'
import { useNewDay } from '../useNewDay'
import type { Days } from './DateQuery'
import { createListPages, type ListPage, type ListPages } from './listPages'
import { type Asking, useQuery } from './useQuery'

/** What most lists say of a request that was lost, and of a later page without rows. */
export const listMessages = { lostMsg, emptyLaterMsg: '未查询到更多数据' }

/** Besides these, whatever a request says about its failures. */
export interface ListOptions<Row, Query> extends Omit<Request, 'url' | 'data'> {
  /** Another server than the ERP's. As `$http`, it tells of a refusal or a loss and fails. */
  via?(request: Request): Promise<ApiResult>
  /** Ten unless given; "all" for a server that knows no pages. */
  pageSize?: number | 'all'
  onEmptyLaterPage?: 'clear' | 'keep'
  /** Rows stay until a new query is answered: for searches outside the store, and for figures that name their own query. */
  keepsRows?: boolean
  /** What is said of a later page without rows. */
  emptyLaterMsg?: string
  /** What the server is sent beside `pageIndex` and `pageSize`, where that is not the query itself. */
  body?(query: Query): object | Promise<object>
  /** How a page is asked for, where the server does not call it `pageIndex` and `pageSize`. */
  paging?(pageIndex: number, pageSize: number): object
  /** Makes the rows of an answer's `data`, where that is not the list of them. */
  rowsOf?(data: never): Row[]
  /** A query that is not accepted is not sent, and the list stays as it is. */
  accepts?(query: Query): boolean
}

export interface ServerList<Row, Query = Record<string, unknown>, Extend = unknown>
  extends Asking<Query>,
    ListPages<Row> {
  /** Unknown until the query in force was answered, as is `dataExtend`. */
  totalCount?: number
  dataExtend?: Extend
}

/** A list of a server, with the query in force. It begins with `first`; `PagedList` shows it. */
export function useServerList<Row, Query extends object = Record<string, unknown>, Extend = unknown>(
  url: string | ((query: Query) => string),
  first: NoInfer<Query>,
  options: ListOptions<Row, Query> = {},
): ServerList<Row, Query, Extend> {
  const {
    via = $http,
    pageSize = 10,
    onEmptyLaterPage,
    keepsRows,
    emptyLaterMsg = '',
    body,
    paging = (pageIndex, pageSize) => ({ pageIndex, pageSize }),
    rowsOf,
    accepts = () => true,
    ...request
  } = options

  async function fetchPage(query: Query, pageIndex: number): Promise<ListPage<Row, Extend>> {
    const sent = { ...(body ? await body(query) : query), ...(pageSize !== 'all' && paging(pageIndex, pageSize)) }
    const asked = { url: typeof url === 'string' ? url : url(query), data: sent, loading: true, ...request }
    const { data, totalCount, dataExtend } = (await via(asked)) as ApiResult<Row[], Extend>
    const rows = data && rowsOf ? rowsOf(data as never) : Array.isArray(data) ? data : []
    if (pageIndex > 1 && rows.length === 0) toast(emptyLaterMsg)
    return { rows, totalCount: pageSize === 'all' ? rows.length : Number(totalCount ?? rows.length), dataExtend }
  }
  const latest = useRef(fetchPage)
  latest.current = fetchPage
  const [{ start, ...pages }] = useState(() =>
    createListPages<Row, Query, Extend>({
      fetchPage: (query, pageIndex) => latest.current(query, pageIndex).catch(orElse(undefined)),
      pageSize: pageSize === 'all' ? Infinity : pageSize,
      onEmptyLaterPage,
      keepsRows,
    }),
  )

  function begin(query: Query) {
    if (!accepts(query)) return false
    // A list that is cleared is at its top by itself.
    if (keepsRows) scrollToTop()
    return start(query)
  }
  useLayoutEffect(() => void begin(first), [])

  // The page is drawn again for the sums alone: for a further page it would draw every row above that too.
  useSyncExternalStore(pages.watch, () => JSON.stringify([pages.state().totalCount, pages.state().dataExtend]))
  const { totalCount, dataExtend } = pages.state()
  const asking = useQuery(first, begin)
  // Or who looks in the morning for the sale that he has just made would not find it, and make it again.
  useNewDay((today, before) => {
    if ((asking.query as Partial<Days>).endTime === before) asking.ask({ endTime: today } as Partial<Days & Query>)
  })
  return { ...asking, ...pages, totalCount, dataExtend }
}

/**
 * For `PagedList`: a pull from the top takes up what the controls show, though it was not asked for yet, with a last
 * change. The rows stay until it is answered, unless that is another query.
 */
export const pulledAsShown = <Row, Query extends object, Extend>(
  list: ServerList<Row, Query, Extend>,
  change?: Partial<Query>,
) => ({
  ...list,
  async pull() {
    if (JSON.stringify({ ...list.draft, ...change }) !== JSON.stringify(list.query)) return void list.ask(change)
    list.choose({ ...change })
    await list.pull()
  },
})
