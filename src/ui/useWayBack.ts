import { useEffect, useRef } from 'react'
import { leaveBy } from '../core/navigation/address'
import { useSubmit } from './submit'

/**
 * For a page that asks, or saves, as it is left. What this answers goes to `Page` as `onBack`, for the arrow and a
 * swipe. The device's back key does the same, unless `takesBackKey` is false: it then just goes one page back.
 */
export function useWayBack(leave: () => unknown, takesBackKey = true) {
  const { submit } = useSubmit()
  const goBack = () => submit(async () => leave())
  const latest = useRef(goBack)
  latest.current = goBack
  useEffect(() => (takesBackKey ? leaveBy(() => latest.current()) : undefined), [takesBackKey])
  return goBack
}
