import { type Action, type ErpCall, ok, page } from '../erp'
import { refuse } from '../refuse'
import type { Inventory } from '../world'

const result = ({ booked, counted }: Inventory) => (counted > booked ? '盘盈' : counted < booked ? '盘亏' : '正常')

/** Records a count and leaves the stock as it is. */
export const OneAdd: Action = ({ world, user, body }) => {
  const place = world.warehouseOf(user, body.warehouseId)
  const goodsId = world.goodsById(body.goodsId).id
  const counted = Number(body.inventoryQuantity)
  if (!(counted >= 0)) refuse('盘点数量不正确')
  const inventory: Inventory = {
    id: world.newId('count-'),
    storeId: place.storeId,
    goodsId,
    wareHouseId: place.id,
    time: world.now(),
    clerkName: user.userName,
    booked: world.stock(goodsId, { wareHouseId: place.id }),
    counted,
    isAdjusted: false,
  }
  world.inventories.push(inventory)
  return ok({ id: inventory.id, inventoryResult: result(inventory) })
}

/** Sets the stock to the count. */
export const OneAddGoodsInventoryAdjust: Action = ({ world, user, query }) => {
  const inventory = world.inventories.find(({ id }) => id === query.get('id')) ?? refuse('盘点记录不存在')
  world.storeOf(user, inventory.storeId)
  if (inventory.isAdjusted) refuse('该盘点已调整')
  const { goodsId, wareHouseId, counted } = inventory
  const difference = counted - world.stock(goodsId, { wareHouseId })
  if (difference > 0) world.put(goodsId, wareHouseId, difference)
  if (difference < 0) world.take(goodsId, wareHouseId, -difference)
  inventory.isAdjusted = true
  return ok()
}

const records = ({ world, user, body }: ErpCall) =>
  page(
    world.inventories
      .filter(({ storeId, goodsId }) => storeId === user.storeId && (!body.goodsId || goodsId === body.goodsId))
      .filter(({ time }) => time.slice(0, 10) >= body.startTime && time.slice(0, 10) <= body.endTime)
      .reverse()
      .map(inventory => {
        const goods = world.bookedGoods(inventory.goodsId)
        return {
          id: inventory.id,
          number: `PD${inventory.time.replace(/\D/g, '')}`,
          goodsName: goods.goodsName,
          goodsTypeName: goods.goodsCategoryName,
          specifications: goods.specifications,
          stockQuantity: inventory.booked,
          inventoryQuantity: inventory.counted,
          inventoryResult: result(inventory),
          isAdjustName: inventory.isAdjusted ? '是' : '否',
          createName: inventory.clerkName,
          createTimeStr: inventory.time,
        }
      }),
    body,
  )

export const OneList: Action = records
export const WholeStockList: Action = records
