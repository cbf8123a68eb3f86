import { useEffect, useState } from 'react'
import { useHostCallback } from '../../core/host/host'
import { type Collector, createCollector } from './collector'
import type { BookingUrl } from './records'

/** Gives a page the collection that books at `url`; the page's scans go to it. */
export function useCollection(url: BookingUrl, onCaughtUp = () => {}): Collector {
  const [collector] = useState(() => createCollector(url, onCaughtUp))
  useHostCallback('getcode', collector.takeCode)
  useEffect(() => void collector.resume(), [])
  return collector
}
