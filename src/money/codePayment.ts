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
 * Asks every three seconds how a charge stands, until that is decided or all `questions` are asked. One without an
 * answer leaves the charge pending. After `signal` nothing more is asked, but an answer that is on its way still
 * counts.
 */
export function pollCharge(
  ask: () => Promise<ChargeState>,
  questions: number,
  signal: AbortSignal,
): Promise<ChargeState> {
  return new Promise(resolve => {
    const asked: Promise<void>[] = []
    const timer = setInterval(() => {
      if (asked.length < questions) return void asked.push(ask().then(hear, () => {}))
      stop()
      Promise.all(asked).then(() => signal.aborted || resolve('pending'))
    }, 3000)
    const stop = () => clearInterval(timer)
    function hear(state: ChargeState) {
      if (state === 'pending') return
      stop()
      resolve(state)
    }
    signal.addEventListener('abort', stop, { once: true })
  })
}
