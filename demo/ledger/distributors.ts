/** What the distributors of a store hold of its goods, and when the store wants to be warned of that. */
import type { GoodsRecord } from '../../src/goods/records'
import { refuse } from '../refuse'
import { bindingsOf } from './bindings'
import { diceOf } from './dice'
import { levelsOf, twinIn } from './goods'
import { stockOf } from './stock'
import { HEAD } from './stores'
import type { Past, Seed, World } from './world'

declare module './world' {
  interface World {
    /** Warning stocks by distributor and goods level. */
    distributorWarnings: Map<string, number>
  }
}

export const seed: Seed = { distributorWarnings: () => new Map() }

/** The distributors that let a store see their stock: the retailers do, the wholesalers keep it to themselves. */
export const watchedBy = (world: World, storeId: string) =>
  bindingsOf(world, storeId)
    .filter(({ isChainStore, bindState }) => !isChainStore && bindState === 1)
    .flatMap(({ branchStoreId }) => world.platformStores.find(({ id }) => id === branchStoreId) ?? [])
    .filter(store => store.storeSaleType === 1)

export const watchedStore = (world: World, storeId: string, id: unknown) =>
  watchedBy(world, storeId).find(store => store.id === id) ?? refuse('该分销商未允许查看库存')

export const warningId = (distributorId: string, goodsId: string) => `${distributorId} ${goodsId}`

/** What a distributor holds to begin with: every level of about half the store's goods. */
export function shelfOf(world: World, distributorId: string): Map<GoodsRecord, number> {
  const countOf = ({ id, packageLevel }: GoodsRecord) =>
    diceOf(`${id} ${distributorId} count`).between(0, packageLevel > 1 ? 6 : 40)
  const dice = diceOf(distributorId)
  const levels = world.goods
    .filter(goods => goods.packageLevel === 1 && dice.chance(0.5) && !goods.isEnable)
    .flatMap(({ id }) => levelsOf(world, id))
  return new Map(levels.map(level => [level, countOf(level)]))
}

/** What he holds today. The counts of one who keeps no books in this world stay as they are. */
export function distributorStock(world: World, distributorId: string) {
  const booked = () =>
    world.goods.flatMap((goods): [GoodsRecord, number][] => {
      const carried = twinIn(world, distributorId, goods)
      return carried ? [[goods, stockOf(world, carried.id, { storeId: distributorId })]] : []
    })
  return (world.catalogues.has(distributorId) ? booked() : [...shelfOf(world, distributorId)]).map(
    ([goods, count]) => ({
      goods,
      count,
      warning: world.distributorWarnings.get(warningId(distributorId, goods.id)),
    }),
  )
}

/** Some weeks ago the store set warnings for its first distributor's best sellers, and he is short of a few. */
export const past: Past = (world, { daysAgo, at }) => {
  if (daysAgo !== 20) return
  at(10, () => {
    const [{ id }] = watchedBy(world, HEAD)
    const smallest = distributorStock(world, id).filter(({ goods }) => goods.packageLevel === 1)
    for (const { goods } of smallest.slice(0, 6)) world.distributorWarnings.set(warningId(id, goods.id), 20)
  })
}
