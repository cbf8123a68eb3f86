/** A store's score on the platform: how it changes, and the orders by which more is bought. */
import { refuse } from '../refuse'
import { HEAD, type Store, storeOf } from './stores'
import type { Past, Seed, World } from './world'

export interface ScoreChange {
  storeId: string
  time: string
  type: number
  score: number
  remark: string
}

export interface ScoreOrder {
  orderNo: string
  storeId: string
  money: number
  isPaid: boolean
  asked: number
}

declare module './world' {
  interface World {
    scoreChanges: ScoreChange[]
    scoreOrders: ScoreOrder[]
  }
}

export const seed: Seed = { scoreChanges: () => [], scoreOrders: () => [] }

export const SCORE_GOODS = 'score-goods'
export const SCORE_UNIT = 100
export const changeTypes = { recharge: 1, smsPromotion: 2, checkIn: 3, spent: 4 }

/**
 * The one function here that alters a score, so that each change also leaves an entry in
 * `scoreChanges`. Spending is a negative `score`.
 */
export function changeScore(world: World, store: Store, change: Pick<ScoreChange, 'type' | 'score' | 'remark'>) {
  // Checked before either write. A balance of 300 can fall by 300 to zero, but not by 301.
  if (store.score + change.score < 0) refuse('店铺积分不足')
  store.score += change.score
  world.scoreChanges.push({ ...change, storeId: store.id, time: world.now() })
}

export function orderScore(world: World, storeId: string, asked: { sourceId?: string; payMoney: number }) {
  // Rounding removes the error of doubles: 19.99 * 100 comes out just below 1999.
  const score = Math.round(asked.payMoney * 100)
  if (asked.sourceId !== SCORE_GOODS) refuse('充值商品不存在')
  // NaN fails `score > 0` and is refused. With a unit of 100 only whole yuan pass: 12 gives 1200,
  // while 12.5 gives 1250 and is refused.
  if (!(score > 0) || score % SCORE_UNIT) refuse(`充值积分须为${SCORE_UNIT}的整数倍`)
  const orderNo = world.newId('CZ')
  world.scoreOrders.push({
    orderNo,
    storeId,
    money: asked.payMoney,
    isPaid: false,
    asked: 0,
  })
  return orderNo
}

export function payScoreOrder(world: World, order: ScoreOrder) {
  // Makes a repeated payment harmless: the points are added only once for an order.
  if (order.isPaid) return
  order.isPaid = true
  // Reckoned again from the money by the same formula as in `orderScore`, as the order does not
  // store the points.
  const score = Math.round(order.money * 100)
  changeScore(world, storeOf(world, order), { type: changeTypes.recharge, score, remark: `充值${order.money}元` })
}

export const past: Past = (world, { daysAgo, dice, at }) => {
  const happens = (type: number, score: number, remark: string) =>
    at(dice.hour(), () => changeScore(world, storeOf(world, { storeId: HEAD }), { type, score, remark }))
  // Matches days 0, 20, 40 and so on; 20 yuan at 100 points each are the 2000.
  if (daysAgo % 20 === 0) happens(changeTypes.recharge, 2000, '充值20元')
  if (dice.chance(0.4)) happens(changeTypes.checkIn, 5, '每日签到')
}
