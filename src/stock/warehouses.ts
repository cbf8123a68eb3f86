import { book } from '../core/servers/book'
import { $http, $list, Refused } from '../core/servers/server'
import { lostMsg, toast } from '../core/tell'
import { words } from '../core/values/words'
import type { Option } from '../ui/choices/options'
import { stockKeys } from './keys'
import type { ConvertScaleRequest, StockListRow, WarehouseRecord, WarehouseStockRow } from './records'

/**
 * The warehouses ("CK") of the store, the default one first, or those of a branch. Only the own ones are
 * kept in `CKList`: the sale takes its warehouse from there.
 */
export async function getCKList(branchId?: string): Promise<WarehouseRecord[]> {
  const url = `/Api/WareHouse/GetAll${branchId === undefined ? '' : `?brachStoreId=${encodeURIComponent(branchId)}`}`
  const { data } = await $http<WarehouseRecord[] | null>({ url, loading: true, lostMsg })
  const warehouses = data ?? []
  if (!branchId) stockKeys.CKList.set(warehouses)
  return warehouses
}

/** Those that goods may come into. The server answers no single one. */
export const getWarehousesInUse = () =>
  $list<WarehouseRecord>({
    url: '/Api/WareHouse/GetPage',
    data: { warehouseName: '', status: 1, sortName: 'warehouse', isSort: true, pageIndex: 1, pageSize: 999 },
    lostMsg,
  })

/** The warehouse that a screen starts with. */
export const defaultWarehouse = (warehouses = stockKeys.CKList.get() ?? []): WarehouseRecord | undefined =>
  warehouses[0]

/** "东街仓库【默认】" */
export const warehouseLabel = ({ warehouseName, isDefault }: WarehouseRecord) =>
  isDefault && warehouseName !== '默认' ? words`${warehouseName}【默认】` : words`${warehouseName}`

/** The choices of a filter: all warehouses, or one of them. */
export const loadingCK = (warehouses: WarehouseRecord[]): Option[] => [
  { value: '', label: '全部' },
  ...warehouses.map(warehouse => ({ value: warehouse.id, label: warehouseLabel(warehouse) })),
]

/** Stock of one goods package in every warehouse of the store. */
export async function stockByWarehouse(goodsId: string): Promise<WarehouseStockRow[]> {
  const url = '/Api/GoodsStock/GetGoodsStockByWareHouse'
  return (await $http<WarehouseStockRow[] | null>({ url, data: { goodsId }, loading: 'covered', lostMsg })).data ?? []
}

/** What one warehouse holds of it at this moment: somebody may have sold some meanwhile. */
export async function stockNow(place: { goodsId: string; wareHouseId: string }): Promise<number> {
  const url = '/Api/StoreBatch/GetStockByWareHouseAndGoodsId'
  return (await $http<number>({ url, data: place, showMsg: false })).data ?? 0
}

/** Where a dialog about a stock line begins: in the warehouse that the clerk was looking at. */
export const firstOf = (places: WarehouseStockRow[], { wareHouseId }: Pick<StockListRow, 'wareHouseId'>) =>
  places.find(place => place.wareHouseId === wareHouseId) ?? places[0]

/** Moves stock between warehouses or package levels. Fails, too, where the answer says that nothing was moved after all. */
export async function postConvertScale(
  name: string,
  data: ConvertScaleRequest,
  afterwards: { reload?(): void; finish?(): void } = {},
) {
  const answer = await book<boolean | null>({
    name,
    url: '/Api/StoreBatch/ConvertScale',
    data,
    row: name,
    ...afterwards,
  })
  if (answer.data !== false) return answer
  toast(`${name}失败，请稍后重试`)
  throw new Refused(answer)
}

/** Warehouses to choose from, each with its stock. */
export const stockOptions = (rows: WarehouseStockRow[], unit: string) =>
  rows.map(row => ({ value: row.wareHouseId, label: words`${row.wareHouseName} 库存：${row.goodsQuantity}${unit}` }))
