import { type ComponentProps, type ReactNode, useRef } from 'react'
import { HeldList } from '../ui/lists/HeldList'
import { SearchLine } from '../ui/lists/SearchLine'
import { Page } from '../ui/Page'

/** What a row says of a partner, each with its label; the first is his name. */
export type PartnerFacts = [label: string, text: string | null | undefined][]

interface Props<Row> extends Pick<ComponentProps<typeof HeldList>, 'question' | 'loading' | 'emptyText'> {
  title: string
  actions?: ReactNode
  /** Whether it searches the rows or asks a server is the page's affair. */
  search: ComponentProps<typeof SearchLine>
  rows: Row[]
  /** Leaves the page. */
  onPick(row: Row): void
  children(row: Row, onPick: () => void): ReactNode
}

/** A page on which one supplier or member is chosen. Only the first tap counts: the page takes a moment to go. */
export function PartnerPicker<Row>({ title, actions, search, onPick, children, ...list }: Props<Row>) {
  const isPicked = useRef(false)
  function pick(row: Row) {
    if (isPicked.current) return
    isPicked.current = true
    onPick(row)
  }
  return (
    <Page title={title} actions={actions} head={<SearchLine {...search} />}>
      <HeldList {...list}>{row => children(row, () => pick(row))}</HeldList>
    </Page>
  )
}

export const PartnerRow = ({
  facts: [[nameLabel, name], ...others],
  onClick,
}: {
  facts: PartnerFacts
  onClick(): void
}) => (
  <button type="button" className="card lines" onClick={onClick}>
    <span>
      <span className="soft">{nameLabel}</span>
      <b>{name}</b>
    </span>
    {others.map(([label, text]) => (
      <span key={label} className="soft">
        {label}
        {text}
      </span>
    ))}
  </button>
)
