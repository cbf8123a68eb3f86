import { useEffect, useRef } from 'react'
import { hearKeys } from '../core/keyboard'

/** Hears the keyboard while `isOn`, unless something newer lies on top. */
export function useKeys(listener: (event: KeyboardEvent) => void, isOn = true) {
  const latest = useRef(listener)
  latest.current = listener
  useEffect(() => (isOn ? hearKeys(event => latest.current(event)) : undefined), [isOn])
}

/** The escape key closes what is open. */
export const useEscape = (close: () => void, isOpen = true) =>
  useKeys(event => event.key === 'Escape' && close(), isOpen)
