/** Rows of the filter panel that the lists of documents share, under the server's field names. */
import { useEffect, useState } from 'react'
import { monthsBack } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { classButtons } from '../../goods/list/filters'
import type { WarehouseRecord } from '../../stock/records'
import { getCKList, loadingCK } from '../../stock/warehouses'
import { asDays } from '../../ui/lists/DateQuery'
import { buttonsFilter, selectFilter, switchFilter, textFilter } from '../../ui/lists/filters'

/**
 * The clock is read at the call, so a range that is kept doesn't move on with the day.
 */
export const lastMonths = (months: number) => asDays(monthsBack(now(), months))

export const cancelledFilter = switchFilter<{ isCancelled: boolean }>('只显示已撤单：', 'isCancelled', '已撤单')
export const giftFilter = switchFilter<{ isGift: boolean }>('只显示含有赠品：', 'isGift', '含有赠品')
export const goodsNameFilter = textFilter<{ goodsName: string }>({
  label: '商品名称：',
  field: 'goodsName',
  noun: '商品',
})
export const goodsTypeFilter = buttonsFilter<{ goodsType: string }>({
  label: '商品类型：',
  field: 'goodsType',
  options: classButtons,
})

export const saleTypeFilter = buttonsFilter<{ orderType: string }>({
  label: '单据类型：',
  field: 'orderType',
  options: [
    { value: '', label: '全部' },
    { value: '2', label: '零售' },
    { value: '3', label: '批发' },
  ],
})

/** The store's own warehouses, or those of a branch. */
export function useWarehouseFilter(branchId = '') {
  // Warehouses by the branch they were asked for. An answer that comes late lands under its own
  // branch and can't replace the options of the one now chosen.
  const [known, setKnown] = useState<Record<string, WarehouseRecord[]>>({})
  useEffect(() => {
    // Building on the state before it keeps both answers when two requests overlap.
    getCKList(branchId || undefined).then(warehouses => setKnown(before => ({ ...before, [branchId]: warehouses })))
  }, [branchId])
  // Until the branch's answer is in, the options are built from an empty list. A branch that was
  // shown before has its warehouses at once, while they are asked for again.
  const options = loadingCK(known[branchId] ?? [])
  return selectFilter<{ warehouseId: string }>({ label: '选择仓库：', field: 'warehouseId', noun: '仓库', options })
}
