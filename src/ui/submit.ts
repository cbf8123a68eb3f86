import { useRef, useState } from 'react'

/**
 * The guard against a second tap. `submit(work)` does nothing while earlier work is pending, and is
 * free again however that ends. `pending` is for showing it.
 */
export function useSubmit() {
  const busy = useRef(false)
  const [pending, setPending] = useState(false)
  async function submit(work: () => Promise<unknown>) {
    if (busy.current) return
    busy.current = true
    setPending(true)
    try {
      await work()
    } finally {
      busy.current = false
      setPending(false)
    }
  }
  return { submit, pending }
}
