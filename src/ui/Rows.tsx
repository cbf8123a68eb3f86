import { Button } from 'antd-mobile'
import { memo, type ReactNode, useLayoutEffect, useRef } from 'react'
import './PagedList.css'

export interface RowsProps<Row> {
  rows: Row[]
  /** Tells rows apart where they may change places; else their position does. */
  idOf?(row: Row): string
  /** Of each run of rows, in place of cards that stand in columns on a wide screen. */
  className?: string
  children(row: Row, index: number): ReactNode
}

/** Rows are drawn and laid out in runs, so that more of them cost the same however many stand above. It fills one to four columns. */
const RUN = 60

/** The rows of any list. Those on screen are not drawn again while they and `children` stay the same. */
export function Rows<Row>({ rows, ...look }: RowsProps<Row>) {
  const starts = Array.from({ length: Math.ceil(rows.length / RUN) }, (_, run) => run * RUN)
  return (
    <>
      {starts.map(start => (
        <Run key={start} start={start} rows={rows.slice(start, start + RUN)} {...look} />
      ))}
    </>
  )
}

const Run = memo<RowsProps<unknown> & { start: number }>(
  ({ start, rows, idOf, className = 'paged-list', children }) => (
    <ul className={className}>
      {rows.map((row, place) => (
        <Item key={idOf?.(row) ?? place} row={row} index={start + place} draw={children} />
      ))}
    </ul>
  ),
  (before, after) =>
    before.children === after.children &&
    before.rows.length === after.rows.length &&
    before.rows.every((row, place) => row === after.rows[place]),
)

const Item = memo<{ row: unknown; index: number; draw: RowsProps<unknown>['children'] }>(({ row, index, draw }) => (
  <li>{draw(row, index)}</li>
))

/** Stands where rows could not be loaded. */
export const RetryButton = ({ onClick }: { onClick(): void }) => (
  <Button className="paged-list-retry" onClick={() => void onClick()}>
    加载失败，点击重试
  </Button>
)

/** A ref for a list that is scrolled back to its first row whenever `question` changes. */
export function useBackToTop(question: unknown) {
  const list = useRef<HTMLDivElement>(null)
  const shown = useRef(question)
  useLayoutEffect(() => {
    if (shown.current === question) return
    shown.current = question
    for (let box = list.current?.parentElement; box; box = box.parentElement) box.scrollTop = 0
  }, [question])
  return list
}
