/** The list and the page of a sale in the beginner's tour: on the way to a return, or to be cancelled. */

import { useState } from 'react'
import { open } from '../../core/navigation/address'
import { now, timeText } from '../../core/values/time'
import { pickTime } from '../../ui/choices/pickTime'
import { PickButton } from '../../ui/forms/Field'
import { uiKeys } from '../../ui/keys'
import { rehearseCancellation } from '../cancellation'
import { DetailTour } from '../detail/DetailTour'
import { ListTour } from '../list/ListTour'
import { ExportButton } from './goodsLedger'

/**
 * Read anew at each call, so both tours follow the value stored at that moment: '6' teaches
 * cancelling, anything else the return.
 */
const teachesCancelling = () => uiKeys.erpGuide.get() === '6'

/**
 * The chosen time stays in this button's own state. It has no prop to hand the time out, so the
 * rehearsal doesn't depend on what was picked.
 */
function TourTime() {
  const [chosen, setChosen] = useState<string>()
  // The present time is both the preset and the upper bound, and it is read at each tap, so a page
  // left open doesn't offer an old bound.
  const pick = () => pickTime({ to: 'minute', title: '选择时间', value: timeText(now()), latest: timeText(now()) })
  return <PickButton text={chosen ?? '请选择退货开单时间'} onClick={() => pick().then(setChosen)} />
}

/**
 * The list supplies `onCancelled`, which goes on to the rehearsal. The `cancel` of the detail page
 * passes no such callback and asks for no time.
 */
const cancelFromList = (onCancelled: () => void) =>
  rehearseCancellation(
    { title: '是否确认撤销该订单?', time: { label: '开单时间：', control: <TourTime /> } },
    '撤销成功',
    onCancelled,
  )

export const SaleListTour = ({ title }: { title: string }) => (
  <ListTour
    title={title}
    actions={<ExportButton />}
    detailPage="xiaoshou_xiaoshoudanju_xq"
    hint={teachesCancelling() ? '点击【撤销订单】，也可以点开单据再撤销' : '点击要退货的销售单据'}
    cancel={teachesCancelling() ? cancelFromList : undefined}
  />
)

const cancel = {
  text: '撤销订单',
  hint: '点击此处撤销订单',
  run: () => rehearseCancellation({ title: '是否确认撤销该订单？' }, '恭喜您，撤销成功！'),
}
const giveBack = {
  text: '零散退货',
  hint: '点击此处选择要退的商品',
  run: () => open('xiaoshou_xiaoshoudanju_lsth_ddsp'),
}

export const SaleDetailTour = ({ title }: { title: string }) => (
  <DetailTour
    title={title}
    head={[['客户', 'Customer_name']]}
    facts={[
      ['实付金额', '30.00 元'],
      ['单据类型', '零售'],
      ['操作人', 'test_person'],
    ]}
    action={teachesCancelling() ? cancel : giveBack}
  />
)
