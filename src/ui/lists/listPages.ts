export interface ListPage<Row, Extend = unknown> {
  rows: Row[]
  /** Size of the whole list. */
  totalCount: number
  /** What the server says of the whole list, such as its sums. */
  dataExtend?: Extend
}

interface Options<Row, Query, Extend> {
  /** Asks for one page, counted from 1. Undefined is a failure that the user was told of. */
  fetchPage(query: Query, pageIndex: number): Promise<ListPage<Row, Extend> | undefined>
  pageSize: number
  /** An empty later page clears the list, or changes nothing. */
  onEmptyLaterPage?: 'clear' | 'keep'
  /** The rows of a query stay until the next has been answered: a search that fails loses nothing. */
  keepsRows?: boolean
}

interface State<Row, Extend> extends Partial<ListPage<Row, Extend>> {
  rows: Row[]
  phase: 'loading' | 'ready' | 'failed'
  hasMore: boolean
}

/**
 * A list that comes page by page. Page 1 replaces the rows, later pages append; the end is reached
 * when the pages asked for cover `totalCount`. Rows and sums go with their query, and only the
 * newest request counts: one that answers late is dropped.
 */
export function createListPages<Row, Query, Extend = unknown>(options: Options<Row, Query, Extend>) {
  const { fetchPage, pageSize, onEmptyLaterPage = 'keep', keepsRows } = options
  const nothing = { rows: [], totalCount: undefined, dataExtend: undefined, hasMore: false }
  let state: State<Row, Extend> = { ...nothing, phase: 'ready' }
  let newest: { query: Query; isFurther: boolean } | undefined
  /** How far into the server's list the rows reach: whole pages, less the rows removed since. */
  let reached = 0
  /** Something has changed since the rows came. */
  let isOutdated = false
  const watchers = new Set<() => void>()

  function show(change: Partial<State<Row, Extend>>) {
    state = { ...state, ...change }
    for (const watcher of watchers) watcher()
  }

  function take(page: ListPage<Row, Extend>, pageIndex: number, isFurther: boolean) {
    const isEmpty = page.rows.length === 0
    const kept = !isFurther || (isEmpty && onEmptyLaterPage === 'clear') ? [] : state.rows
    const added = page.rows.slice(isFurther ? reached % pageSize : 0)
    reached = pageIndex * pageSize
    if (!isFurther) isOutdated = false
    const hasMore = !isEmpty && reached < page.totalCount
    show({ ...page, rows: kept.concat(added), phase: 'ready', hasMore })
  }

  async function load(query: Query, isFurther: boolean, meanwhile?: typeof nothing) {
    const pageIndex = isFurther ? Math.floor(reached / pageSize) + 1 : 1
    const request = { query, isFurther }
    newest = request
    show({ ...meanwhile, phase: 'loading' })
    let page: ListPage<Row, Extend> | undefined
    try {
      page = await fetchPage(query, pageIndex)
    } finally {
      if (request === newest && page) take(page, pageIndex, isFurther)
      else if (request === newest) show({ ...(isOutdated && nothing), phase: 'failed' })
    }
  }

  return {
    state: () => state,
    watch(watcher: () => void) {
      watchers.add(watcher)
      return () => void watchers.delete(watcher)
    },
    /** Begins the list of a query, unless that very beginning is under way. */
    async start(query: Query) {
      const isUnderWay =
        state.phase === 'loading' && JSON.stringify({ query, isFurther: false }) === JSON.stringify(newest)
      if (!isUnderWay) await load(query, false, keepsRows ? undefined : nothing)
    },
    /** Page 1 of the same query again, as the user pulls for it; the rows stay until it has come. */
    pull: async (): Promise<unknown> => newest && load(newest.query, false),
    /**
     * Asks for page 1 again after a row was changed. When that fails the rows go: a sale that was just cancelled must
     * not stand there as valid.
     */
    async reload() {
      isOutdated = true
      if (newest) await load(newest.query, false)
    },
    async next() {
      if (newest && state.phase === 'ready' && state.hasMore) await load(newest.query, true)
    },
    retry: async () => newest && load(newest.query, newest.isFurther),
    /** Changes rows on the spot, after one of them was edited. */
    edit: (change: (rows: Row[]) => Row[]) => show({ rows: change(state.rows) }),
    /** Takes out a row that the server lists no more: its later pages have moved up by one. */
    remove(isGone: (row: Row) => boolean) {
      const rows = state.rows.filter(row => !isGone(row))
      reached -= state.rows.length - rows.length
      show({ rows })
    },
  }
}

export type ListPages<Row> = Omit<ReturnType<typeof createListPages<Row, never>>, 'start'>
