/*
 * Fetches one order by its number, shows it and books its take-over. The button runs takeOver
 * inside `submit`, which checks the lines, books, reports and leaves. Nothing here can be edited,
 * so the request is built from the loaded record alone.
 */
import { getUrlParam, openOrReturn } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { $record } from '../../core/servers/server'
import { alert, passes, success } from '../../core/tell'
import { ToMoney } from '../../core/values/money'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { Sum, SumBar } from '../../ui/SumBar'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { amountsOf } from '../orders/amounts'
import { OrderFacts, receivedFacts, receivedLine } from '../orders/OrderFacts'
import type { RecyclingOrderRecord } from '../records'
import { byOrderNo, lineChecks, takeOverBody } from '../takeOver/takeOver'

/**
 * Serves the page's back button, the end of a booking, and `book` itself as its `finish`.
 */
const leave = () => openOrReturn('jiehuo_wyjh')

async function takeOver(order: RecyclingOrderRecord) {
  // `every` stops at the first line that fails, so a single line's fault is told and nothing is
  // booked. An order without items passes.
  if (!(order.items ?? []).every(line => passes(lineChecks, line, text => alert(text, '')))) return
  await book({
    url: '/Api/SWOrderPurchase/Add',
    data: takeOverBody(order),
    name: '接货单',
    about: order.orderNo,
    partner: order.giver,
    sum: order.actualTotalFee,
    finish: leave,
  })
  // Reached only once the booking has resolved; a rejection leaves the page open with the order
  // still on it.
  success('操作成功')
  leave()
}

/** The central point confirms a point's order, which it cannot change. The argument `id` is the order's number. */
export default function ConfirmTakeOver() {
  const record = useAnswer(() =>
    $record<RecyclingOrderRecord>({ url: byOrderNo(getUrlParam('id') ?? ''), lostMsg: '加载信息失败' }),
  )
  const order = record.answer
  // These lines carry their price as `defaultFee`, while amountsOf takes `actualFee`, so the field
  // is renamed first: quantity 4 at 0.5 goes in as { quantity: 4, actualFee: 0.5 }. The order of
  // the items is kept, as the totals are read by position below.
  const amounts = amountsOf(
    (order?.items ?? []).map(({ quantity, defaultFee }) => ({ quantity, actualFee: defaultFee })),
  )
  const { submit, pending } = useSubmit()
  return (
    <Page
      title="固废回收详情"
      onBack={leave}
      foot={
        order && (
          <SumBar ok="确认接货" isBusy={pending} onSubmit={() => submit(() => takeOver(order))}>
            <Sum label="回收点实付" amount={order.actualTotalFee} />
          </SumBar>
        )
      }
    >
      {order ? (
        <OrderFacts
          facts={receivedFacts(order, [
            ['默认总价', `${ToMoney(order.defaultTotalFee)}元`],
            ['实付', `${ToMoney(order.actualTotalFee)}元`],
          ])}
          lineTitle="固废回收"
          lines={(order.items ?? []).map((line, place) => [
            ...receivedLine(line),
            ['回收单价(元)：', ToMoney(line.defaultFee)],
            ['总价(元)：', ToMoney(amounts[place])],
          ])}
        />
      ) : (
        <MissingRecord loading={record} />
      )}
    </Page>
  )
}
