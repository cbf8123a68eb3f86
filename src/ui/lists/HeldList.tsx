import { InfiniteScroll } from 'antd-mobile'
import { useState } from 'react'
import { EmptyPicture } from '../EmptyPicture'
import type { Loading } from '../useLoading'
import { useWide } from '../useWide'
import { RetryButton, Rows, type RowsProps, useBackToTop } from './Rows'

interface Props<Row> extends RowsProps<Row> {
  /** What the rows were searched and filtered by, as plain data: with another one the list begins at its top. */
  question?: unknown
  /** How many rows it begins with, where these are not ten. */
  first?: number
  /** How the rows come, as `useLoading` tells it. */
  loading?: Loading
  emptyText?: string
}

const STEP = 10

/** Rows that are all held in memory: the first ten of them, and ten more at each scroll to their end, which is told. */
export function HeldList<Row>({ rows, question, first = STEP, loading, emptyText, ...look }: Props<Row>) {
  const asked = JSON.stringify(question)
  const [drawn, setDrawn] = useState({ asked, count: first })
  if (drawn.asked !== asked) setDrawn({ asked, count: first })
  // A window that grows has room for more: whatever draws the list anew looks for its end.
  useWide()
  const { count } = drawn
  const hasMore = count < rows.length
  return (
    <div ref={useBackToTop(asked)}>
      <Rows rows={rows.slice(0, count)} {...look} />
      {rows.length > first && (
        <InfiniteScroll hasMore={hasMore} threshold={0} loadMore={async () => setDrawn({ asked, count: count + STEP })}>
          {hasMore ? '' : '没有更多了'}
        </InfiniteScroll>
      )}
      {(!loading || loading.phase === 'loaded') && rows.length === 0 && <EmptyPicture text={emptyText} />}
      {loading?.phase === 'failed' && <RetryButton onClick={loading.load} />}
    </div>
  )
}
