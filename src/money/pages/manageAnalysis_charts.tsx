/*
 * Draws the analysis as charts: a ring of the totals by type and, where `showsCost` allows, bars
 * of the profit. It uses the same `useAnalysis` as the list of goods, so query, totals and
 * permission follow the same rules on both pages.
 */
import { useMemo } from 'react'
import { back } from '../../core/navigation/address'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { DateQuery } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { askingAtOnce } from '../../ui/lists/useQuery'
import { AnalysisPage, unfiltered, useAnalysis } from '../reports/analysis'
import { Chart } from '../reports/Chart'
import { getBar1Option, getPie1Option } from '../reports/chartOptions'

export default function AnalysisCharts() {
  const { report, branchFilter, totals, showsCost } = useAnalysis()
  const analysis = report.answer?.data
  // Undefined both before an answer and for one without goods. The memo keeps the same option
  // objects until a new analysis arrives, so other renders do not give the charts new options.
  const charts = useMemo(
    () =>
      analysis?.label_data?.length
        ? { bars: getBar1Option(analysis.profit_data), ring: getPie1Option(analysis.label_total) }
        : undefined,
    [analysis],
  )
  // `analysis &&` tells the two cases apart: nothing is drawn while there is no answer, and the
  // empty picture comes only when an answer holds no goods. The filter bar is left out where there
  // is no branch to filter by.
  return (
    <AnalysisPage
      leave={back}
      head={
        <div className="search-head">
          <DateQuery list={askingAtOnce(report)} />
          {branchFilter && <FilterBar list={report} filters={[branchFilter]} reset={unfiltered()} />}
        </div>
      }
    >
      {totals}
      {charts ? (
        <div className="cards report-cards">
          {showsCost && <Chart option={charts.bars} height={440} />}
          <Chart option={charts.ring} height={380} />
        </div>
      ) : (
        analysis && <EmptyPicture />
      )}
    </AnalysisPage>
  )
}
