import { list, sessionEntry } from '../../core/keyForms'
import { deliveryFlow } from './keys'
import type { RecyclingStockLine } from './records'

/** The chosen stock lines. They borrow the key of the retail cart, which `sale/keys.ts` declares: neither reads the other's lines. */
export const deliveryCart = sessionEntry('xs_ls_gwc', list<RecyclingStockLine>('specUnitId', 'checked'))

/** Nothing of a note is left for the next. A retail cart stays. */
export function endDelivery() {
  if (deliveryCart.get()?.length) deliveryCart.remove()
  deliveryFlow.end()
}
