/*
 * Lists the stock changes of one packaging spec, starting with this month's. The days are the only
 * filter; the spec comes from the address and is added to the request beside them. `PagedList`
 * gets the same rows in two forms, a table and cards.
 */
import { getUrlParam } from '../../core/navigation/address'
import { GoodsCard } from '../../goods/GoodsCard'
import { type Days, daysFilter, thisMonth } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { packageNameOf } from '../form/orderForm'
import type { StockChangeRow } from '../records'

/**
 * Kept outside the component, since nothing in it depends on a render.
 */
const table: Table<StockChangeRow> = {
  columns: [
    { title: '时间', cell: row => row.createTime },
    { title: '包装', cell: row => packageNameOf(row.containerName, row.levelType) },
    { title: '库存改变量', cell: row => row.changeStock, isFigure: true },
    { title: '当前库存', cell: row => row.currentStock, isFigure: true },
  ],
}

/** How a point's stock of one kind of packaging has changed: that of the argument `id`. */
export default function StockChanges() {
  const list = useServerList<StockChangeRow, Days>('/Api/SWStock/GetStockChangePageList', thisMonth(), {
    ...listMessages,
    // `id` is read from the address when the body is built, and it stands after the spread days,
    // so no filter or reset can replace it.
    body: days => ({ keyword: '', ...days, specUnitId: getUrlParam('id') }),
  })
  return (
    <Page title="库存变更记录" head={<FilterBar list={list} filters={[daysFilter]} reset={thisMonth()} />}>
      <PagedList list={list} table={table}>
        {row => (
          <GoodsCard goods={{ ...row, goodsName: packageNameOf(row.containerName, row.levelType) }}>
            <div className="soft number">{row.createTime}</div>
            <div className="number">
              当前库存:{row.currentStock} 库存改变量:<b>{row.changeStock}</b>
            </div>
          </GoodsCard>
        )}
      </PagedList>
    </Page>
  )
}
