import { type Action, ok } from '../erp'
import { refuse } from '../refuse'
import { suitsIn } from '../suits'

/**
 * Every package level on the shelf with its stock in one warehouse, also 0, and the suits beside them.
 * The last line is the one to read first: the sale pickers turn the list round.
 */
export const GetBatchs: Action = ({ world, user, body }) => {
  const wareHouseId = world.warehouseOf(user, body.wareHouseId).id
  const key = String(body.key ?? '').toLowerCase()
  const lines = world.goods
    .filter(goods => goods.state === 1)
    .filter(({ goodsName, firstLetter, goodsCode }) =>
      [goodsName, firstLetter, goodsCode].some(text => text?.toLowerCase().includes(key)),
    )
    .map(goods => ({
      ...goods,
      goodsCodeType: goods.goodsType,
      wareHouseId,
      goodsQuantity: world.stock(goods.id, { wareHouseId }),
    }))
  const inStock = new Set(lines.filter(line => line.goodsQuantity > 0).map(line => line.baseGoodsId))
  const isEmpty = (line: { baseGoodsId: string }) => Number(!inStock.has(line.baseGoodsId))
  return ok(lines.sort((a, b) => isEmpty(a) - isEmpty(b)).reverse(), {
    dataExtend: user.storeId === world.stores[0].id && !key ? suitsIn(world, wareHouseId) : null,
  })
}

export const GetStockByWareHouseAndGoodsId: Action = ({ world, user, body }) =>
  ok(world.stock(body.goodsId, { wareHouseId: world.warehouseOf(user, body.wareHouseId).id }))

/** Moves a quantity between warehouses, or between package levels of one goods. */
export const ConvertScale: Action = ({ world, user, body }) => {
  const source = world.goodsById(body.sourceGoodsId)
  const target = world.goodsById(body.destiGoodsId)
  const from = world.warehouseOf(user, body.sourceWareHouseId).id
  const to = world.warehouseOf(user, body.destiWareHouseId).id
  const count = Number(body.dealCount)
  if (source.baseGoodsId !== target.baseGoodsId) refuse('只能在同一商品的包装之间转换')
  if (source.id === target.id && from === to) refuse('转出和转入不能相同')
  if (!(count > 0)) refuse('请输入正确的数量')
  const made = (count * source.baseGoodsCount) / target.baseGoodsCount
  if (source.id !== target.id && !Number.isInteger(made)) refuse('转到商品数需要保证为整数！')
  const dates = world.take(source.id, from, count)
  world.put(target.id, to, made, dates)
  return ok(true)
}

/** The levels that a level can be packed (1) or unpacked (2) into. */
export const GetConvertGoods: Action = ({ world, user, body }) => {
  const wareHouseId = world.warehouseOf(user, body.wareHouseId).id
  return ok(
    world
      .levels(body.baseGoodsId)
      .filter(level =>
        Number(body.goodsChangeType) === 1
          ? level.packageLevel > body.packageLevel
          : level.packageLevel < body.packageLevel,
      )
      .map(level => ({
        goodsId: level.id,
        goodsName: level.goodsName,
        specifications: level.specifications,
        goodsQuantity: world.stock(level.id, { wareHouseId }),
        packageUnit: level.packageUnit,
        baseGoodsCount: level.baseGoodsCount,
      })),
  )
}
