import { open } from '../core/address'
import { session } from '../core/keys'
import { confirm } from '../core/tell'

/** Ends a retail sale: the next one begins with an empty cart and no buyer. */
export function forgetSale() {
  for (const entry of [session.xs_ls_gwc, session.xs_ls_zp, session.xs_ls_memeber]) entry.remove()
}

/** Leaves the checkout for another page and gives the sale up; asks first while the cart holds something. */
export async function clearSeesionItemAndJump(page: string) {
  if (session.xs_ls_gwc.get()?.length && !(await confirm('确定放弃订单吗？', { ok: '确认' }))) return
  forgetSale()
  open(page)
}
