import { InfiniteScroll, PullToRefresh } from 'antd-mobile'
import { type ReactNode, useSyncExternalStore } from 'react'
import { EmptyPicture } from '../EmptyPicture'
import { useWide } from '../useWide'
import type { ListPages } from './listPages'
import { RetryButton, Rows, type RowsProps } from './Rows'

interface Props<Row> extends Omit<RowsProps<Row>, 'rows'> {
  list: Pick<ListPages<Row>, 'state' | 'watch' | 'pull' | 'next' | 'retry'>
  /** Which of the rows held are shown, where not all are. */
  only?(row: Row): boolean
  emptyText?: string
  /** Of a list that begins with a search: stands there until something was asked. */
  hint?: string
}

/** Rows that load further at the end and again at a pull from the top; in columns on a wide screen. */
export function PagedList<Row>({ list, only, emptyText, hint, ...look }: Props<Row>) {
  const { rows, phase, hasMore, totalCount } = useSyncExternalStore(list.watch, list.state)
  // A window that grows has room for more: whatever draws the list anew looks for its end.
  useWide()
  const shown = only ? rows.filter(only) : rows
  return (
    <Pulled onRefresh={list.pull}>
      <Rows rows={shown} {...look} />
      {phase === 'failed' ? (
        <RetryButton onClick={list.retry} />
      ) : phase === 'ready' && (rows.length === 0 || (shown.length === 0 && !hasMore)) ? (
        <EmptyPicture text={(totalCount === undefined && hint) || emptyText} />
      ) : (
        <InfiniteScroll hasMore={hasMore && phase === 'ready'} loadMore={list.next}>
          {hasMore || phase === 'loading' ? '正在加载...' : '没有更多了'}
        </InfiniteScroll>
      )}
    </Pulled>
  )
}

/** Rows that load again at a pull from the top. */
export const Pulled = (props: { onRefresh(): Promise<unknown>; children: ReactNode }) => (
  // Without these two measures it lays the whole document out to find them, each time that it is drawn.
  <PullToRefresh {...props} headHeight={40} threshold={60} />
)
