/*
 * Shows one online order and lets this store act on it. `useOrder` loads the record, and the desk
 * holds the chosen warehouse and is given the loader to call again. The functions from `rules`
 * decide which rows, steppers and buttons the order gets. Buttons and steppers pass the order and
 * the desk on together, so a step can use the warehouse that was picked here.
 */
import { useRef } from 'react'
import { useCostRight } from '../../account/branches'
import { Stepper } from '../../cart/GoodsRow'
import { amountOf } from '../../cart/lines'
import { ChoiceBar, chooseWarehouse } from '../../cart/WarehouseBar'
import { kept } from '../../core/keys'
import { ToMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { DocumentDetail } from '../../documents/detail/DocumentDetail'
import { type DetailLines, Details } from '../../ui/Details'
import { useSubmit } from '../../ui/submit'
import { actions } from './actions'
import { useDesk } from './desk'
import { EndStamp } from './EndStamp'
import { type DeliveryAddress, type OnlineOrderLine, type OnlineOrderRecord, orderStates, orderTypes } from './records'
import {
  allowedActions,
  canEditLines,
  isDelivery,
  offersWarehouse,
  partnerName,
  standingLines,
  timeOfState,
} from './rules'
import type { OpenAmounts } from './settlement'
import { stepLine } from './steps'
import { useLineStock, useOrder } from './useOrder'

interface Props {
  openAmounts: OpenAmounts
  /** Whether the stock on the lines is that of the chosen warehouse, or stays that of the first. */
  stockFollowsWarehouse: boolean
}

/** One online order with its history and its lines, and the steps that this store may take. */
export function OrderDetail({ openAmounts, stockFollowsWarehouse }: Props) {
  const ownStoreId = kept.storeId.get()
  const hidesPrices = !useCostRight()
  const document = useOrder()
  const desk = useDesk({ place: 'detail', openAmounts, reload: document.load })
  // The warehouse whose stock the lines show, kept apart from the desk's choice. Unless stock
  // follows the choice, the first one found stays: after a change from A to B the desk holds B,
  // while the lines still count the stock of A.
  const stocked = useRef(desk.warehouse)
  if (stockFollowsWarehouse || !stocked.current) stocked.current = desk.warehouse
  const stock = useLineStock(document.info, stocked.current)
  const { submit } = useSubmit()

  async function changeWarehouse() {
    const warehouses = await desk.needWarehouses()
    // With nothing chosen yet, the first warehouse is offered as the current one. If no choice
    // comes back, the desk stays as it is.
    const chosen = await chooseWarehouse(warehouses, desk.warehouse ?? warehouses[0])
    if (chosen) desk.chooseWarehouse(chosen)
  }

  // An editable line gets a stepper and no stock. Other lines show the stock, with 0 for a goods
  // that the counts do not know. While the stock is not there, or prices are hidden, there is no
  // note.
  function noteOn(order: OnlineOrderRecord, line: OnlineOrderLine) {
    const step = (by: 1 | -1) => submit(() => stepLine(order, desk, line, by))
    if (canEditLines(order, hidesPrices))
      return <Stepper name={line.goodsName} count={line.quantity} onPlus={() => step(1)} onMinus={() => step(-1)} />
    if (stock && !hidesPrices)
      return words`库存数量：${stock.counts.get(line.sourceGoodsId) ?? 0}${line.packageUnit}（${stock.warehouseName}）`
  }

  return (
    <DocumentDetail title="单据详情" document={document}>
      {order => ({
        head: [
          ['订单号', order.orderNo],
          !order.isPripheryStore && ['往来店铺', partnerName(order, ownStoreId)],
          ['订单状态', order.orderStateName],
          ...historyOf(order),
          offersWarehouse(order) && [
            '仓库选择',
            <ChoiceBar
              key=""
              label="仓库"
              text={desk.warehouse?.warehouseName ?? '请选择仓库'}
              onClick={changeWarehouse}
            />,
          ],
        ],
        stamp: (
          <EndStamp
            isDone={order.orderState === orderStates.done}
            isCancelled={order.orderState === orderStates.cancelled}
          />
        ),
        lineCount: order.detailsList?.length,
        hidesPrices,
        lines: standingLines(order.detailsList).map(line => ({
          goods: { ...line, specifications: line.specPackage },
          price: line.goodsPrice,
          count: line.quantity,
          amount: amountOf({ price: line.goodsPrice, count: line.quantity }),
          note: noteOn(order, line),
        })),
        facts: factsOf(order),
        more: isDelivery(order) && <Address {...document.address} />,
        tools: [],
        actions: allowedActions(order, ownStoreId).map(action => ({
          text: actions[action].text,
          color: action === 'cancel' ? undefined : 'primary',
          // The order and desk are those of the latest render, so a warehouse changed before the
          // tap is the one that counts.
          run: () => actions[action].run(order, desk),
        })),
      })}
    </DocumentDetail>
  )
}

/** By state, from the first on. */
const timeLabels = ['生成订单时间', '确认订单时间', '发货时间', '收货时间', '取消订单时间']

/**
 * The place of a label is tied to the number of its state, so a label must not be moved or
 * inserted alone.
 */
const historyOf = (order: OnlineOrderRecord): DetailLines =>
  timeLabels.map((label, index) => {
    // States count from 1, so index 0 asks for state 1. An undefined time leaves `false` in place
    // of the row, while a null still makes one.
    const time = timeOfState(order, index + 1)
    return time !== undefined && [label, time]
  })

/**
 * The amounts appear for deliveries only; for other orders their places hold `false`. The rows
 * keep the order in which the amounts are written, as `Object.entries` follows it for such keys.
 */
function factsOf(order: OnlineOrderRecord): DetailLines {
  const amounts = {
    应付金额: order.totalAmount,
    优惠金额: order.totalDiscountAmount,
    实付金额: order.actualPayAmount,
    '欠款/找零': order.uppaidAmount,
  }
  // A transfer names its two stores here in place of the order's own remark, which is then not
  // shown.
  const remark =
    order.orderType === orderTypes.transfer
      ? words`调货单据（${order.sourceStoreName}-->${order.toSourceStoreName}）`
      : order.remark
  // `||` rather than `??`, so that an empty phone or remark also reads "--".
  return [
    ...Object.entries(amounts).map(
      ([label, amount]): DetailLines[number] => isDelivery(order) && [label, ToMoney(amount)],
    ),
    ['订单人', order.createName],
    ['订单人电话', order.accountPhone || '--'],
    Boolean(order.cancelReason) && ['取消原因', order.cancelReason],
    ['备注', remark || '--'],
  ]
}

/**
 * Its fields come from the address that `useOrder` holds beside the order, not from the order's
 * record.
 */
const Address = ({ receiveUser, receivePhone, receiveAddress }: DeliveryAddress) => (
  <>
    <div className="soft">配送信息：</div>
    <Details
      lines={[
        ['收货人', receiveUser],
        ['收货人电话', receivePhone],
        ['收货地址', receiveAddress],
      ]}
    />
  </>
)
