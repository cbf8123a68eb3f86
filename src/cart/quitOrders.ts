import { confirm } from '../core/tell'

export const mayQuitOrder = (question = '确定要放弃订单吗？') => confirm(question, { ok: '放弃', destroys: true })

/** Asks before a picker's lines are given up; true when the way is free. The picker then forgets its own order, and no other. */
export const quitOrders = async (lineCount: number, question?: string): Promise<boolean> =>
  lineCount === 0 || mayQuitOrder(question)

/** Asks on the last page of an order before its lines are given up. */
export const mayGiveUpOrder = async (lineCount: number): Promise<boolean> =>
  lineCount === 0 || confirm('确定放弃订单吗？', { ok: '确认', destroys: true })
