import { useEffect, useRef, useState } from 'react'
import { $http } from '../core/server'
import type { PayWaySetup } from './codePayment'

/** The store's ways to collect online; none until they have arrived, which `onArrival` hears of. */
export function usePayWays(onArrival: () => void): PayWaySetup[] {
  const [payWays, setPayWays] = useState<PayWaySetup[]>([])
  const arrived = useRef(onArrival)
  arrived.current = onArrival
  useEffect(() => {
    $http<PayWaySetup[] | null>({ url: '/Api/Pay/GetPayWayQuery', lostMsg: '' }).then(
      ({ data }) => {
        if (!data?.length) return
        setPayWays(data)
        arrived.current()
      },
      () => {},
    )
  }, [])
  return payWays
}
