import { useSyncExternalStore } from 'react'
import { busyState, busyText, watchBusy } from '../core/tell'
import './BusyIndicator.css'

/** The sign that the shop is waiting for a server, over everything else. */
export function BusyIndicator() {
  const state = useSyncExternalStore(watchBusy, busyState)
  const text = useSyncExternalStore(watchBusy, busyText)
  if (state === 'idle') return null
  return (
    <div className={`busy ${state}`} role="status" aria-label="加载中">
      {text && <p className="card">{text}</p>}
    </div>
  )
}
