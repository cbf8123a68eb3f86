import { Button } from 'antd-mobile'
import { FilterOutline } from 'antd-mobile-icons'
import type { ReactNode } from 'react'
import { Panel } from '../../core/Panel'
import { useEscape } from '../useKeys'
import './FilterPanel.css'

interface Props {
  /** Stands first in the bar: what was found. */
  found: ReactNode
  /** What narrows the list. */
  inForce: string[]
  isOpen: boolean
  onOpen(): void
  onClose(): void
  children: ReactNode
}

/**
 * The frame of `FilterBar` and `PeriodBar`: a line above a list, and the panel that it opens. A closed panel would
 * cost every list some of the time from the tap to its paint.
 */
export function FilterPanel({ found, inForce, isOpen, onOpen, onClose, children }: Props) {
  useEscape(onClose, isOpen)
  return (
    <div className="filter-bar">
      <div className="filter-summary">
        {found}
        {inForce.map((text, place) => (
          <span key={place} className="filter-in-force clip" onClick={onOpen}>
            {text}
          </span>
        ))}
      </div>
      <Button fill="none" color={inForce.length > 0 ? 'primary' : 'default'} onClick={onOpen}>
        <FilterOutline /> 筛选
      </Button>
      {isOpen && (
        <Panel name="筛选" at="head" className="filter-panel" onLeave={onClose}>
          {children}
        </Panel>
      )}
    </div>
  )
}
