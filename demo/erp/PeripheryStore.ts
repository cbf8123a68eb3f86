/** The buyer's side of the micro-shops. Who buys is known by the token, whatever the call says. */
import { classLabel } from '../../src/goods/list/filters'
import type { AddressForm } from '../../src/nearby/addresses/addressForm'
import { type CartSkuLine, PAID_ONLINE } from '../../src/nearby/cart/cartLines'
import type { ConfirmBody } from '../../src/nearby/orders/confirmation'
import { orderStates, payStates } from '../../src/nearby/orders/states'
import type { ReceivingBody } from '../../src/nearby/receiving/receiving'
import { type Action, type ErpCall, ok, page } from '../erp'
import { isWithin } from '../ledger/documents'
import { bookedGoods, catalogueOf } from '../ledger/goods'
import { tradingStore } from '../ledger/market'
import { shelvedGoods, shopGoodsOf, shopOf } from '../ledger/microShops'
import { addAddress, addressesOf, addressOf, cartOf, checkOffered, saveCartLine, skuOf } from '../ledger/shopCarts'
import {
  cancelOrder,
  issueTransactionCode,
  type OrderedLine,
  orderOf,
  ordersOf,
  ordersOfTransaction,
  placeOrder,
  receiveOrder,
} from '../ledger/shopOrders'
import { paperPicture } from '../ledger/storeProfiles'
import type { World } from '../ledger/world'
import { refuse } from '../refuse'
import { candidate, cartLine, offeredDetail, offeredGoods, orderRecord, sellerOf } from './answers/microShops'

// Shops and their goods.

/** The open shops of a region, but for the user's own. */
const sellersIn = ({ world, user }: ErpCall, regionId?: string | null) =>
  world.microShops
    .filter(
      ({ storeId }) => storeId !== user.storeId && tradingStore(world, storeId).regionId.startsWith(regionId ?? ''),
    )
    .map(({ storeId }) => sellerOf(world, storeId))

/**
 * `storeId` comes straight from a query or body, so `shopOf` resolves it to a shop before any
 * goods are read.
 */
const shelfOf = (world: World, storeId: unknown) =>
  shelvedGoods(world, shopOf(world, storeId).storeId).map(goods => offeredGoods(world, goods))

export const QueryLineStoreForPage: Action = call =>
  page(
    sellersIn(call, call.body.regionId)
      .filter(({ storeName }) => storeName?.includes(call.body.wordKey ?? ''))
      .map(seller => ({ ...seller, topThreeGoods: shelfOf(call.world, seller.storeId).slice(0, 3) })),
    call.body,
  )

/** The newest of each shop. */
export const QueryOnlineHotGoodsByRegion: Action = call =>
  ok(
    sellersIn(call, call.query.get('regionId')).flatMap(({ storeId, storeName }) =>
      shelfOf(call.world, storeId)
        .slice(-3)
        .map(goods => ({ ...goods, storeId, storeName })),
    ),
  )

export const QueryOnLineStoreByStoreId: Action = ({ world, query }) => {
  const shop = shopOf(world, query.get('storeId'))
  // `storeId` is split off for the phone lookup, which also keeps it out of the answer; there `id`
  // is the shop's.
  const { storeId, ...seller } = sellerOf(world, shop.storeId)
  const storePhone = tradingStore(world, storeId).contactInformation
  return ok({ id: shop.id, ...seller, storePhone, storeImages: ['门店', '农药经营许可证'].map(paperPicture) })
}

export const QueryOnLineStoreGoodsType: Action = ({ world, query }) => {
  // The set keeps each type once, in the order it first appears on the shelf. `Number` makes 3 and
  // '3' one type.
  const types = new Set(shelfOf(world, query.get('storeId')).map(goods => Number(goods.goodsType)))
  return ok([...types].map(value => ({ value, label: classLabel(value) })))
}

/**
 * Types are compared as text, so a number matches its string form. A missing word does not narrow
 * the list.
 */
export const QueryOnLineStoreGoodsForPage: Action = ({ world, body }) =>
  page(
    shelfOf(world, body.storeId).filter(
      goods => String(goods.goodsType) === String(body.goodType) && goods.goodsName.includes(body.wordKey ?? ''),
    ),
    body,
  )

export const QueryOnLineStoreGoodsById: Action = ({ world, query }) =>
  ok(offeredDetail(world, shopGoodsOf(world, query.get('goodId'))))

// The cart.

export const QueryUserCartGoodsBySKUId: Action = ({ world, user, query }) => {
  // The same SKU can lie in several users' carts, so the user is part of the match. If the user
  // has no such line, the answer carries undefined.
  const line = world.shopCartLines.find(({ userId, skuId }) => userId === user.id && skuId === query.get('skuId'))
  return ok(line && cartLine(world, line))
}

export const QueryUserCartGoodsSKUByStoreId: Action = ({ world, user, query }) =>
  ok(cartOf(world, user, query.get('storeId')).map(line => cartLine(world, line)))

export const SaveUserCartGoodsSKU: Action<CartSkuLine> = ({ world, user, body }) => {
  saveCartLine(world, user, body)
  return ok()
}

export const DeleteUserStoreCart: Action = ({ world, user, query }) => {
  const cart = cartOf(world, user, query.get('storeId'))
  // Lines are removed by identity, so the user's carts in other shops and the carts of other users
  // stay.
  world.shopCartLines = world.shopCartLines.filter(line => !cart.includes(line))
  return ok()
}

/**
 * Makes sure the buyer settles at the terms he was shown. The empty case needs its own refusal,
 * since the loop would let it pass. One stored version is compared with both the goods and the SKU
 * version sent, and a single stale line refuses the whole list.
 */
function checkCurrent(world: World, lines: CartSkuLine[]) {
  if (lines.length === 0) refuse('请选择商品')
  checkOffered(world, lines)
  for (const line of lines) {
    const { level, salePrice, version } = skuOf(world, line)
    if (line.salePrice !== salePrice || line.goodsVersion !== version || line.skuVersion !== version)
      refuse(`${level.goodsName}的价格或信息已变更，请重新结算`)
  }
}

/**
 * Takes over what the buyer chooses and leaves the price and versions behind, so the ledger is not
 * handed a price from the client. The two types become numbers, as the grouping below compares
 * them strictly.
 */
const ordered = ({ goodsId, skuId, quantity, goodsPayType, goodsDeliveryType }: CartSkuLine): OrderedLine => ({
  goodsId,
  skuId,
  quantity,
  goodsPayType: Number(goodsPayType),
  goodsDeliveryType: Number(goodsDeliveryType),
})

export const UserSubmitGoods: Action<{ storeId: string; goodsSKUList: CartSkuLine[] }> = ({ world, user, body }) => {
  checkCurrent(world, body.goodsSKUList)
  const owner = { storeId: body.storeId, userId: user.id }
  // These lines are made for the answer alone, with the SKU id as their id; the stored cart is not
  // changed here.
  const lines = body.goodsSKUList.map(line => cartLine(world, { id: line.skuId, ...owner, ...ordered(line) }))
  // Builds the groups in the fixed order 1/1, 1/2, 2/1, 2/2 of payment and delivery type. Lines of
  // 1/2, 2/1 and 1/2 fill two groups, the first with two lines; the empty ones are dropped below.
  const groups = [1, 2].flatMap(goodsPayType =>
    [1, 2].map(goodsDeliveryType => ({
      goodsPayType,
      goodsDeliveryType,
      goodsSKUList: lines.filter(
        line => line.goodsPayType === goodsPayType && line.goodsDeliveryType === goodsDeliveryType,
      ),
    })),
  )
  return ok({ saleChannel: 2, orderList: groups.filter(group => group.goodsSKUList.length > 0) })
}

// Addresses.

export const QueryUserAddressDelivery: Action = ({ world, user }) => ok(addressesOf(world, user))

export const AddUserAddressDelivery: Action<AddressForm> = ({ world, user, body }) => {
  addAddress(world, user, body)
  return ok()
}

export const UpdateUserAddressDelivery: Action<AddressForm> = ({ world, user, body }) => {
  const address = addressOf(world, user, body.id)
  // The last source wins, so the form can change neither the owner nor the default flag. The old
  // flag is read before `assign` starts to copy, so it survives whatever the body holds.
  Object.assign(address, body, { userId: user.id, isDefault: address.isDefault })
  return ok()
}

export const UpdateUserDefaultAddress: Action = ({ world, user, query }) => {
  const chosen = addressOf(world, user, query.get('id'))
  // Sets the flag on all of the user's addresses, which leaves exactly the chosen one as default.
  // The comparison by identity needs `addressOf` and `addressesOf` to return the same objects.
  for (const address of addressesOf(world, user)) address.isDefault = address === chosen
  return ok()
}

export const DeleteUserAddressDelivery: Action = ({ world, user, query }) => {
  const address = addressOf(world, user, query.get('id'))
  // The default address cannot be deleted; another has to be made the default first. This is
  // answered with code 2 instead of going through `refuse`.
  if (address.isDefault) return { code: 2, msg: '操作失败', data: null }
  world.deliveryAddresses = world.deliveryAddresses.filter(other => other !== address)
  return ok()
}

// Orders.

/** An order for each group; answers those that are to be paid online. */
export const UserConfirmSubmitGoods: Action<ConfirmBody> = ({ world, user, body }) => {
  if (!body.address) refuse('请选择收货地址')
  const groups = body.orderList.map(group => group.goodsSKUList as CartSkuLine[])
  // Prices may have changed since `UserSubmitGoods`, so they are checked again. All groups are
  // checked together before the first order is placed, so a stale line in the second group also
  // stops the first.
  checkCurrent(world, groups.flat())
  if (groups.flat().some(line => skuOf(world, line).goods.storeId !== body.storeId)) refuse('商品不属于该店铺')
  // Each group becomes an order of its own, so an order never mixes lines of two groups.
  const orders = groups.map(lines => placeOrder(world, user, lines.map(ordered), body))
  return ok(orders.filter(order => order.payType === PAID_ONLINE).map(order => order.id))
}

export const QueryUserOnLineOrderForPage: Action = ({ world, user, body }) => {
  const asked = Number(body.orderStatus)
  // Asking for orders being cancelled also brings those already cancelled. Any other state stands
  // for itself, and a zero or missing one sets no limit.
  const states = asked === orderStates.cancelling ? [asked, orderStates.cancelled] : [asked]
  // The word may occur in the order number, the store name or the name of any goods in the order.
  const rows = ordersOf(world, user).filter(
    ({ orderStatus, orderTime, orderNo, storeName, orderDetials }) =>
      (!asked || states.includes(Number(orderStatus))) &&
      isWithin(orderTime ?? '', { startTime: body.startDate, endTime: body.endDate }) &&
      [orderNo, storeName, ...orderDetials.map(line => line.goodsName)].some(text =>
        text?.includes(body.wordKey ?? ''),
      ),
  )
  // `filter` has made a new array, so reversing it leaves the ledger's own order alone.
  return page(rows.reverse().map(orderRecord), body)
}

export const QueryOnLineOrderById: Action = ({ world, user, query }) =>
  ok(orderRecord(orderOf(world, user, query.get('orderId'))))

export const OnlineUserOrderCanel: Action = ({ world, user, query }) => {
  cancelOrder(world, orderOf(world, user, query.get('orderId')))
  return ok()
}

export const TransactionCodeGenerate: Action = ({ world, user, body }) =>
  ok(issueTransactionCode(world, user, body.orderIdList))

/**
 * One order under the code that is not yet paid is enough for false.
 */
export const QueryTransactionCodePayStatus: Action = ({ world, query }) =>
  ok(ordersOfTransaction(world, query.get('transactionCode')).every(order => order.payStatus === payStates.paid))

// Receiving.

/** The own level with the line's bar code; else goods of its name and content, at the level with its unit if they have one. */
export const GetGoodsByOrderId: Action = ({ world, user, query }) => {
  const own = catalogueOf(world, user.storeId)
  return ok(
    orderOf(world, user, query.get('OrderId')).orderDetials.map(({ id, levelId }) => {
      const { goodsCode, goodsName, specMetering, specUnit, packageUnit } = bookedGoods(world, levelId)
      // A line without a bar code must not match own goods that lack one too, hence the test of
      // `goodsCode` first.
      const coded = own.filter(level => goodsCode && level.goodsCode === goodsCode)
      // Name and content are compared at package level 1, then the search moves to the level of
      // the same goods with the line's unit. For a line sold by the box, the own box level is
      // offered; goods without one are offered at their first level.
      const named = own
        .filter(level => level.packageLevel === 1 && level.goodsName === goodsName)
        .filter(level => level.specMetering === specMetering && level.specUnit === specUnit)
        .map(first => own.find(level => level.baseGoodsId === first.id && level.packageUnit === packageUnit) ?? first)
      // Matches by name are used only when no bar code fits. `id` is that of the order line, and
      // the list may be empty.
      return { id, list: (coded.length > 0 ? coded : named).map(level => candidate(world, level)) }
    }),
  )
}

/**
 * Goods with several package levels appear once, by their first level.
 */
export const GetAllGoods: Action = ({ world, user, body }) =>
  ok(
    catalogueOf(world, user.storeId)
      .filter(level => level.packageLevel === 1 && level.goodsName.includes(body.goodsName ?? ''))
      .map(level => candidate(world, level)),
  )

export const UserOnLineOrderDelivery: Action<ReceivingBody> = ({ world, user, body }) => {
  // The order is looked up for the asking user first, so goods are received against one of his own
  // orders.
  receiveOrder(world, user, orderOf(world, user, body.onLineOrderDeliveryRequest.orderId), body)
  return ok()
}
