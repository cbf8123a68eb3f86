/** The steps of an order besides its settlement. Each asks, is booked, and has the order shown anew. */
import { reload } from '../../core/navigation/address'
import { book } from '../../core/servers/book'
import { $http, $list, $record, orElse, showAnew } from '../../core/servers/server'
import { confirm, lostMsg, success, toast, yesOrNo } from '../../core/tell'
import { words } from '../../core/values/words'
import type { Salesman } from '../../sale/checkout/checkoutState'
import { warehouseLabel } from '../../stock/warehouses'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { TextInput } from '../../ui/forms/TextInput'
import type { OfferedGoods } from '../addGoods/copiedGoods'
import type { BoundMember } from '../records'
import { askAbout, type Desk, OrderName, readFor, toldOf } from './desk'
import { type MissingGoods, type OnlineOrderLine, type OnlineOrderRecord, orderStates, orderTypes } from './records'
import { isDirectLink, steppedQuantity, timeOfState } from './rules'
import { missingGoodsText, syncedGoods } from './transferSync'

/**
 * `takeStep` resolves with nothing, and a step whose question is refused may resolve with `false`.
 * The result is therefore `unknown`, and says nothing of whether anything was booked.
 */
export type Step = (order: OnlineOrderRecord, desk: Desk) => Promise<unknown>

export const DONE = '操作成功'

/**
 * The common end of a step, once its question is answered. The url is complete when it comes here,
 * and `data` is left out where the query string says it all. `confirmTransfer` does without this
 * function, since it has to read the answer before it may tell success.
 */
async function takeStep(order: OnlineOrderRecord, desk: Desk, name: string, url: string, data?: object) {
  await book({ ...toldOf(order, name), url, data, reload: desk.reload }).catch(showAnew(desk.reload))
  success(DONE)
  desk.reload()
}

/**
 * Only `cancel` and `receive` ask this. Confirming goods and shipping use the OrderOnline
 * controller for a direct link too.
 */
const controllerOf = (order: OnlineOrderRecord) => (isDirectLink(order) ? '/Api/Wholesale' : '/Api/OrderOnline')

/**
 * Takes anything with an id, so orders, chosen warehouses and a bare `{ id }` all pass through the
 * same encoding before they enter a query string.
 */
const idIn = ({ id }: { id: string }) => encodeURIComponent(id)

export const cancel: Step = async (order, desk) => {
  const typed = await openForm({
    title: '请输入取消订单的理由',
    destroys: true,
    ...yesOrNo,
    fields: { remark: '' },
    children: ({ remark }, change) => (
      <>
        <OrderName order={order} />
        <Field label="取消订单的理由：" wide>
          <TextInput placeholder="是否撤销该订单？" value={remark} onChange={remark => change({ remark })} />
        </Field>
      </>
    ),
  })
  // An empty remark still goes on, because what was typed is an object even then; only a form
  // without a result stops here.
  if (!typed) return
  // The order time depends on the place: a list sends the order's own time, a detail the time at
  // which the order reached the open state. Either becomes an empty text when it is missing. Only
  // a direct link names a refund method.
  await takeStep(order, desk, '撤销订单', `${controllerOf(order)}/Cancel`, {
    onlineOrderId: order.id,
    remark: typed.remark,
    orderTime: (desk.place === 'list' ? order.orderTime : timeOfState(order, orderStates.open)) ?? '',
    refundMethod: isDirectLink(order) ? '1' : undefined,
  })
}

export const confirmGoods: Step = async (order, desk) =>
  (await askAbout(order, '请先核实订单商品信息，订单商品核实正确，再确认订单！', '确认订单')) &&
  takeStep(order, desk, '确认订单', `/Api/OrderOnline/OnlineOrderConfirmGoods?OnlineOrderId=${idIn(order)}`)

export const clerkOptions = (clerks: Salesman[]) =>
  clerks.map(({ id, userName, phone }) => ({ value: id, label: words`${userName}\u00a0\u00a0${phone}` }))

export const chooseCourier: Step = async (order, desk) => {
  // `dataExtend` carries the id of the courier the order already has, if any, beside the list of
  // those to choose from.
  const { data, dataExtend: assignedId } = await $http<Salesman[], string | null>({
    url: `/Api/Clerk/GetSalesmanListOnLine?orderId=${idIn(order)}`,
    loading: 'covered',
    lostMsg,
  })
  const clerks = data ?? []
  // The assigned courier is preselected only if he is still in the list. Otherwise the id starts
  // empty, and the check refuses the form until somebody is picked.
  const chosen = await openForm({
    title: '配送员选择',
    fields: { id: clerks.find(({ id }) => id === assignedId)?.id ?? '' },
    checks: [[({ id }) => !id, '请选择配送员']],
    children: ({ id }, change) => (
      <>
        <OrderName order={order} />
        <ChoiceButtons options={clerkOptions(clerks)} value={id} onChange={id => change({ id })} />
      </>
    ),
  })
  if (!chosen) return
  const body = { sourceOrderId: order.id, deliveryUserId: chosen.id }
  await takeStep(order, desk, '派单', '/Api/DeliveryOrder/AddDeliveryOrder', body)
}

/** Who ships a distribution or a transfer has made it himself, so that its phone is his own. */
async function phoneOfReceiver({ orderType, targetStoreId, toSourceStoreId }: OnlineOrderRecord) {
  // The two types name the receiver in different fields. A transfer asks for the members bound to
  // its target store and looks for `toSourceStoreId` among them; a distribution asks for all
  // members and looks for `targetStoreId`.
  const isTransfer = orderType === orderTypes.transfer
  if (!isTransfer && orderType !== orderTypes.distribution) return undefined
  const action = isTransfer
    ? `GetBindMemberByMainStoreId?mainStoreId=${encodeURIComponent(targetStoreId ?? '')}`
    : 'GetAllBindMember'
  const receiverId = isTransfer ? toSourceStoreId : targetStoreId
  // A failed lookup counts as an empty list, so that a missing phone number does not keep the
  // goods from being shipped.
  const stores = await $list<Pick<BoundMember, 'bindUserId' | 'bindStoreId' | 'phoneNumber'>>({
    url: `/Api/OrderOnline/${action}`,
    loading: 'covered',
    showMsg: false,
  }).catch(orElse([]))
  return stores.find(store => [store.bindUserId, store.bindStoreId].includes(receiverId ?? ''))?.phoneNumber
}

export const ship: Step = async (order, desk) => {
  if (!(await askAbout(order, '是否发货？'))) return
  // Refusing the message does not stop the shipping. It only sends `isSms` as false and spares the
  // lookup of the phone.
  const isSms = await confirm('是否短信通知对方？', yesOrNo)
  // The order's own phone steps in when no message is wanted, when the type has no receiver to
  // look up, or when the lookup found none.
  const phone = (isSms && (await phoneOfReceiver(order))) || order.accountPhone
  await takeStep(order, desk, '发货', '/Api/OrderOnline/OnlineOrderSend', {
    onlineOrderId: order.id,
    oppositePhone: phone || (desk.place === 'list' ? '' : '--'),
    isSms,
  })
}

export const receive: Step = async (shown, desk) => {
  // From here on the order that `readFor` returns is used, not the one on screen, because its type
  // and its warehouse decide which dialog follows.
  const order = await readFor('receive', shown, desk)
  const warehouses = await desk.needWarehouses()
  const url = `${controllerOf(order)}/OnlineOrderRecive?OnlineOrderId=${idIn(order)}`
  const named = warehouses.find(({ id }) => id === order.wareHouseId)
  // Only a direct link whose warehouse is not among the store's own goes on to the picker below.
  // Any other order needs just a yes.
  if (named || !isDirectLink(order)) {
    // The warehouse that a detail has chosen is for settlements: goods that are received go where the order says.
    const question = <>是否收货？{named && !order.isPripheryStore && <div>入库仓库：{named.warehouseName}</div>}</>
    return (await askAbout(order, question)) && takeStep(order, desk, '收货', url)
  }
  const options = warehouses.map(warehouse => ({ value: warehouse.id, label: warehouseLabel(warehouse) }))
  // The desk's warehouse is preselected, or else the first one, so the list must hold at least
  // one.
  const chosen = await openForm({
    title: '请选择收货仓库',
    fields: { id: (desk.warehouse ?? warehouses[0]).id },
    children: ({ id }, change) => (
      <>
        <OrderName order={order} />
        <ChoiceButtons options={options} value={id} onChange={id => change({ id })} />
      </>
    ),
  })
  // The url already has a query, hence the `&`.
  if (chosen) await takeStep(order, desk, '收货', `${url}&WarehouseId=${idIn(chosen)}`)
}

const disposals = { confirm: 1, ship: 2, receive: 3 }
const disposePath = '/Api/OrderOnline/onLineDispose'

/**
 * The number's type depends on the place: confirming sends the text "1" from a list, but the
 * number 1 from a detail.
 */
const disposeBody = ({ id }: OnlineOrderRecord, { place }: Desk, disNum: number) => ({
  onlineOrderId: id,
  disNum: place === 'list' ? String(disNum) : disNum,
})

/** A list sends every step of a direct link to its own controller, a detail the shipping alone. */
const dispose = (order: OnlineOrderRecord, desk: Desk, name: string, disNum: number) =>
  isDirectLink(order) && (desk.place === 'list' || disNum === disposals.ship)
    ? takeStep(order, desk, name, '/Api/Wholesale/OnLineDispose', { orderId: order.id })
    : takeStep(order, desk, name, disposePath, disposeBody(order, desk, disNum))

export const confirmReturn: Step = async (order, desk) => {
  // The warehouses themselves are not used. The call is awaited so that its failure ends the step
  // before the question is asked.
  await desk.needWarehouses()
  if (await askAbout(order, '是否确认退货？')) await dispose(order, desk, '确认退货', disposals.confirm)
}

export const dispatch: Step = async (order, desk) =>
  (await askAbout(order, desk.place === 'list' ? '是否发货？' : '确定发货？')) &&
  dispose(order, desk, '发货', disposals.ship)

export const receiveReturn: Step = async (order, desk) =>
  (await askAbout(order, desk.place === 'list' ? '是否收货？' : '请确认是否收货？')) &&
  dispose(order, desk, '收货', disposals.receive)

/** An answer of success with a longer message has confirmed nothing: it lists goods that the receiving branch lacks. */
const PLAIN_MSG_LENGTH = 5

/**
 * Posts the confirmation and reads the message of the answer. If goods are lacking, it offers to
 * copy them to the receiving branch and then posts the same body once more. Refusing leaves the
 * transfer unconfirmed and tells no success.
 */
export const confirmTransfer: Step = async (order, desk) => {
  const data = disposeBody(order, desk, disposals.confirm)
  const told = toldOf(order, '确认调货')
  const post = (url: string) =>
    book<MissingGoods[]>({ ...told, url, data, reload: desk.reload }).catch(showAnew(desk.reload))
  // Length alone decides: "操作成功" has 4 characters and passes as plain, while 6 or more count as a
  // list of lacking goods. No message counts as length 0.
  const lacksGoods = (msg?: string | null) => (msg ?? '').length > PLAIN_MSG_LENGTH
  const first = await post(disposePath)
  if (lacksGoods(first.msg)) {
    const missing = first.data ?? []
    const question = (
      <>
        <p>{first.msg}</p>
        <p>{missingGoodsText(missing)}</p>
      </>
    )
    if (!(await confirm(question, { ok: '同步商品并调货' }))) return
    // Has to be finished before the second post, which would otherwise meet the same lack. If it
    // fails, that post is not sent.
    await syncGoods(order, desk, missing)
    const second = await post('/Api/OrderOnline/onlineDispose')
    // The second time a long message is not enough; it stops the step only if goods are listed
    // with it.
    if (lacksGoods(second.msg) && second.data?.length) return toast(second.msg)
  }
  success(DONE)
  reload()
}

/** Adds goods to the catalogue of the branch that a transfer goes to: all of them, or none. */
async function syncGoods(order: OnlineOrderRecord, desk: Desk, missing: MissingGoods[]) {
  // The branch is taken from the order as read again. Its `toSourceStoreId` becomes the target
  // store of the copied goods.
  const { toSourceStoreId: targetStoreId } = await readFor('confirmTransfer', order, desk)
  const covered = { loading: 'covered', lostMsg } as const
  // One failed read rejects the whole batch before anything is posted, which is what keeps it at
  // all or none.
  const found = await Promise.all(
    missing.map(({ goodsId: id }) =>
      $record<OfferedGoods>({ url: `/Api/Goods/GetOnelineGoodsInfoById?id=${idIn({ id })}`, ...covered }),
    ),
  )
  const data = found.map(goods => ({ goods: syncedGoods(goods), targetStoreId }))
  await $http({ url: '/Api/OrderPurchase/MoreGoodsAdd', data, ...covered })
}

/** The line shows only what the server has taken. A quantity is sent whole, so that a repeat does no harm. */
export async function stepLine(order: OnlineOrderRecord, desk: Desk, line: OnlineOrderLine, step: 1 | -1) {
  // A result below 0 is refused, and exactly 0 means removing the line and is asked about first.
  // Anything above 0 is sent without a question.
  const quantity = steppedQuantity(line.quantity, step)
  if (quantity < 0) return toast('商品数量不能小于0!')
  const question = (
    <>
      确定要删除商品？<div className="soft">{line.goodsName}</div>
    </>
  )
  if (quantity === 0 && !(await confirm(question, { ...yesOrNo, title: '删除', destroys: true }))) return
  // A removal is sent as quantity 0, with `isDel` still false. The reload runs after a failure as
  // well, so the line returns to what the server holds.
  const { data, msg } = await $http({
    url: '/Api/OrderOnline/ModifyOldOrder',
    data: { onlineOrderId: order.id, id: line.id, goodsId: line.targetGoodsId, quantity, isDel: false },
    loading: 'covered',
    lostMsg,
  }).finally(desk.reload)
  // Reached only if the request itself went through; an answer without data is taken as a refusal,
  // and its message is shown.
  if (!data) toast(msg)
}
