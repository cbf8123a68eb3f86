/** What the lists of accounts, incomes and score are put together from. */
import type { ReactNode } from 'react'
import './MoneyLines.css'

/** The sums above a list, side by side. One that is not known yet is a dash. */
export const Sums = ({ sums }: { sums: [label: string, figure: ReactNode][] }) => (
  <dl className="money-sums">
    {sums.map(([label, figure]) => (
      <div key={label}>
        <dt className="soft">{label}</dt>
        <dd className="number">{figure ?? '--'}</dd>
      </div>
    ))}
  </dl>
)

interface Props {
  name: ReactNode
  figure: ReactNode
  /** Below the name, and below the figure. */
  note?: ReactNode
  aside?: ReactNode
  onOpen?(): void
  /** Further lines: elements for the left and the right in turn. */
  children?: ReactNode
}

/** A row on a phone: what it is at the left, how much at the right. */
export const MoneyLine = ({ name, figure, note, aside, onOpen, children }: Props) => (
  <div className={onOpen ? 'card ends opens' : 'card ends'} onClick={onOpen}>
    <b>{name}</b>
    <span className="number">{figure}</span>
    {note !== undefined && <span className="soft number">{note}</span>}
    {aside !== undefined && <span className="soft">{aside}</span>}
    {children}
  </div>
)
