import { useEffect, useRef, useState } from 'react'
import { orElse, RequestFailure } from '../core/servers/server'
import { confirm, loading } from '../core/tell'

/**
 * What a page can be shown without, but not saved: the proofs that a programme demands. It is asked for as the page
 * opens. `unknownMsg` says that it did not come, above the offer to ask again.
 */
export function useNeeded<Answer extends object>(ask: () => Promise<Answer>, unknownMsg: string) {
  const [answer, show] = useState<Answer>()
  const newest = useRef<Answer>()
  const asked = useRef<Promise<void>>()

  async function load() {
    newest.current = await ask().catch(orElse(undefined))
    show(newest.current)
  }
  useEffect(() => {
    asked.current = load()
  }, [])

  /** Waits for it, and fails when the user gives up asking. */
  async function known(): Promise<Answer> {
    await loading(asked.current!, { covered: true })
    if (newest.current) return newest.current
    if (!(await confirm(unknownMsg, { ok: '重试' }))) throw new RequestFailure()
    asked.current = load()
    return known()
  }
  return { answer, known, newest: () => newest.current }
}
