import { useEffect, useRef, useState } from 'react'
import { $http } from '../core/server'
import type { PayWaySetup } from './codePayment'

const getAllPayTypes = () => $http<PayWaySetup[] | null>({ url: '/Api/Pay/GetPayWayQuery', lostMsg: '' })

/** The store's ways to collect online; none until they have arrived, which `onArrival` hears of. */
export function usePayWays(onArrival: (payWays: PayWaySetup[]) => void, areUsed = true): PayWaySetup[] {
  const [payWays, setPayWays] = useState<PayWaySetup[]>([])
  const arrived = useRef(onArrival)
  arrived.current = onArrival
  useEffect(() => {
    if (!areUsed) return
    getAllPayTypes().then(
      ({ data }) => {
        if (!data?.length) return
        setPayWays(data)
        arrived.current(data)
      },
      () => {},
    )
  }, [])
  return payWays
}
