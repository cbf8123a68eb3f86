import { Button } from 'antd-mobile'
import { SearchOutline } from 'antd-mobile-icons'
import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { flushSync } from 'react-dom'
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
  /** What that button is called. */
  button?: string
  /** Further controls at the right: a scanner, a filter. */
  children?: ReactNode
}

/**
 * The line above a list in which its rows are searched. It takes whatever a keyboard types outside of fields; what stood
 * there before goes.
 */
export function SearchLine({ placeholder, value, onChange, onSearch, button = '搜索', children }: Props) {
  const isWide = useWide()
  const { field, hasTyped, handOn } = useHandingOn(value, onChange)

  function takeText() {
    field.current?.focus()
    field.current?.select()
  }
  useKeys(({ key, target, ctrlKey, altKey, metaKey }) => {
    const isText = key.length === 1 && key !== ' ' && !ctrlKey && !altKey && !metaKey
    if (isText && !(target as Element).matches('input, textarea, select')) takeText()
  })

  function search() {
    handOn()
    if (isWide) takeText()
    else field.current?.blur()
    onSearch?.(field.current?.value ?? '')
  }
  return (
    <div className="search-line">
      <div className="search-field">
        <SearchOutline />
        <input
          ref={field}
          type="search"
          enterKeyHint="search"
          autoFocus={isWide}
          placeholder={placeholder}
          onInput={hasTyped}
          onBlur={handOn}
          onKeyDown={event => event.key === 'Enter' && !event.nativeEvent.isComposing && search()}
        />
      </div>
      <Button size="small" fill="none" color="primary" onClick={search}>
        {button}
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
 * The browser paints a key by itself, and the page is told of it right after, since a long list takes a moment to be
 * drawn anew for it. A field that is left, as by the search key, does not wait for that.
 */
function useHandingOn(value: Props['value'], onChange: Props['onChange']) {
  const field = useRef<HTMLInputElement>(null)
  const isWaiting = useRef(false)
  const latest = useRef(onChange)
  latest.current = onChange

  // What the page itself has changed, such as by a reset.
  useLayoutEffect(() => {
    const input = field.current!
    if (value !== undefined && !isWaiting.current && input.value !== value) input.value = value
  })

  function handOn() {
    if (!isWaiting.current) return
    isWaiting.current = false
    // At once: a search may empty the field again, which shows only if the page has drawn the text.
    flushSync(() => latest.current?.(field.current?.value ?? ''))
  }
  async function hasTyped() {
    isWaiting.current = true
    const typed = field.current?.value
    await afterPaint()
    if (field.current?.value === typed) handOn()
  }
  return { field, hasTyped, handOn }
}
