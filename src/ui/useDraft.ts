import { useEffect, useState } from 'react'
import type { Entry } from '../core/storage/keyForms'

/**
 * State that outlasts a side trip and a reload. `start` makes it from what was kept, if anything was, and checks
 * that against what may have changed meanwhile.
 */
export function useDraft<Value>(entry: Entry<Value>, start: (kept?: Value) => Value) {
  // The owner is that of the first drawing: what is typed for one must not pass to the next.
  const [own] = useState(entry)
  const [value, change] = useState(() => start(own.get()))
  useEffect(() => own.set(value), [own, value])
  return [value, change] as const
}
