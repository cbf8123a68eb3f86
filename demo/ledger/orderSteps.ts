/**
 * The way of an online order from one state to the next. Each side's document is written at its own step, and stock
 * and balance move with it; so the two sides agree again once the order is done or cancelled.
 */
import type { GoodsRecord } from '../../src/goods/records'
import { orderStates, orderTypes } from '../../src/online/documents/records'
import { refuse } from '../refuse'
import { bookEntry } from './accounts'
import { yuan } from './amounts'
import { cancelDelivery } from './deliveries'
import { bookDocument, cancelDocument, type DocumentDraft, type LineDraft } from './documents'
import { bookedGoods, levelsOf, twinIn } from './goods'
import { memberFor, supplierFor } from './market'
import { memberOf } from './members'
import { type OnlineLine, type OnlineOrder, reachState } from './onlineOrders'
import { stockOf } from './stock'
import { staffOf, type User } from './users'
import { defaultWarehouse } from './warehouses'
import type { World } from './world'

type Step = 'settle' | 'confirm' | 'ship' | 'receive'
type Side = 'sourceStoreId' | 'targetStoreId' | 'receiverStoreId'

// biome-ignore format: a table, with the steps out of states 1, 2 and 3
const ways = {
  request: [['settle', 'targetStoreId'], ['ship', 'targetStoreId'], ['receive', 'sourceStoreId']],
  distribution: [['settle', 'targetStoreId'], ['ship', 'sourceStoreId'], ['receive', 'targetStoreId']],
  return: [['confirm', 'targetStoreId'], ['ship', 'sourceStoreId'], ['receive', 'targetStoreId']],
  transfer: [['confirm', 'targetStoreId'], ['ship', 'sourceStoreId'], ['receive', 'receiverStoreId']],
  pickUp: [['settle', 'targetStoreId'], ['ship', 'targetStoreId'], ['receive', 'targetStoreId']],
  delivery: [['confirm', 'targetStoreId'], ['ship', 'targetStoreId'], ['settle', 'targetStoreId']],
} satisfies Record<string, [Step, Side][]>

export function wayOf({ orderType, webShop }: OnlineOrder): keyof typeof ways {
  if (webShop) return webShop.address ? 'delivery' : 'pickUp'
  return (Object.keys(orderTypes) as (keyof typeof orderTypes)[]).find(kind => orderTypes[kind] === orderType)!
}

/** None once the order has ended, nor while its payment is awaited. */
export function nextStep(order: OnlineOrder): { step: Step; storeId: string } | undefined {
  const [step, side] = ways[wayOf(order)][order.orderState - 1] ?? []
  return step && order.payType ? { step, storeId: order[side]! } : undefined
}

export const ordersOf = (world: World, storeId: string) =>
  world.onlineOrders.filter(order =>
    [order.sourceStoreId, order.targetStoreId, order.receiverStoreId].includes(storeId),
  )

export const onlineOrderOf = (world: World, { storeId }: User, id: unknown) =>
  ordersOf(world, storeId).find(order => order.id === id) ?? refuse('订单不存在')

function checkTurn(order: OnlineOrder, user: User, step: Step) {
  if (order.orderState === orderStates.cancelled) refuse('订单已取消')
  const next = nextStep(order)
  if (next?.step !== step) refuse(order.payType ? '订单状态已变化，请刷新后重试' : '订单还没有付款')
  if (next.storeId !== user.storeId) refuse('这一步应由对方处理')
}

const moveOn = (world: World, order: OnlineOrder) => reachState(world, order, order.orderState + 1)

const standingLines = (order: OnlineOrder) => order.lines.filter(line => line.count > 0)

const orderAmount = ({ lines }: OnlineOrder) => yuan(lines.reduce((sum, line) => sum + line.count * line.price, 0))

/** The record that stands for the maker of an order in the books of the store that got it. */
export function makerOf(world: World, { orderType, webShop, sourceStoreId, targetStoreId }: OnlineOrder) {
  if (webShop) return memberOf(world, targetStoreId, webShop.memberId)
  return (orderType === orderTypes.distribution ? supplierFor : memberFor)(world, targetStoreId, sourceStoreId)
}

/** A side's document of the order, with the order's amounts. */
function bookSide(
  world: World,
  user: User,
  order: OnlineOrder,
  draft: Omit<DocumentDraft, 'lines'>,
  placeOf: (line: OnlineLine) => Pick<LineDraft, 'goodsId' | 'wareHouseId'>,
) {
  const { id: onlineOrderId, total, handed, payType, remark } = order
  const lines = standingLines(order).map(line => ({
    ...placeOf(line),
    count: line.count,
    price: line.price,
    isGift: line.price === 0,
  }))
  bookDocument(world, user, { onlineOrderId, total, handed, payType, remark, lines, ...draft })
}

export interface Settling {
  /** Of the new document. */
  id?: string
  wareHouseId: string
  salesmanId?: string | null
  /** What a seller has made of the amounts. */
  money?: Pick<OnlineOrder, 'discount' | 'total' | 'handed'>
}

/** The store that got the order books it: a distribution as its purchase, any other as its sale. */
export function settleOrder(world: World, user: User, order: OnlineOrder, settling: Settling) {
  const { id, wareHouseId, salesmanId, money } = settling
  checkTurn(order, user, 'settle')
  if (money && yuan(orderAmount(order) - money.discount) !== money.total) refuse('订单金额与商品明细不符')
  const draft: Omit<DocumentDraft, 'lines'> =
    order.orderType === orderTypes.distribution
      ? { kind: 'purchase' }
      : {
          kind: 'sale',
          channel: order.webShop ? 'retail' : 'wholesale',
          salesman: staffOf(world, user.storeId).find(clerk => clerk.id === salesmanId),
        }
  bookSide(world, user, { ...order, ...money }, { ...draft, id, partner: makerOf(world, order) }, line => ({
    goodsId: line.targetGoodsId,
    wareHouseId,
  }))
  Object.assign(order, money)
  moveOn(world, order)
}

/** Answers the goods that the receiving branch of a transfer lacks; while there are any, nothing is confirmed. */
export function confirmOrder(world: World, user: User, order: OnlineOrder): GoodsRecord[] {
  checkTurn(order, user, 'confirm')
  const lacked = order.lines
    .map(line => bookedGoods(world, line.targetGoodsId))
    .filter(goods => order.receiverStoreId && !twinIn(world, order.receiverStoreId, goods))
  if (lacked.length === 0) moveOn(world, order)
  return [...new Set(lacked.map(goods => levelsOf(world, goods.baseGoodsId)[0]))]
}

/** A transfer is reckoned through the head: the one branch gives back to it, the other buys of it. */
function mirrorAtHead(world: World, user: User, order: OnlineOrder, kind: 'return' | 'debt') {
  const open = yuan(order.total - order.handed)
  const branch = memberFor(world, order.targetStoreId, user.storeId)
  if (open) bookEntry(world, user, branch, { kind, amount: kind === 'debt' ? -open : open, remark: '连锁调货' })
}

export function shipOrder(world: World, user: User, order: OnlineOrder) {
  checkTurn(order, user, 'ship')
  const way = wayOf(order)
  if (way === 'return' || way === 'transfer') {
    const partner = supplierFor(world, user.storeId, order.targetStoreId)
    bookSide(world, user, order, { kind: 'purchaseReturn', partner }, line => ({
      goodsId: line.sourceGoodsId,
      wareHouseId: line.wareHouseId,
    }))
  }
  if (way === 'transfer') mirrorAtHead(world, user, order, 'return')
  moveOn(world, order)
}

/** Unless a warehouse is named, the goods of a request go where it said, and others into the default one. */
export function receiveOrder(world: World, user: User, order: OnlineOrder, named?: string | null) {
  checkTurn(order, user, 'receive')
  const way = wayOf(order)
  const placeOf = (line: OnlineLine) => ({
    goodsId: (twinIn(world, user.storeId, bookedGoods(world, line.sourceGoodsId)) ?? refuse('商品不存在')).id,
    wareHouseId: named || (way === 'request' ? line.wareHouseId : defaultWarehouse(world, user.storeId).id),
  })
  if (way === 'request' || way === 'transfer') {
    const partner = supplierFor(world, user.storeId, order.targetStoreId)
    bookSide(world, user, order, { kind: 'purchase', partner }, placeOf)
  }
  if (way === 'return') {
    bookSide(world, user, order, { kind: 'saleReturn', channel: 'wholesale', partner: makerOf(world, order) }, placeOf)
  }
  if (way === 'transfer') mirrorAtHead(world, user, order, 'debt')
  moveOn(world, order)
}

/** Until the goods are on their way; a delivery may come back unsold. */
export const mayCancel = (order: OnlineOrder) =>
  Boolean(order.payType) &&
  order.orderState <= (wayOf(order) === 'delivery' ? orderStates.shipped : orderStates.accepted)

export function cancelOnlineOrder(world: World, user: User, order: OnlineOrder, reason: string) {
  if (order.orderState === orderStates.cancelled) refuse('订单已取消')
  if (!mayCancel(order) || user.storeId === order.receiverStoreId) refuse('订单当前不能撤销')
  const documents = world.documents.filter(({ onlineOrderId }) => onlineOrderId === order.id)
  if (documents.some(({ lines }) => lines.some(line => line.returned > 0))) refuse('单据已有退货，不能撤销')
  // The buyer's first, who may have sold the goods on.
  for (const document of documents.reverse()) cancelDocument(world, staffOf(world, document.storeId)[0], document)
  cancelDelivery(world, user, order.id)
  order.cancelReason = reason
  reachState(world, order, orderStates.cancelled)
}

/** The supplier changes a request before he takes it. What was paid in full stays so. */
export function changeLine(world: World, user: User, order: OnlineOrder, lineId: unknown, count: number) {
  checkTurn(order, user, 'settle')
  if (wayOf(order) !== 'request' || order.sourcePlatform || order.payType !== '现金') refuse('该订单不能修改')
  const line = order.lines.find(({ id }) => id === lineId) ?? refuse('订单没有此商品')
  if (!(count >= 0)) refuse('数量不正确')
  if (count === 0 && standingLines(order).every(other => other === line)) refuse('订单至少要有一种商品')
  if (count > line.count && count > stockOf(world, line.targetGoodsId, user)) refuse('库存不足')
  const wasPaid = order.handed >= order.total
  line.count = count
  order.discount = Math.min(order.discount, orderAmount(order))
  order.total = yuan(orderAmount(order) - order.discount)
  order.handed = wasPaid ? order.total : Math.min(order.handed, order.total)
}
