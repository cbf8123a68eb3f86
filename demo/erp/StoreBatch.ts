import type { ConvertScaleRequest } from '../../src/stock/records'
import { type Action, ok, only } from '../erp'
import { catalogueOf, goodsById, levelsOf } from '../ledger/goods'
import { putStock, stockOf, takeStock } from '../ledger/stock'
import { suitsIn } from '../ledger/suits'
import { warehouseOf } from '../ledger/warehouses'
import { refuse } from '../refuse'
import { goodsRecord } from './answers/goods'

/**
 * Every package level on the shelf with its stock in one warehouse, also 0, and the suits beside them.
 * The last line is the one to read first: the sale pickers turn the list round.
 */
export const GetBatchs: Action = ({ world, user, body }) => {
  const wareHouseId = warehouseOf(world, user, body.wareHouseId).id
  const key = String(body.key ?? '').toLowerCase()
  const lines = catalogueOf(world, user.storeId)
    .filter(goods => goods.state === 1 && (!body.isZeroPriceGoods || goods.isZeroPriceGoods))
    .filter(({ goodsName, firstLetter, goodsCode }) =>
      [goodsName, firstLetter, goodsCode].some(text => text?.toLowerCase().includes(key)),
    )
    .map(goods => ({
      ...goodsRecord(goods),
      childId: `${goods.id}-${wareHouseId}`,
      goodsCodeType: goods.goodsType,
      ...(body.isZeroPriceGoods && {
        cropList: world.zeroPriceCrops
          .filter(crop => crop.state && crop.goodsIds.includes(goods.id))
          .map(crop => only(crop, 'cropName')),
      }),
      wareHouseId,
      goodsQuantity: stockOf(world, goods.id, { wareHouseId }),
    }))
  const inStock = new Set(lines.filter(line => line.goodsQuantity > 0).map(line => line.baseGoodsId))
  const isEmpty = (line: { baseGoodsId: string }) => Number(!inStock.has(line.baseGoodsId))
  return ok(lines.sort((a, b) => isEmpty(a) - isEmpty(b)).reverse(), {
    dataExtend: key ? null : suitsIn(world, user.storeId, wareHouseId),
  })
}

export const GetStockByWareHouseAndGoodsId: Action = ({ world, user, body }) =>
  ok(stockOf(world, body.goodsId, { wareHouseId: warehouseOf(world, user, body.wareHouseId).id }))

/** Moves a quantity between warehouses, or between package levels of one goods. */
export const ConvertScale: Action<ConvertScaleRequest> = ({ world, user, body }) => {
  const source = goodsById(world, body.sourceGoodsId)
  const target = goodsById(world, body.destiGoodsId)
  const from = warehouseOf(world, user, body.sourceWareHouseId).id
  const to = warehouseOf(world, user, body.destiWareHouseId).id
  const count = Number(body.dealCount)
  if (source.baseGoodsId !== target.baseGoodsId) refuse('只能在同一商品的包装之间转换')
  if (source.id === target.id && from === to) refuse('转出和转入不能相同')
  if (!(count > 0)) refuse('请输入正确的数量')
  const made = (count * source.baseGoodsCount) / target.baseGoodsCount
  if (source.id !== target.id && !Number.isInteger(made)) refuse('转到商品数需要保证为整数！')
  const lots = takeStock(world, source.id, from, count)
  // A package that is made of several batches is as old as the oldest.
  for (const lot of source === target ? lots : [{ ...lots[0], count: made }]) putStock(world, target.id, to, lot)
  return ok(true)
}

/** The levels that a level can be packed (1) or unpacked (2) into. */
export const GetConvertGoods: Action = ({ world, user, body }) => {
  const wareHouseId = warehouseOf(world, user, body.wareHouseId).id
  return ok(
    levelsOf(world, body.baseGoodsId)
      .filter(level =>
        Number(body.goodsChangeType) === 1
          ? level.packageLevel > body.packageLevel
          : level.packageLevel < body.packageLevel,
      )
      .map(level => ({
        goodsId: level.id,
        goodsName: level.goodsName,
        specifications: level.specifications,
        goodsQuantity: stockOf(world, level.id, { wareHouseId }),
        packageUnit: level.packageUnit,
        baseGoodsCount: level.baseGoodsCount,
      })),
  )
}
