/*
 * Lists the gross profit of sales documents over a range of days and hands a chosen row to its
 * detail page. The address tells which branch is asked for and whether costs are wanted, and the
 * account's own right must agree before they show. The chosen days go through the list hook into
 * the request body, and the rows come back as table columns or as money lines. Opening a row
 * stores it under a report key first, then opens the detail.
 */
import { useCostRight } from '../../account/branches'
import { accountKeys } from '../../account/keys'
import { getUrlParam, open } from '../../core/navigation/address'
import { lostMsg } from '../../core/tell'
import { RowButton } from '../../ui/buttons'
import { DateQuery, type Days, recentDays } from '../../ui/lists/DateQuery'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { pulledAsShown, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { MoneyLine } from '../MoneyLines'
import { amountText, withAmountTexts, yuanText } from '../reports/amounts'
import { reportKeys } from '../reports/keys'
import { beforeReturns } from '../reports/ReportState'
import type { GrossProfitRow } from '../reports/records'

const costColumns: Table<GrossProfitRow>['columns'] = [
  { title: '成本（元）', isFigure: true, cell: row => amountText(row.totalGoodsCostAmount) },
  { title: '毛利（元）', isFigure: true, cell: row => <b>{amountText(row.profit)}</b> },
]

export default function GrossProfits() {
  // Both must hold: showCostPrice=true in the address does nothing for an account without the cost
  // right.
  const showCostPrice = useCostRight() && getUrlParam('showCostPrice') === 'true'
  const brachStoreId = getUrlParam('brachStoreId') ?? ''
  const list = useServerList<GrossProfitRow, Days>('/Api/Capital/GetGrossProfitByTimeFrame', recentDays(), {
    lostMsg,
    emptyLaterMsg: '没有查询到更多数据了',
    body: days => ({
      isSort: true,
      sortName: 'orderTime',
      ...days,
      profitAlgorithm: accountKeys.profitAlgorithm.get() ?? null,
      brachStoreId,
    }),
  })

  const documentButton = ({ id }: GrossProfitRow) => (
    <RowButton text="查看单据" onClick={() => open('xiaoshou_xiaoshoudanju_xq', { id, branchStoreId: brachStoreId })} />
  )

  function onOpen(row: GrossProfitRow) {
    // A present amount becomes text, as 1234.3 becomes "1,234.30"; a missing one is left as it is,
    // so that it is not turned into a zero.
    const shown = withAmountTexts(row, 'totalGoodsCostAmount', 'totalAmount', 'payAmount', 'profit')
    const args = { showCostPrice: showCostPrice !== false, brachStoreId }
    // Stored before the page opens, because the detail takes its row from this key and not from
    // the address.
    reportKeys.mlmxList.set({ ...shown, showCostPrice: args.showCostPrice })
    open('zijin_maolimingxi_xq', args)
  }

  // Built in the component because the cost columns depend on the right; they go in just before
  // the button column.
  const columns: Table<GrossProfitRow>['columns'] = [
    { title: '时间', cell: row => row.createTimeString },
    { title: '客户', cell: row => row.memberName },
    { title: '应收金额（元）', isFigure: true, cell: row => amountText(row.payAmount) },
    ...(showCostPrice ? costColumns : []),
    { title: '操作', isFigure: true, cell: documentButton },
  ]
  return (
    <Page title="毛利明细" head={<DateQuery list={list} />}>
      <p className="soft list-count">
        {brachStoreId && '所选分店的'}销售单据，{beforeReturns}
      </p>
      <PagedList list={pulledAsShown(list)} table={{ columns, onOpen }}>
        {row => {
          const due = `应收：${yuanText(row.payAmount)}`
          // With costs shown, the profit is the main figure and the amount due moves to the note.
          // Without them the amount due is the figure, and spreading a falsy value adds no props.
          const costFacts = showCostPrice && { note: due, aside: `成本：${yuanText(row.totalGoodsCostAmount)}` }
          return (
            <MoneyLine
              name={row.memberName}
              figure={<span className="price">{showCostPrice ? `毛利：${yuanText(row.profit)}` : due}</span>}
              {...costFacts}
              onOpen={() => onOpen(row)}
            >
              <span className="soft number">{row.createTimeString}</span>
              <span>{documentButton(row)}</span>
            </MoneyLine>
          )
        }}
      </PagedList>
    </Page>
  )
}
