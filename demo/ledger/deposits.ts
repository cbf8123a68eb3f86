/** Packaging deposits come in with sales. They go back with a return, or by a refund for the empty packaging. */
import type { DepositRefundRequest } from '../../src/recycling/deposits/records'
import type { RecyclingOrderRequest } from '../../src/recycling/records'
import { refuse } from '../refuse'
import { numberOf, sumOf, thousandths, yuan } from './amounts'
import type { Dice } from './dice'
import { doneDocuments } from './documents'
import { goodsOf, levelsOf } from './goods'
import { type Member, memberOf, membersOf } from './members'
import { collect, deleteOrder } from './recyclingOrders'
import { HEAD } from './stores'
import { findUnit, unitOf } from './units'
import { staffOf, type User } from './users'
import { PAST_DAYS, type Past, type Seed, type World } from './world'

/** So many of a goods, at this deposit each. */
interface Holding {
  goodsId: string
  deposit: number
  count: number
}

export interface DepositRefund {
  /**
   * Chosen by the caller. The recycling order for the same packaging carries it too, which is how
   * `revokeRefund` finds that order.
   */
  id: string
  orderNo: string
  storeId: string
  time: string
  /** Empty for the anonymous member. */
  memberId: string
  memberName: string
  salesman: { id: string; name: string; phone?: string | null }
  lines: Holding[]
  due: number
  /**
   * What leaves the member's deposit balance. It may differ from `due`, the sum over the lines.
   */
  paid: number
  /**
   * Once set, `holdingsOf` passes the refund over, so its packaging counts as held again.
   */
  revokedAt?: string
}

declare module './world' {
  interface World {
    depositRefunds: DepositRefund[]
  }
}

export const seed: Seed = { depositRefunds: () => [] }

/**
 * Revoked refunds are included; `standingRefund` is the one that turns them away.
 */
export const refundsOf = (world: World, storeId: string) =>
  world.depositRefunds.filter(refund => refund.storeId === storeId)

export const findRefund = (world: World, storeId: string, id: unknown) =>
  refundsOf(world, storeId).find(refund => refund.id === id)

export function standingRefund(world: World, storeId: string, id: unknown) {
  const refund = findRefund(world, storeId, id) ?? refuse('单据不存在')
  return refund.revokedAt ? refuse('单据已撤销') : refund
}

/** What a member may still bring back. A refund takes from what he paid at its deposit first, and then from the rest. */
export function holdingsOf(world: World, member: Member): Holding[] {
  // Worked out anew from sales and refunds on each call, so no stored count has to follow a return
  // or a revocation.
  const held: Holding[] = []
  const sales = doneDocuments(world, member.storeId, 'sale').filter(
    sale => sale.partnerId === member.id && sale.deposit,
  )
  for (const { goodsId, deposit, count, returned } of sales.flatMap(sale => sale.lines)) {
    // Goods and deposit together make the key: the same bottle bought at 0.5 and at 1 gives two
    // holdings.
    const same = held.find(other => other.goodsId === goodsId && other.deposit === deposit)
    if (same) same.count = thousandths(same.count + count - returned)
    else if (deposit) held.push({ goodsId, deposit, count: thousandths(count - returned) })
  }
  const refunds = world.depositRefunds.filter(refund => refund.memberId === member.id && !refund.revokedAt)
  for (const line of refunds.flatMap(refund => refund.lines)) {
    // Sorts as 0 for the line's own deposit and 1 for others. With 3 held at 0.5 and 4 at 1, a
    // refund of 5 at 1 takes all 4, then 1 of the others, and leaves 2 at 0.5.
    const isOther = ({ deposit }: Holding) => Number(deposit !== line.deposit)
    let left = line.count
    // The filter makes a new array, so sorting leaves the order of `held` alone, while the
    // holdings in it are the same objects and their counts really fall.
    for (const holding of held
      .filter(({ goodsId }) => goodsId === line.goodsId)
      .sort((a, b) => isOther(a) - isOther(b))) {
      const taken = Math.min(left, holding.count)
      holding.count = thousandths(holding.count - taken)
      left -= taken
    }
  }
  return held.filter(({ count }) => count > 0)
}

/** An id that is known answers the refund that it made. */
export function refundDeposit(world: World, { storeId }: User, request: DepositRefundRequest): DepositRefund {
  // Looked up before any check or booking, so a request sent twice lowers the balance once.
  const known = findRefund(world, storeId, request.id)
  if (known) return known
  const member = request.storeMemberId ? memberOf(world, storeId, request.storeMemberId) : undefined
  const lines = request.depositGoods.map(({ goodsId, deposit, quantity }) => ({
    goodsId: goodsOf(world, storeId, goodsId).id,
    deposit,
    count: numberOf(quantity),
  }))
  const [due, paid] = [numberOf(request.totalAmount), numberOf(request.actualAmount)]
  if (lines.length === 0) refuse('请选择商品')
  // `due` has to equal the rounded sum of the lines: 3 at 0.5 and 2 at 1 make 3.5.
  if (paid < 0 || due !== yuan(lines.reduce((sum, line) => sum + line.count * line.deposit, 0))) refuse('金额不正确')
  // Under this policy an anonymous refund is refused as well, since there is no member whose
  // details could be complete.
  if (world.policies.has('R_ERP_1034005') && !member?.isInfoCompleted) refuse('会员实名信息不完整')
  if (member && paid > member.depositAmount) refuse('会员押金不足')
  // Stands after all the checks, so a refused request leaves the balance as it was.
  if (member) member.depositAmount = yuan(member.depositAmount - paid)
  const time = world.now()
  const refund = {
    ...{ id: request.id, storeId, time, lines, due, paid },
    orderNo: `YJ${time.slice(0, 10).replace(/-/g, '')}${world.newId()}`,
    memberId: member?.id ?? '',
    memberName: member?.name ?? '[匿名]',
    salesman: { id: request.userId, name: request.userName, phone: request.userPhone },
  }
  world.depositRefunds.push(refund)
  return refund
}

/** The packaging of a refund goes to the store's point, whichever clerk took it. A begun package counts as one. */
export function collectRefunded(world: World, user: User, order: RecyclingOrderRequest) {
  // Called only for its refusal: packaging is taken in for a refund that exists and is not
  // revoked.
  standingRefund(world, user.storeId, order.id)
  // A clerk without a unit falls back on the unit of the first of the store's staff.
  const point = findUnit(world, user) ?? unitOf(world, staffOf(world, user.storeId)[0])
  // Rounds each line up, so 2.4 packages are collected as 3.
  const lines = order.orderPurchaseGoods.map(line => ({ ...line, quantity: Math.ceil(numberOf(line.quantity)) }))
  collect(world, point, { ...order, type: 1, orderPurchaseGoods: lines })
}

/**
 * Does not look at `revokedAt` itself, and a second call would credit the member again. Pass it a
 * refund from `standingRefund`.
 */
export function revokeRefund(world: World, refund: DepositRefund) {
  const order = world.recyclingOrders.find(({ id }) => id === refund.id)
  // An order that was handed on stays as it is, and the refund is revoked all the same.
  if (order && !order.isHandedOn) deleteOrder(world, order)
  const member = world.members.find(({ id }) => id === refund.memberId)
  // Gives back `paid` and not `due`, the exact reverse of what `refundDeposit` took.
  if (member) member.depositAmount = yuan(member.depositAmount + refund.paid)
  refund.revokedAt = world.now()
}

/**
 * Each package level gets the deposit of all the bottles in it: at 0.5 a box of 20 carries 10, and
 * at 1 it carries 20. A level without a base count is taken as one bottle.
 */
function chargeForBottles(world: World, deposit: number) {
  const bottled = world.goods.filter(goods => goods.goodsType === 1 && goods.packageUnit === '瓶')
  for (const level of bottled.flatMap(({ id }) => levelsOf(world, id)))
    level.deposit = yuan(deposit * (level.baseGoodsCount ?? 1))
}

function pastRefund(world: World, dice: Dice) {
  const clerk = dice.one(staffOf(world, HEAD))
  // Only members with a balance will do, because `refundDeposit` refuses to pay out more than
  // that.
  const member = dice.one(membersOf(world, HEAD).filter(({ depositAmount }) => depositAmount > 0))
  const lines = dice.some(holdingsOf(world, member), dice.between(1, 3))
  const amount = String(sumOf(lines, line => line.count * line.deposit))
  const { id } = refundDeposit(world, clerk, {
    ...{ id: world.newId('refund-'), userId: clerk.id, userName: clerk.userName, userPhone: clerk.phone },
    ...{ storeMemberId: member.id, totalAmount: amount, actualAmount: amount },
    depositGoods: lines.map(({ goodsId, deposit, count }) => ({
      ...{ goodsId, deposit, quantity: count },
      depositAmount: count * deposit,
    })),
  })
  // Has to follow the refund and use its id, or `collectRefunded` would find nothing to collect
  // for.
  collectRefunded(world, clerk, {
    ...{ id, orderType: 1, type: 1, giver: member.name, phone: member.phone, departmentTag: member.departmentTag },
    ...{ remark: '', addOrderTime: '', isFarmerSettlementFunds: false, imgList: [] },
    orderPurchaseGoods: [{ specUnitId: 'spec-1', quantity: sumOf(lines, line => line.count), actualFee: 0 }],
  })
}

/** Bottles of pesticide carry a deposit, which was raised a month ago: members hold the same goods at both. */
export const past: Past = (world, { daysAgo, dice, at }) => {
  if (daysAgo === PAST_DAYS - 1) chargeForBottles(world, 0.5)
  // Changes the goods alone. `holdingsOf` reads the deposit from the sale lines, so earlier sales
  // still count at 0.5.
  if (daysAgo === 30) chargeForBottles(world, 1)
  if (daysAgo % 2 === 0) at(dice.hour(), () => pastRefund(world, dice))
}
