/** What members take for their points. */
import { refuse } from '../refuse'
import { thousandths } from './amounts'
import type { Member } from './members'
import { changeScore, changeTypes } from './storeScore'
import type { Past, Seed, World } from './world'

/**
 * `exchangeScore` is what the whole quantity cost, not the price of one piece.
 */
export interface ScoreExchange {
  id: string
  memberId: string
  goodsName: string
  goodsQuantity: number
  exchangeScore: number
  remark: string
  time: string
}

declare module './world' {
  interface World {
    scoreExchanges: ScoreExchange[]
  }
}

export const seed: Seed = { scoreExchanges: () => [] }

/**
 * Takes points off the member's balance with the store, which is apart from `tobrixScore`. NaN and
 * negative points are refused, 0 passes, and the balance can be used up but not overdrawn.
 */
function spendPoints(member: Member, points: number) {
  if (!(points >= 0)) refuse('兑换积分不正确')
  if (points > member.accountScore) refuse('会员积分不足')
  member.accountScore = thousandths(member.accountScore - points)
}

export function exchangeForGoods(world: World, member: Member, taken: Omit<ScoreExchange, 'id' | 'memberId' | 'time'>) {
  // Comes first, so that a refused payment leaves no record of an exchange.
  spendPoints(member, taken.exchangeScore)
  world.scoreExchanges.push({ ...taken, id: world.newId('exchange-'), memberId: member.id, time: world.now() })
}

/** The store pays for it out of its own platform score. */
export function exchangeForPlatformScore(world: World, store: World['stores'][number], member: Member, points: number) {
  // At a ratio of 100, 500 points make 5 platform score; 550 would make 5.5 and are refused below.
  const score = points / store.subscriptionRatio
  if (!member.bindUserId) refuse('该会员未绑定农户')
  if (!Number.isInteger(score) || score < 1) refuse('兑换积分不正确')
  if (score > store.score) refuse('店铺积分不足')
  // The last step that can refuse for want of points; it has to come before the platform score is
  // credited.
  spendPoints(member, points)
  member.tobrixScore += score
  changeScore(world, store, { type: changeTypes.spent, score: -score, remark: `${member.name}兑换平台积分` })
}

/**
 * Name, and points for one piece.
 */
const presents = [
  ['劳保手套', 100],
  ['草帽', 200],
  ['雨靴', 600],
  ['手动喷雾器', 1500],
] as const

/** Every few days somebody takes a present. */
export const past: Past = (world, { dice, at }) => {
  if (!dice.chance(0.4)) return
  at(dice.hour(), () => {
    const [goodsName, price] = dice.one([...presents])
    const goodsQuantity = dice.between(1, 2)
    const exchangeScore = price * goodsQuantity
    // The price is settled first, so only members who can pay are drawn: two 雨靴 need a balance of
    // 1200.
    const member = dice.one(world.members.filter(({ accountScore }) => accountScore >= exchangeScore))
    exchangeForGoods(world, member, { goodsName, goodsQuantity, exchangeScore, remark: dice.one(['', '', '到店自取']) })
  })
}
