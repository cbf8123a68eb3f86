/** Places an order for score and waits until it is paid. The server adds the score; the shop only must not ask twice. */
import { host } from '../../core/host'
import { $http, orElse } from '../../core/server'
import { confirm, success, toast } from '../../core/tell'
import { wait } from '../../core/visit'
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
  /** Changes with whatever ends the polling. */
  let turn = 0

  function show(order?: ShownOrder) {
    turn += 1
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
    const own = turn
    for (let asked = 0; asked < QUERIES; asked++) {
      await wait(3000)
      if (own !== turn) return
      const paid = await isPaid(order, { lostMsg: '' }).catch(orElse(undefined))
      if (own !== turn || paid === undefined) return
      if (paid) return finish()
    }
    if (await confirm('由于您长时间未付款，二维码已失效，是否刷新二维码？', { ok: '确认' }))
      return place(facts, aggregated)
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
    turn += 1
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
