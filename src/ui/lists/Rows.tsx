import { Button } from 'antd-mobile'
import { memo, type ReactNode, useLayoutEffect, useRef } from 'react'
import { useWide } from '../useWide'
import './PagedList.css'

/** How a wide screen shows rows whose figures are compared. */
export interface Table<Row> {
  columns: {
    title: string
    cell(row: Row, index: number): ReactNode
    isFigure?: boolean
    /** For a long text: it has the width that the others leave, and is cut where that is too little. */
    takesRest?: boolean
  }[]
  onOpen?(row: Row): void
}

export interface RowsProps<Row> {
  rows: Row[]
  /** Tells rows apart where they may change places; else their position does. */
  idOf?(row: Row): string
  /** Of each run of rows, in place of cards that stand in columns on a wide screen. */
  className?: string
  table?: Table<Row>
  children(row: Row, index: number): ReactNode
}

/** Rows are drawn and laid out in runs, so that more of them cost the same however many stand above. It fills one to four columns. */
const RUN = 60

/** The rows of any list. Those on screen are not drawn again while they and `children` stay the same. */
export function Rows<Row>({ rows, table, ...look }: RowsProps<Row>) {
  const shownTable = useWide() ? table : undefined
  const runs = Array.from({ length: Math.ceil(rows.length / RUN) }, (_, run) => (
    <Run key={run} start={run * RUN} rows={rows.slice(run * RUN, (run + 1) * RUN)} table={shownTable} {...look} />
  ))
  if (!shownTable || rows.length === 0) return <>{runs}</>
  return (
    <table className="list-table">
      <thead>
        <tr>
          {shownTable.columns.map(({ title, ...look }) =>
            title ? (
              <th key={title} className={classOf(look)}>
                {title}
              </th>
            ) : (
              <td key={title} />
            ),
          )}
        </tr>
      </thead>
      {runs}
    </table>
  )
}

const Run = memo<RowsProps<unknown> & { start: number }>(
  ({ start, rows, idOf, className = 'paged-list', table, children }) => {
    const items = rows.map((row, place) => (
      <Item key={idOf?.(row) ?? place} row={row} index={start + place} table={table} draw={children} />
    ))
    return table ? <tbody>{items}</tbody> : <ul className={className}>{items}</ul>
  },
  (before, after) =>
    before.children === after.children &&
    before.table === after.table &&
    before.rows.length === after.rows.length &&
    before.rows.every((row, place) => row === after.rows[place]),
)

const Item = memo<{ row: unknown; index: number; table?: Table<unknown>; draw: RowsProps<unknown>['children'] }>(
  ({ row, index, table, draw }) =>
    table ? (
      <tr className={table.onOpen && 'opens'} onClick={() => table.onOpen?.(row)}>
        {table.columns.map(({ title, cell, ...look }) => (
          <Cell key={title} className={classOf(look)} content={cell(row, index)} />
        ))}
      </tr>
    ) : (
      <li>{draw(row, index)}</li>
    ),
)

const classOf = ({ isFigure, takesRest }: Pick<Table<unknown>['columns'][number], 'isFigure' | 'takesRest'>) =>
  isFigure ? 'figure' : takesRest ? 'rest' : undefined

/** A time, a number or a word does not break. What was cut can be read by pointing at it. */
function Cell({ className, content }: { className?: string; content: ReactNode }) {
  const text = typeof content === 'string' ? content : ''
  return (
    <td
      className={className ?? (/^([\d\s:.-]+|.{1,8})$/.test(text) ? 'number' : undefined)}
      title={className === 'rest' ? text : undefined}
    >
      {content}
    </td>
  )
}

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
