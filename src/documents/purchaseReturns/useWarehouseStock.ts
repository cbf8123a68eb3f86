import { useEffect, useRef, useSyncExternalStore } from 'react'
import { kept } from '../../core/keys'
import { lostMsg } from '../../core/tell'
import { allGoods, type GoodsQuery } from '../../goods/list/filters'
import { tellUnknownCode } from '../../goods/scan/traceCode'
import type { StockListRow } from '../../stock/records'
import { useServerList } from '../../ui/lists/useServerList'
import type { PickerProfile } from './profile'
import { initGoodsList, offeredRows, type StockRow } from './returnCart'

export type StockQuery = GoodsQuery & { wareHouseId: string }

/** More rows than a warehouse has. */
const ALL_ROWS = 1999

/** The stock of one warehouse, from the moment that one is asked for. */
export function useWarehouseStock(
  { loadsAll, offersZeroMarkup }: PickerProfile,
  onOnlyHit: (row: StockRow, code: string) => unknown,
) {
  const offered = (rows: StockRow[]) => offeredRows(rows, offersZeroMarkup())
  /** Where the whole warehouse has come, a goods is one hit, however many packages it has. */
  const hitsOf = (rows: StockRow[]) => (loadsAll ? [...initGoodsList(offered(rows)).values()] : offered(rows))
  const list = useServerList<StockRow, StockQuery>(
    '/api/GoodsStock/StoreList',
    { ...allGoods, wareHouseId: '' },
    {
      lostMsg,
      pageSize: loadsAll ? ALL_ROWS : undefined,
      accepts: query => query.wareHouseId !== '',
      body: ({ detailType, tag, ...query }) => ({
        ...query,
        storeId: kept.cookieUserInfo.get()?.storeId,
        goodsCategoryCode: loadsAll ? '' : detailType?.value,
        earlyWarningState: '',
        goodsClassLabel: loadsAll ? undefined : tag,
      }),
      // Rows that are not offered stay in the list unseen: a page of nothing else must not end it.
      rowsOf: (rows: StockListRow[]) => rows.map(row => ({ ...row, id: row.goodsId })),
    },
  )
  const { rows, phase } = useSyncExternalStore(list.watch, list.state)

  /** What was scanned and not found yet: the first is being searched for, the others wait for its rows. */
  const scans = useRef<string[]>([])
  const search = ([goodsName]: string[], where?: Pick<StockQuery, 'wareHouseId'>) =>
    list.ask({ ...(goodsName && { goodsType: '', goodsName }), ...where })

  useEffect(() => {
    if (list.state().phase !== 'ready' || scans.current.length === 0) return
    const hits = hitsOf(rows)
    const code = scans.current.shift()!
    const isOnlyHit = code === list.query.goodsName && hits.length === 1
    if (isOnlyHit) onOnlyHit(hits[0], code)
    if (scans.current.length === 0) return
    // Its rows give way to those of the next at once, and nobody sees whether there were any.
    if (!isOnlyHit) tellUnknownCode()
    search(scans.current)
  }, [rows, phase])

  return {
    list,
    phase,
    goods: initGoodsList(offered(rows)),
    /** Searches all classes for a text that was not typed, with the chosen detail type and tag; a single hit is handed on. Without a text, what is being typed stays. */
    find(goodsName: string, where?: Pick<StockQuery, 'wareHouseId'>) {
      if (goodsName) scans.current.push(goodsName)
      // After a failure the first is searched for once more.
      if (where || scans.current.length === 1 || list.state().phase === 'failed') search(scans.current, where)
    },
  }
}
