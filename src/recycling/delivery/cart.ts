/** The stock lines chosen for a note, between its pages. They lie under the key of the retail cart. */
import { cartKeys } from '../../cart/keys'
import { borrowCart } from '../../sale/leaving'
import { retail } from '../../sale/profile'
import { deliveryFlow } from './keys'
import type { RecyclingStockLine } from './records'

const CONFIRM_PAGE = 'xiaohui'
const cart = cartKeys.xs_ls_gwc.delivery

export const keptChoice = (): RecyclingStockLine[] => cart.get() ?? []

/** The first choice ends a sale that was left, or the way back would find its buyer and gifts without their cart. */
export function keepChoice(lines: RecyclingStockLine[]) {
  if (retail.keys.cartFor.get() !== CONFIRM_PAGE) borrowCart(retail, CONFIRM_PAGE)
  if (lines.length > 0) cart.set(lines)
  else cart.remove()
}

/** Nothing of a note is left for the next. A retail cart stays. */
export function endDelivery() {
  if (keptChoice().length > 0) cart.remove()
  deliveryFlow.end()
}
