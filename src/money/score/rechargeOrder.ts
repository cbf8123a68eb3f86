/** An order for platform score: its amount, its route and its body. */
import Big from 'big.js'
import { isProjectVk } from '../../core/settings'
import type { UserInfo } from '../../core/user'
import { type Amount, decimal } from '../../core/values/money'
import type { PayWaySetup } from '../codePayment'

export const presets = [1000, 2000, 5000, 10_000, 20_000, 50_000]

/** A hundred score cost a yuan. */
export const moneyFor = (score: Amount) => Math.max(0, decimal(score).div(100).round(2).toNumber())

/** A typed amount is rounded, then cut down to the unit; at least one unit is bought. */
export function wholeUnits(typed: string, unit: number): number {
  const score = decimal(typed).round(0, Big.roundHalfUp).toNumber()
  return Math.max(unit, score - (score % unit))
}

export interface DeviceClass {
  /** Shows a QR code to the payer; any other device pays by itself. */
  isCounter: boolean
  /** Orders by the route that takes every payment app. */
  isTerminal: boolean
}

export function deviceClass({ brand = '', info = '', wide = '' }): DeviceClass {
  const isTerminal = info.includes('newland') || String(wide) === '2'
  return { isTerminal, isCounter: isTerminal || brand === 'SUNMI' }
}

export function payWayOf([setup]: Pick<PayWaySetup, 'payList'>[], { isCounter }: DeviceClass) {
  const way = setup?.payList?.[0]
  const sub = way?.subPayList?.find(({ subPayWayStr }) => subPayWayStr === (isCounter ? 'ScanS' : 'App'))
  return way && sub && { payWay: way.payWay, subPayWay: sub.subPayWay }
}

export interface OrderFacts {
  money: number
  goodsId: string | null
  payWay: ReturnType<typeof payWayOf>
  device: DeviceClass
  user?: UserInfo
  sourceUrl: string
  app: object
}

function common({ money, goodsId, device, user, sourceUrl, app }: OrderFacts) {
  return {
    sourceType: 1,
    sourceId: goodsId,
    payMoney: money,
    goodsMoney: money,
    payType: device.isCounter ? 'wp' : 'wa',
    sourceObjectId: user?.storeId,
    sourceObjectName: user?.storeName,
    sourceObjectPhone: user?.storeManPhone,
    sourceObjectType: 1,
    sourceUrl,
    app,
  }
}

export interface Route {
  url: string
  /** Stands before the amount, above the QR code. */
  scanText: string
  body(facts: OrderFacts): object
}

export const aggregated: Route = {
  url: '/Api/ERPSK/ERPTransactionPay',
  scanText: '微信、支付宝或者云闪付扫码：',
  body: facts => ({
    ...facts.payWay,
    ...common(facts),
    createUserId: facts.user?.userId,
    createUser: facts.user?.userName,
    callBackUrl: `${isProjectVk ? 'tobrixerpvk' : 'tobrixerp'}://tobrix/record?path=rechargeRecord`,
    paramsGoodsList: [{ goodsId: facts.goodsId, memberPrice: facts.money }],
  }),
}

export const weChat: Route = {
  url: '/Api/PayOrders/Add',
  scanText: '微信扫码：',
  body: facts => ({ ...common(facts), sourceCreateId: facts.user?.userId, createPhone: facts.user?.telPhone }),
}
