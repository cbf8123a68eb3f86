import { useRef, useState } from 'react'
import { shieldLastTap } from '../core/input/taps'
import { isLeaving } from '../core/navigation/address'

/**
 * The guard against a second tap. `submit(work)` does nothing while earlier work is pending or has sent
 * the page back, and is free again however else that ends; what is done at once is not done twice either. `pending` is for showing it.
 */
export function useSubmit() {
  const busy = useRef(false)
  const [pending, setPending] = useState(false)
  async function submit(work: () => Promise<unknown>) {
    if (busy.current || isLeaving()) return
    busy.current = true
    setPending(true)
    try {
      await work()
    } finally {
      busy.current = false
      shieldLastTap()
      setPending(false)
    }
  }
  return { submit, pending }
}
