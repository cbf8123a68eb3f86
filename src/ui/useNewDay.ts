import { useEffect, useRef } from 'react'
import { dateText, now } from '../core/values/time'

/**
 * For what is true of one day: the page was left open until the next. A device that slept tells as it is looked at again,
 * a counter that never does at midnight.
 */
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
    const timer = setInterval(look, 60_000)
    document.addEventListener('visibilitychange', look)
    return () => {
      clearInterval(timer)
      document.removeEventListener('visibilitychange', look)
    }
  }, [])
}
