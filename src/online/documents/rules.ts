/** Who may do what with an online order. Lists and details ask here, and decide nothing themselves. */
import Big from 'big.js'
import { type Amount, decimal } from '../../core/values/money'
import { words } from '../../core/values/words'
import { DIRECT_LINK } from '../../suppliers/records'
import { NOT_TAKEN, type OnlineOrderRecord, orderStates, orderTypes, READY_TO_SHIP } from './records'

const { open, accepted, shipped, cancelled } = orderStates

/** `dispatch` ships a return or a web-shop delivery. */
export type OrderAction =
  | 'cancel'
  | 'sell'
  | 'purchase'
  | 'ship'
  | 'receive'
  | 'confirmTransfer'
  | 'confirmReturn'
  | 'dispatch'
  | 'receiveReturn'

export type RowAction = OrderAction | 'confirmGoods' | 'chooseCourier' | 'showDelivery'

export const isDelivery = (order: OnlineOrderRecord) => Boolean(order.isPripheryStore && order.isDistributionOrder)

export const isDirectLink = (order: OnlineOrderRecord) => Number(order.sourcePlatform) === DIRECT_LINK

const isTarget = (order: OnlineOrderRecord, ownStoreId?: string) => String(order.targetStoreId) === ownStoreId

const offered = <Action>(...actions: (Action | false | null | undefined)[]) =>
  actions.filter((action): action is Action => Boolean(action))

export function allowedActions(order: OnlineOrderRecord, ownStoreId?: string): OrderAction[] {
  const { orderType, orderState, isAbleCancel } = order
  if (isDelivery(order)) {
    return offered<OrderAction>(
      (isAbleCancel || orderState === shipped) && 'cancel',
      Number(order.opState) === READY_TO_SHIP && 'dispatch',
      orderState === shipped && 'sell',
    )
  }
  if (order.isDistributionOrder) return []
  return offered<OrderAction>(
    isAbleCancel && (orderType !== orderTypes.transfer || order.isCancel) && 'cancel',
    hasTurn(order) ? mainStep(order) : stepBySide(order, isTarget(order, ownStoreId)),
  )
}

const hasTurn = ({ opState }: OnlineOrderRecord) => Number(opState ?? 0) !== 0

function mainStep({ orderType, orderState }: OnlineOrderRecord): OrderAction | undefined {
  if (orderState === open && orderType === orderTypes.request) return 'sell'
  if (orderState === open && orderType === orderTypes.distribution) return 'purchase'
  if (orderState === accepted) return 'ship'
  if (orderState === shipped) return 'receive'
}

/** The server names no turn for a return, nor for the confirmation of a transfer. */
function stepBySide({ orderType, orderState }: OnlineOrderRecord, isOwn: boolean): OrderAction | undefined {
  if (orderType === orderTypes.transfer && orderState === open && isOwn) return 'confirmTransfer'
  if (orderType !== orderTypes.return) return undefined
  if (orderState === open && isOwn) return 'confirmReturn'
  if (orderState === accepted && !isOwn) return 'dispatch'
  if (orderState === shipped && isOwn) return 'receiveReturn'
}

/** A row of a list also sees to the delivery: its goods are confirmed first, and it has a courier from then on. */
export function rowActions(order: OnlineOrderRecord, ownStoreId?: string): RowAction[] {
  const { orderState } = order
  const actions = allowedActions(order, ownStoreId)
  if (!isDelivery(order)) return actions
  return offered<RowAction>(
    ...actions,
    orderState === open && 'confirmGoods',
    (orderState === accepted || orderState === shipped) && 'chooseCourier',
    orderState !== open && orderState !== cancelled && 'showDelivery',
  )
}

export const canEditLines = (order: OnlineOrderRecord, hiddenPrice: boolean) =>
  order.orderStateName === NOT_TAKEN &&
  !order.isPripheryStore &&
  !hiddenPrice &&
  !isDirectLink(order) &&
  !(order.orderState === open && order.orderType === orderTypes.distribution && !order.isDistributionOrder)

export function offersWarehouse(order: OnlineOrderRecord): boolean {
  if (isDelivery(order)) return order.orderState === shipped
  return Boolean(order.isPripheryStore) || !(hasTurn(order) && mainStep(order) === 'sell')
}

/** Plus and minus on a line round its quantity up first: 2.5 becomes 4, or 2. */
export const steppedQuantity = (quantity: Amount, step: 1 | -1) =>
  decimal(quantity).round(0, Big.roundUp).plus(step).toNumber()

/** The head, who only confirms it, is told both ends. */
function otherEnd(transfer: OnlineOrderRecord, ownStoreId?: string) {
  if (String(transfer.sourceStoreId) === ownStoreId) return words`调往 ${transfer.toSourceStoreName}`
  if (String(transfer.toSourceStoreId) === ownStoreId) return words`调自 ${transfer.sourceStoreName}`
  return words`${transfer.sourceStoreName} → ${transfer.toSourceStoreName}`
}

/** With whom the asking store has the order. */
export function partnerName(order: OnlineOrderRecord, ownStoreId?: string): string {
  if (order.orderType === orderTypes.transfer) return otherEnd(order, ownStoreId)
  if (order.isPripheryStore) return order.createName ?? ''
  return (isTarget(order, ownStoreId) ? order.sourceStoreName : order.targetStoreName) ?? ''
}

/** Without those that were removed. */
export const standingLines = <Line extends { quantity?: Amount }>(lines?: Line[] | null) =>
  (lines ?? []).filter(line => !decimal(line.quantity).eq(0))

export const timeOfState = ({ stateHis }: OnlineOrderRecord, state: number) =>
  stateHis?.find(({ orderState }) => orderState === state)?.createTimeStr
