import { decimal } from '../../core/values/money'
import type { SalesmanLine } from './records'

export type SalesmanOrder = SalesmanLine & { quantity: string; actualPayAmount: string }

/** Lines as their orders, in the order in which they first came: each is its first line with the sums of all. */
export function ordersOf(lines: SalesmanLine[]) {
  const orders = new Map<SalesmanLine['orderNo'], SalesmanOrder>()
  for (const line of lines) {
    const order = orders.get(line.orderNo)
    const sum = (field: 'quantity' | 'actualPayAmount') => decimal(order?.[field]).plus(decimal(line[field])).toFixed()
    orders.set(line.orderNo, { ...(order ?? line), quantity: sum('quantity'), actualPayAmount: sum('actualPayAmount') })
  }
  return [...orders.values()]
}
