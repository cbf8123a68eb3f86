/*
 * Shows what each employee of the store has sold in a period, with the number of orders and the
 * average per order. Name and period form the query, which `body` translates into the server's
 * field names together with the store's id. A name takes effect on search, a period at once.
 * Opening a row leads to that employee's orders.
 */
import { kept } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { namedPeriod, type Period } from '../../core/values/periods'
import { now } from '../../core/values/time'
import { words } from '../../core/values/words'
import { PagedList } from '../../ui/lists/PagedList'
import { PeriodBar } from '../../ui/lists/PeriodBar'
import type { Table } from '../../ui/lists/Rows'
import { SearchLine } from '../../ui/lists/SearchLine'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { MoneyLine } from '../MoneyLines'
import { amountText, yuanText } from '../reports/amounts'
import { beforeReturns } from '../reports/ReportState'
import type { SalesmanRow } from '../reports/records'

/**
 * Only the id goes along. The page of orders starts with its own 本周, whatever period is chosen
 * here.
 */
const onOpen = (row: SalesmanRow) => open('employeeSaleDetail', { id: row.salesmanId })

/**
 * The table opens a row through the same `onOpen` as the cards below, so both layouts lead to the
 * same page.
 */
const table: Table<SalesmanRow> = {
  onOpen,
  columns: [
    { title: '员工', cell: row => row.userName },
    { title: '身份', cell: row => row.identity },
    { title: '销售订单', isFigure: true, cell: row => row.orderNum },
    { title: '销售金额（元）', isFigure: true, cell: row => <b>{amountText(row.saleMoney)}</b> },
    { title: '客单价（元）', isFigure: true, cell: row => amountText(row.saleOneMoney) },
  ],
}

export default function Salesmen() {
  // Starts with this week and no name. The rows are asked for with a page size of `all`, not in
  // portions as on the page of orders.
  const list = useServerList<SalesmanRow, { userName: string; period: Period }>(
    '/Api/Clerk/GetSalemanSaleMoney',
    { userName: '', period: namedPeriod('本周', now()) },
    {
      pageSize: 'all',
      // The store's id is read when the body is built, not when the page opens. The period's
      // `startTime` and `endTime` must be sent as `startDate` and `endDate` here, unlike in the
      // request for an employee's orders.
      body: ({ userName, period }) => ({
        storeId: kept.storeId.get(),
        userName,
        startDate: period.startTime,
        endDate: period.endTime,
      }),
    },
  )
  // Typing goes through `choose` and changes only the draft; `ask` on search puts it to the
  // server. The bar shows the period of the query, so it matches what was asked.
  return (
    <Page
      title="员工销售统计"
      head={
        <div className="search-head">
          <SearchLine
            placeholder="请输入员工姓名"
            onChange={userName => list.choose({ userName })}
            onSearch={() => list.ask()}
          />
          <PeriodBar period={list.query.period} onChange={period => list.ask({ period })}>
            <span className="soft">{beforeReturns}</span>
          </PeriodBar>
        </div>
      }
    >
      <PagedList list={pulledAsShown(list)} table={table}>
        {row => (
          <MoneyLine
            name={
              <>
                {row.userName} <span className="soft">{row.identity}</span>
              </>
            }
            figure={
              <>
                <span className="soft">销售金额：</span>
                <span className="price">{yuanText(row.saleMoney)}</span>
              </>
            }
            note={words`销售订单：${row.orderNum}`}
            aside={`客单价：${yuanText(row.saleOneMoney)}`}
            onOpen={() => onOpen(row)}
          />
        )}
      </PagedList>
    </Page>
  )
}
