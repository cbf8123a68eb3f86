/*
 * Reports sales and purchase figures of a branch for a time frame, with cost and profit shown only
 * to those who may see them. The branch, the dates and the loading are held by one report, whose
 * query is sent by the function above the page. The date row has a query of its own that asks
 * through the report. On the first visit a message also explains which profit algorithm is in use.
 */
import { useEffect } from 'react'
import { useBranchChoices, useCostRight } from '../../account/branches'
import { accountKeys } from '../../account/keys'
import { MenuTabs } from '../../account/MenuTabs'
import { open } from '../../core/navigation/address'
import { $http, $record } from '../../core/servers/server'
import { alert } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { TitleButton } from '../../ui/buttons'
import { DateQuery, thisMonth } from '../../ui/lists/DateQuery'
import { useQuery } from '../../ui/lists/useQuery'
import { MISSING, yuanText } from '../reports/amounts'
import { Figures } from '../reports/Figures'
import { reportKeys } from '../reports/keys'
import { type FrameQuery, ownStore } from '../reports/ReportState'
import type { SalesStatistics } from '../reports/records'
import { figuresLostMsg, TimeFrameReport, todayQuery } from '../reports/TimeFrameReport'
import { useReport } from '../reports/useReport'

/** The sales figures of a time frame. */
const queryStatics = ({ branchId, ...days }: FrameQuery) =>
  $record<SalesStatistics>({
    url: '/Api/Capital/GetSalesStatisticsByTimeFrame',
    data: { ...days, profitAlgorithm: accountKeys.profitAlgorithm.get() ?? null, brachStoreId: branchId },
    loading: true,
    lostMsg: figuresLostMsg,
  })

/**
 * Runs at each opening of the page, but the kept flag ends it early after the first time.
 */
async function tellAlgorithmOnce() {
  if (reportKeys.isFirstIn.get()) return
  // Set before the request, so that a second call made while the answer is awaited returns at once
  // and the message is not doubled.
  reportKeys.isFirstIn.set(true)
  const { data } = await $http({ url: '/Api/Store/GetProfitAlgorithm', lostMsg: '' })
  // The answer may be a number or a text: both 1 and "1" give the moving weighted average. Any
  // other value is told as the full average.
  const algorithm = Number(data) === 1 ? '移动加权平均' : '完全平均法'
  await alert(`目前利润算法是${algorithm}，如需调整，请前往【设置】=>【参数配置】进行选择`, '提示', '我知道了')
}

export default function FinancialReport() {
  // void drops the promise, as React takes whatever an effect returns for its clean-up function.
  useEffect(() => void tellAlgorithmOnce(), [])
  const branches = useBranchChoices(ownStore)
  // Opens with today's query, while the date row below starts from this month.
  const report = useReport(todayQuery(), queryStatics)
  const showCostPrice = useCostRight()
  const range = useQuery(thisMonth(), report.ask)

  const sums = report.answer?.data
  // Before an answer the placeholder is shown instead of a count, so that nothing loaded is not
  // mistaken for no sales.
  const countText = (count?: number | null) => (sums ? `${toThousands(count)} 笔` : MISSING)
  // Only an explicit false withholds the cost from the details page; a right not known yet is
  // passed on as true. The figures below are stricter and need a truthy value, so they stay hidden
  // until the right is known.
  const openDetails = () =>
    open('zijin_caiwubaobiao_maoximinglibiao', {
      brachStoreId: report.query.branchId,
      showCostPrice: showCostPrice !== false,
    })

  return (
    <TimeFrameReport
      title="财务报表"
      report={report}
      branches={branches}
      rangeRow={<DateQuery list={range} />}
      actions={<TitleButton onClick={openDetails}>毛利明细</TitleButton>}
      foot={<MenuTabs of="R_ERP_1006" />}
    >
      <Figures
        leads={[
          ['实际销售额（已扣退货）', yuanText(sums?.totalActualSales)],
          showCostPrice && ['销售利润（已扣退货）', yuanText(sums?.salesProfit)],
        ]}
        figures={[
          ['销售总额', yuanText(sums?.totalSales)],
          ['销售退货', yuanText(sums?.salesReturnAmount)],
          ['销售笔数', countText(sums?.actualSalesVolume)],
        ]}
      />
      <Figures
        figures={[
          showCostPrice && ['实际进货成本', yuanText(sums?.actualPurchaseCost)],
          showCostPrice && ['进货总成本', yuanText(sums?.totalPurchaseCost)],
          showCostPrice && ['进货退货', yuanText(sums?.amountOfGoodsReturned)],
          ['进货笔数', countText(sums?.actualQuantityPurchased)],
        ]}
      />
    </TimeFrameReport>
  )
}
