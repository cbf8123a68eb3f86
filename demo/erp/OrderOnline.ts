/*
 * Answers a store's calls about online orders with the stores it is bound to. It lists the
 * partners and goods to choose from, places requests, distributions and transfers, and later
 * searches, shows, changes, confirms, ships or disposes of the orders. The asking store comes from
 * the session's user; the ledger functions do the booking and the answer builders shape what goes
 * back. Steps on an existing order first fetch it through `onlineOrderOf` for that user, then hand
 * the order itself to the ledger. The two add actions also take settlements, told apart by whether
 * `onlineOrderId` is null.
 */
import { orderTypes } from '../../src/online/documents/records'
import type { PurchaseSettlement, SaleSettlement } from '../../src/online/documents/settlement'
import type { OnlineOrderRequest } from '../../src/online/order/request'
import type { ChainBranchRecord, TransferRequest } from '../../src/online/outgoing/request'
import type { BoundMember, BoundSupplier, DistributionGoodsRecord } from '../../src/online/records'
import { DIRECT_LINK } from '../../src/suppliers/records'
import { type Action, ok, only, page } from '../erp'
import { isWithin } from '../ledger/documents'
import { catalogueOf, twinIn } from '../ledger/goods'
import { boundMembers, boundSuppliers, isBranchOf, memberFor, supplierFor } from '../ledger/market'
import { placeDistribution, placeRequest } from '../ledger/onlineOrders'
import { changeLine, confirmOrder, onlineOrderOf, ordersOf, shipOrder } from '../ledger/orderSteps'
import { placeTransfer } from '../ledger/outgoingOrders'
import { stockOf } from '../ledger/stock'
import { warehouseOf } from '../ledger/warehouses'
import { refuse } from '../refuse'
import { goodsRecord } from './answers/goods'
import { placed, supplierGoods } from './answers/market'
import { disposed, orderRecord, returnOver, settled } from './answers/onlineOrders'

/**
 * `isBranchOf` takes the head first and the branch second. Here the supplier's store is the head
 * and the asker the branch; for members the two change places. The `!` relies on `boundSuppliers`
 * returning suppliers that have a `boundStore`.
 */
export const GetAllBindSupplier: Action = ({ world, user }) =>
  ok(
    boundSuppliers(world, user.storeId).map(
      (supplier): BoundSupplier => ({
        ...only(supplier, 'id', 'phone', 'contactName', 'sourceType', 'accountAmount'),
        storeSupplierAddress: supplier.address,
        isMainChainStore: isBranchOf(world, supplier.boundStore!.id, user.storeId),
        supplierName: supplier.name,
        bindUserId: supplier.boundStore!.id,
        bindingStoreId: supplier.boundStore!.id,
      }),
    ),
  )

/**
 * The flag tells whether the member's store is a branch of the asker, so the asker's id goes in as
 * the head.
 */
export const GetAllBindMember: Action = ({ world, user }) =>
  ok(
    boundMembers(world, user.storeId).map(
      (member): BoundMember => ({
        ...only(member, 'id', 'memberGrade', 'accountAmount', 'accountScore', 'isInfoCompleted'),
        memberName: member.name,
        phoneNumber: member.phone,
        idCardNo: member.idCard,
        storeMemberAddress: member.address,
        bindType: 1,
        bindUserId: member.boundStore!.id,
        bindStoreId: member.boundStore!.id,
        isBrachStore: isBranchOf(world, user.storeId, member.boundStore!.id),
      }),
    ),
  )

export const GetMinPackageGoodsWithAbleForPurchase: Action = call => ok(supplierGoods(call, call.body.targetStoreId))

/** In the order of the catalogue, or with `sortType` 4 by stock, the largest first. */
export const GetMinPackageGoodsWithAbleForSale: Action = ({ world, user, body }) => {
  // The resolved id, not the one sent, goes into `childId`, the row and the stock lookup, so that
  // all three name the same warehouse.
  const wareHouseId = warehouseOf(world, user, body.wareHouseId).id
  // The own store may be the target without being its own member. For another store the result is
  // dropped, so the call serves as a check.
  if (body.targetStoreId !== user.storeId) memberFor(world, user.storeId, body.targetStoreId)
  // Goods without a twin in the target store stay in the list and are merely flagged as not able
  // to be sold there.
  const rows = catalogueOf(world, user.storeId)
    .filter(goods => goods.state === 1)
    .map(
      (goods): DistributionGoodsRecord => ({
        ...goodsRecord(goods),
        childId: `${goods.id}-${wareHouseId}`,
        goodsCodeType: goods.goodsType,
        wareHouseId,
        goodsQuantity: stockOf(world, goods.id, { wareHouseId }),
        isAbleSaleOrPurchase: twinIn(world, body.targetStoreId, goods) !== undefined,
      }),
    )
  // `Number` lets '4' and 4 mean the same. The sort works in place on the array `map` has just
  // built, and being stable it keeps catalogue order among equals: stocks 3, 8, 3 come out as 8,
  // 3, 3 with the first 3 still ahead.
  return ok(Number(body.sortType) === 4 ? rows.sort((a, b) => b.goodsQuantity - a.goodsQuantity) : rows)
}

export const AddOnlineOrderPurchase: Action<OnlineOrderRequest | PurchaseSettlement> = call => {
  const { world, user, body } = call
  // A non-null id makes this a settlement of an existing order. The narrowed `body` is put back
  // into the call because the check narrows the local variable, not `call.body`.
  if (body.onlineOrderId !== null) return settled({ ...call, body })
  // This stands after the settlement branch, so it holds for new orders alone, and before
  // `placeRequest`, so a refused one books nothing.
  if (supplierFor(world, user.storeId, body.bindUserId).sourceType === DIRECT_LINK) refuse('直联供应商请通过直联下单')
  return placed(call, placeRequest(world, user, body))
}

export const AddOnlineOrderSale: Action<OnlineOrderRequest | SaleSettlement> = call => {
  const { world, user, body } = call
  return body.onlineOrderId === null ? placed(call, placeDistribution(world, user, body)) : settled({ ...call, body })
}

export const OnlineReturn = returnOver(false)

/** The other stores that are bound to the asking branch's head. */
export const GetBindMemberByMainStoreId: Action = ({ world, user, query }) => {
  const headId = query.get('mainStoreId') ?? ''
  // The head's members are read only after the asker has proved to be one of its branches.
  if (!isBranchOf(world, headId, user.storeId)) refuse('不是该连锁的分店')
  // Members that are no branches stay in the list; `isBrachStore` tells them apart.
  const others = boundMembers(world, headId).filter(({ boundStore }) => boundStore!.id !== user.storeId)
  return ok(
    others.map(
      ({ id, phone, boundStore }): ChainBranchRecord => ({
        id,
        bindUserId: boundStore!.id,
        bindStoreName: boundStore!.name,
        phoneNumber: phone,
        isBrachStore: isBranchOf(world, headId, boundStore!.id),
      }),
    ),
  )
}

export const OnLineTransferGoods: Action<TransferRequest> = ({ world, user, body }) =>
  ok(placeTransfer(world, user, body.toSourceStoreId, body).orderNo)

export const GetAllBindUser: Action = ({ world, user }) => {
  // A store can be both supplier and member. The map keeps one entry per store id: the member's
  // name replaces the supplier's, but the entry stays at the supplier's place.
  const bound = [...boundSuppliers(world, user.storeId), ...boundMembers(world, user.storeId)]
  const names = new Map(bound.map(({ boundStore, name }) => [boundStore!.id, name]))
  return ok([...names].map(([bindUserId, userName]) => ({ bindUserId, userName })))
}

export const onLineOrderType: Action = () =>
  ok([
    { label: '要货', value: orderTypes.request },
    { label: '配货', value: orderTypes.distribution },
    { label: '退货', value: orderTypes.return },
    { label: '调货', value: orderTypes.transfer },
  ])

export const Search: Action = call => {
  const { world, user, body } = call
  // A filter that is not set lets the order through. Otherwise the values are compared as text, so
  // `wanted` must be a string: '2' finds the number 2, while the number 2 would find nothing.
  const fits = (wanted: string, ...values: unknown[]) => !wanted || values.map(String).includes(wanted)
  // The channel is 2 for web shop orders and 1 for the rest, compared strictly, so it must arrive
  // as a number. The target store may appear in any of three roles. Reversing before the stable
  // sort puts the later of two equal times first: A 10:00, B 10:00, C 09:00 come out as B, A, C.
  const found = ordersOf(world, user.storeId)
    .filter(order => (order.webShop ? 2 : 1) === body.orderChannel && isWithin(order.time, body))
    .filter(order => fits(body.orderState, order.orderState) && fits(body.orderType, order.orderType))
    .filter(order => fits(body.targetStoreId, order.sourceStoreId, order.targetStoreId, order.receiverStoreId))
    .filter(order => order.orderNo.includes(body.orderNo) && order.accountPhone.includes(body.sourcePhone))
    .reverse()
    .sort((a, b) => b.time.localeCompare(a.time))
  return page(
    found.map(order => orderRecord(call, order)),
    body,
  )
}

export const GetbyId: Action = call => {
  const order = onlineOrderOf(call.world, call.user, call.body.id)
  // Without a web shop this is undefined, and so is `dataExtend`; the receiver's details go out
  // for web shop orders alone.
  const receiveAddress = order.webShop?.address
  const dataExtend = receiveAddress && {
    receiveUser: order.createName,
    receivePhone: order.accountPhone,
    receiveAddress,
  }
  return ok(orderRecord(call, order), { dataExtend })
}

export const ModifyOldOrder: Action = ({ world, user, body }) => {
  // `body.id` names the line, `body.onlineOrderId` the order that holds it.
  changeLine(world, user, onlineOrderOf(world, user, body.onlineOrderId), body.id, body.quantity)
  return ok(true)
}

export const OnlineOrderConfirmGoods: Action = ({ world, user, query }) => {
  const order = onlineOrderOf(world, user, query.get('OnlineOrderId'))
  // Web shop orders alone have a confirmation step, so the others are turned away before
  // `confirmOrder` can touch them.
  if (!order.webShop) refuse('该订单不需要确认')
  confirmOrder(world, user, order)
  return ok()
}

/** The demo world sends no text message. */
export const OnlineOrderSend: Action = ({ world, user, body }) => {
  shipOrder(world, user, onlineOrderOf(world, user, body.onlineOrderId))
  return ok()
}

export const onLineDispose: Action = call =>
  disposed(call, onlineOrderOf(call.world, call.user, call.body.onlineOrderId), Number(call.body.disNum))

export { Cancel, OnlineOrderRecive } from './answers/onlineOrders'
