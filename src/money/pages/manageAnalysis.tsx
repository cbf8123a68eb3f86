/*
 * Lists the analysed goods with their sales and their type compared with the average, and with
 * cost and profit where `showsCost` allows. `useAnalysis` supplies the report, the branch filter
 * and the totals; branch and days are part of its query. The goods name narrows the rows here, out
 * of the answer that is already held. A wide table and cards are both made from the same rows.
 */
import { PullToRefresh } from 'antd-mobile'
import { useMemo } from 'react'
import { replace } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { daysFilter } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { HeldList } from '../../ui/lists/HeldList'
import type { Table } from '../../ui/lists/Rows'
import { SearchLine } from '../../ui/lists/SearchLine'
import { MoneyLine } from '../MoneyLines'
import { amountText, MISSING } from '../reports/amounts'
import { AnalysisPage, unfiltered, useAnalysis } from '../reports/analysis'
import type { AnalysedGoods } from '../reports/records'

/**
 * The columns that everyone sees; a missing or empty generic name is shown as `MISSING`.
 */
const columns: Table<AnalysedGoods>['columns'] = [
  { title: '商品', cell: goods => goods.goods_name },
  { title: '通用名称', cell: goods => goods.register_name || MISSING },
  { title: '类型（较于平均值）', cell: goods => goods.label },
  { title: '销量（个）', isFigure: true, cell: goods => goods.sales },
]

/**
 * Kept apart so that they are added only when `showsCost` is true. `goodsCard` makes the same
 * distinction, and the two must agree, or one layout would show what the other withholds.
 */
const costColumns: typeof columns = [
  { title: '成本（元/个）', isFigure: true, cell: goods => amountText(goods.cost) },
  { title: '利润（元/个）', isFigure: true, cell: goods => amountText(goods.profit) },
]

/**
 * The card's main figure is left empty on purpose by `null`, as sales go into `aside`. Leaving out
 * `showsCost` hides cost and profit.
 */
const goodsCard = (goods: AnalysedGoods, showsCost?: boolean) => (
  <MoneyLine
    name={goods.goods_name}
    figure={null}
    note={`通用名称：${goods.register_name || MISSING}`}
    aside={words`销量：${goods.sales} 个`}
  >
    {showsCost && <span className="soft">成本：{amountText(goods.cost)} 元/个</span>}
    {showsCost && <span className="soft">利润：{amountText(goods.profit)} 元/个</span>}
    <span className="soft">类型：{goods.label}（较于平均值）</span>
  </MoneyLine>
)

export default function AnalysisList() {
  // `showsCost` comes from the same hook as the figures and decides for both the table and the
  // cards.
  const { report, branchFilter, totals, showsCost } = useAnalysis()
  const { answer } = report
  // Filters by the name in the answer's own query, not by the draft, so the rows stay put while a
  // name is typed and change when the report has been asked again. An empty name keeps all goods,
  // since every text includes ''. Goods without a name count as '' and drop out of any real
  // search; without `label_data` the list is empty.
  const rows = useMemo(
    () => answer?.data.label_data?.filter(goods => (goods.goods_name ?? '').includes(answer.query.goodsName)) ?? [],
    [answer],
  )
  // Search, filters and pulling down all go through `report`, so they share one query. The list
  // appears only once there is an answer, and it is handed that answer's query as its `question`,
  // so question and rows belong together.
  return (
    <AnalysisPage
      leave={() => replace('index')}
      head={
        <div className="search-head">
          <SearchLine
            placeholder="请输入要查询的商品名"
            value={report.draft.goodsName}
            onChange={goodsName => report.choose({ goodsName })}
            onSearch={() => report.ask()}
          />
          <FilterBar
            list={report}
            filters={[branchFilter, { ...daysFilter, label: '选择时间' }]}
            reset={unfiltered()}
          />
        </div>
      }
    >
      <PullToRefresh onRefresh={async () => report.ask()} headHeight={40} threshold={60}>
        {totals}
        {answer && (
          <HeldList
            rows={rows}
            question={[answer.query]}
            table={{ columns: showsCost ? [...columns, ...costColumns] : columns }}
          >
            {goods => goodsCard(goods, showsCost)}
          </HeldList>
        )}
      </PullToRefresh>
    </AnalysisPage>
  )
}
