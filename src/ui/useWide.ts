import { useSyncExternalStore } from 'react'

const wide = window.matchMedia('(min-width: 900px)')

const watch = (watcher: () => void) => {
  wide.addEventListener('change', watcher)
  return () => wide.removeEventListener('change', watcher)
}

/** A counter terminal, or anything else with room for two columns. */
export const useWide = () => useSyncExternalStore(watch, () => wide.matches)
