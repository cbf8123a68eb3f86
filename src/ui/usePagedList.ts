import { useEffect, useState } from 'react'

export interface ListPage<Row> {
  rows: Row[]
  /** Size of the whole list. */
  totalCount: number
}

interface PagedListOptions<Row> {
  /** Asks for one page, counted from 1. A failure is told by whoever asks. */
  fetchPage(pageIndex: number, pageSize: number): Promise<ListPage<Row>>
  pageSize?: number
  /** An empty later page clears the list, or changes nothing. */
  onEmptyLaterPage?: 'clear' | 'keep'
}

interface PagedListState<Row> {
  rows: Row[]
  totalCount: number
  /** Before the first answer there is neither a list nor an empty one. */
  phase: 'new' | 'loading' | 'ready' | 'failed'
  hasMore: boolean
}

/**
 * A list that comes page by page. Page 1 replaces the rows, later pages append; the end is reached
 * when the pages asked for cover `totalCount`. Only the newest request counts: a page of an older
 * filter that answers late is dropped.
 */
export function createPagedList<Row>(options: PagedListOptions<Row>) {
  const { pageSize = 10, onEmptyLaterPage = 'keep' } = options
  let state: PagedListState<Row> = { rows: [], totalCount: 0, phase: 'new', hasMore: false }
  /** The last page that the rows hold, and the one that was asked for last. */
  let page = 0
  let asked = 1
  let newest = 0
  const watchers = new Set<() => void>()

  function show(change: Partial<PagedListState<Row>>) {
    state = { ...state, ...change }
    for (const watcher of watchers) watcher()
  }

  async function load(pageIndex: number) {
    const request = ++newest
    asked = pageIndex
    show({ phase: 'loading' })
    try {
      const { rows, totalCount } = await options.fetchPage(pageIndex, pageSize)
      if (request !== newest) return
      const kept = pageIndex === 1 || (rows.length === 0 && onEmptyLaterPage === 'clear') ? [] : state.rows
      if (rows.length > 0 || pageIndex === 1) page = pageIndex
      show({
        rows: [...kept, ...rows],
        totalCount,
        phase: 'ready',
        hasMore: rows.length > 0 && pageIndex * pageSize < totalCount,
      })
    } catch {
      if (request === newest) show({ phase: 'failed' })
    }
  }

  return {
    state: () => state,
    watch(watcher: () => void) {
      watchers.add(watcher)
      return () => watchers.delete(watcher)
    },
    /** Starts again from page 1, as a new filter does. */
    reload: () => load(1),
    async next() {
      if (state.phase !== 'loading' && state.hasMore) await load(page + 1)
    },
    retryAfterFailure: () => load(asked),
    /** Changes rows on the spot, after one of them was edited. */
    edit: (change: (rows: Row[]) => Row[]) => show({ rows: change(state.rows) }),
  }
}

export type PagedListModel<Row> = ReturnType<typeof createPagedList<Row>>

/** The list of a page: created with it, and drawn again whenever it changes. `fetchPage` may use the page's newest state. */
export function usePagedList<Row>(options: PagedListOptions<Row>) {
  const [latest] = useState({ fetchPage: options.fetchPage })
  latest.fetchPage = options.fetchPage
  const [list] = useState(() =>
    createPagedList<Row>({ ...options, fetchPage: (index, size) => latest.fetchPage(index, size) }),
  )
  const [, redraw] = useState({})
  useEffect(() => {
    const stop = list.watch(() => redraw({}))
    list.reload()
    return () => void stop()
  }, [list])
  return list
}
