/** An online order as one of its stores is told it, and the calls that a direct link has twins of. */
import { NOT_TAKEN, type OnlineOrderRecord, orderStates, READY_TO_SHIP } from '../../../src/online/documents/records'
import type { PurchaseSettlement, SaleSettlement } from '../../../src/online/documents/settlement'
import type { OnlineReturnRequest } from '../../../src/online/outgoing/request'
import { DIRECT_LINK } from '../../../src/suppliers/records'
import { type Action, type ErpCall, ok, only } from '../../erp'
import { numberOf, yuan } from '../../ledger/amounts'
import { findDocument } from '../../ledger/documents'
import { bookedGoods } from '../../ledger/goods'
import { tradingStore } from '../../ledger/market'
import type { OnlineOrder } from '../../ledger/onlineOrders'
import {
  cancelOnlineOrder,
  confirmOrder,
  makerOf,
  mayCancel,
  nextStep,
  onlineOrderOf,
  receiveOrder,
  settleOrder,
  shipOrder,
  wayOf,
} from '../../ledger/orderSteps'
import { placeReturn } from '../../ledger/outgoingOrders'
import { supplierOf } from '../../ledger/suppliers'
import { defaultWarehouse } from '../../ledger/warehouses'
import type { World } from '../../ledger/world'
import { Refusal, refuse } from '../../refuse'

/** Returns, and the confirmation of a transfer, go by side instead. */
function opStateOf(order: OnlineOrder, storeId: string) {
  const next = nextStep(order)
  const way = wayOf(order)
  // Zero means that this store has nothing to do here. That includes an order without a next step,
  // for which the comparison with undefined fails, so next is certain to exist after this line.
  if (next?.storeId !== storeId || way === 'return' || next.step === 'confirm') return 0
  return way === 'delivery' && next.step === 'ship' ? READY_TO_SHIP : 1
}

function stateNameOf(order: OnlineOrder, storeId: string) {
  // The names belong to the states 2 to 5 in this order, so state 3 reads '已发货'. A change to the
  // numbering has to be followed here.
  if (order.orderState !== orderStates.open) return ['已接订单', '已发货', '已完成', '已取消'][order.orderState - 2]
  const next = nextStep(order)
  if (!next) return '待付款'
  // Asked before the stores are compared, so both sides read the same while a confirmation is due.
  // After it, the text depends on whose turn it is.
  if (next.step === 'confirm') return '待确认'
  return next.storeId === storeId ? NOT_TAKEN : '待接订单'
}

/** An order outlives the binding of its two stores. */
function knownMaker(world: World, order: OnlineOrder) {
  try {
    return makerOf(world, order)
  } catch (reason) {
    // Only a refusal is swallowed, and the maker is then undefined. Other errors go on, so that
    // real failures do not pass for a missing binding.
    if (!(reason instanceof Refusal)) throw reason
  }
}

export const orderLines = (world: World, order: OnlineOrder) =>
  order.lines.map(line => {
    // Names and units are those of the seller's or buyer's goods under sourceGoodsId, while price
    // and count come from the order line itself.
    const goods = bookedGoods(world, line.sourceGoodsId)
    return {
      ...only(line, 'id', 'sourceGoodsId', 'targetGoodsId', 'wareHouseId'),
      ...only(goods, 'goodsName', 'specPackage', 'packageUnit', 'isLimit', 'isEnable', 'isZeroPriceGoods'),
      unit: goods.packageUnit,
      goodsPrice: line.price,
      quantity: line.count,
    }
  })

export function orderRecord({ world, user }: ErpCall, order: OnlineOrder): OnlineOrderRecord {
  const { webShop, sourceStoreId, targetStoreId, receiverStoreId } = order
  // An order may have no receiving store; its name then stays undefined and no store is looked up.
  const nameOf = (storeId?: string) => storeId && tradingStore(world, storeId).storeName
  const maker = knownMaker(world, order)
  const isAbleCancel = mayCancel(order)
  // The total is what remains after the discount: with total 90, discount 10 and 100 handed over,
  // totalAmount is 100, payAmount 90 and uppaidAmount 10. The receiving store sees that an order
  // can be cancelled but gets isCancel false. Without a known maker his id, name and balance are
  // undefined. An order without a sourcePlatform needs at least one line, whose warehouse stands
  // for the whole.
  return {
    ...only(order, 'id', 'orderNo', 'orderType', 'orderState', 'sourcePlatform', 'createName', 'accountPhone'),
    ...only(order, 'remark', 'cancelReason', 'sourceStoreId', 'targetStoreId'),
    orderStateName: stateNameOf(order, user.storeId),
    opState: opStateOf(order, user.storeId),
    orderTime: order.time,
    isAbleCancel,
    isCancel: isAbleCancel && user.storeId !== receiverStoreId,
    isPripheryStore: webShop !== undefined,
    isDistributionOrder: Boolean(webShop?.address),
    isOnLinePay: Boolean(webShop?.transactionNo),
    transactionNo: webShop?.transactionNo,
    totalAmount: yuan(order.total + order.discount),
    totalDiscountAmount: order.discount,
    payAmount: order.total,
    actualPayAmount: order.handed,
    uppaidAmount: yuan(order.handed - order.total),
    accountAmount: maker?.accountAmount,
    // A direct supplier's system knows its own warehouses only.
    wareHouseId: order.sourcePlatform ? defaultWarehouse(world, targetStoreId).id : order.lines[0].wareHouseId,
    sourceStoreName: nameOf(sourceStoreId),
    sourceMemberId: maker?.id,
    sourceMemberName: maker?.name,
    targetStoreName: nameOf(targetStoreId),
    targetMemberId: webShop && targetStoreId,
    toSourceStoreId: receiverStoreId,
    toSourceStoreName: nameOf(receiverStoreId),
    stateHis: order.stateHis.map(({ orderState, time }) => ({ orderState, createTimeStr: time })),
    detailsList: orderLines(world, order),
  }
}

/** Settles an online order once. A repeat under the same id is answered like the first try, another id is refused. */
export function settled({ world, user, body }: ErpCall<SaleSettlement | PurchaseSettlement>) {
  const order = onlineOrderOf(world, user, body.onlineOrderId)
  // This has to come before the checks below and before settleOrder, as the first try has already
  // changed the order.
  if (findDocument(world, user.storeId, body.id)) return ok(true)
  const isSale = 'saleGoods' in body
  // A distribution is settled by a purchase and every other way by a sale, so the two conditions
  // must differ; equal ones mean the wrong kind of document.
  if (isSale === (wayOf(order) === 'distribution')) refuse('单据类型不正确')
  const lines = isSale ? body.saleGoods : body.orderPurchaseGoods
  // Each line of the order must come back under its id with the same number. With 3 ordered and 2
  // sent, or with the line missing, the settlement is refused.
  const isAsSeen = order.lines.every(({ id, count }) => lines.find(line => line.id === id)?.quantity === count)
  if (!isAsSeen) refuse('订单商品已变动，请重新结算')
  // Reached only after all checks, so a refused settlement leaves the user's entry as it was.
  world.issuedOrderIds.delete(user.id)
  // The warehouse of the first line is taken for the whole document. Salesman and money are added
  // for a sale only; for a purchase, spreading false adds nothing.
  settleOrder(world, user, order, {
    id: body.id,
    wareHouseId: lines[0].wareHouseId,
    ...(isSale && {
      salesmanId: body.salesmanId,
      money: {
        discount: numberOf(body.totalDiscountAmount),
        total: numberOf(body.payAmount),
        handed: numberOf(body.actualPayAmount),
      },
    }),
  })
  return ok(true)
}

/** Steps 1, 2 and 3 are those out of the states of these numbers. */
export function disposed({ world, user }: ErpCall, order: OnlineOrder, disNum: number) {
  // Any number other than accepted or shipped leads to the confirmation.
  if (disNum === orderStates.accepted) shipOrder(world, user, order)
  else if (disNum === orderStates.shipped) receiveOrder(world, user, order)
  else {
    const lacked = confirmOrder(world, user, order).map(goods => ({
      goodsId: goods.id,
      ...only(goods, 'goodsName', 'specifications'),
    }))
    // Lacking goods are no refusal: the call succeeds and carries their list with a message.
    if (lacked.length > 0) return ok(lacked, { msg: '接收店铺还没有以下商品，同步后才能调货。' })
  }
  return ok()
}

export const Cancel: Action = ({ world, user, body }) => {
  cancelOnlineOrder(world, user, onlineOrderOf(world, user, body.onlineOrderId), body.remark)
  return ok()
}

export const OnlineOrderRecive: Action = ({ world, user, query }) => {
  // The capitals in both parameter names matter, as query keys are case-sensitive. An absent
  // warehouse is handed on as null.
  receiveOrder(world, user, onlineOrderOf(world, user, query.get('OnlineOrderId')), query.get('WarehouseId'))
  return ok()
}

export const returnOver =
  (isDirectLink: boolean): Action<OnlineReturnRequest> =>
  ({ world, user, body }) => {
    const { boundStore, sourceType } = supplierOf(world, user.storeId, body.storeSupplierId)
    if (!boundStore) refuse('对方不是本店绑定的供应商')
    // The mismatch is refused both ways: a direct supplier on the ordinary call and an ordinary
    // one on the direct call. Both checks come before placeReturn, so a refused return places no
    // order.
    if (isDirectLink !== (sourceType === DIRECT_LINK)) refuse('退货方式与供应商不符')
    return ok(placeReturn(world, user, boundStore.id, body).orderNo)
  }
