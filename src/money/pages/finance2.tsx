/*
 * Shows the sums of the members' money for a time frame and a branch. `useReport` starts with
 * today's query and runs `queryStatics2`, and `TimeFrameReport` receives the report together with
 * the branches to choose from. The figures are read from the last answer, with placeholders until
 * there is one. Without a branch the store's own id is sent.
 */
import { useEffect } from 'react'
import { useBranchChoices } from '../../account/branches'
import { kept } from '../../core/keys'
import { $record } from '../../core/servers/server'
import { ToQuit } from '../../core/values/money'
import { yuanText } from '../reports/amounts'
import { Figures } from '../reports/Figures'
import { type FrameQuery, ownStore } from '../reports/ReportState'
import type { MemberMoneyStatistics } from '../reports/records'
import { figuresLostMsg, TimeFrameReport, todayQuery } from '../reports/TimeFrameReport'
import { useReport } from '../reports/useReport'

/** The figures of the members' money in a time frame. */
const queryStatics2 = ({ branchId, ...days }: FrameQuery) =>
  $record<MemberMoneyStatistics>({
    url: '/Api/Purse/GetStoreMemberMoneyByStoreId',
    data: { ...days, storeId: branchId || kept.storeId.get() },
    lostMsg: figuresLostMsg,
  })

export default function MemberMoney() {
  const branches = useBranchChoices(ownStore)
  const report = useReport(todayQuery(), queryStatics2)
  // The servers know the page by this name.
  useEffect(() => {
    // Differs from the title on the page, 财务报表2, and is set once after the first render. Effects
    // of child components run earlier, so a title set by one of them at that time is overwritten.
    document.title = '财务报表'
  }, [])

  const sums = report.answer?.data
  // Before the first answer only the currency sign shows, so that nothing unknown passes for a
  // sum. Once there is an answer, a field that is missing or null counts as 0.
  const money = (field: keyof MemberMoneyStatistics) => (sums ? yuanText(sums[field] ?? 0) : '￥')
  return (
    <TimeFrameReport title="财务报表2" report={report} branches={branches}>
      <Figures leads={[['实收金额', money('money')]]} figures={[['欠款金额', money('notMoney')]]} />
      <Figures
        figures={[
          ['预存款金额', money('accountAmount')],
          ['会员预存款抵扣金额', money('accountDeductibleAmount')],
          ['总优惠金额', money('totalDiscountAmount')],
          ['赠品数量', sums && ToQuit(sums.giftCount)],
        ]}
      />
    </TimeFrameReport>
  )
}
