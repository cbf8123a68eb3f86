import { useEffect, useRef } from 'react'
import { $list, type Request, RequestFailure } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { MESSAGES_LOST } from '../failures'

const PACE = 9000

/**
 * The chat has no push channel: it asks again and again while it is shown. A failure is told once, until it is over;
 * then `catchUp` brings what the lost answers held, since the server tells of a new message but once.
 */
export function usePoll<Row>(request: Request, take: (rows: Row[]) => void, catchUp?: () => Promise<unknown>) {
  const latest = useRef(catchUp)
  latest.current = catchUp
  useEffect(() => {
    let isFailing = false
    async function poll() {
      try {
        take(await $list<Row>({ ...request, showMsg: false }))
        if (isFailing) await latest.current?.()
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
