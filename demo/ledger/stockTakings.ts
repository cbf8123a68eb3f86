/** Counts of a goods in a warehouse, against what the books said. */
import { refuse } from '../refuse'
import { thousandths } from './amounts'
import { everydayGoods, goodsById } from './goods'
import { newLot, putStock, stockOf, takeStock } from './stock'
import { HEAD } from './stores'
import { staffOf, type User } from './users'
import { defaultWarehouse, warehouseOf } from './warehouses'
import type { Past, Seed, World } from './world'

/**
 * `booked` is a snapshot from the moment of counting, kept as a record; `adjustStock` reads only
 * `counted` and asks for the stock again.
 */
export interface Inventory {
  id: string
  storeId: string
  goodsId: string
  wareHouseId: string
  time: string
  clerkName: string
  booked: number
  counted: number
  isAdjusted: boolean
}

declare module './world' {
  interface World {
    inventories: Inventory[]
  }
}

export const seed: Seed = { inventories: () => [] }

/** Records a count and leaves the stock as it is. */
export function countStock(world: World, user: User, levelId: string, wareHouseId: string, counted: number): Inventory {
  const { storeId } = warehouseOf(world, user, wareHouseId)
  const goodsId = goodsById(world, levelId).id
  // Written as a negation so that NaN is refused too, which `counted < 0` would let through. Zero
  // is a valid count.
  if (!(counted >= 0)) refuse('盘点数量不正确')
  const inventory: Inventory = {
    id: world.newId('count-'),
    storeId,
    goodsId,
    wareHouseId,
    time: world.now(),
    clerkName: user.userName,
    booked: stockOf(world, goodsId, { wareHouseId }),
    counted,
    isAdjusted: false,
  }
  world.inventories.push(inventory)
  return inventory
}

/** Sets the stock to the count. */
export function adjustStock(world: World, inventory: Inventory) {
  if (inventory.isAdjusted) refuse('该盘点已调整')
  const { goodsId, wareHouseId, counted } = inventory
  // Measured against the stock at this moment, not against `booked`. With 8 counted and 10 now in
  // stock the difference is -2, so 2 are taken; with 7 in stock it is 1, and a new lot of 1 is put
  // in.
  const difference = thousandths(counted - stockOf(world, goodsId, { wareHouseId }))
  if (difference > 0) putStock(world, goodsId, wareHouseId, newLot(world, goodsId, difference))
  if (difference < 0) takeStock(world, goodsId, wareHouseId, -difference)
  // Set last, so an exception while stock is put or taken leaves the count open for another try.
  inventory.isAdjusted = true
}

/** Once a week a few shelves are counted. */
export const past: Past = (world, { daysAgo, dice, at }) => {
  // Days 0, 7, 14 and so on go through; any other remainder is truthy and ends here.
  if (daysAgo % 7) return
  const wareHouseId = defaultWarehouse(world, HEAD).id
  for (const { id } of dice.some(everydayGoods(world), 4)) {
    at(dice.hour(), () => {
      const counted = stockOf(world, id, { wareHouseId }) + dice.one([0, 0, -1, -2, 1])
      const inventory = countStock(world, dice.one(staffOf(world, HEAD)), id, wareHouseId, counted)
      // A count that agrees with the books needs no adjustment, and by the dice some that differ
      // stay open.
      if (inventory.booked !== counted && dice.chance(0.8)) adjustStock(world, inventory)
    })
  }
}
