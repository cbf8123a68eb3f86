/** Orders in the shops around: placed, paid through the mini-program, cancelled, and taken into the buyer's stock. */
import { readTime } from '../../src/core/values/time'
import { PAID_ON_DELIVERY, PAID_ONLINE } from '../../src/nearby/cart/cartLines'
import {
  awaitsPayment,
  isRunning,
  orderStates,
  payDeadline,
  payStates,
  shippingStates,
} from '../../src/nearby/orders/states'
import type { ReceivingBody } from '../../src/nearby/receiving/receiving'
import type { DeliveryAddressRecord, PeripheralOrderLine, PeripheralOrderRecord } from '../../src/nearby/records'
import { refuse } from '../refuse'
import { sumOf, yuan } from './amounts'
import { bookDocument } from './documents'
import { goodsOf } from './goods'
import { MEMBER_STORE, tradingStore, UNNAMED_MEMBER_STORE } from './market'
import { shelvedGoods } from './microShops'
import { addAddress, addressesOf, checkOffered, type ShopCartLine, skuOf, skusOf } from './shopCarts'
import { HEAD } from './stores'
import { newSupplier, suppliersOf } from './suppliers'
import { staffOf, type User } from './users'
import type { Past, Seed, World } from './world'

/**
 * `taken` is kept in base units, so that ending the order gives back exactly what was taken, even
 * if the package level has changed since.
 */
export interface ShopOrder extends PeripheralOrderRecord {
  userId: string
  orderTotalAmount: number
  /** `levelId` is the seller's package level, `taken` what the line took of his shop's stock. */
  orderDetials: (PeripheralOrderLine & { levelId: string; taken: number })[]
}

declare module './world' {
  interface World {
    shopOrders: ShopOrder[]
    /** The ids of the orders that each transaction code pays. */
    transactionCodes: Map<string, string[]>
  }
}

export const seed: Seed = { shopOrders: () => [], transactionCodes: () => new Map() }

export type OrderedLine = Pick<ShopCartLine, 'goodsId' | 'skuId' | 'quantity' | 'goodsPayType' | 'goodsDeliveryType'>

type Receiver = Pick<DeliveryAddressRecord, 'contacts' | 'phone' | 'address'> & { remarks?: string }

/** Lines of one shop with the same two ways. They leave its stock and the user's cart. */
export function placeOrder(world: World, user: User, lines: OrderedLine[], receiver: Receiver): ShopOrder {
  // All lines are checked together before any stock is touched, so a refusal leaves neither stock
  // nor cart half changed.
  checkOffered(world, lines)
  const orderDetials = lines.map(line => {
    const { goods, level, salePrice } = skuOf(world, line)
    const taken = line.quantity * level.baseGoodsCount
    // `goods` is the shop's own record and not a copy, so this lowers the stock that the next
    // `checkOffered` sees. Three boxes of 12 take 36.
    goods.stockQuantity -= taken
    const { goodsName, packageUnit, specPackage: skuName } = level
    // Name, package and price are copied into the order, so later changes in the shop do not alter
    // what was bought.
    const bought = { goodsId: goods.id, goodsName, skuName, packageUnit, quantity: line.quantity, amount: salePrice }
    return { id: world.newId('bought-'), ...bought, levelId: level.id, taken }
  })
  // Shop, payment and delivery are read from the first line alone. The caller must therefore pass
  // at least one line and must not mix shops or ways.
  const { storeId } = skuOf(world, lines[0]).goods
  const id = world.newId('shop-order-')
  // The order number is the clock's digits and the last four characters of the id: 2026-03-01
  // 08:00:00 gives ZB20260301080000 and those four. The total adds up line amounts that are
  // already rounded.
  const order: ShopOrder = {
    id,
    orderNo: `ZB${world.now().replace(/\D/g, '')}${id.slice(-4)}`,
    storeId,
    storeName: tradingStore(world, storeId).storeName,
    userId: user.id,
    orderTime: world.now(),
    orderTotalAmount: sumOf(orderDetials, line => yuan(line.quantity * line.amount)),
    payType: lines[0].goodsPayType,
    deliveryType: lines[0].goodsDeliveryType,
    payStatus: payStates.unpaid,
    orderStatus: orderStates.running,
    signForStatus: shippingStates.unsent,
    contacts: receiver.contacts,
    phone: receiver.phone,
    address: receiver.address,
    remarks: receiver.remarks,
    orderDetials,
  }
  world.shopOrders.push(order)
  // Cart lines go by SKU, whatever quantity they held. Other users' lines and SKUs that were not
  // ordered stay.
  world.shopCartLines = world.shopCartLines.filter(
    ({ userId, skuId }) => userId !== user.id || lines.every(line => line.skuId !== skuId),
  )
  return order
}

/**
 * Gives the stock back as well, so it may run only once for an order; both callers test the
 * order's state first. Goods that the shop no longer has are skipped.
 */
function endOrder(world: World, order: ShopOrder, orderStatus: number) {
  order.orderStatus = orderStatus
  for (const { goodsId, taken } of order.orderDetials) {
    const goods = world.shopGoods.find(({ id }) => id === goodsId)
    if (goods) goods.stockQuantity += taken
  }
}

/** Ends the orders that were not paid in time. */
export function abandonUnpaid(world: World) {
  const present = readTime(world.now())!
  for (const order of world.shopOrders) {
    // An order lapses at the very moment of its deadline, not just after it.
    if (!awaitsPayment(order) || payDeadline(order.orderTime, present) > present) continue
    order.payStatus = payStates.abandoned
    endOrder(world, order, orderStates.abandoned)
  }
}

/**
 * Lapsed orders are ended before the list is read, so that an overdue one does not come back as
 * still payable. Reading the orders can thus change them and the shops' stock. `orderOf` goes
 * through here too.
 */
export function ordersOf(world: World, user: User) {
  abandonUnpaid(world)
  return world.shopOrders.filter(order => order.userId === user.id)
}

export const orderOf = (world: World, user: User, id: unknown) =>
  ordersOf(world, user).find(order => order.id === id) ?? refuse('订单不存在')

/**
 * The state is tested before `endOrder`, since a second cancellation would return the stock twice.
 * The payment status stays as it was.
 */
export function cancelOrder(world: World, order: ShopOrder) {
  if (!isRunning(order)) refuse(order.orderStatus === orderStates.done ? '订单已收货，不能取消' : '订单已关闭')
  endOrder(world, order, orderStates.cancelled)
}

export function issueTransactionCode(world: World, user: User, orderIds: string[]) {
  // The length is tested apart because `every` is true for an empty list. `orderOf` refuses ids
  // that are unknown or another user's, and lets overdue orders lapse before they are tested.
  if (!orderIds?.length || !orderIds.every(id => awaitsPayment(orderOf(world, user, id)))) refuse('订单不是待支付状态')
  const code = world.newId('T')
  world.transactionCodes.set(code, orderIds)
  return code
}

/**
 * Orders may have lapsed since the code was issued, so they are brought up to date first and can
 * come back abandoned. They come in the order of `world.shopOrders`, not in that of the ids.
 */
export function ordersOfTransaction(world: World, code: unknown) {
  abandonUnpaid(world)
  const ids = world.transactionCodes.get(String(code)) ?? refuse('交易号不存在')
  return world.shopOrders.filter(({ id }) => ids.includes(id))
}

/** Books the order as a purchase, each line as the level that is named for it. */
export function receiveOrder(world: World, user: User, order: ShopOrder, { warehouseId, details }: ReceivingBody) {
  if (awaitsPayment(order)) refuse('订单未支付，不能收货')
  if (!isRunning(order)) refuse(order.orderStatus === orderStates.done ? '订单已收货' : '订单已关闭')
  // Goes through the order's own lines: each needs a detail with its id, and details beyond these
  // are ignored. Goods, count and price come from the detail, so they may differ from what was
  // ordered.
  const lines = order.orderDetials.map(({ id }) => {
    const { goodsId, quantity, costPrice } = details.find(line => line.id === id) ?? refuse('收货明细不完整')
    // Looks the goods up for the buyer's store, since the purchase is booked in his goods and not
    // in the seller's.
    const level = goodsOf(world, user.storeId, goodsId)
    return { goodsId: level.id, wareHouseId: warehouseId, count: Number(quantity), price: Number(costPrice) }
  })
  const { storeName, contactInformation } = tradingStore(world, order.storeId)
  // The seller is matched with the buyer's suppliers by exact name, so a renamed shop becomes a
  // new supplier.
  const known = suppliersOf(world, user.storeId).find(({ name }) => name === storeName)
  const partner = known ?? newSupplier(world.newId('s-'), storeName, contactInformation, { storeId: user.storeId })
  bookDocument(world, user, { kind: 'purchase', partner, lines, onlineOrderId: order.id, remark: '周边批发' })
  // The new supplier is added, and the order closed, only after the booking, so a refused booking
  // leaves no stray supplier and the order can still be received.
  if (!known) world.suppliers.push(partner)
  Object.assign(order, {
    orderStatus: orderStates.done,
    payStatus: payStates.paid,
    signForStatus: shippingStates.signedFor,
  })
}

/** The head's owner has ordered from both neighbours: one order lapsed, one he cancelled, and one is on its way. */
export const past: Past = (world, { daysAgo, at }) => {
  const [owner] = staffOf(world, HEAD)
  function order(storeId: string, goodsPayType: number, goodsDeliveryType: number) {
    // Only the first of these orders finds no address and adds one.
    if (addressesOf(world, owner).length === 0) addAddress(world, owner, ownAddress)
    const shelf = shelvedGoods(world, storeId)
    // Takes the first, second and last goods on the shelf, each in its first package level, in
    // quantities of 5, 10 and 15.
    const lines = [shelf[0], shelf[1], shelf[shelf.length - 1]].map((goods, index) => {
      const [sku] = skusOf(world, goods)
      return { goodsId: goods.id, skuId: sku.id, quantity: 5 * (index + 1), goodsPayType, goodsDeliveryType }
    })
    return placeOrder(world, owner, lines, ownAddress)
  }
  // Nothing pays this order here. It holds its stock until `abandonUnpaid` runs after the
  // deadline.
  if (daysAgo === 20) at(9, () => order(MEMBER_STORE, PAID_ONLINE, 1))
  if (daysAgo === 8) at(15, () => cancelOrder(world, order(UNNAMED_MEMBER_STORE, PAID_ON_DELIVERY, 1)))
  if (daysAgo === 1) at(10, () => Object.assign(order(MEMBER_STORE, PAID_ON_DELIVERY, 2), sent))
}

/**
 * Stands below `past`, which reads it only when called, after the module has loaded.
 */
const sent = { signForStatus: shippingStates.sent }

/**
 * Serves both as the address to be saved and as the receiver of the orders.
 */
const ownAddress = {
  contacts: '王春生',
  phone: '13800000001',
  regionId: '86-33/86-3301/86-330110',
  regionName: '浙江省/杭州市/余杭区',
  addressName: '径山镇集镇路18号',
  address: '浙江省杭州市余杭区径山镇集镇路18号',
}
