/** Places an order for score and waits until it is paid. The server adds the score; the shop only must not ask twice. */
import { host } from '../../core/host/host'
import { visitSignal } from '../../core/navigation/visit'
import { $http, orElse } from '../../core/servers/server'
import { confirm, success, toast } from '../../core/tell'
import { pollCharge } from '../codePayment'
import { aggregated, type OrderFacts, type Route, weChat } from './rechargeOrder'

const QUERIES = 10
const lostMsg = '系统异常，请稍候再试'

/** An order whose QR code is shown. */
export interface ShownOrder {
  orderNo: string
  code: string
  text: string
}

interface Screen {
  show(order?: ShownOrder): void
  /** The code has run out and no new one is wanted. */
  startOver(): void
  openRecords(): void
}

export function createRecharge(screen: Screen) {
  let shown: ShownOrder | undefined
  let polling = new AbortController()

  function stopPolling() {
    polling.abort()
    polling = new AbortController()
  }

  function show(order?: ShownOrder) {
    stopPolling()
    shown = order
    screen.show(order)
  }

  async function isPaid({ orderNo }: ShownOrder, told: { lostMsg: string; loading?: 'covered' }) {
    const url = `/Api/ERPSK/getPayGoodsOrderByOrderNo?orderNo=${encodeURIComponent(orderNo)}`
    const { data } = await $http<{ payState?: number }>({ url, ...told })
    return Number(data?.payState) === 2
  }

  function finish() {
    show()
    success('付款成功!')
    screen.openRecords()
  }

  async function poll(order: ShownOrder, facts: OrderFacts) {
    const { signal } = polling
    visitSignal().addEventListener('abort', stopPolling)
    const ask = async () => ((await isPaid(order, { lostMsg: '' })) ? 'paid' : 'pending')
    const end = await pollCharge(ask, QUERIES, signal)
    if (signal.aborted) return
    if (end === 'paid') return finish()
    if (await confirm('由于您长时间未付款，二维码已失效，是否刷新二维码？', { ok: '确认' }))
      return place(facts, aggregated)
    // The payer may have been quicker than the question, and the store would buy the score once more.
    if (await isPaid(order, { lostMsg: '' }).catch(orElse(false))) return finish()
    show()
    screen.startOver()
  }

  /** A code on screen may have been paid since it was last asked for. While that is unknown, no second one is made. */
  async function wasPaidMeanwhile() {
    if (!shown) return false
    const paid = await isPaid(shown, { lostMsg, loading: 'covered' })
    if (paid) finish()
    return paid
  }

  async function place(facts: OrderFacts, route: Route = facts.device.isTerminal ? aggregated : weChat) {
    if (!facts.device.isCounter && !host()?.WxPay) return toast('请在手机应用内完成支付')
    stopPolling()
    if (await wasPaidMeanwhile()) return
    show()
    const request = { url: route.url, data: route.body(facts), lostMsg }
    const { data: code, dataExtend: orderNo } = await $http<string, string>({ ...request, loading: 'covered' })
    if (!code) return toast(lostMsg)
    if (!facts.device.isCounter) {
      host()?.WxPay?.(code)
      return screen.openRecords()
    }
    const order = { orderNo, code, text: `${route.scanText}￥${facts.money}元` }
    show(order)
    poll(order, facts)
  }

  return { place, clear: () => show() }
}
