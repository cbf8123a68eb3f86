import { useEffect, useState } from 'react'
import { useHostCallback } from '../../core/host'
import { type Collection, createCollection } from './collection'

/** Gives a page the collection that books at `url`; the page's scans go to it. */
export function useCollection(url: string, onCaughtUp = () => {}): Collection {
  const [collection] = useState(() => createCollection(url, onCaughtUp))
  useHostCallback('getcode', code => void collection.takeCode(code))
  useEffect(() => void collection.resume(), [])
  return collection
}
