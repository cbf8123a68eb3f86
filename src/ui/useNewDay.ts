import { useEffect, useRef } from 'react'
import { dateText, now } from '../core/values/time'

/** For what is reckoned from today: the page was left open, and is looked at again on another day than the one `before`. */
export function useNewDay(begin: (today: string, before: string) => void) {
  const newest = useRef(begin)
  newest.current = begin
  useEffect(() => {
    let day = dateText(now())
    function look() {
      const [today, before] = [dateText(now()), day]
      if (document.visibilityState !== 'visible' || today === before) return
      day = today
      newest.current(today, before)
    }
    document.addEventListener('visibilitychange', look)
    return () => document.removeEventListener('visibilitychange', look)
  }, [])
}
