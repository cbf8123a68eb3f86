import { RightOutline } from 'antd-mobile-icons'
import type { ReactNode } from 'react'
import './Entries.css'

interface LineProps {
  /** Without it the line leads nowhere. */
  onClick?(): unknown
  sign?: ReactNode
  hint?: ReactNode
  extra?: ReactNode
  children: ReactNode
}

/** A line of a card with `entries`. */
export function EntryLine({ onClick, sign, hint, extra, children }: LineProps) {
  const parts = (
    <>
      {sign}
      <span className="entry-words">
        {children}
        {hint && <small>{hint}</small>}
      </span>
      <span className="soft">{extra}</span>
    </>
  )
  if (!onClick) return <div className="entry">{parts}</div>
  return (
    <button type="button" className="entry" onClick={() => void onClick()}>
      {parts}
      <RightOutline />
    </button>
  )
}

export type Entry = [label: string, onClick: () => unknown, extra?: ReactNode]

/** Ways on, as one card. `false` is no entry, and without any there is no card. */
export function Entries({ entries }: { entries: (Entry | false)[] }) {
  const shown = entries.filter((entry): entry is Entry => entry !== false)
  if (shown.length === 0) return null
  return (
    <div className="card entries">
      {shown.map(([label, onClick, extra]) => (
        <EntryLine key={label} onClick={onClick} extra={extra}>
          {label}
        </EntryLine>
      ))}
    </div>
  )
}
