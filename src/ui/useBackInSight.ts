import { useEffect, useRef } from 'react'

/** Looks again when the user comes back to the page from another app, or wakes the device. */
export function useBackInSight(look: () => unknown) {
  const newest = useRef(look)
  newest.current = look
  useEffect(() => {
    const onChange = () => document.visibilityState === 'visible' && newest.current()
    document.addEventListener('visibilitychange', onChange)
    return () => document.removeEventListener('visibilitychange', onChange)
  }, [])
}
