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
  let newest: { query: Query; pageIndex: number } | undefined
  const watchers = new Set<() => void>()

  function show(change: Partial<State<Row, Extend>>) {
    state = { ...state, ...change }
    for (const watcher of watchers) watcher()
  }

  function take(page: ListPage<Row, Extend>, pageIndex: number) {
    const isEmpty = page.rows.length === 0
    const kept = pageIndex === 1 || (isEmpty && onEmptyLaterPage === 'clear') ? [] : state.rows
    const hasMore = !isEmpty && pageIndex * pageSize < page.totalCount
    show({ ...page, rows: kept.concat(page.rows), phase: 'ready', hasMore })
  }

  async function load(query: Query, pageIndex: number, meanwhile?: typeof nothing) {
    const request = { query, pageIndex }
    newest = request
    show({ ...meanwhile, phase: 'loading' })
    let page: ListPage<Row, Extend> | undefined
    try {
      page = await fetchPage(query, pageIndex)
    } finally {
      if (request === newest && page) take(page, pageIndex)
      else if (request === newest) show({ phase: 'failed' })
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
      const isUnderWay = state.phase === 'loading' && JSON.stringify({ query, pageIndex: 1 }) === JSON.stringify(newest)
      if (!isUnderWay) await load(query, 1, keepsRows ? undefined : nothing)
    },
    /** Page 1 of the same query again; the rows stay until it has come. */
    reload: async () => newest && load(newest.query, 1),
    async next() {
      if (newest && state.phase === 'ready' && state.hasMore) await load(newest.query, newest.pageIndex + 1)
    },
    retry: async () => newest && load(newest.query, newest.pageIndex),
    /** Changes rows on the spot, after one of them was edited. */
    edit: (change: (rows: Row[]) => Row[]) => show({ rows: change(state.rows) }),
  }
}

export type ListPages<Row> = Omit<ReturnType<typeof createListPages<Row, never>>, 'start'>
