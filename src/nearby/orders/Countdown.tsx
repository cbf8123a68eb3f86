import { useEffect, useState } from 'react'
import { Format, now } from '../../core/values/time'

/** Minutes and seconds until a moment of shop time. It reads the clock, since timers rest while the app is away. */
export function Countdown({ until, onFinish }: { until: Date; onFinish?(): void }) {
  const [present, setPresent] = useState(now)
  const left = Math.max(until.getTime() - present.getTime(), 0)
  const isOver = left === 0
  useEffect(() => {
    if (isOver) return void onFinish?.()
    const timer = setInterval(() => setPresent(now()), 1000)
    return () => clearInterval(timer)
  }, [isOver])
  return (
    <span className="number" role="timer">
      {Format(new Date(left + 999), 'mm:ss')}
    </span>
  )
}
