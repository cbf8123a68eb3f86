import { perSession, text } from '../core/keyForms'
import { confirm } from '../core/tell'
import { cartKeys } from './keys'

/** The retail cart and its buyer. What they hold is the sale's affair; here they are only removed. */
const parkedSale = perSession({ xs_ls_gwc: text, xs_ls_memeber: text })

export const mayQuitOrder = (question = '确定要放弃订单吗？') => confirm(question, { ok: '放弃' })

/** Asks before a picker's lines are given up; true when the way is free. Whichever picker asks, a parked sale goes too. */
export async function quitOrders(lineCount: number, question?: string): Promise<boolean> {
  if (lineCount === 0) return true
  if (!(await mayQuitOrder(question))) return false
  for (const key of [...Object.values(parkedSale), cartKeys.xs_ls_zp, cartKeys.addGoodsArr]) key.remove()
  return true
}
