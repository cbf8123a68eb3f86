/** Goods that a store sends back to its bound supplier, or on to another branch. Nothing moves until they are shipped. */
import { orderTypes } from '../../src/online/documents/records'
import type { OnlineReturnRequest } from '../../src/online/outgoing/request'
import { DIRECT_LINK } from '../../src/suppliers/records'
import { refuse } from '../refuse'
import { catalogueOf, copyLevels, goodsOf, levelsOf, twinIn } from './goods'
import { bindTrade, headOf, isBranchOf, supplierFor, tradingStore } from './market'
import { addOrder, type OnlineLine, type OnlineOrder } from './onlineOrders'
import { stockOf } from './stock'
import { HEAD } from './stores'
import type { User } from './users'
import { warehousesOf } from './warehouses'
import type { World } from './world'

/**
 * The supplier is left out because the callers pass the target store themselves, and the total
 * because actualAmount is taken for it.
 */
export type Outgoing = Omit<OnlineReturnRequest, 'storeSupplierId' | 'totalAmount' | 'returnGoods'> & {
  returnGoods: Pick<OnlineReturnRequest['returnGoods'][number], 'goodsId' | 'quantity' | 'goodsReturnPrice'>[]
}

/**
 * Checks and records a return or a transfer; the callers differ only in what they put into the
 * last argument. A refusal on any line comes before addOrder, so no partial order is left.
 */
function placeOutgoing(
  world: World,
  user: User,
  body: Outgoing,
  to: Pick<OnlineOrder, 'orderType' | 'targetStoreId'> & Partial<OnlineOrder>,
) {
  const { wareHouseId, actualAmount: total } = body
  // The warehouse must belong to the sender, as the goods will be shipped from it.
  if (!warehousesOf(world, user.storeId).some(({ id }) => id === wareHouseId)) refuse('仓库不存在')
  const lines = body.returnGoods.map(({ goodsId, quantity: count, goodsReturnPrice: price }): OnlineLine => {
    const own = goodsOf(world, user.storeId, goodsId)
    // For a transfer the target is the head, so goods that only the receiving branch lacks pass
    // here and come up in confirmOrder.
    const theirs = twinIn(world, to.targetStoreId, own) ?? refuse(`对方没有${own.goodsName}`)
    // A count equal to the stock is accepted.
    if (count > stockOf(world, own.id, { wareHouseId })) refuse(`${own.goodsName}库存不足`)
    // Both ids are kept because each side later books its document with goods from its own
    // catalogue.
    return { id: world.newId('line-'), sourceGoodsId: own.id, targetGoodsId: theirs.id, price, count, wareHouseId }
  })
  // With refund method 2 nothing counts as handed over, so the whole total stays open; otherwise
  // nothing does.
  return addOrder(world, {
    ...to,
    sourceStoreId: user.storeId,
    createName: user.userName,
    accountPhone: user.phone,
    time: body.orderTime.slice(0, 19),
    lines,
    total,
    handed: body.refundMethod === 2 ? 0 : total,
    remark: body.remark,
  })
}

/**
 * The seller must be known to the store as a supplier. Its source type is carried over only when
 * it is a direct link.
 */
export function placeReturn(world: World, user: User, sellerId: string, body: Outgoing) {
  const { sourceType } = supplierFor(world, user.storeId, sellerId)
  const sourcePlatform = sourceType === DIRECT_LINK ? DIRECT_LINK : undefined
  return placeOutgoing(world, user, body, { orderType: orderTypes.return, targetStoreId: sellerId, sourcePlatform })
}

/** The head of the chain confirms it. */
export function placeTransfer(world: World, user: User, receiverStoreId: string, body: Outgoing) {
  // The head becomes the target although the goods go to the receiver. A store without a head
  // cannot transfer.
  const targetStoreId = headOf(world, user.storeId) ?? refuse('只有连锁分店可以调货')
  // The receiver must be another branch under the same head.
  if (receiverStoreId === user.storeId || !isBranchOf(world, targetStoreId, receiverStoreId)) refuse('请选择其他连锁店')
  return placeOutgoing(world, user, body, { orderType: orderTypes.transfer, targetStoreId, receiverStoreId })
}

export const FRANCHISE = 'store-3'

/** A second branch joins the chain, with empty shelves and a catalogue of its own that lacks the herbicides. */
export function openFranchise(world: World) {
  const [id, phone] = [FRANCHISE, '13800000004']
  const storeName = '春生农资店黄湖加盟店'
  // Takes over the head's trading data except for what is overridden here; franchisorId ties the
  // store to the chain.
  world.stores.push({ ...tradingStore(world, HEAD), id, storeName, contactInformation: phone, franchisorId: HEAD })
  world.users.push({
    id: 'user-franchise',
    userName: '沈建华',
    phone,
    password: 'demo1234',
    storeId: id,
    isAdmin: true,
    plays: '加盟店：收河东分店调来的货',
  })
  // Goods from a transfer are received into the default warehouse unless another is named, so the
  // store needs one.
  world.warehouses.push({ id: 'ck-franchise', storeId: id, warehouseName: '默认', isDefault: true })
  // The empty catalogue is set up before any goods are copied into it.
  world.catalogues.set(id, [])
  for (const goods of catalogueOf(world, HEAD)) {
    // Starting from level 1 alone copies each article once, with its other package levels.
    // Transferring a herbicide therefore makes confirmOrder report it as lacking.
    if (goods.packageLevel === 1 && goods.goodsCategoryName !== '除草剂')
      copyLevels(world, levelsOf(world, goods.id), id)
  }
  bindTrade(world, HEAD, id)
}
