import { Button, SearchBar, type SearchBarRef } from 'antd-mobile'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { afterPaint } from '../../core/navigation/visit'
import './SearchLine.css'
import type { TextField } from '../forms/Field'
import { useKeys } from '../useKeys'
import { useWide } from '../useWide'
import type { Asking } from './useQuery'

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
  const { typed, setTyped, handOn } = useEcho(onChange)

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
        {...(value !== undefined && { value: typed ?? value })}
        onChange={setTyped}
        onBlur={handOn}
        onSearch={search}
      />
      <Button size="small" fill="none" color="primary" onClick={search}>
        搜索
      </Button>
      {children}
    </div>
  )
}

/** Binds a `SearchLine` to a field of a list's query: what is typed there goes with the next asking, the filter's too. */
export const searchedBy = <Query,>(list: Asking<Query>, field: TextField<Query>) => ({
  value: list.draft[field] as string,
  onChange: (typed: string) => list.choose({ [field]: typed } as Partial<Query>),
  onSearch: (text: string) => list.ask({ [field]: text } as Partial<Query>),
})

/**
 * A key is painted first and handed on then, since the page is drawn anew for it; a scanner's run of keys is handed on
 * once. A field that is left, as by the search key, does not wait for that.
 */
function useEcho(onChange: Props['onChange']) {
  const [typed, setTyped] = useState<string>()
  function handOn() {
    if (typed === undefined) return
    onChange?.(typed)
    setTyped(undefined)
  }
  useEffect(() => {
    if (typed === undefined) return
    let isNewest = true
    afterPaint().then(() => isNewest && handOn())
    return () => {
      isNewest = false
    }
  }, [typed, onChange])
  return { typed, setTyped, handOn }
}
