/** What a store wants its new goods to begin with. None has a record before it saved one. */
import type { PurchaseConfig } from '../../src/goods/records'
import { PAST_DAYS, type Past, type Seed, type World } from './world'

declare module './world' {
  interface World {
    purchaseDefaults: { storeId: string; config: PurchaseConfig }[]
  }
}

export const seed: Seed = { purchaseDefaults: () => [] }

export const defaultsOf = (world: World, storeId: string) =>
  world.purchaseDefaults.find(record => record.storeId === storeId)?.config

export function keepDefaults(world: World, storeId: string, config: PurchaseConfig) {
  world.purchaseDefaults = [...world.purchaseDefaults.filter(record => record.storeId !== storeId), { storeId, config }]
}

/** On their first day the stores looked at the defaults, and left them off. */
export const past: Past = (world, { daysAgo }) => {
  if (daysAgo !== PAST_DAYS - 1) return
  const prices = { costPrice: 8, retailPrice: 12, memberPrice: 11.4, tradePrice: 10.2 }
  const config = { specMetering: 10, specUnit: '克', packageUnit: '个', ...prices, state: false, isLazybones: false }
  for (const { id } of world.stores) keepDefaults(world, id, config)
}
