import { FilterOutline } from 'antd-mobile-icons'
import type { ReactNode } from 'react'
import { DropPanel } from './DropPanel'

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

/** The frame of `FilterBar` and `PeriodBar`: a line above a list, and the panel that it opens. */
export const FilterPanel = ({ found, inForce, ...panel }: Props) => (
  <div className="filter-bar">
    <div className="filter-summary">
      {found}
      {inForce.map((text, place) => (
        <span key={place} className="filter-in-force clip" onClick={panel.onOpen}>
          {text}
        </span>
      ))}
    </div>
    <DropPanel name="筛选" icon={<FilterOutline />} color={inForce.length > 0 ? 'primary' : 'default'} {...panel} />
  </div>
)
