/** Whom the stores buy from. */
import { type RegionFields, regionOf } from '../../src/core/regions/regionFields'
import { DIRECT_LINK, LINKED, type SupplierRecord } from '../../src/suppliers/records'
import { refuse } from '../refuse'
import { regionAt } from './regions'
import { BRANCH, HEAD } from './stores'
import type { Seed, World } from './world'

export interface Supplier {
  id: string
  storeId: string
  name: string
  phone: string
  /** Money that the store has with him; below 0 the store owes it. */
  accountAmount: number
  isDefault?: boolean
  contactName: string
  address: string
  region: RegionFields
  enterpriseCreditCode: string
  businessLicense: string
  /** Its kind, and the platform store or maker that it was taken from. */
  sourceType?: number
  sourceId?: string
  boundStore?: { id: string; name: string }
  /** Of a direct link. */
  bindState?: number
  /** The bound platform store may see this store's stock. */
  isLookGoods: boolean
  /** Of its last change. */
  time: string
  /** Gone from the lists; its documents and its account stay. */
  isDeleted?: boolean
}

declare module './world' {
  interface World {
    suppliers: Supplier[]
  }
}

export const newSupplier = (id: string, name: string, phone: string, traits?: Partial<Supplier>): Supplier => ({
  id,
  storeId: HEAD,
  name,
  phone,
  accountAmount: 0,
  contactName: '',
  address: '',
  region: regionAt(''),
  enterpriseCreditCode: '',
  businessLicense: '',
  isLookGoods: false,
  time: '2024-03-01 09:00:00',
  ...traits,
})

const firm = (sourceType: number, contactName: string, regionCode: string, address: string) => ({
  sourceType,
  contactName,
  region: regionAt(regionCode),
  address,
})

export const seed: Seed = {
  suppliers: () => [
    newSupplier('s-1', '浙北农资批发部', '0572-2001001', {
      ...firm(2, '钱国强', '86-330521101', '农资市场12号'),
      boundStore: { id: 'p-1', name: '浙北农资批发部' },
      enterpriseCreditCode: '91330521MA28C00011',
      isDefault: true,
    }),
    newSupplier('s-2', '禾丰种业', '0571-86002002', firm(4, '陆文娟', '86-330109101', '种业园3号')),
    newSupplier('s-3', '沃土肥料公司', '0573-83003003', firm(4, '马建华', '86-320509101', '工业路88号')),
    newSupplier('s-4', '河东供销社', '13700000013', {
      ...firm(2, '俞水根', '86-321183101', '河东街5号'),
      storeId: BRANCH,
      isDefault: true,
    }),
    newSupplier('s-5', '金穗农化', '13700000005', {
      ...firm(3, '方志明', '86-330523', '递铺路66号'),
      accountAmount: 500,
    }),
    newSupplier('s-6', '苏南农资配送中心', '13700000003', {
      ...firm(DIRECT_LINK, '顾海峰', '86-320509102', '物流园A区'),
      boundStore: { id: 'p-3', name: '苏南农资配送中心' },
      bindState: LINKED,
    }),
  ],
}

export const suppliersOf = (world: World, storeId: string) =>
  world.suppliers.filter(known => known.storeId === storeId && !known.isDeleted)

export const supplierOf = (world: World, storeId: string, id: unknown): Supplier =>
  suppliersOf(world, storeId).find(known => known.id === id) ?? refuse('供应商不存在')

/** Writes what a form, an import or a binding says of a supplier. What it does not mention stays. */
export function describeSupplier(world: World, supplier: Supplier, said: Partial<SupplierRecord>) {
  const name = said.supplierName || refuse('请输入供应商名称')
  if (suppliersOf(world, supplier.storeId).some(other => other !== supplier && other.name === name)) {
    refuse('供应商名称已存在')
  }
  supplier.name = name
  for (const field of ['contactName', 'phone', 'address', 'enterpriseCreditCode', 'businessLicense'] as const) {
    if (field in said) supplier[field] = said[field] ?? ''
  }
  if ('regionId' in said) supplier.region = regionOf(said)
  supplier.time = world.now()
}
