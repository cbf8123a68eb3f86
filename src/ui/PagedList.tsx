/*
 * Draws what the list model holds and hands pulls, scrolling and retries back to it. The model's
 * phase picks the view: an empty picture, rows with a retry button, or rows that load on.
 */
import { Button, InfiniteScroll, PullToRefresh } from 'antd-mobile'
import type { ReactNode } from 'react'
import { EmptyPicture } from './EmptyPicture'
import type { PagedListModel } from './usePagedList'
import './PagedList.css'

interface Props<Row> {
  list: PagedListModel<Row>
  idOf(row: Row, index: number): string
  children(row: Row, index: number): ReactNode
}

/** Rows that load further at the end and again at a pull from the top; two columns on a wide screen. */
export function PagedList<Row>({ list, idOf, children }: Props<Row>) {
  const { rows, phase, hasMore } = list.state()
  // Only a ready list counts as empty; during a first load the rows are also missing, but the
  // loading text shows instead.
  if (phase === 'ready' && rows.length === 0) {
    return (
      <PullToRefresh onRefresh={list.reload}>
        <EmptyPicture />
      </PullToRefresh>
    )
  }
  // After a failure the button replaces the scroll trigger, so nothing reloads until it is
  // pressed. The end text needs more than five rows: 5 show none, 6 do.
  return (
    <PullToRefresh onRefresh={list.reload}>
      <ul className="paged-list">
        {rows.map((row, index) => (
          <li key={idOf(row, index)}>{children(row, index)}</li>
        ))}
      </ul>
      {phase === 'failed' ? (
        <Button className="paged-list-retry" onClick={list.retryAfterFailure}>
          加载失败，点击重试
        </Button>
      ) : (
        <InfiniteScroll hasMore={hasMore && phase === 'ready'} loadMore={list.next}>
          {hasMore || phase !== 'ready' ? '正在加载...' : rows.length > 5 ? '没有更多了' : ''}
        </InfiniteScroll>
      )}
    </PullToRefresh>
  )
}
