import { useEffect, useRef } from 'react'
import { dateText, now } from '../core/values/time'

/** For what is named by the day, as "今日" and "本月" are: the page was left open and is looked at again on another day. */
export function useNewDay(begin: () => void) {
  const newest = useRef(begin)
  newest.current = begin
  useEffect(() => {
    let day = dateText(now())
    function look() {
      if (document.visibilityState !== 'visible' || day === dateText(now())) return
      day = dateText(now())
      newest.current()
    }
    document.addEventListener('visibilitychange', look)
    return () => document.removeEventListener('visibilitychange', look)
  }, [])
}
