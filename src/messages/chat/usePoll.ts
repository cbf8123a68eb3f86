import { useEffect } from 'react'
import { $list, type Request, RequestFailure } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { MESSAGES_LOST } from '../failures'

const PACE = 9000

/** The chat has no push channel: it asks again and again while it is shown. A failure is told once, until it is over. */
export function usePoll<Row>(request: Request, take: (rows: Row[]) => void) {
  useEffect(() => {
    let isFailing = false
    async function poll() {
      try {
        take(await $list<Row>({ ...request, showMsg: false }))
        isFailing = false
      } catch (failure) {
        if (!(failure instanceof RequestFailure)) throw failure
        if (!isFailing) toast(failure.answer?.msg || MESSAGES_LOST)
        isFailing = true
      }
    }
    const timer = setInterval(poll, PACE)
    return () => clearInterval(timer)
  }, [])
}
