import { InfiniteScroll } from 'antd-mobile'
import { useState } from 'react'
import { EmptyPicture } from '../EmptyPicture'
import type { Loading } from '../useLoading'
import { useWide } from '../useWide'
import { RetryButton, Rows, type RowsProps, useBackToTop } from './Rows'

interface Props<Row> extends RowsProps<Row> {
  /** What the rows were searched and filtered by, as plain data: with another one the list begins at its top. */
  question?: unknown
  /** How the rows come, as `useLoading` tells it. */
  loading?: Loading
  emptyText?: string
}

const WINDOW = 30
/** A phone begins with little more than fills it: these rows are laid out anew at each key of a search. */
const FIRST_ON_PHONE = 12

/** A window over rows that are all held in memory: it shows the first of them, and widens as it is scrolled. */
export function HeldList<Row>({ rows, question, loading, emptyText, ...look }: Props<Row>) {
  const asked = JSON.stringify(question)
  const first = useWide() ? WINDOW : FIRST_ON_PHONE
  const [drawn, setDrawn] = useState({ asked, count: first })
  if (drawn.asked !== asked) setDrawn({ asked, count: first })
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
