import { useEffect, useRef, useState } from 'react'
import { useBranchChoices } from '../account/branches'
import { kept } from '../core/keys'
import { getUrlParam } from '../core/navigation/address'
import { allGoods, type GoodsQuery } from '../goods/list/filters'
import { selectFilter } from '../ui/lists/filters'
import { type ListOptions, useServerList } from '../ui/lists/useServerList'
import { stockKeys } from './keys'
import type { WarehouseRecord } from './records'
import { getCKList, loadingCK } from './warehouses'

export interface StockQuery extends GoodsQuery {
  /** A branch; empty for the own store. */
  brachStoreId: string
  /** Empty for all warehouses. */
  wareHouseId: string
}

export const allStock: StockQuery = { ...allGoods, brachStoreId: '', wareHouseId: '' }

/**
 * A list of stock: of the own store or, for a chain head, of a branch; of all warehouses or of one.
 * `body` says what its server is sent beyond that.
 */
export function useStockList<Row, Query extends StockQuery = StockQuery, Extend = unknown>(
  url: string,
  { body, ...options }: ListOptions<Row, Query>,
) {
  const branches = useBranchChoices({ value: '', label: '无' })
  const [warehouses, setWarehouses] = useState<WarehouseRecord[]>()
  /** The branch whose warehouses are wanted. */
  const wanted = useRef('')

  async function loadWarehouses(chosenBranch?: string) {
    const branch = wanted.current
    const loaded = await getCKList(chosenBranch)
    if (wanted.current === branch) setWarehouses(loaded)
  }

  // A sale picker that ran short leaves the name of its goods.
  const first = { ...allStock, goodsName: (getUrlParam('goodsName') && stockKeys.dbcbGoodsName.get()) || '' }
  const list = useServerList<Row, Query, Extend>(url, first as Query, {
    ...options,
    async body(query) {
      if (!warehouses) await loadWarehouses()
      const { wareHouseId, goodsName, goodsType, brachStoreId } = query
      const storeId = kept.cookieUserInfo.get()?.storeId
      return { wareHouseId, storeId, goodsName, goodsType, brachStoreId, ...(await body?.(query)) }
    },
  })

  const { brachStoreId } = list.draft
  useEffect(() => {
    if (brachStoreId === wanted.current) return
    wanted.current = brachStoreId
    setWarehouses([])
    loadWarehouses(brachStoreId)
  }, [brachStoreId])

  const placeFilters = [
    branches &&
      selectFilter<StockQuery>({
        label: '选择分店',
        noun: '分店',
        field: 'brachStoreId',
        options: branches,
        // The warehouses of one store say nothing in another.
        clears: { wareHouseId: '' },
      }),
    selectFilter<StockQuery>({
      label: '选择仓库',
      noun: '仓库',
      field: 'wareHouseId',
      options: loadingCK(warehouses ?? []),
    }),
  ]
  return { list, placeFilters }
}
