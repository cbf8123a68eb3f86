import { type Action, type ErpCall, ok, page } from '../erp'
import { isWithin } from '../ledger/documents'
import { bookedGoods } from '../ledger/goods'
import { adjustStock, countStock, type Inventory } from '../ledger/stockTakings'
import { storeOf } from '../ledger/stores'
import { refuse } from '../refuse'

const result = ({ booked, counted }: Inventory) => (counted > booked ? '盘盈' : counted < booked ? '盘亏' : '正常')

export const OneAdd: Action = ({ world, user, body }) => {
  const inventory = countStock(world, user, body.goodsId, body.warehouseId, Number(body.inventoryQuantity))
  return ok({ id: inventory.id, inventoryResult: result(inventory) })
}

export const OneAddGoodsInventoryAdjust: Action = ({ world, user, query }) => {
  const inventory = world.inventories.find(({ id }) => id === query.get('id')) ?? refuse('盘点记录不存在')
  storeOf(world, user, inventory.storeId)
  adjustStock(world, inventory)
  return ok()
}

const records = ({ world, user, body }: ErpCall) =>
  page(
    world.inventories
      .filter(({ storeId, goodsId }) => storeId === user.storeId && (!body.goodsId || goodsId === body.goodsId))
      .filter(({ time }) => isWithin(time, body))
      .reverse()
      .map(inventory => {
        const goods = bookedGoods(world, inventory.goodsId)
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
