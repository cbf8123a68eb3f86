import { useEffect, useRef } from 'react'
import { answerHost, useHostCallback } from '../core/host/host'
import { untilUncovered } from '../core/input/keyboard'
import { getUrlParam, keepArguments } from '../core/navigation/address'
import { visitSignal } from '../core/navigation/visit'
import { orElse } from '../core/servers/server'

/** Read at the last page of an order, and not looked up yet. */
const waiting: [code: string, text: string][] = []

const hold = (code: string, text = code) => void waiting.push([code, text])

/** For a picker as it opens: the text to search for, and the label of a single piece. */
export const handedScan = () => ({ wanted: getUrlParam('rgNum'), label: getUrlParam('label') ?? undefined })

/** Once it was asked for: a reload or the way back would ask for one more of it. */
export const forgetHandedScan = () => keepArguments({ rgNum: undefined, label: undefined })

/** For a picker as it opens: what was scanned after the code that has led there. */
export function takeWaitingScans() {
  const scans = waiting.splice(0)
  return getUrlParam('rgNum') ? scans : []
}

/**
 * A scan at the last page of an order leads back to its picker, once a dialog that lies over the page is answered.
 * Codes that are read meanwhile follow it there. The page may take a code itself, as that of a payment.
 */
export function useOrderScan(
  lookUp: (code: string, text: string) => Promise<unknown>,
  isTaken: (code: string) => boolean = () => false,
) {
  const isBusy = useRef(false)
  useHostCallback('getcode', async (code, text = code) => {
    if (isTaken(code)) return
    hold(code, text)
    if (isBusy.current) return
    isBusy.current = true
    waiting.splice(0, waiting.length - 1)
    const visit = visitSignal()
    await untilUncovered()
    while (waiting.length > 0 && !visit.aborted) await lookUp(...waiting.shift()!).catch(orElse(undefined))
    // Until the picker is drawn, what is read is still heard here.
    isBusy.current = visit.aborted
  })
  // After that its code may still have to come. The next page that listens takes over.
  useEffect(() => () => answerHost('getcode', hold), [])
}
