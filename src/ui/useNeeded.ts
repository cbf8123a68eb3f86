import { useEffect, useRef, useState } from 'react'
import { GivenUp, Lost, type RequestFailure, reportFault } from '../core/servers/server'
import { confirm, loading, toast } from '../core/tell'

/**
 * What a page can be shown without, but not saved: the proofs that a programme demands. It is asked for as the page
 * opens. `unknownMsg` says that it did not come, above the offer to ask again. A server that refuses it gives an answer
 * too: then `refused` holds, or without that the save ends.
 */
export function useNeeded<Answer extends object>(ask: () => Promise<Answer>, unknownMsg: string, refused?: Answer) {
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

  /** Waits for it, and fails when the user gives up asking. A refusal may be one of the moment, and is asked about twice. */
  async function known(wasRefused = false): Promise<Answer> {
    try {
      return await loading(asked.current!, { covered: true })
    } catch (failure) {
      const isRefused = !(failure instanceof Lost)
      if (isRefused && wasRefused) {
        if (refused) return refused
        toast((failure as RequestFailure).answer?.msg || unknownMsg)
        throw failure
      }
      if (!isRefused && !(await confirm(unknownMsg, { ok: '重试' }))) throw new GivenUp()
      load()
      return known(isRefused)
    }
  }
  return { answer, known: () => known(), newest: () => newest.current }
}
