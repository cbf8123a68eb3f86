import { useEffect, useState } from 'react'
import { reportFault } from '../core/servers/server'

export interface Loading {
  phase: 'loading' | 'loaded' | 'failed'
  load(): Promise<void>
}

/** Does what a page begins with, and again when it is asked to after a failure. */
export function useLoading(work: () => Promise<unknown>): Loading {
  const [phase, setPhase] = useState<Loading['phase']>('loading')
  function load() {
    setPhase('loading')
    return work().then(
      () => setPhase('loaded'),
      reason => {
        reportFault(reason)
        setPhase('failed')
      },
    )
  }
  useEffect(() => void load(), [])
  return { phase, load }
}
