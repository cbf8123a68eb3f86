import { Button, SearchBar, type SearchBarRef } from 'antd-mobile'
import { type ReactNode, useRef } from 'react'
import './SearchLine.css'
import { useKeys } from './useKeys'
import { useWide } from './useWide'

interface Props {
  placeholder: string
  /** For a page that needs the text before it is searched for, or changes it. */
  value?: string
  onChange?(typed: string): void
  /** The keyboard's search key and the button beside the field; they also put the keyboard away. A list that is searched at each key needs no more. */
  onSearch?(text: string): void
  /** Further controls at the right: a scanner, a filter. */
  children?: ReactNode
}

/**
 * The line above a list in which its rows are searched. It takes whatever a keyboard types outside of fields,
 * or a scanner that works as one; what stood there before goes.
 */
export function SearchLine({ placeholder, value, onChange, onSearch, children }: Props) {
  const field = useRef<SearchBarRef>(null)
  const isWide = useWide()

  function takeText() {
    field.current?.focus()
    field.current?.nativeElement?.select()
  }
  useKeys(({ key, target, ctrlKey, altKey, metaKey }) => {
    const isText = key.length === 1 && key !== ' ' && !ctrlKey && !altKey && !metaKey
    if (isText && !(target as Element).matches('input, textarea, select')) takeText()
  })

  function search() {
    if (isWide) takeText()
    else field.current?.blur()
    onSearch?.(field.current?.nativeElement?.value ?? '')
  }
  return (
    <div className="search-line">
      <SearchBar
        ref={field}
        autoFocus={isWide}
        placeholder={placeholder}
        {...(value !== undefined && { value })}
        onChange={onChange}
        onSearch={search}
      />
      <Button size="small" fill="none" color="primary" onClick={search}>
        搜索
      </Button>
      {children}
    </div>
  )
}
