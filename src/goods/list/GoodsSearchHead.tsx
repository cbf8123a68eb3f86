import { Button } from 'antd-mobile'
import { FilterOutline } from 'antd-mobile-icons'
import type { ReactNode } from 'react'
import { SearchLine } from '../../ui/SearchLine'
import { ScanButton } from '../scan/ScanButton'
import './GoodsSearchHead.css'

interface Props {
  text: string
  onChange(text: string): void
  /** Gets the text of a scan too, which then stands in the field. */
  onSearch(text: string): void
  onScan?(text: string): void
  onFilter(): void
  /** Stands beside the button of the filter: what was found. */
  children: ReactNode
}

/** The head of the pages that search goods by text, by scan and by a filter panel. */
export const GoodsSearchHead = ({ text, onChange, onSearch, onScan = onSearch, onFilter, children }: Props) => (
  <div className="search-head">
    <SearchLine placeholder="输入货品名称/条形码查找" value={text} onChange={onChange} onSearch={() => onSearch(text)}>
      <ScanButton
        onScan={scanned => {
          onChange(scanned)
          onScan(scanned)
        }}
      />
    </SearchLine>
    <div className="filter-bar">
      {children}
      <Button fill="none" onClick={onFilter}>
        <FilterOutline /> 筛选
      </Button>
    </div>
  </div>
)
