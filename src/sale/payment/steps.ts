/**
 * What is checked, asked and fetched between the tap that submits an order and its payment. Each kind of order has a
 * list of these steps, which are taken in its order.
 */

import { accountKeys } from '../../account/keys'
import { hasSwitch } from '../../account/menu'
import { exceeds } from '../../cart/lines'
import { host } from '../../core/host/host'
import { kept } from '../../core/keys'
import { ifSoon } from '../../core/navigation/visit'
import type { Told } from '../../core/servers/doubtRules'
import { orElse } from '../../core/servers/server'
import { getOrderId } from '../../core/servers/serverCalls'
import { alert, choose, confirm, loading, passes, toast } from '../../core/tell'
import { isAnonymous, isUnchosen } from '../../members/buyer'
import { withAccountNow } from '../../members/withAccountNow'
import { type PayWaySetup, scanWay } from '../../money/codePayment'
import { mayGiveAway } from '../../money/mayGiveAway'
import { stockNow } from '../../stock/warehouses'
import type { Application } from '../application/useApplication'
import { cartChecks } from '../checkout/cartChecks'
import { payInFull, renewBuyer, setOnlinePayType } from '../checkout/checkoutEvents'
import type { CheckoutState, CheckoutTotals } from '../checkout/checkoutState'
import { billOf, withBalance } from '../checkout/totals'
import type { OrderNote } from '../note/note'
import { takeBuyerPhoto } from './buyerPhoto'
import { oversold, type SaleGoods, type SaleOrderRequest, type Sold } from './order'
import { firstStop, type SalePolicies, type StopRule } from './regulations'

/** An order on its way to its payment. */
export interface Submitted {
  state: CheckoutState
  totals: CheckoutTotals
  note?: OrderNote
  order: Sold & Pick<SaleOrderRequest, 'payType' | 'accountDeductibleAmount'>
  told: Told
  /** Fen that the payment terminal takes for it, before the server can refuse the order. */
  terminalFen?: number
  change(event: (state: CheckoutState) => CheckoutState): void
  /** Whether the clerk means an earlier order whose outcome is unknown: that one then goes on. */
  repeatsEarlier(told: Told): Promise<boolean>
}

/** What a step has found out. */
export type Found = Partial<Pick<Submitted, 'state' | 'totals'> & { id: string; imgUrl: string }>

/** False ends the submission, and the clerk has been told why. */
export type Step<Order extends Submitted = Submitted> = (order: Order) => Found | boolean | Promise<Found | boolean>

/** A sale at the counter. */
export interface CounterSale extends Submitted {
  application?: Application
  /** The store's ways to collect online. */
  knownPayWays(): Promise<PayWaySetup[]>
  /** The payment terminal opens its drawer. */
  opensCashBox: boolean
}

/** Takes an order through its steps, and answers what they have found; undefined when one has ended it. */
export async function takeSteps<Order extends Submitted>(steps: Step<Order>[], order: Order) {
  let found: Found = {}
  for (const step of steps) {
    const next = await step({ ...order, ...found })
    if (!next) return undefined
    if (next !== true) found = { ...found, ...next }
  }
  return { ...order, ...found }
}

const openDrawer: Step<CounterSale> = ({ state, opensCashBox }) => {
  if (opensCashBox && state.onlinePayType === '现金') host()?.openCashBox?.()
  return true
}

export const demandBuyer: Step = ({ state }) => passes([[isUnchosen, '请选择会员']], state.buyer, alert)

/**
 * Where nobody may buy unnamed or without a phone, the picker lets no such buyer pass; but a checkout that was found
 * empty and filled anew has none.
 */
export const demandBuyerWhereNamed: Step = order =>
  !(hasSwitch('R_ERP_1034007') || hasSwitch('R_ERP_1034012')) || demandBuyer(order)

export const checkCart: Step = ({ state }) => passes(cartChecks, state)

const demandCrops: Step<CounterSale> = ({ application, order }) =>
  application?.checkUseMedicationData(order.saleGoods) ?? true

export const refuseUnnamedDebt: Step = ({ state, totals, change }) => {
  if (!isAnonymous(state.buyer) || totals.uppaidAmount >= 0) return true
  toast('匿名用户不能欠款，请确认实付金额')
  change(now => payInFull({ ...now, typed: undefined }))
  return false
}

export const demandGoods: Step = ({ order }) =>
  passes([[({ saleGoods }) => saleGoods.length === 0, '请选择商品']], order, alert)

export const askAboutDiscount: Step = ({ state }) => mayGiveAway(billOf(state), state)

const demandPayWay: Step<CounterSale> = async ({ order, knownPayWays, change }) => {
  if (order.payType !== '' || scanWay(await knownPayWays())) return true
  change(now => setOnlinePayType(now, '现金'))
  alert('门店还没有开通扫码收款，请使用现金收款')
  return false
}

/** Before a new id or any money is taken. */
export const askIfRepeated: Step = async ({ told, repeatsEarlier }) => !(await repeatsEarlier(told))

/**
 * Another counter may have sold to him since he was chosen: a terminal would take his money before the server can refuse
 * the order, and the receipt tell what he had then. A sale that takes nothing from the account does not wait for a slow
 * line.
 */
export const renewAccount: Step = async ({ state, totals, order, change }) => {
  if (isAnonymous(state.buyer)) return true
  const drawn = order.accountDeductibleAmount
  const asked = withAccountNow(state.buyer)
  const buyer = (await loading(drawn > 0 ? asked : ifSoon(asked), { covered: true })) ?? state.buyer
  if (drawn > 0 && exceeds(drawn, buyer.accountAmount)) {
    change(now => renewBuyer(now, buyer))
    toast('账户余额有变动，请确认实付金额')
    return false
  }
  return { state: { ...state, buyer }, totals: withBalance(totals, buyer.accountAmount) }
}

/** Another counter may have sold the last since the cart was filled. What the server does not answer counts as known. */
const askAboutStock: Step = async ({ state, order, terminalFen }) => {
  if (!terminalFen) return true
  const ask = ({ goodsId, wareHouseId }: SaleGoods) =>
    stockNow({ goodsId, wareHouseId }).then(count => [[goodsId, count] as const], orElse([]))
  const stock = await loading(Promise.all(order.saleGoods.map(ask)), { covered: true })
  const short = oversold(state, order, new Map(stock.flat()))
  const question = `${short?.goodsName}库存不足，收款后订单可能无法提交。`
  return !short || Boolean(await choose(question, '库存不足', ['继续收款']))
}

export const takeOrderId: Step = async () => ({ id: await getOrderId() })

const policies = (): SalePolicies => ({
  isDesignatedStore: accountKeys.fixedPointSale.get() ?? false,
  everyBuyerRealName: hasSwitch('R_ERP_1034005'),
  restrictedRealName: kept.canNotSale.get() ?? false,
  restrictedAddress: hasSwitch('R_ERP_1034014'),
})

/** Tells the first of the regulator's rules that stops the sale; some leave it to the clerk. */
export const applyRules =
  (rules: StopRule[]): Step =>
  async ({ order, state }) => {
    const stop = firstStop(rules, { goods: order.saleGoods, buyer: state.buyer, policies: policies() })
    if (!stop) return true
    return stop.isQuestion ? confirm(stop.text) : alert(stop.text).then(() => false)
  }

/** Before any money is taken: a buyer who will not be photographed must not have paid. */
export const photographBuyer: Step = async () => {
  if (!hasSwitch('R_ERP_1034013')) return true
  const imgUrl = await takeBuyerPhoto()
  return imgUrl !== undefined && { imgUrl }
}

/** Of every sale at the counter, once its buyer is known: whether it may be made as it stands. */
export const cartSteps: Step<CounterSale>[] = [
  openDrawer,
  checkCart,
  demandCrops,
  refuseUnnamedDebt,
  demandGoods,
  askAboutDiscount,
  demandPayWay,
  askIfRepeated,
]

/** What other counters may have changed meanwhile, and the id under which it is booked. */
export const moneySteps: Step[] = [renewAccount, askAboutStock, takeOrderId]
