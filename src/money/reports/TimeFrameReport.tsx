/** What the financial report and the members' money share: five tabs of time, a branch, and cards of figures. */
import { type ComponentProps, type ReactNode, useState } from 'react'
import { type TimeFrame, timeFrame, timeFrames } from '../../core/values/periods'
import { now } from '../../core/values/time'
import type { Option } from '../../ui/choices/options'
import { Tabs } from '../../ui/choices/Tabs'
import { asDays } from '../../ui/lists/DateQuery'
import { FilterBar } from '../../ui/lists/FilterBar'
import { selectFilter } from '../../ui/lists/filters'
import { askingAtOnce } from '../../ui/lists/useQuery'
import { Page } from '../../ui/Page'
import { useNewDay } from '../../ui/useNewDay'
import { type FrameQuery, ReportState } from './ReportState'
import type { Report } from './useReport'

export const figuresLostMsg = '获取数据失败，请稍候再试'

/**
 * A function and not a constant, so that a page opened after midnight starts with the new day.
 */
export const todayQuery = (): FrameQuery => ({ ...asDays(timeFrame('今日', now())), branchId: '' })

interface Props extends Pick<ComponentProps<typeof Page>, 'title' | 'actions' | 'foot' | 'children'> {
  report: Report<FrameQuery, unknown>
  /** Only the head of a chain has them. */
  branches?: Option[]
  /** Shown under the tab "其他". */
  rangeRow?: ReactNode
}

/**
 * The tab sets the days and the filter bar the branch, both on the same report. The state line
 * below them takes its days from the report and not from the tab.
 */
export function TimeFrameReport({ report, branches, rangeRow, children, ...page }: Props) {
  const [frame, setFrame] = useState<TimeFrame>('今日')

  function chooseFrame(chosen: TimeFrame) {
    setFrame(chosen)
    // Only the days are passed, so a change of tab names no branch of its own.
    report.ask(asDays(timeFrame(chosen, now())))
  }

  // A page left open overnight asks again, so that "今日" moves on to the new day. Under "其他"
  // nothing is asked, which keeps the range that was picked there.
  useNewDay(() => frame !== '其他' && chooseFrame(frame))

  return (
    <Page
      {...page}
      head={
        <div className="search-head">
          <Tabs tabs={timeFrames.map(name => ({ value: name, label: name }))} value={frame} onChange={chooseFrame} />
          {frame === '其他' && rangeRow}
          {branches && (
            <FilterBar<FrameQuery>
              list={askingAtOnce(report)}
              filters={[selectFilter({ label: '选择分店：', field: 'branchId', options: branches })]}
              reset={{ branchId: '' }}
            />
          )}
        </div>
      }
    >
      <ReportState report={report} branches={branches} />
      <div className="cards report-cards">{children}</div>
    </Page>
  )
}
