/** Whom the stores buy from. */
import { refuse } from '../refuse'
import { BRANCH, HEAD } from './stores'
import type { Seed, World } from './world'

export interface Supplier {
  id: string
  storeId: string
  name: string
  firstLetter: string
  phone: string
  /** Money that the store has with him; below 0 the store owes it. */
  accountAmount: number
  isDefault?: boolean
}

declare module './world' {
  interface World {
    suppliers: Supplier[]
  }
}

const supplier = (
  id: string,
  name: string,
  firstLetter: string,
  phone: string,
  traits?: Partial<Supplier>,
): Supplier => ({
  id,
  storeId: HEAD,
  name,
  firstLetter,
  phone,
  accountAmount: 0,
  ...traits,
})

export const seed: Seed = {
  suppliers: () => [
    supplier('s-1', '浙北农资批发部', 'ZBNZPFB', '0572-2001001', { isDefault: true }),
    supplier('s-2', '禾丰种业', 'HFZY', '0571-86002002'),
    supplier('s-3', '沃土肥料公司', 'WTFLGS', '0573-83003003'),
    supplier('s-4', '河东供销社', 'HDGXS', '0571-88004004', { storeId: BRANCH, isDefault: true }),
  ],
}

export const suppliersOf = (world: World, storeId: string) => world.suppliers.filter(known => known.storeId === storeId)

export const supplierOf = (world: World, storeId: string, id: unknown): Supplier =>
  suppliersOf(world, storeId).find(known => known.id === id) ?? refuse('供应商不存在')
