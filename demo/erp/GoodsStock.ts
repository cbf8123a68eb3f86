import { AddDays, dateText, now } from '../../src/core/time'
import { type Action, ok } from '../erp'

/** Whether any goods of the store is below its smallest stock. */
export const EarlyWarning: Action = ({ world, user }) =>
  ok([...world.minNumbers].some(([goodsId, least]) => world.stock(goodsId, user) < least))

/** Whether any goods of the store comes near its expiry. */
export const GoodsStockTempMessage: Action = ({ world, user }) => {
  const places = world.warehousesOf(user.storeId).map(warehouse => warehouse.id)
  const store = world.stores.find(known => known.id === user.storeId)!
  const limit = dateText(AddDays(now(), store.reminderDays))
  return ok(world.batches.some(batch => places.includes(batch.wareHouseId) && batch.expiryDate <= limit))
}
