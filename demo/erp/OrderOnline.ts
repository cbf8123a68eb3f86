import type { OnlineOrderRequest } from '../../src/online/order/request'
import type { BoundMember, BoundSupplier, DistributionGoodsRecord } from '../../src/online/records'
import { DIRECT_LINK } from '../../src/suppliers/records'
import { type Action, ok, only } from '../erp'
import { catalogueOf, twinIn } from '../ledger/goods'
import { boundMembers, boundSuppliers, isBranchOf, memberFor, supplierFor } from '../ledger/market'
import { placeDistribution, placeRequest } from '../ledger/onlineOrders'
import { stockOf } from '../ledger/stock'
import { warehouseOf } from '../ledger/warehouses'
import { refuse } from '../refuse'
import { goodsRecord } from './answers/goods'
import { placed, supplierGoods } from './answers/market'

export const GetAllBindSupplier: Action = ({ world, user }) =>
  ok(
    boundSuppliers(world, user.storeId).map(
      (supplier): BoundSupplier => ({
        ...only(supplier, 'id', 'phone', 'sourceType', 'accountAmount'),
        supplierName: supplier.name,
        bindUserId: supplier.boundStore!.id,
        bindingStoreId: supplier.boundStore!.id,
      }),
    ),
  )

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
  const wareHouseId = warehouseOf(world, user, body.wareHouseId).id
  memberFor(world, user.storeId, body.targetStoreId)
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
  return ok(Number(body.sortType) === 4 ? rows.sort((a, b) => b.goodsQuantity - a.goodsQuantity) : rows)
}

export const AddOnlineOrderPurchase: Action<OnlineOrderRequest> = call => {
  const { world, user, body } = call
  if (supplierFor(world, user.storeId, body.bindUserId).sourceType === DIRECT_LINK) refuse('直联供应商请通过直联下单')
  return placed(call, placeRequest(world, user, body))
}

export const AddOnlineOrderSale: Action<OnlineOrderRequest> = call =>
  placed(call, placeDistribution(call.world, call.user, call.body))
