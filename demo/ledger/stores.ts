/** A chain head and its branch, and the store that runs the central point of the recycling programme. */
import { refuse } from '../refuse'
import type { Seed, World } from './world'

export interface Store {
  id: string
  storeName: string
  contactInformation: string
  regionId: string
  /** The head store of a branch. */
  headStoreId?: string
  /** The head store of a branch that keeps its books and its catalogue to itself. */
  franchisorId?: string
  moneyScore: number
  /** Its own score on the platform, and how many points of a member one of that costs. */
  score: number
  subscriptionRatio: number
  /** 0 is the full average; 1, the moving average, holds until the store chooses. */
  profitAlgorithm?: number
  /** Days before expiry at which the shop wants to be reminded. */
  reminderDays: number
}

declare module './world' {
  interface World {
    stores: Store[]
  }
}

export const HEAD = 'store-1'
export const BRANCH = 'store-2'
export const CENTRAL = 'store-central'

export const seed: Seed = {
  stores: () => [
    {
      id: HEAD,
      storeName: '春生农资店',
      contactInformation: '13800000001',
      regionId: '86-33/86-3301/86-330110',
      moneyScore: 1,
      score: 2000,
      subscriptionRatio: 100,
      reminderDays: 30,
    },
    {
      id: BRANCH,
      storeName: '春生农资店河东分店',
      contactInformation: '13800000003',
      // The county whose stores bind their members and suppliers to registered stores.
      regionId: '86-32/86-3211/86-321183',
      headStoreId: HEAD,
      moneyScore: 1,
      score: 300,
      subscriptionRatio: 100,
      reminderDays: 30,
    },
    {
      id: CENTRAL,
      storeName: '瓶窑供销农资站',
      contactInformation: '13800000008',
      regionId: '86-33/86-3301/86-330110',
      moneyScore: 1,
      score: 0,
      subscriptionRatio: 100,
      reminderDays: 30,
    },
  ],
}

/** The store that a user asks about: the own one, or a branch of it. */
export function storeOf(world: World, user: { storeId: string }, branchId?: string | null): Store {
  const store = world.stores.find(known => known.id === (branchId || user.storeId))
  if (store && (store.id === user.storeId || store.headStoreId === user.storeId)) return store
  return refuse('没有该分店的权限')
}
