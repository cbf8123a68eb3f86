/*
 * Shows one delivery and lets its courier move it on. The address decides how the delivery is
 * looked up: by its own id from the delivery list, else by the id of the online order behind it.
 * The loaded record is turned into the head, lines, facts and action of the shared detail page.
 * After a booked step the delivery is loaded again, so state and button come from the server's
 * answer.
 */
import { useState } from 'react'
import { kept } from '../../core/keys'
import { getSearchParams, openOrReturn } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { $http, type RequestFailure, showAnew } from '../../core/servers/server'
import { lostMsg, success, toast } from '../../core/tell'
import { DocumentDetail } from '../../documents/detail/DocumentDetail'
import { useAnswer } from '../../ui/useAnswer'
import { type DeliveryOrderRecord, deliveryStates } from '../deliveries/records'
import { cancellationOf, stateName, stepFrom } from '../deliveries/states'
import { EndStamp } from '../documents/EndStamp'
import { standingLines } from '../documents/rules'

/** A refusal says that there is none, which no second try will change. */
async function getDelivery(query: string) {
  // The query already holds the action, its parameter name and the encoded id.
  const url = `/Api/DeliveryOrder/${query}`
  const answer = await $http<DeliveryOrderRecord>({ url, loading: 'covered', lostMsg }).catch(
    (failure: RequestFailure) => {
      // Only a failure without any answer from the server is thrown on, so that the page counts as
      // failed and can be loaded again. A refusal ends as undefined, like a delivery that does not
      // exist.
      if (!failure.answer) throw failure
    },
  )
  // An answer without data still carries the server's reason, which would otherwise go untold.
  if (answer && !answer.data) toast(answer.msg)
  return answer?.data ?? undefined
}

/** One delivery. From its own list `id` is its own, and its courier may take the next step; else it is the online order's. */
export default function Delivery() {
  // Held from the first render, so that id and mode stay the same while the page is open, whatever
  // happens to the address.
  const [{ id = '', isBtnShow }] = useState(getSearchParams)
  const isFromOwnList = isBtnShow === 'true'
  const query = isFromOwnList ? 'QueryDeliveryOrdeById?orderId=' : 'QueryDeliveryOrdeBySourceOrderId?sourceOrderId='
  const { answer, ...loading } = useAnswer(async () => (id ? getDelivery(query + encodeURIComponent(id)) : undefined))

  // Answers false, and so no button, unless three things hold: the state has a next step, the page
  // was opened from the delivery list, and the signed-in user is the delivery's courier.
  function stepOf(delivery: DeliveryOrderRecord) {
    const step = stepFrom(delivery.orderState)
    if (!step || !isFromOwnList || delivery.deliveryUserId !== kept.userId.get()) return false
    const url = `/Api/DeliveryOrder/UpdateDeliveryOrdeStatus?orderId=${encodeURIComponent(delivery.id)}&status=${step.to}`
    async function run() {
      // The row names the delivery and the state it goes to, so two steps of the same delivery are
      // told apart. The assertions are needed because the check above does not narrow step inside
      // a nested function.
      const told = { name: step!.text, row: [id, step!.to], partner: delivery.orderNo }
      await book({ ...told, url, reload: loading.load }).catch(showAnew(loading.load))
      success('操作成功')
      loading.load()
    }
    return { text: step.text, color: 'primary' as const, run }
  }

  return (
    <DocumentDetail
      title="配送单详情"
      document={{ ...loading, id, info: loading.phase === 'failed' ? undefined : answer }}
      onBack={() => openOrReturn('shoppingDocuments')}
    >
      {delivery => {
        // Decides both the stamp and whether the two cancellation facts are listed; for other
        // deliveries these entries are false.
        const isCancelled = delivery.orderState === deliveryStates.cancelled
        const cancellation = cancellationOf(delivery)
        return {
          head: [
            ['配送状态', stateName(delivery.orderState)],
            ['收货人', delivery.receiveStoreName],
            ['收货人电话', delivery.receivePhone],
            ['收货地址', delivery.receiveAddress],
          ],
          stamp: <EndStamp isDone={delivery.orderState === deliveryStates.arrived} isCancelled={isCancelled} />,
          hidesPrices: true,
          lines: standingLines(delivery.detailsList).map(line => ({
            goods: { ...line, specifications: line.specPackage },
            count: line.quantity,
          })),
          facts: [
            ['配送单号', delivery.orderNo],
            ['订单号', delivery.sourceOrderNo],
            ['发货店铺', delivery.sendStoreName],
            ['店铺电话', delivery.sendStorePhone],
            ['派单人', delivery.createUser],
            ['派单时间', delivery.createDate],
            ['配送员', delivery.deliveryUser],
            ['配送员电话', delivery.deliveryPhone],
            ['接单时间', delivery.acceptDate ?? '--'],
            ['配送时间', delivery.deliveryDate ?? '--'],
            ['送达时间', delivery.arrivalDate ?? '--'],
            isCancelled && ['取消人', cancellation?.optionUser],
            isCancelled && ['取消时间', cancellation?.optionUserDate],
          ],
          tools: [],
          actions: [stepOf(delivery)],
        }
      }}
    </DocumentDetail>
  )
}
