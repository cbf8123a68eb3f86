/** Money by payment code: the customer shows a code, the store scans it, the payment service charges it. */

/** How a store collects online. Of its first record the first pay way counts. */
export interface PayWaySetup {
  merchantId: string
  payList: { payWay: string; subPayList: { subPayWayStr: string; subPayWay: string }[] | null }[] | null
}

/** The way in which the store scans the customer's code, as a charge names it; undefined for a store without one. */
export function scanWay([setup]: PayWaySetup[]) {
  const way = setup?.payList?.[0]
  const scan = way?.subPayList?.find(sub => sub.subPayWayStr === 'ScanM')
  return way && scan && { merchantId: setup.merchantId, payWay: way.payWay, subPayWay: scan.subPayWay }
}

/** Whose code it is, for the service that has to be told. */
export const codeKinds = { TX01: '微信', ZFB01: '支付宝' }
export type CodeKind = keyof typeof codeKinds

export type ScanWay = NonNullable<ReturnType<typeof scanWay>>

export const isPaymentCode = (text: string) => /^\d{18,19}$/.test(text)

export type ChargeState = 'paid' | 'failed' | 'pending'

/** The two words by which the payment services say that a charge will never be paid. */
export const hasFailed = (state: unknown) => state === 'A8' || state === '96'

/**
 * Asks every three seconds how a charge stands, until it is decided or a minute is over: the twentieth
 * tick asks no more. A question without an answer leaves the charge pending. Ends once, and never
 * after `signal`.
 */
export function waitForCharge(ask: () => Promise<ChargeState>, signal: AbortSignal): Promise<'paid' | 'failed'> {
  return new Promise(resolve => {
    const end = (state: ChargeState) => {
      if (state === 'pending') return
      clearInterval(timer)
      resolve(state)
    }
    let ticks = 0
    const timer = setInterval(() => {
      ticks += 1
      if (ticks === 20) end('failed')
      else ask().then(end, () => {})
    }, 3000)
    signal.addEventListener('abort', () => clearInterval(timer), { once: true })
  })
}
