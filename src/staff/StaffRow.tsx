import { Button } from 'antd-mobile'
import type { ReactNode } from 'react'
import { destroys } from '../ui/buttons'
import './StaffRow.css'

interface Props {
  title: ReactNode
  hint: string
  onOpen(): void
  /** What each button does, by its label. */
  actions: Record<string, () => unknown>
}

/** A clerk or a role in its list: a tap opens it, and its buttons stand below. */
export const StaffRow = ({ title, hint, onOpen, actions }: Props) => (
  <div className="card staff-row">
    <button type="button" className="staff-row-head" onClick={onOpen}>
      <strong className="clip">{title}</strong>
      <span className="soft">{hint}</span>
    </button>
    <div className="staff-row-actions">
      {Object.entries(actions).map(([label, act]) => (
        <Button
          key={label}
          size="small"
          fill="none"
          color={destroys(label) ? 'danger' : 'primary'}
          onClick={() => void act()}
        >
          {label}
        </Button>
      ))}
    </div>
  </div>
)
