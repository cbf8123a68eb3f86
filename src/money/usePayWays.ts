import { useEffect, useRef, useState } from 'react'
import { host } from '../core/host/host'
import { $http } from '../core/servers/server'
import { serviceHotline } from '../core/settings'
import { confirm } from '../core/tell'
import type { PayWaySetup } from './codePayment'

const getAllPayTypes = () => $http<PayWaySetup[] | null>({ url: '/Api/Pay/GetPayWayQuery', lostMsg: '' })

/** The store's ways to collect online; none until they have arrived, which `onArrival` hears of. */
export function usePayWays(onArrival?: (payWays: PayWaySetup[]) => void, areUsed = true): PayWaySetup[] {
  const [payWays, setPayWays] = useState<PayWaySetup[]>([])
  const arrived = useRef(onArrival)
  arrived.current = onArrival
  useEffect(() => {
    if (!areUsed) return
    getAllPayTypes().then(
      ({ data }) => {
        if (!data?.length) return
        setPayWays(data)
        arrived.current?.(data)
      },
      () => {},
    )
  }, [])
  return payWays
}

export async function tellNotOpened() {
  const text = '您还未开通在线收款功能，如有需要，请联系客服工作人员申请开通！'
  if (await confirm(text, { ok: '联系客服' })) host()?.phoneCall?.(serviceHotline)
}
