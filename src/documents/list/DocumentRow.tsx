import type { ReactNode } from 'react'
import { type Amount, decimal, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { destroys, RowButton } from '../../ui/buttons'
import type { Action } from '../../ui/choices/ActionButtons'
import type { Table } from '../../ui/lists/Rows'
import { CANCELLED, type DocumentHead } from '../records'
import { Stamp } from '../Stamp'
import './DocumentRow.css'

export type ListedDocument = DocumentHead & { goodsNameList?: string | null; orderState?: number | null }

interface Figure<Row> {
  label: string
  figure(row: Row): Amount
}

/** How a kind of document stands in its list: as a card on a phone, in a table at a counter. */
export interface DocumentRows<Row> {
  partner: { label: string; of(row: Row): string | null | undefined }
  /** Where the server has no `createTimeStr`. */
  time?(row: Row): string | null | undefined
  /** What changed hands; none where prices are hidden. */
  amount?: Figure<Row>
  /** What the whole comes to, where that may be more than the `amount`. */
  total?: Figure<Row>
  /** Stands with its goods, where partner and time don't tell it from others. */
  number?: { label: string; of(row: Row): string | null | undefined }
  /** Stands in place of its goods, where the server names none. */
  subject?: { label: string; of(row: Row): string | null | undefined }
  /** One thing more that is worth a glance. */
  note?: { label: string; of(row: Row): ReactNode } | Figure<Row>
  /** What has become of it, where it has states of its own. */
  state?(row: Row): ReactNode
  onOpen(row: Row): void
  actions?(row: Row): Action[]
}

const itsGoods = { label: '商品', of: (row: ListedDocument) => row.goodsNameList }

const itsTime = (row: ListedDocument) => row.createTimeStr

const itsState = ({ orderState }: ListedDocument) => <Stamp orderState={orderState} />

/** The next step stands first, and what takes a document back last, whatever the list names first. */
const Actions = ({ actions = [] }: { actions?: Action[] }) => (
  <span className={actions.length > 2 ? 'document-actions many' : 'document-actions'}>
    {[false, true].flatMap(isLast =>
      actions
        .filter(({ text }) => destroys(text) === isLast)
        .map(({ text, run }) => <RowButton key={text} text={text} onClick={run} />),
    )}
  </span>
)

export function DocumentCard<Row extends ListedDocument>({ row, rows }: { row: Row; rows: DocumentRows<Row> }) {
  const { amount, total, note, number } = rows
  // A document that was paid in full has one figure.
  const isSplit = total && amount && !decimal(total.figure(row)).eq(decimal(amount.figure(row)))
  const noted = note && ('of' in note ? note.of(row) : `${note.label} ${toThousands(note.figure(row))}`)
  return (
    <div
      className={`card lines opens document-card ${row.orderState === CANCELLED ? 'cancelled' : ''}`}
      onClick={() => rows.onOpen(row)}
    >
      <div className="ends">
        {/* A transfer names two branches. */}
        <b className="two-lines">{rows.partner.of(row)}</b>
        {amount && (
          <span className="soft">
            {amount.label}：<span className="price">{toThousands(amount.figure(row))}</span> 元
          </span>
        )}
      </div>
      <div className="ends soft">
        <span className="clip">{(rows.subject ?? itsGoods).of(row)}</span>
        <span>
          {(rows.state ?? itsState)(row)} {noted}
        </span>
      </div>
      {number && <div className="soft number">{number.of(row)}</div>}
      {isSplit && (
        <div className="soft">
          {total.label}：{toThousands(total.figure(row))} 元
        </div>
      )}
      <div className="document-card-foot">
        <span className="soft number">{(rows.time ?? itsTime)(row)}</span>
        <Actions actions={rows.actions?.(row)} />
      </div>
    </div>
  )
}

const figureColumn = <Row,>({ label, figure }: Figure<Row>) => ({
  title: `${label}（元）`,
  isFigure: true,
  cell: (row: Row) => toThousands(figure(row)),
})

export const documentTable = <Row extends ListedDocument>({
  partner,
  time = itsTime,
  state = itsState,
  number,
  subject = itsGoods,
  amount,
  total,
  note,
  onOpen,
  actions,
}: DocumentRows<Row>): Table<Row> => ({
  onOpen,
  columns: [
    { title: '时间', cell: time },
    {
      title: partner.label,
      cell: row => (
        <>
          {partner.of(row)} {state(row)}
        </>
      ),
    },
    number
      ? {
          title: `${number.label} / ${subject.label}`,
          takesRest: true,
          cell: row => words`${number.of(row)} ${subject.of(row)}`,
        }
      : { title: subject.label, takesRest: true, cell: subject.of },
    ...(note ? ['of' in note ? { title: note.label, cell: note.of } : figureColumn(note)] : []),
    ...(total ? [figureColumn(total)] : []),
    ...(amount ? [figureColumn(amount)] : []),
    ...(actions ? [{ title: '操作', isFigure: true, cell: (row: Row) => <Actions actions={actions(row)} /> }] : []),
  ],
})
