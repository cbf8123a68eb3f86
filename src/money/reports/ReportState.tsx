import type { Option } from '../../ui/choices/options'
import type { Days } from '../../ui/lists/DateQuery'
import { RetryButton } from '../../ui/lists/Rows'
import type { Report } from './useReport'

/** The branch is empty for the store itself. */
export type FrameQuery = Days & { branchId: string }

export const ownStore: Option = { value: '', label: '无' }

/** Said by every report whose sales are the financial report's "销售总额", and so more than the home page's. */
export const beforeReturns = '未扣退货'

interface Props {
  report: Pick<Report<FrameQuery, unknown>, 'query' | 'answer' | 'loading'>
  branches?: Option[]
}

/** Names the days and the branch of the figures below it: after a failure they are still those of the query before. */
export function ReportState({ report, branches }: Props) {
  const { startTime, endTime, branchId } = report.answer?.query ?? report.query
  const branch = branchId && branches?.find(({ value }) => value === branchId)?.label
  return (
    <>
      {report.loading.phase === 'failed' && <RetryButton onClick={report.loading.load} />}
      <p className="soft number list-count">
        {startTime === endTime ? startTime : `${startTime} 至 ${endTime}`} {branch}
      </p>
    </>
  )
}
