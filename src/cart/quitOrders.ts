import { confirm } from '../core/tell'
import { cartKeys } from './keys'

export const mayQuitOrder = (question = '确定要放弃订单吗？') => confirm(question, { ok: '放弃' })

/** Asks before a picker's lines are given up; true when the way is free. Whichever picker asks, a parked sale goes too. */
export async function quitOrders(lineCount: number, question?: string): Promise<boolean> {
  if (lineCount === 0) return true
  if (!(await mayQuitOrder(question))) return false
  const { xs_ls_gwc, xs_ls_memeber, xs_ls_zp, addGoodsArr } = cartKeys
  for (const key of [xs_ls_gwc.sale, xs_ls_memeber, xs_ls_zp, addGoodsArr]) key.remove()
  return true
}
