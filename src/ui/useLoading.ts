import { useEffect, useRef, useState } from 'react'
import { reportFault } from '../core/servers/server'

export interface Loading {
  phase: 'loading' | 'loaded' | 'failed'
  load(): Promise<void>
}

/**
 * Does what a page begins with, and again when it is asked to. `take` gets the outcome; an older one that comes late
 * counts no more.
 */
export function useLoading<Outcome>(work: () => Promise<Outcome>, take?: (outcome: Outcome) => void): Loading {
  const [phase, setPhase] = useState<Loading['phase']>('loading')
  const newest = useRef<object>()
  function load() {
    const turn = {}
    newest.current = turn
    setPhase('loading')
    return work().then(
      outcome => {
        if (turn !== newest.current) return
        take?.(outcome)
        setPhase('loaded')
      },
      reason => {
        reportFault(reason)
        if (turn === newest.current) setPhase('failed')
      },
    )
  }
  useEffect(() => void load(), [])
  return { phase, load }
}
