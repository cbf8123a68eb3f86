/*
 * Maps a sale's status to the label and colour shown for it and recognises the cancelled one,
 * comparing as text so 3 and '3' count alike.
 */
import type { State } from '../cards'
import type { SubsidySaleOrder } from '../records'

const states: Record<string, State | undefined> = {
  0: { label: '预订单', color: 'warning' },
  1: { label: '已完成', color: 'primary' },
  2: { label: '已完成有退款', color: 'warning' },
  3: { label: '已撤销', color: 'default' },
}

export const stateOf = ({ status }: SubsidySaleOrder) => states[String(status)]

export const isCancelled = ({ status }: SubsidySaleOrder) => String(status) === '3'
