import { useEffect, useRef, useState } from 'react'
import { callHotline } from '../core/host/host'
import { ifSoon, wait } from '../core/navigation/visit'
import { $list, GivenUp, Lost, orElse } from '../core/servers/server'
import { confirm, loading, toast } from '../core/tell'
import type { PayWaySetup } from './codePayment'

const RETRY_AFTER = 3000

/** Whoever is told so taps again: a collection must not be taken for cash because the line is slow. */
export const payWaysMsg = '正在获取收款方式，请稍后再试'

/** Asks until there is an answer: a store that collects online is not told that it doesn't, and books no scan as cash. */
async function getAllPayTypes(): Promise<PayWaySetup[]> {
  try {
    return await $list<PayWaySetup>({ url: '/Api/Pay/GetPayWayQuery', lostMsg: '' })
  } catch (failure) {
    if (!(failure instanceof Lost)) return orElse([])(failure)
    await wait(RETRY_AFTER)
    return getAllPayTypes()
  }
}

/** The store's ways to collect online; undefined until the server has answered. `onArrival` hears of them, if there are any. */
export function usePayWays(onArrival?: (payWays: PayWaySetup[]) => void, areUsed = true) {
  const [payWays, setPayWays] = useState<PayWaySetup[] | undefined>(areUsed ? undefined : [])
  const asked = useRef<Promise<PayWaySetup[]>>()
  const arrived = useRef(onArrival)
  arrived.current = onArrival
  useEffect(() => {
    if (!areUsed) return
    asked.current = getAllPayTypes()
    asked.current.then(found => {
      setPayWays(found)
      if (found.length > 0) arrived.current?.(found)
    })
  }, [])

  /** For a tap that was quicker than the server. On a slow line it fails, and says why. */
  async function knownPayWays(): Promise<PayWaySetup[]> {
    const known = payWays ?? (await loading(ifSoon(asked.current!), { covered: true }))
    if (known) return known
    toast(payWaysMsg)
    throw new GivenUp()
  }
  return { payWays, knownPayWays }
}

export async function tellNotOpened() {
  const text = '您还未开通在线收款功能，如有需要，请联系客服工作人员申请开通！'
  if (await confirm(text, { ok: '联系客服' })) callHotline()
}
