/** The list and the page of a purchase in the beginner's tour, which cancels it from either. */
import { DocumentTime, useDocumentClock } from '../../ui/forms/DocumentTime'
import { rehearseCancellation } from '../cancellation'
import { DetailTour } from '../detail/DetailTour'
import { ListTour } from '../list/ListTour'

export function PurchaseListTour({ title }: { title: string }) {
  // The clock is a hook, so it has to be called here on every render and not inside the `cancel`
  // callback, which runs on a click.
  const time = { label: '撤单时间：', control: <DocumentTime clock={useDocumentClock()} /> }
  return (
    <ListTour
      title={title}
      detailPage="jinhuo_jinhuodanju_xiangqing"
      hint="点击进货单据，或者点击【撤销订单】"
      cancel={onCancelled => rehearseCancellation({ title: '是否确认撤销该订单?', time }, '撤销成功', onCancelled)}
    />
  )
}

/**
 * The facts are fixed texts that must agree with each other: 30.00 in total, no discount, 30.00
 * paid, nothing owed.
 */
export const PurchaseDetailTour = ({ title }: { title: string }) => (
  <DetailTour
    title={title}
    head={[
      ['供应商', 'test_person'],
      ['账户抵扣', '0 元'],
    ]}
    facts={[
      ['合计金额', '30.00 元'],
      ['优惠金额', '0.00 元'],
      ['实付金额', '30.00 元'],
      ['欠款/找零', '0.00 元'],
      ['进货时间', '2018-04-23 09:47'],
      ['操作人', 'test_person'],
      ['进货单号', '22117564856920165001'],
    ]}
    action={{
      text: '撤销订单',
      hint: '点击此处撤销订单',
      // No time field is passed, unlike in the list, so this rehearsal asks only for the
      // confirmation.
      run: () => rehearseCancellation({ title: '是否确认撤销该订单？' }, '恭喜您，撤销成功！'),
    }}
  />
)
