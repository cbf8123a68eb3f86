import { useEffect, useState } from 'react'
import { reportFault } from '../core/server'

/** Does what a page begins with, and again when it is asked to after a failure. */
export function useLoading(work: () => Promise<unknown>) {
  const [phase, setPhase] = useState<'loading' | 'loaded' | 'failed'>('loading')
  function load() {
    setPhase('loading')
    work().then(
      () => setPhase('loaded'),
      reason => {
        reportFault(reason)
        setPhase('failed')
      },
    )
  }
  useEffect(load, [])
  return { phase, load }
}
