import type { ReactNode } from 'react'
import { RowButton } from '../ui/buttons'

interface Props {
  title: ReactNode
  hint: string
  onOpen(): void
  /** What each button does, by its label. */
  actions: Record<string, () => unknown>
}

/** A clerk or a role in its list: a tap opens it, and its buttons stand below. */
export const StaffRow = ({ title, hint, onOpen, actions }: Props) => (
  <div className="card lines">
    <button type="button" className="lines" onClick={onOpen}>
      <strong className="clip">{title}</strong>
      <span className="soft">{hint}</span>
    </button>
    <div className="row-buttons">
      {Object.entries(actions).map(([label, act]) => (
        <RowButton key={label} text={label} onClick={act} />
      ))}
    </div>
  </div>
)
