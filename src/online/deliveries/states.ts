/** A delivery only moves forward, one tap of its courier at a time. */
import { type DeliveryOrderRecord, deliveryStates } from './records'

const { assigned, accepted, underWay, arrived, cancelled } = deliveryStates

const CANCELLED = '已取消'

/**
 * `step` holds the button's text and the state it leads to: from 0, "接单" leads to 10. The last two
 * have none, which ends the way.
 */
const states = [
  { state: assigned, name: '派单中', inFilter: '正在派单', step: { text: '接单', to: accepted } },
  { state: accepted, name: '已接单', inFilter: '已接订单', step: { text: '配送', to: underWay } },
  { state: underWay, name: '配送中', inFilter: '正在配送', step: { text: '送达', to: arrived } },
  { state: arrived, name: '已送达', inFilter: '已送达' },
  { state: cancelled, name: CANCELLED, inFilter: CANCELLED },
]

export const ALL_STATES = '-1'

export const stateOptions = [
  { value: ALL_STATES, label: '全部订单' },
  ...states.map(({ state, inFilter }) => ({ value: String(state), label: inFilter })),
]

/**
 * An unknown or missing state reads as cancelled, and `stepFrom` offers no step for it.
 */
export const stateName = (orderState?: number | null) =>
  states.find(({ state }) => state === orderState)?.name ?? CANCELLED

export const stepFrom = (orderState?: number | null) => states.find(({ state }) => state === orderState)?.step

/**
 * `filter` makes a new array, so `pop` takes the last cancellation without shortening the record's
 * own history.
 */
export const cancellationOf = ({ historyList }: DeliveryOrderRecord) =>
  historyList?.filter(({ optionName }) => optionName === CANCELLED).pop()
