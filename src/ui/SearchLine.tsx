import { Button, SearchBar, type SearchBarRef } from 'antd-mobile'
import { type ReactNode, useRef } from 'react'
import './SearchLine.css'

interface Props {
  placeholder: string
  value: string
  onChange(typed: string): void
  /** The keyboard's search key and the button beside the field; they also put the keyboard away. A list that is searched at each key needs no more. */
  onSearch?(): void
  /** Further controls at the right: a scanner, a filter. */
  children?: ReactNode
}

/** The line above a list in which its rows are searched. */
export function SearchLine({ placeholder, value, onChange, onSearch, children }: Props) {
  const field = useRef<SearchBarRef>(null)
  const search = () => {
    field.current?.blur()
    onSearch?.()
  }
  return (
    <div className="search-line">
      <SearchBar ref={field} placeholder={placeholder} value={value} onChange={onChange} onSearch={search} />
      <Button size="small" color="primary" onClick={search}>
        搜索
      </Button>
      {children}
    </div>
  )
}
