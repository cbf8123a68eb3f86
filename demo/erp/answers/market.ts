/** What the stores of the market are told of each other's goods, and of an order that they have placed. */
import type { SupplierGoodsRecord } from '../../../src/online/records'
import { type ErpCall, ok, only } from '../../erp'
import { catalogueOf, goodsOf, levelsOf, twinIn } from '../../ledger/goods'
import { isBranchOf, priceFor, supplierFor } from '../../ledger/market'
import { type OnlineOrder, withdrawUnpaid } from '../../ledger/onlineOrders'
import { stockOf } from '../../ledger/stock'
import { defaultWarehouse } from '../../ledger/warehouses'
import { goodsInfo, goodsRecord } from './goods'

/** Every level that a supplier has on his shelf, with both stocks. */
export function supplierGoods({ world, user }: ErpCall, sellerId: string): SupplierGoodsRecord[] {
  supplierFor(world, user.storeId, sellerId)
  return catalogueOf(world, sellerId)
    .filter(goods => goods.state === 1)
    .map(goods => {
      const own = twinIn(world, user.storeId, goods)
      const { goodsName, goodsType, goodsCategoryName, costPriceDynamic, ...described } = goodsRecord(goods)
      return {
        ...described,
        id: own?.id,
        targetStoreGoodsId: goods.id,
        goodName: goodsName,
        goodsCodeType: goodsType,
        productSType: goodsCategoryName,
        unit: goods.packageUnit,
        specPackageStr: `${goods.specMetering}${goods.specUnit}`,
        costPrice: priceFor(world, sellerId, user.storeId, goods),
        wareHouseId: defaultWarehouse(world, sellerId).id,
        goodsQuantity: stockOf(world, goods.id, { storeId: sellerId }),
        mineGoodsQuantity: own ? stockOf(world, own.id, user) : 0,
        isAbleSaleOrPurchase: own !== undefined,
        isMainChainStore: isBranchOf(world, sellerId, user.storeId),
      }
    })
}

/** A goods of one store for the catalogue of another, to whom it costs the member price. The levels come in no order. */
export function copiedGoods({ world }: ErpCall, ownerId: string, id: unknown) {
  const levels = levelsOf(world, goodsOf(world, ownerId, id).baseGoodsId)
  return {
    ...goodsInfo(world, levels[0]),
    diffFields: levels.reverse().map(level => ({
      ...only(level, 'id', 'packageLevel', 'packageUnit', 'specBigQuantity', 'retailPrice', 'deposit'),
      costPrice: level.memberPrice,
      memberPrice: level.retailPrice,
      tradePrice: level.retailPrice,
    })),
  }
}

/** An order for a payment code waits a minute for it, also when its client is gone. A large one wins a prize. */
export function placed({ world, user }: ErpCall, order: OnlineOrder) {
  if (!order.payType) setTimeout(() => withdrawUnpaid(world, user, order), 60_000).unref()
  const entity =
    order.total >= 5000
      ? { isPrize: true, prizeGoodsList: ['大额订单：20积分'], totalPrizeScore: 20 }
      : { isPrize: false }
  return ok({ entity, qrUrl: `https://trace.demo/order/${order.orderNo}` }, { dataExtend: order.orderNo })
}
