/**
 * The orders between the stores of the market. One record serves both sides. A side's stock and balance move when that
 * side's own document is written: a distribution is the seller's sale from the start, a request nobody's yet.
 */
import { orderStates, orderTypes } from '../../src/online/documents/records'
import type { OnlineOrderRequest } from '../../src/online/order/request'
import { DIRECT_LINK } from '../../src/suppliers/records'
import { refuse } from '../refuse'
import { numberOf, yuan } from './amounts'
import { bookDocument, cancelDocument, findDocument } from './documents'
import { copyLevels, goodsOf, levelsOf, twinIn } from './goods'
import { memberFor, priceFor, supplierFor } from './market'
import { stockOf } from './stock'
import { staffOf, type User } from './users'
import { warehouseOf } from './warehouses'
import type { Seed, World } from './world'

export interface OnlineLine {
  id: string
  /** The level in the catalogue of the store that made the order, and in that of the store that got it. */
  sourceGoodsId: string
  targetGoodsId: string
  /** 0 for a gift. */
  price: number
  count: number
  /** Of the store that made the order. */
  wareHouseId: string
}

export interface OnlineOrder {
  id: string
  orderNo: string
  orderType: number
  orderState: number
  /** 51 on a direct link. */
  sourcePlatform?: number
  /** The store that made it, and the one that got it. */
  sourceStoreId: string
  targetStoreId: string
  /** The branch that a transfer goes to. */
  receiverStoreId?: string
  /** Of a farmer's order, which no store has made. With an `address` it is delivered. */
  webShop?: { memberId: string; address?: string; transactionNo?: string }
  createName: string
  accountPhone: string
  /** "YYYY-MM-DD HH:mm:ss" */
  time: string
  lines: OnlineLine[]
  discount: number
  /** After the discount; and the money handed over, change included. */
  total: number
  handed: number
  /** "现金", or the way that a code was paid by; empty while a payment is awaited. */
  payType: string
  remark: string
  cancelReason?: string
  stateHis: { orderState: number; time: string }[]
  /** The order id under which it is charged and withdrawn; also the id of a distribution's sale. */
  payId: string
}

declare module './world' {
  interface World {
    onlineOrders: OnlineOrder[]
    /** The order id that a user was given last, until an online order takes it. */
    issuedOrderIds: Map<string, string>
  }
}

export const seed: Seed = { onlineOrders: () => [], issuedOrderIds: () => new Map() }

export const orderPaidUnder = (world: World, storeId: string, payId: unknown) =>
  world.onlineOrders.find(order => order.payId === payId && order.sourceStoreId === storeId)

export function reachState(world: World, order: OnlineOrder, orderState: number) {
  order.orderState = orderState
  order.stateHis.push({ orderState, time: world.now() })
}

type OrderDraft = Partial<OnlineOrder> &
  Pick<
    OnlineOrder,
    'orderType' | 'sourceStoreId' | 'targetStoreId' | 'createName' | 'accountPhone' | 'lines' | 'total' | 'remark'
  >

/** What is left out is as in a plain deal: now, without discount, and paid in full in cash. */
function openOrder(world: World, draft: OrderDraft): OnlineOrder {
  const { lines, total, discount = 0, time = world.now() } = draft
  if (lines.length === 0) refuse('请选择商品')
  if (lines.some(line => !(line.count > 0))) refuse('数量必须大于0')
  const amount = yuan(lines.reduce((sum, line) => sum + line.count * line.price, 0))
  if (yuan(amount - discount) !== total) refuse('订单金额与商品明细不符')
  const id = world.newId('online-')
  return {
    id,
    orderNo: `DD${time.replace(/\D/g, '')}${id.slice(-4)}`,
    orderState: orderStates.open,
    time,
    discount,
    handed: total,
    payType: '现金',
    stateHis: [{ orderState: orderStates.open, time }],
    payId: '',
    ...draft,
  }
}

/** An order that nothing is charged for at the counter. */
export function addOrder(world: World, draft: OrderDraft) {
  const order = openOrder(world, draft)
  world.onlineOrders.push(order)
  return order
}

const newOrder = (world: World, user: User, body: OnlineOrderRequest, orderType: number, lines: OnlineLine[]) =>
  openOrder(world, {
    orderType,
    sourceStoreId: user.storeId,
    targetStoreId: body.bindUserId,
    createName: user.userName,
    accountPhone: user.phone,
    time: body.orderTime.slice(0, 19),
    lines,
    discount: numberOf(body.totalDiscountAmount),
    total: numberOf(body.payAmount),
    handed: numberOf(body.actualPayAmount),
    payType: body.payType === '现金' ? '现金' : '',
    remark: body.remark,
    payId: world.issuedOrderIds.get(user.id) ?? world.newId('sale-'),
  })

function keep(world: World, user: User, order: OnlineOrder) {
  world.issuedOrderIds.delete(user.id)
  world.onlineOrders.push(order)
  return order
}

/** A store asks its supplier for goods. */
export function placeRequest(world: World, user: User, body: OnlineOrderRequest): OnlineOrder {
  const sellerId = body.bindUserId
  const { sourceType } = supplierFor(world, user.storeId, sellerId)
  const lines = (body.orderPurchaseGoods ?? []).map((line): OnlineLine => {
    const own = goodsOf(world, user.storeId, line.goodsId)
    const offered = twinIn(world, sellerId, own) ?? refuse(`对方没有${own.goodsName}`)
    const [count, price] = [Number(line.quantity), numberOf(line.costPrice)]
    if (count > stockOf(world, offered.id, { storeId: sellerId })) refuse(`${own.goodsName}对方库存不足`)
    if (price !== priceFor(world, sellerId, user.storeId, offered)) refuse(`${own.goodsName}的价格已变动`)
    const wareHouseId = warehouseOf(world, user, line.wareHouseId).id
    return { id: world.newId('line-'), sourceGoodsId: own.id, targetGoodsId: offered.id, price, count, wareHouseId }
  })
  const order = newOrder(world, user, body, orderTypes.request, lines)
  if (sourceType === DIRECT_LINK) order.sourcePlatform = DIRECT_LINK
  return keep(world, user, order)
}

/** A store sells to a bound one. A gift that the buyer does not carry joins his catalogue. */
export function placeDistribution(world: World, user: User, body: OnlineOrderRequest): OnlineOrder {
  const buyerId = body.bindUserId
  const partner = memberFor(world, user.storeId, buyerId)
  const lines = body.saleGoods.map(({ goodsId, isGift, quantity, memberAmount, wareHouseId }): OnlineLine => {
    const own = goodsOf(world, user.storeId, goodsId)
    if (isGift && !twinIn(world, buyerId, own)) copyLevels(world, levelsOf(world, own.baseGoodsId), buyerId)
    const carried = twinIn(world, buyerId, own) ?? refuse(`对方没有${own.goodsName}`)
    const [count, price] = [Number(quantity), numberOf(memberAmount)]
    return { id: world.newId('line-'), sourceGoodsId: own.id, targetGoodsId: carried.id, price, count, wareHouseId }
  })
  const order = newOrder(world, user, body, orderTypes.distribution, lines)
  bookDocument(world, user, {
    kind: 'sale',
    channel: 'wholesale',
    id: order.payId,
    onlineOrderId: order.id,
    time: order.time,
    partner,
    salesman: staffOf(world, user.storeId).find(({ id }) => id === body.salesmanId),
    lines: lines.map(({ sourceGoodsId, wareHouseId, count, price }, index) => {
      const { isGift, qrCodeList, originalAmount } = body.saleGoods[index]
      return {
        goodsId: sourceGoodsId,
        wareHouseId,
        count,
        price,
        listPrice: originalAmount ?? undefined,
        isGift,
        codes: qrCodeList.filter(Boolean),
      }
    }),
    total: order.total,
    handed: order.handed,
    payType: order.payType,
    remark: order.remark,
    // Its total is what the goods have cost the store; the lines tell that of their list prices.
    request: { ...body, totalAmount: undefined },
  })
  return keep(world, user, order)
}

/** Takes back an order whose payment is still awaited, and gives back its goods. */
export function withdrawUnpaid(world: World, user: User, order: OnlineOrder) {
  if (order.payType || order.orderState === orderStates.cancelled) return
  const sale = findDocument(world, order.sourceStoreId, order.payId)
  if (sale) cancelDocument(world, user, sale)
  order.cancelReason = '未付款'
  reachState(world, order, orderStates.cancelled)
}
