import { Button, SearchBar } from 'antd-mobile'
import type { ReactNode } from 'react'
import './SearchLine.css'

interface Props {
  placeholder: string
  value: string
  onChange(typed: string): void
  /** The keyboard's search key and the button beside the field. */
  onSearch(): void
  /** Further controls at the right: a scanner, a filter. */
  children?: ReactNode
}

/** The line above a list in which its rows are searched. */
export const SearchLine = ({ placeholder, value, onChange, onSearch, children }: Props) => (
  <div className="search-line">
    <SearchBar placeholder={placeholder} value={value} onChange={onChange} onSearch={onSearch} />
    <Button size="small" color="primary" onClick={onSearch}>
      搜索
    </Button>
    {children}
  </div>
)
