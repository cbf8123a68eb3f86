/*
 * Shows a report of goods sold, with quantity, weight and amount per row, above two lines of sums.
 * The server list holds the query, the rows and the totals; the search line, the filter bar, the
 * table and the sums all work on that one list. A changed filter goes through `choose` to the
 * list, which asks the server with the body built here. The sums of the listed rows are added up
 * on the device, while the grand totals come with the server's answer as `dataExtend`. In guide
 * mode the tour of the sale list takes the report's place and nothing is requested here.
 */
import { useSyncExternalStore } from 'react'
import { replace } from '../../core/navigation/address'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { memberKeys } from '../../members/keys'
import { MoneyLine } from '../../money/MoneyLines'
import { listedSums } from '../../money/reports/amounts'
import { beforeReturns } from '../../money/reports/ReportState'
import type { SalesReportRow, SalesReportTotals } from '../../money/reports/records'
import { uiKeys } from '../../ui/keys'
import { daysFilter } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import type { ListPages } from '../../ui/lists/listPages'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { listMessages, pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { goodsTypeFilter, lastMonths } from '../list/filters'
import { ExportButton } from '../sales/goodsLedger'
import { SaleListTour } from '../sales/tour'
import './salesReport.css'

const title = '销售报表'
const ALL_CLASSES = 99

/**
 * A function and not a constant, so that the date range is worked out at each call and does not
 * stay at the day on which the module was loaded.
 */
const unfiltered = () => ({ ...lastMonths(3), goodsName: '', goodsType: '' })
type Query = ReturnType<typeof unfiltered>

const table: Table<SalesReportRow> = {
  columns: [
    { title: '商品', cell: row => row.goodsName },
    { title: '规格', cell: row => row.specifications },
    { title: '数量', isFigure: true, cell: row => words`${row.quantity} ${row.packageUnit}` },
    { title: '重量（千克）', isFigure: true, cell: row => row.weight },
    { title: '金额（元）', isFigure: true, cell: row => <b>{toThousands(row.amount)}</b> },
  ],
}

/** Of the rows that are listed, and of all. */
function Totals({ list, totals }: { list: ListPages<SalesReportRow>; totals: SalesReportTotals }) {
  // Subscribes to the list, so the sums are worked out again whenever its state changes, for
  // instance when more rows arrive.
  const listed = listedSums(useSyncExternalStore(list.watch, list.state).rows)
  return (
    <table className="sales-totals number">
      <tbody>
        <tr className="soft">
          <th colSpan={2}>{beforeReturns}</th>
          <td>数量</td>
          <td>重量（千克）</td>
          <td>金额（元）</td>
        </tr>
        <tr className="soft">
          <th colSpan={2}>本页</th>
          <td>{listed.quantity}</td>
          <td>{listed.weight}</td>
          <td>{listed.amount}</td>
        </tr>
        <tr>
          <th colSpan={2}>总计</th>
          <td>{totals.allTotalQuantity}</td>
          <td>{totals.allTotalWeight}</td>
          <td className="price">{toThousands(totals.allTotalAmount)}</td>
        </tr>
      </tbody>
    </table>
  )
}

/** It stands among the documents because it shares their filters, their export and their tour. */
export default () => (uiKeys.isGuide.get() ? <SaleListTour title={title} /> : <SalesReport />)

function SalesReport() {
  const reset = unfiltered()
  const list = useServerList<SalesReportRow, Query, SalesReportTotals | null>('/Api/SalesReport/GetPageList', reset, {
    ...listMessages,
    // Translates the query into the server's field names. An empty `goodsType` is falsy and goes
    // out as 99, while a chosen class goes out as it is.
    body: ({ goodsType, goodsName, startTime, endTime }) => ({
      goodsCategoryCode: '',
      goodsType: goodsType || ALL_CLASSES,
      goodsName,
      bTime: startTime,
      eTime: endTime,
      sortName: 'orderTime',
    }),
  })

  // Stands in for the list's own `choose` in the filter bar alone; the search line is bound to the
  // list itself and does not pass through here.
  function choose(change: Partial<Query>) {
    // Compared by identity: the stored choice is dropped when the filter bar hands back the very
    // `reset` object it was given in the same render. Another object with equal values would count
    // as an ordinary change and keep it.
    if (change === reset) memberKeys.xuanzehuiyuan.remove()
    list.choose(change)
  }

  return (
    <div className="sales-report">
      <Page
        title={title}
        onBack={() => {
          // Forgets the stored branch before the page is replaced, so that it does not outlive the
          // report.
          memberKeys.branchStoreId.remove()
          replace('index')
        }}
        actions={<ExportButton />}
        head={
          <div className="search-head">
            <SearchLine placeholder="请输入商品名称" {...searchedBy(list, 'goodsName')} />
            <FilterBar<Query> list={{ ...list, choose }} filters={[daysFilter, goodsTypeFilter]} reset={reset} />
          </div>
        }
        foot={list.dataExtend && <Totals list={list} totals={list.dataExtend} />}
      >
        <PagedList list={pulledAsShown(list)} table={table}>
          {row => (
            <MoneyLine
              name={row.goodsName}
              figure={<span className="price">{toThousands(row.amount)} 元</span>}
              note={row.specifications}
              aside={words`${row.quantity} ${row.packageUnit}　${row.weight} 千克`}
            />
          )}
        </PagedList>
      </Page>
    </div>
  )
}
