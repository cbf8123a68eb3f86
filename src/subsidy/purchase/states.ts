import type { State } from '../cards'

export const purchaseStates: Record<string, State> = {
  0: { label: '预订单', color: 'warning' },
  2: { label: '已配送', color: 'warning' },
  3: { label: '订单完成', color: 'primary' },
  4: { label: '订单完成有退货', color: 'primary' },
  5: { label: '订单撤销', color: 'default' },
}

export const purchaseTypes: Record<string, { label: string }> = { 0: { label: '申请要货' }, 1: { label: '批发配货' } }

/** What a service point may do with an order, and the state that it then has. */
export const purchaseSteps = [
  { from: '0', to: 5, text: '撤销订单', question: '确定要撤销该订单吗？', name: '采购单的撤销', destroys: true },
  { from: '2', to: 3, text: '确认完成', question: '确认订单已完成吗？', name: '采购单的完成确认', destroys: false },
]

/** The server's word for "all", of a filter's empty choice. */
export const codeOrAll = (choice: string) => (choice === '' ? 99 : Number(choice))
