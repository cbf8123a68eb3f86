import { useEffect, useRef, useState } from 'react'
import { isLost, RequestFailure, reportFault } from '../core/servers/server'
import { confirm, loading, toast } from '../core/tell'

/**
 * What a page can be shown without, but not saved: the proofs that a programme demands. It is asked for as the page
 * opens. `unknownMsg` says that it did not come, above the offer to ask again. Where a refusal is an answer too, `ask`
 * gives what then holds.
 */
export function useNeeded<Answer extends object>(ask: () => Promise<Answer>, unknownMsg: string) {
  const [answer, show] = useState<Answer>()
  const newest = useRef<Answer>()
  const asked = useRef<Promise<Answer>>()

  function load() {
    asked.current = ask()
    asked.current.then(told => {
      newest.current = told
      show(told)
    }, reportFault)
  }
  useEffect(load, [])

  /** Waits for it, and fails when the server has refused it, or the user gives up asking. */
  async function known(): Promise<Answer> {
    try {
      return await loading(asked.current!, { covered: true })
    } catch (failure) {
      if (!isLost(failure)) {
        // The server may think otherwise by the next tap.
        load()
        toast((failure as RequestFailure).answer?.msg || unknownMsg)
        throw failure
      }
    }
    if (!(await confirm(unknownMsg, { ok: '重试' }))) throw new RequestFailure()
    load()
    return known()
  }
  return { answer, known, newest: () => newest.current }
}
