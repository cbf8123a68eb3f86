/** What the two pages of the business analysis share: its query, its totals and the bar between them. */
import { PieOutline, UnorderedListOutline } from 'antd-mobile-icons'
import { type ReactNode, useEffect } from 'react'
import { useBranchChoices, useCostRight } from '../../account/branches'
import { kept } from '../../core/keys'
import { currentPage, getUrlParam, open } from '../../core/navigation/address'
import { $analysis } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { memberKeys } from '../../members/keys'
import { Tabs } from '../../ui/choices/Tabs'
import { thisMonth } from '../../ui/lists/DateQuery'
import { selectFilter } from '../../ui/lists/filters'
import { Page } from '../../ui/Page'
import { yuanText } from './amounts'
import { Figures } from './Figures'
import { beforeReturns, type FrameQuery, ownStore, ReportState } from './ReportState'
import type { Analysis } from './records'
import { useReport } from './useReport'

/** The service is not told the goods' name: the list narrows its answer by it. */
type AnalysisQuery = FrameQuery & { goodsName: string }

export const unfiltered = (): AnalysisQuery => ({ ...thisMonth(), branchId: '', goodsName: '' })

/**
 * An empty branch stands for the store itself, so it falls back to the kept store id; that takes
 * || because ?? would let the empty text through. An answer without data becomes an empty object,
 * which leaves the totals undefined.
 */
async function getAnalysis({ branchId, startTime, endTime }: AnalysisQuery): Promise<Analysis> {
  const query = new URLSearchParams({
    storeid: branchId || (kept.storeId.get() ?? ''),
    startdate: startTime,
    enddate: endTime,
    count: '9999',
    version: kept.tobrixVersion.get() ?? '',
  })
  return (await $analysis<Analysis>({ url: `/analysis?${query}`, loading: true, lostMsg })).data ?? {}
}

/**
 * Both analysis pages get their report and totals from here, so they ask and count alike. The
 * first load takes its branch from the address, if it names one.
 */
export function useAnalysis() {
  const branches = useBranchChoices(ownStore)
  const showsCost = useCostRight()
  const report = useReport({ ...unfiltered(), branchId: getUrlParam('branchStoreId') ?? '' }, getAnalysis)

  // The branch that a list of documents was last narrowed to waits in the panel for the next load.
  const hasBranches = (branches?.length ?? 0) > 1
  // The choices can arrive after the first render, so this waits for more than one of them. With
  // no remembered branch the query stays as it was.
  useEffect(() => {
    const branchId = memberKeys.branchStoreId.get()
    if (hasBranches && branchId) report.choose({ branchId })
  }, [hasBranches])

  const branchFilter =
    branches && selectFilter<AnalysisQuery>({ label: '选择分店', field: 'branchId', options: branches })
  // The state line shows while loading or after a failure and goes once the figures are there.
  const totals = (
    <>
      {report.loading.phase !== 'loaded' && <ReportState report={report} branches={branches} />}
      <p className="soft list-count">按销售单据统计，{beforeReturns}</p>
      <Totals total={report.answer?.data.total} showsCost={showsCost} />
    </>
  )
  return { report, branchFilter, totals, showsCost }
}

/**
 * Without any total all figures read 0. With a total that lacks its cost or profit, that line
 * reads -- instead, while a missing count or sales amount still reads 0.
 */
const Totals = ({ total, showsCost }: Pick<Analysis, 'total'> & { showsCost?: boolean }) => (
  <div className="cards report-cards report-totals">
    <Figures
      figures={[
        ['总销量：', `${total?.total_sales ?? 0} 个`],
        ['销售额：', yuanText(total?.total_pay ?? 0)],
        showsCost && ['总成本：', yuanText(total ? total.total_cost : 0)],
        showsCost && ['总利润：', yuanText(total ? total.total_profit : 0)],
      ]}
    />
  </div>
)

/**
 * Going back forgets the remembered branch before leaving, so it does not narrow the next visit.
 * Changing tabs keeps it, and choosing the tab already shown opens nothing.
 */
export const AnalysisPage = ({ leave, ...page }: { leave(): void; head: ReactNode; children: ReactNode }) => (
  <Page
    {...page}
    title="经营分析"
    onBack={() => {
      memberKeys.branchStoreId.remove()
      leave()
    }}
    foot={
      <Tabs
        look="foot"
        tabs={[
          { value: 'manageAnalysis', label: '商品列表', icon: <UnorderedListOutline /> },
          { value: 'manageAnalysis_charts', label: '统计图', icon: <PieOutline /> },
        ]}
        value={currentPage()}
        onChange={name => name !== currentPage() && open(name)}
      />
    }
  />
)
