/** What lies in the warehouses. */
import { AddDays, dateText, now, readTime } from '../../src/core/values/time'
import type { GoodsRecord } from '../../src/goods/records'
import { refuse } from '../refuse'
import { sumOf, thousandths } from './amounts'
import { goodsById } from './goods'
import { type Warehouse, warehousesOf } from './warehouses'
import { PAST_DAYS, type Seed, type World } from './world'

/** Some of a goods, made on one day. */
export interface Lot {
  count: number
  /** "YYYY-MM-DD" */
  productionDate: string
  expiryDate: string
}

/** A lot of one goods level in a warehouse. */
export interface Batch extends Lot {
  goodsId: string
  wareHouseId: string
}

declare module './world' {
  interface World {
    batches: Batch[]
    /** Smallest stock of a goods level before the shop is warned. */
    minNumbers: Map<string, number>
  }
}

export const seed: Seed = {
  batches: ({ goods, warehouses }) => goods.flatMap((record, index) => firstBatches(record, index, warehouses)),
  minNumbers: () => new Map(),
}

export function stockOf(world: World, goodsId: string, where: { wareHouseId?: string; storeId?: string }): number {
  const places = where.wareHouseId ? [where.wareHouseId] : warehousesOf(world, where.storeId ?? '').map(({ id }) => id)
  const batches = world.batches.filter(batch => batch.goodsId === goodsId && places.includes(batch.wareHouseId))
  return sumOf(batches, batch => batch.count)
}

/** Books goods out of a warehouse and answers what it took: first what expires on `preferred`, then the oldest. */
export function takeStock(
  world: World,
  goodsId: string,
  wareHouseId: string,
  count: number,
  preferred?: string,
): Lot[] {
  if (!(count > 0)) refuse('数量必须大于0')
  if (stockOf(world, goodsId, { wareHouseId }) < count) refuse(`${goodsById(world, goodsId).goodsName}库存不足`)
  const turn = ({ expiryDate }: Batch) => (expiryDate === preferred ? '' : expiryDate)
  let rest = count
  const lots = world.batches
    .filter(batch => batch.goodsId === goodsId && batch.wareHouseId === wareHouseId)
    .sort((a, b) => turn(a).localeCompare(turn(b)))
    .map(batch => {
      const taken = Math.min(rest, batch.count)
      batch.count = thousandths(batch.count - taken)
      rest = thousandths(rest - taken)
      return { count: taken, productionDate: batch.productionDate, expiryDate: batch.expiryDate }
    })
  world.batches = world.batches.filter(batch => batch.count > 0)
  return lots.filter(lot => lot.count > 0)
}

/** Books goods into a warehouse. */
export function putStock(world: World, goodsId: string, wareHouseId: string, lot: Lot) {
  if (!(lot.count > 0)) refuse('数量必须大于0')
  const same = world.batches.find(
    batch => batch.goodsId === goodsId && batch.wareHouseId === wareHouseId && batch.expiryDate === lot.expiryDate,
  )
  if (same) same.count = thousandths(same.count + lot.count)
  else world.batches.push({ goodsId, wareHouseId, ...lot })
}

/** Goods that are new to the store, made today unless a day is known. */
export function newLot(world: World, goodsId: string, count: number, productionDate?: string | null): Lot {
  const made = readTime(productionDate || world.now()) ?? refuse('生产日期不正确')
  const expiry = AddDays(made, shelfLife(goodsById(world, goodsId)))
  return { count, productionDate: dateText(made), expiryDate: dateText(expiry) }
}

const shelfLife = (goods: GoodsRecord) => Number(goods.expirationDays) || 730

/** Most goods lie in the shop's own warehouse, some in the others; a few levels are empty. */
function firstBatches(record: GoodsRecord, index: number, [shop, street, cold, branch]: Warehouse[]): Batch[] {
  if (index % 17 === 16) return []
  const count = [60, 24, 8, 4, 2][record.packageLevel - 1]
  const today = now()
  // Every ninth level is close to its end, so that the reminder has something to say.
  const daysLeft = index % 9 === 8 ? 12 : shelfLife(record) - PAST_DAYS - (index % 5) * 30
  const batch = (place: Warehouse, share: number): Batch => ({
    goodsId: record.id,
    wareHouseId: place.id,
    count: Math.max(1, Math.round(count * share)),
    productionDate: dateText(AddDays(today, daysLeft - shelfLife(record))),
    expiryDate: dateText(AddDays(today, daysLeft)),
  })
  return [
    batch(shop, 1),
    ...(index % 3 === 0 ? [batch(street, 0.5)] : []),
    ...(record.goodsType === 2 ? [batch(cold, 0.5)] : []),
    ...(index % 4 === 0 ? [batch(branch, 0.5)] : []),
  ]
}
