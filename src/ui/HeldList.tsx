import { InfiniteScroll } from 'antd-mobile'
import { useState } from 'react'
import { EmptyPicture } from './EmptyPicture'
import { RetryButton, Rows, type RowsProps, useBackToTop } from './Rows'

interface Props<Row> extends RowsProps<Row> {
  /** What the rows were searched and filtered by, as plain data: with another one the list begins at its top. */
  question?: unknown
  /** How the rows come, as `useLoading` tells it. */
  loading?: { phase: 'loading' | 'loaded' | 'failed'; load(): void }
  emptyText?: string
}

const WINDOW = 30

/** A window over rows that are all held in memory: it shows the first of them, and widens as it is scrolled. */
export function HeldList<Row>({ rows, question, loading, emptyText, ...look }: Props<Row>) {
  const asked = JSON.stringify(question)
  const [drawn, setDrawn] = useState({ asked, count: WINDOW })
  if (drawn.asked !== asked) setDrawn({ asked, count: WINDOW })
  const { count } = drawn
  return (
    <div ref={useBackToTop(asked)}>
      <Rows rows={rows.slice(0, count)} {...look} />
      {count < rows.length && (
        <InfiniteScroll hasMore loadMore={async () => setDrawn({ asked, count: count + WINDOW })}>
          {''}
        </InfiniteScroll>
      )}
      {(!loading || loading.phase === 'loaded') && rows.length === 0 && <EmptyPicture text={emptyText} />}
      {loading?.phase === 'failed' && <RetryButton onClick={loading.load} />}
    </div>
  )
}
