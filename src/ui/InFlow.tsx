import { type ReactNode, useEffect, useLayoutEffect, useState } from 'react'
import { back, getUrlParam, keepArguments } from '../core/navigation/address'
import type { Flow } from '../core/storage/flow'

/** The page on screen was opened in a run of this flow that has ended since. */
export const hasEnded = (flow: Flow) => ![null, flow.run()].includes(getUrlParam('run'))

/**
 * Around a page in the middle of a flow. The page notes in its address which run it was opened in, and the way back
 * passes over it once that run has ended.
 */
export function InFlow({ flow, children }: { flow: Flow; children: ReactNode }) {
  const [isOwn] = useState(() => !hasEnded(flow))
  // Before the effects of the page, which may leave it.
  useLayoutEffect(() => {
    if (isOwn) keepArguments({ run: flow.run() })
  }, [])
  useEffect(() => {
    if (!isOwn) back()
  }, [])
  return isOwn ? children : null
}
