/*
 * Lets a store apply for direct links to suppliers on the platform, and order from them online.
 * Before goods are shown or an order is placed, `linkedStore` demands that the supplier is a
 * direct link. Applications are kept in `world.linkApplications` and orders are looked up with
 * `onlineOrderOf`; the order steps themselves are taken by the shared answers.
 */
import type { DirectLinkApplication, DirectLinkStore } from '../../src/online/directLinks/records'
import type { OnlineOrderRequest } from '../../src/online/order/request'
import { DIRECT_LINK, LINKED } from '../../src/suppliers/records'
import { type Action, type ErpCall, ok, page } from '../erp'
import { applyForLink } from '../ledger/directLinks'
import { supplierFor } from '../ledger/market'
import { placeRequest } from '../ledger/onlineOrders'
import { onlineOrderOf } from '../ledger/orderSteps'
import { firmsWith, platformStoreOf } from '../ledger/platform'
import { supplierOf } from '../ledger/suppliers'
import { refuse } from '../refuse'
import { copiedGoods, placed, supplierGoods } from './answers/market'
import { disposed, returnOver } from './answers/onlineOrders'

/** Ends a direct link; the supplier stays, as a plain wholesaler. */
export const Unbind: Action = ({ world, user, body }) => {
  const supplier = supplierOf(world, user.storeId, body.id)
  // The kind alone is not enough: the link must also be in the state `LINKED`.
  if (supplier.sourceType !== DIRECT_LINK || supplier.bindState !== LINKED) refuse('该供应商没有直联关系')
  // `Object.assign` copies `undefined` too, so the state and the bound store are really cleared.
  // The supplier's other fields stay.
  Object.assign(supplier, { sourceType: 2, bindState: undefined, boundStore: undefined, isLookGoods: false })
  return ok()
}

/** The wholesalers and traders of the platform; a trader counts as the branch of a firm. */
export const GetStoreList: Action = ({ world, user, body }) =>
  page(
    firmsWith(world.platformStores, body.keyword)
      .filter(({ id, storeSaleType }) => storeSaleType > 1 && id !== user.storeId)
      .filter(({ storeSaleType }) => [99, storeSaleType === 2 ? 1 : 0].includes(body.orgType))
      .map(
        (firm): DirectLinkStore => ({
          id: firm.id,
          storeName: firm.name,
          legalPersonName: firm.legalPersonName,
          enterpriseCreditCode: firm.enterpriseCreditCode,
          productionBusinessLicense: firm.businessLicense,
        }),
      ),
    body,
  )

/**
 * Either kind of body has an `id`, and nothing else of it is used.
 */
export const Apply: Action<DirectLinkStore | DirectLinkApplication> = ({ world, user, body }) => {
  applyForLink(world, user.storeId, body.id)
  return ok()
}

/**
 * `firmsWith` on a list of one firm serves as a test: it gives that firm if the keyword fits, and
 * otherwise an empty list, with which `flatMap` drops the application. `filter` has made a copy,
 * so reversing it leaves the stored order alone.
 */
export const ApplyRecord: Action = ({ world, user, body }) =>
  page(
    world.linkApplications
      .filter(({ storeId }) => storeId === user.storeId)
      .reverse()
      .flatMap(({ id, state, supplierStoreId }) =>
        firmsWith([platformStoreOf(world, supplierStoreId)], body.keyWord).map(
          (firm): DirectLinkApplication => ({
            id,
            state,
            supplierName: firm.name,
            phone: firm.storeManPhone,
            address: firm.address,
          }),
        ),
      ),
    body,
  )

/**
 * Gives back the id it has checked, so that the check can be wrapped around an argument.
 */
function linkedStore({ world, user }: ErpCall, storeId: string) {
  if (supplierFor(world, user.storeId, storeId).sourceType !== DIRECT_LINK) refuse('该供应商没有直联关系')
  return storeId
}

export const GetMinPackageGoodsWithAbleForPurchase: Action = call =>
  ok(supplierGoods(call, linkedStore(call, call.body.storeId)))

export const GetOnelineGoodsInfoById: Action = call =>
  ok(copiedGoods(call, linkedStore(call, call.body.storeid), call.body.id))

export const AddOnlineOrderPurchase: Action<OnlineOrderRequest> = call => {
  // Called for its refusal alone; it has to come before `placeRequest`, which would otherwise
  // place the order unchecked. `bindUserId` is used as the id of the supplier's store.
  linkedStore(call, call.body.bindUserId)
  return placed(call, placeRequest(call.world, call.user, call.body))
}

/** Copies another store's picture, and answers its name. Nothing is fetched from outside the service's own storage. */
export const Upload: Action = ({ world, query }) => {
  // `||` also refuses an empty address, which `??` would let through.
  const address = query.get('Url') || refuse('图片地址不正确')
  // Cuts off all up to the first `/demo/bucket/` and takes the rest as the key:
  // `/demo/bucket/erp/a.png` gives `erp/a.png`. An address without that part is looked up as it
  // stands.
  const picture = world.objects.get(address.replace(/^.*?\/demo\/bucket\//, '')) ?? refuse('只能复制平台内的图片')
  const name = world.newId('Goods/copied-')
  // Stored with `erp/` in front, but answered without it, so whoever reads the picture has to add
  // the prefix.
  world.objects.set(`erp/${name}`, picture)
  return ok(name)
}

export const OnlineReturn = returnOver(true)

/** Takes whichever step is next. */
export const OnLineDispose: Action = call => {
  // The order's present state is handed over as the step to take, so the client does not name one.
  // An order without a `sourcePlatform` is refused.
  const order = onlineOrderOf(call.world, call.user, call.body.orderId)
  return order.sourcePlatform ? disposed(call, order, order.orderState) : refuse('该订单不是直联订单')
}

export { Cancel, OnlineOrderRecive, settled as Accept } from './answers/onlineOrders'
