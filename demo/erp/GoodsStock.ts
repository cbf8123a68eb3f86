import { AddDays, dateText, now } from '../../src/core/values/time'
import { type Action, ok, only, page } from '../erp'
import { yuan } from '../ledger/amounts'
import { catalogueOf, goodsById, levelsOf } from '../ledger/goods'
import { stockOf } from '../ledger/stock'
import { storeOf } from '../ledger/stores'
import { warehousesOf } from '../ledger/warehouses'
import { isFound, stockedGoods } from './answers/goods'

/** Whether any goods of the store is below its smallest stock. */
export const EarlyWarning: Action = ({ world, user }) =>
  ok([...world.minNumbers].some(([goodsId, least]) => stockOf(world, goodsId, user) < least))

/** Whether any goods of the store comes near its expiry. */
export const GoodsStockTempMessage: Action = ({ world, user }) => {
  const places = warehousesOf(world, user.storeId).map(warehouse => warehouse.id)
  const store = world.stores.find(known => known.id === user.storeId)!
  const limit = dateText(AddDays(now(), store.reminderDays))
  return ok(world.batches.some(batch => places.includes(batch.wareHouseId) && batch.expiryDate <= limit))
}

/** Stock of one goods level in every warehouse of the store, the empty ones included. */
export const GetGoodsStockByWareHouse: Action = ({ world, user, body }) => {
  const goods = goodsById(world, body.goodsId)
  const [, branchId] = body.goodsId.split('@')
  return ok(
    warehousesOf(world, storeOf(world, user, branchId).id).map(warehouse => ({
      wareHouseId: warehouse.id,
      wareHouseName: warehouse.warehouseName,
      goodsQuantity: stockOf(world, goods.id, { wareHouseId: warehouse.id }),
    })),
  )
}

/** Every package level of the store's goods with its stock, and the value of all that was found. */
export const StoreList: Action = ({ world, user, body }) => {
  const store = storeOf(world, user, body.brachStoreId || body.storeId)
  const places = warehousesOf(world, store.id)
  const where = body.wareHouseId ? { wareHouseId: body.wareHouseId } : { storeId: store.id }
  const rows = catalogueOf(world, user.storeId)
    .filter(goods => isFound(goods, body))
    .map(goods => {
      const stock = stockOf(world, goods.id, where)
      const levels = levelsOf(world, goods.baseGoodsId).length
      return {
        ...stockedGoods(goods),
        id: `line-${goods.id}`,
        goodsId: store.id === user.storeId ? goods.id : `${goods.id}@${store.id}`,
        storeId: store.id,
        goodsQuantity: stock,
        goodsPrice: yuan(stock * (goods.costPrice ?? 0)),
        minNumber: world.minNumbers.get(goods.id) ?? 0,
        goodsInventoryQuantity: world.inventories.filter(
          count => count.goodsId === goods.id && count.storeId === store.id,
        ).length,
        multipleWarehouse: places.length > 1,
        multipleUnit: levels > 1,
        topLow: goods.packageLevel === 1 ? 1 : goods.packageLevel === levels ? 2 : 0,
      }
    })
    .filter(row => {
      const isShort = row.goodsQuantity < row.minNumber
      const state = Number(body.earlyWarningState ?? 0)
      return state === 0 || isShort === (state === 1)
    })
  const value = yuan(rows.reduce((sum, row) => sum + row.goodsPrice, 0))
  return ok(wholeGoodsPage(rows, body), { totalCount: rows.length, dataExtend: value })
}

/** A page that never parts the levels of a goods: they go with the first of them. */
function wholeGoodsPage<Row extends { baseGoodsId: string }>(
  rows: Row[],
  { pageIndex, pageSize }: { pageIndex: number; pageSize: number },
): Row[] {
  const pageOf = new Map<string, number>()
  rows.forEach((row, index) => {
    if (!pageOf.has(row.baseGoodsId)) pageOf.set(row.baseGoodsId, Math.floor(index / pageSize) + 1)
  })
  return rows.filter(row => pageOf.get(row.baseGoodsId) === pageIndex)
}

/** Goods with batches that end within the given days, and these batches. */
export const GetStoreGoodsStockTempApp: Action = ({ world, user, body }) => {
  const store = storeOf(world, user, body.brachStoreId)
  const places = warehousesOf(world, store.id).filter(({ id }) => !body.wareHouseId || id === body.wareHouseId)
  const limit = dateText(AddDays(now(), Number(body.goodsTempDay)))
  const near = world.batches.filter(batch => batch.expiryDate <= limit)
  const rows = catalogueOf(world, user.storeId)
    .filter(goods => isFound(goods, body))
    .map(goods => ({
      ...only(goods, 'goodsName', 'specifications', 'packageUnit'),
      ...only(goods, 'minImgUrl', 'isLimit', 'isEnable', 'isZeroPriceGoods'),
      goodsId: goods.id,
      tempDayGoodsList: near.flatMap(batch => {
        const place = places.find(({ id }) => id === batch.wareHouseId)
        if (!place || batch.goodsId !== goods.id) return []
        return {
          goodsQuantity: batch.count,
          wareHouseName: place.warehouseName,
          expirationEndDate: `${batch.expiryDate} 00:00:00`,
        }
      }),
    }))
    .filter(row => row.tempDayGoodsList.length > 0)
  return page(rows, body)
}
