import { useEffect, useRef } from 'react'
import { leaveBy } from '../core/navigation/address'
import { useSubmit } from './submit'

/**
 * For a page that asks, or saves, as it is left. What this answers goes to `Page` as `onBack`, for the arrow and a
 * swipe; the device's back key does the same, but where it only leads to an earlier step, which keeps everything.
 */
export function useWayBack(leave: () => unknown, takesBackKey = true) {
  const { submit } = useSubmit()
  const goBack = () => submit(async () => leave())
  const latest = useRef(goBack)
  latest.current = goBack
  useEffect(() => (takesBackKey ? leaveBy(() => latest.current()) : undefined), [takesBackKey])
  return goBack
}
