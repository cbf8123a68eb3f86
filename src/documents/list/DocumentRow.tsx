import type { ReactNode } from 'react'
import { type Amount, toThousands } from '../../core/values/money'
import { RowButton } from '../../ui/buttons'
import type { Action } from '../../ui/choices/ActionButtons'
import type { Table } from '../../ui/lists/Rows'
import { CANCELLED, type DocumentHead } from '../records'
import { Stamp } from '../Stamp'
import './DocumentRow.css'

export type ListedDocument = DocumentHead & { goodsNameList?: string | null; orderState?: number | null }

/** How a kind of document stands in its list: as a card on a phone, in a table at a counter. */
export interface DocumentRows<Row> {
  partner: { label: string; of(row: Row): string | null | undefined }
  /** Where the server has no `createTimeStr`. */
  time?(row: Row): string | null | undefined
  /** None where prices are hidden. */
  amount?: { label: string; of(row: Row): Amount }
  /** Stands in place of its goods, where the server names none. */
  subject?: { label: string; of(row: Row): string | null | undefined }
  /** One thing more that is worth a glance. */
  note?: { label: string; of(row: Row): ReactNode }
  onOpen(row: Row): void
  actions?(row: Row): Action[]
}

const itsGoods = { label: '商品', of: (row: ListedDocument) => row.goodsNameList }

const itsTime = (row: ListedDocument) => row.createTimeStr

const Actions = ({ actions = [] }: { actions?: Action[] }) => (
  <span className={actions.length > 2 ? 'document-actions many' : 'document-actions'}>
    {actions.map(({ text, run }) => (
      <RowButton key={text} text={text} onClick={run} />
    ))}
  </span>
)

interface CardProps<Row> {
  row: Row
  rows: DocumentRows<Row>
  /** Stands in place of its buttons, where they lie behind the card. */
  more?: ReactNode
}

export const DocumentCard = <Row extends ListedDocument>({ row, rows, more }: CardProps<Row>) => (
  <div
    className={`card document-card ${row.orderState === CANCELLED ? 'cancelled' : ''}`}
    onClick={() => rows.onOpen(row)}
  >
    <div>
      <b className="clip">{rows.partner.of(row)}</b>
      {rows.amount && (
        <span className="soft">
          {rows.amount.label}：<span className="price">{toThousands(rows.amount.of(row))}</span> 元
        </span>
      )}
    </div>
    <div className="soft">
      <span className="clip">{(rows.subject ?? itsGoods).of(row)}</span>
      <span>
        <Stamp orderState={row.orderState} /> {rows.note?.of(row)}
      </span>
    </div>
    <div className="document-card-foot">
      <span className="soft number">{(rows.time ?? itsTime)(row)}</span>
      {more ?? <Actions actions={rows.actions?.(row)} />}
    </div>
  </div>
)

export const documentTable = <Row extends ListedDocument>({
  partner,
  time = itsTime,
  subject = itsGoods,
  amount,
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
          {partner.of(row)} <Stamp orderState={row.orderState} />
        </>
      ),
    },
    {
      title: subject.label,
      share: 1.5,
      cell: row => (
        <div className="clip" title={subject.of(row) ?? ''}>
          {subject.of(row)}
        </div>
      ),
    },
    ...(note ? [{ title: note.label, cell: note.of }] : []),
    ...(amount
      ? [
          {
            title: `${amount.label}（元）`,
            isFigure: true,
            share: 0.7,
            cell: (row: Row) => toThousands(amount.of(row)),
          },
        ]
      : []),
    ...(actions
      ? [{ title: '操作', isFigure: true, share: 1.1, cell: (row: Row) => <Actions actions={actions(row)} /> }]
      : []),
  ],
})
