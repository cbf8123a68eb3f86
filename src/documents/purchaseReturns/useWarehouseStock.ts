import { useEffect, useRef, useSyncExternalStore } from 'react'
import { checkMenuPermission } from '../../account/menu'
import { kept } from '../../core/keys'
import { lostMsg } from '../../core/tell'
import { allGoods, type GoodsQuery } from '../../goods/list/filters'
import type { StockListRow } from '../../stock/records'
import { useServerList } from '../../ui/lists/useServerList'
import { initGoodsList, offeredRows, type StockRow } from './returnCart'

export type StockQuery = GoodsQuery & { wareHouseId: string }

/** Only the head of the zero-markup programme may send its goods back. */
const offered = (rows: StockRow[]) => offeredRows(rows, checkMenuPermission('/zeroPriceCrop'))

/** The stock of one warehouse, page by page, from the moment that one is asked for. */
export function useWarehouseStock(onOnlyHit: (row: StockRow) => unknown) {
  const list = useServerList<StockRow, StockQuery>(
    '/api/GoodsStock/StoreList',
    { ...allGoods, wareHouseId: '' },
    {
      lostMsg,
      accepts: query => query.wareHouseId !== '',
      body: ({ detailType, tag, ...query }) => ({
        ...query,
        storeId: kept.cookieUserInfo.get()?.storeId,
        goodsCategoryCode: detailType?.value,
        earlyWarningState: '',
        goodsClassLabel: tag,
      }),
      // Rows that are not offered stay in the list unseen: a page of nothing else must not end it.
      rowsOf: (rows: StockListRow[]) => rows.map(row => ({ ...row, id: row.goodsId })),
    },
  )
  const { rows, phase } = useSyncExternalStore(list.watch, list.state)

  const scanned = useRef<string>()
  useEffect(() => {
    if (list.state().phase !== 'ready' || scanned.current === undefined) return
    const hits = offered(rows)
    if (scanned.current === list.query.goodsName && hits.length === 1) onOnlyHit(hits[0])
    scanned.current = undefined
  }, [rows, phase])

  return {
    list,
    goods: initGoodsList(offered(rows)),
    /** Searches all classes for a text that was not typed; a single hit is handed on. */
    find(goodsName: string, where?: Pick<StockQuery, 'wareHouseId'>) {
      scanned.current = goodsName || undefined
      list.ask({ goodsName, goodsType: '', ...where })
    },
  }
}
