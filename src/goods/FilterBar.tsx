import { Button } from 'antd-mobile'
import { FilterOutline } from 'antd-mobile-icons'
import type { ReactNode } from 'react'
import './FilterBar.css'

/** The line between a list's search and its rows: what was found, and the way to the filters. */
export const FilterBar = ({ children, onFilter }: { children: ReactNode; onFilter(): void }) => (
  <div className="filter-bar">
    {children}
    <Button fill="none" onClick={onFilter}>
      <FilterOutline /> 筛选
    </Button>
  </div>
)
