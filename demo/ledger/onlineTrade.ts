/** The market at work: plain orders of every kind, placed and moved on by the owners of the stores. */
import { stepFrom } from '../../src/online/deliveries/states'
import { orderStates } from '../../src/online/documents/records'
import type { OnlineOrderRequest } from '../../src/online/order/request'
import { refuse } from '../refuse'
import { sumOf, yuan } from './amounts'
import { advanceDelivery, assignCourier } from './deliveries'
import type { Dice } from './dice'
import { copyLevels, everydayGoods, goodsOf, levelsOf, twinIn } from './goods'
import { DIRECT_SUPPLIER, MEMBER_STORE, priceFor, WHOLESALER } from './market'
import { type OnlineOrder, placeDistribution, placeRequest } from './onlineOrders'
import { cancelOnlineOrder, confirmOrder, nextStep, receiveOrder, settleOrder, shipOrder } from './orderSteps'
import { FRANCHISE, openFranchise, placeReturn, placeTransfer } from './outgoingOrders'
import { roleOf } from './roles'
import { stockOf } from './stock'
import { BRANCH, HEAD } from './stores'
import { staffOf } from './users'
import { defaultWarehouse } from './warehouses'
import { placeWebShopOrder } from './webShopOrders'
import { PAST_DAYS, type Past, type World } from './world'

/**
 * One deal in short form, which placeDeal expands into the body that a screen would send. The ids
 * in it belong to the head's catalogue, whichever stores trade.
 */
export interface Deal {
  kind: 'request' | 'distribution' | 'return' | 'transfer'
  /** The store that places it, and the other one. */
  by: string
  /**
   * For a transfer this is the receiving branch, not the head that confirms it.
   */
  with: string
  /** Counts by the ids of the chain's catalogue. */
  goods: Record<string, number>
  /**
   * Nothing is handed over at placing when this is set; otherwise the whole total is.
   */
  isOnAccount?: boolean
}

/**
 * Relies on the first user of a store being the one who acts for it.
 */
const ownerOf = (world: World, storeId: string) => staffOf(world, storeId)[0]

/** At the usual prices, from or into the default warehouse. */
export function placeDeal(world: World, deal: Deal): OnlineOrder {
  // The placing store's own default warehouse goes on each line: for a request the goods are later
  // received into it, for a return or transfer they leave from it.
  const user = ownerOf(world, deal.by)
  const wareHouseId = defaultWarehouse(world, deal.by).id
  // Only a distribution is placed by the seller. A transfer has no use for this pair, because its
  // price is the cost price.
  const [sellerId, buyerId] = deal.kind === 'distribution' ? [deal.by, deal.with] : [deal.with, deal.by]
  const lines = Object.entries(deal.goods).map(([id, quantity]) => {
    // Translates a head id into the same goods in another store's catalogue, and refuses if that
    // store does not carry them.
    const carriedBy = (storeId: string) => twinIn(world, storeId, goodsOf(world, HEAD, id)) ?? refuse('商品不存在')
    const own = carriedBy(deal.by)
    // The price comes from the seller's record of the goods, while the line names the placing
    // store's record. A transfer without a cost price gets 0, which bookSide later marks as a
    // gift.
    const price =
      deal.kind === 'transfer' ? (own.costPrice ?? 0) : priceFor(world, sellerId, buyerId, carriedBy(sellerId))
    // One price under three names, so that the same lines serve either body; a return or transfer
    // reads goodsReturnPrice.
    return { goodsId: own.id, quantity, wareHouseId, costPrice: price, memberAmount: price, goodsReturnPrice: price }
  })
  // 3 pieces at 12.5 and 2 at 4 give 45.5.
  const total = yuan(sumOf(lines, line => line.quantity * line.costPrice))
  const common = { orderTime: world.now(), remark: '' }
  if (deal.kind === 'return' || deal.kind === 'transfer') {
    const body = {
      ...common,
      wareHouseId,
      returnGoods: lines,
      actualAmount: total,
      refundMethod: deal.isOnAccount ? 2 : 1,
    }
    // The same argument means the seller to placeReturn and the receiving branch to placeTransfer,
    // which finds the head by itself.
    return (deal.kind === 'return' ? placeReturn : placeTransfer)(world, user, deal.with, body)
  }
  const body = {
    ...common,
    bindUserId: deal.with,
    orderPurchaseGoods: lines,
    saleGoods: lines.map(line => ({ ...line, qrCodeList: [] })),
    payAmount: total,
    actualPayAmount: deal.isOnAccount ? 0 : total,
    payType: '现金',
  }
  // Of all that a screen sends, the ledger reads no more.
  return (deal.kind === 'request' ? placeRequest : placeDistribution)(
    world,
    user,
    body as unknown as OnlineOrderRequest,
  )
}

/** The store whose turn it is takes its step. */
export function takeNextStep(world: World, order: OnlineOrder) {
  // An order without a payType is refused here too, since nextStep answers nothing for it.
  const { step, storeId } = nextStep(order) ?? refuse('订单已结束')
  const user = ownerOf(world, storeId)
  if (step === 'settle') settleOrder(world, user, order, { wareHouseId: defaultWarehouse(world, storeId).id })
  else if (step === 'ship') shipOrder(world, user, order)
  else if (step === 'receive') receiveOrder(world, user, order)
  else {
    // A confirmation that finds goods lacking leaves the state alone, so the goods are copied to
    // the receiver and the order is confirmed again. The second call must depend on that list:
    // after a successful first one, checkTurn would refuse it.
    const lacked = confirmOrder(world, user, order)
    for (const { id } of lacked) copyLevels(world, levelsOf(world, id), order.receiverStoreId!)
    if (lacked.length > 0) confirmOrder(world, user, order)
  }
}

/** A few of the chain's goods that both stores carry, and of which the giving one has plenty. */
function someGoods(world: World, dice: Dice, giverId: string, takerId: string, most: number) {
  const wareHouseId = defaultWarehouse(world, giverId).id
  // The threshold is three times the largest line: with most = 20 the giver needs at least 60 in
  // its default warehouse. Goods without a member price at the giver are left out.
  const plenty = everydayGoods(world).filter(goods => {
    const given = twinIn(world, giverId, goods)
    return given?.memberPrice && twinIn(world, takerId, goods) && stockOf(world, given.id, { wareHouseId }) >= most * 3
  })
  // One to three goods, each with a count from 1 to most, keyed by the ids that placeDeal expects.
  return Object.fromEntries(dice.some(plenty, dice.between(1, 3)).map(({ id }) => [id, dice.between(1, most)]))
}

/**
 * Gives back a function, so nothing is drawn or placed until the day's callback runs it. In a
 * request the other store gives the goods; in the other kinds the placing store does.
 */
const between = (kind: Deal['kind'], by: string, other: string, most: number) => (world: World, dice: Dice) => {
  const goods = kind === 'request' ? someGoods(world, dice, other, by, most) : someGoods(world, dice, by, other, most)
  return placeDeal(world, { kind, by, with: other, goods, isOnAccount: dice.chance(0.3) })
}

/**
 * The head stands as both giver and taker, so the goods need only be in its own catalogue, with at
 * least 12 in stock.
 */
export const byFarmer = (isDelivered: boolean) => (world: World, dice: Dice) =>
  placeWebShopOrder(world, {
    memberId: dice.one(['m-1', 'm-2', 'm-3']),
    goods: someGoods(world, dice, HEAD, HEAD, 4),
    isDelivered,
    isPaidOnline: dice.chance(0.5),
    remark: dice.one(['', isDelivered ? '下午三点后家里有人' : '傍晚来取']),
  })

/**
 * The order counts, since past picks from this list by day. With nine entries and one order every
 * third day, a kind comes round again after 27 days.
 */
const trades = [
  between('request', HEAD, WHOLESALER, 20),
  between('request', BRANCH, HEAD, 5),
  between('request', HEAD, DIRECT_SUPPLIER, 20),
  between('distribution', WHOLESALER, HEAD, 10),
  between('distribution', HEAD, MEMBER_STORE, 5),
  between('return', HEAD, WHOLESALER, 3),
  between('transfer', BRANCH, FRANCHISE, 3),
  byFarmer(false),
  byFarmer(true),
]

/** The clerk is the courier, and has arrived where the order is done. */
function deliver(world: World, order: OnlineOrder) {
  // Needs at least two users at the head, the owner first and the clerk second.
  const [owner, courier] = staffOf(world, HEAD)
  const delivery = assignCourier(world, owner, order, courier.id)
  // past calls this after the confirming step, when the courier is only assigned, and again after
  // shipping, when three advances follow. Settling comes after that.
  const steps = order.orderState === orderStates.shipped ? 3 : 0
  for (let taken = 0; taken < steps; taken++) advanceDelivery(world, courier, delivery, stepFrom(delivery.state)!.to)
}

/** An order every third day, done the same day; and in the last days one of each kind for every state. */
export const past: Past = (world, { daysAgo, dice, at }) => {
  // The franchise must exist before a transfer to it is placed, because placeTransfer refuses a
  // receiver that is no branch of the head.
  if (daysAgo === PAST_DAYS - 1) {
    openFranchise(world)
    // Tied to a single day, as a push on each day would repeat the right in the list.
    roleOf(world, HEAD, `role-clerk-${HEAD}`).rights.push('R_ERP_1023003')
  }
  const isRecent = daysAgo >= 1 && daysAgo <= 4
  // Day 6 takes entry 2, day 27 wraps round to entry 0, and day 7 takes none.
  const placed = isRecent ? trades : daysAgo % 3 === 0 ? [trades[(daysAgo / 3) % trades.length]] : []
  const isCancelled = daysAgo === 4 || daysAgo % 30 === 21
  // Day 1 takes no step, day 2 one and day 3 two, which leaves orders in states 1, 2 and 3. Day 4
  // takes one step and then cancels; an older order takes all three.
  const steps = isCancelled ? 1 : isRecent ? daysAgo - 1 : 3
  for (const place of placed) {
    // Between 8 and 10 o'clock to the minute: a draw of 90 gives 9.5, half past nine.
    const hour = 8 + dice.between(0, 120) / 60
    let order: OnlineOrder | undefined
    at(hour, () => {
      order = place(world, dice)
    })
    for (let step = 1; step <= steps; step++) {
      // Steps follow two hours apart, the last at 16 o'clock at the latest, so the cancellation at
      // 17 comes after them. The order is unset until the placing callback has run, hence the
      // check.
      at(hour + step * 2, () => {
        if (!order) return
        takeNextStep(world, order)
        if (order.webShop?.address && step < 3) deliver(world, order)
      })
    }
    if (isCancelled)
      at(17, () => order && cancelOnlineOrder(world, ownerOf(world, order.targetStoreId), order, '暂时缺货'))
  }
}
