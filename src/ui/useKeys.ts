import { useEffect, useRef } from 'react'
import { hearKeys, layOver } from '../core/input/keyboard'

/** Hears the keyboard, unless something newer lies on top. */
export function useKeys(listener: (event: KeyboardEvent) => void) {
  const latest = useRef(listener)
  latest.current = listener
  useEffect(() => hearKeys(event => latest.current(event)), [])
}

/** For whatever lies over the page: the escape key and the device's back key close it. */
export function useEscape(close: () => void, isOpen = true) {
  const latest = useRef(close)
  latest.current = close
  useEffect(() => (isOpen ? layOver(() => latest.current()) : undefined), [isOpen])
}
