import { cartKeys } from '../cart/keys'
import type { GiftLine } from '../cart/records'
import type { Entry } from '../core/keyForms'
import { parentOf } from './cart'
import { purchaseKeys } from './keys'

function parted() {
  const cart = purchaseKeys.categoryGWC.get() ?? []
  const gifts = cartKeys.xs_ls_zp.get() ?? []
  return { own: gifts.filter(gift => parentOf(cart, gift)), others: gifts.filter(gift => !parentOf(cart, gift)) }
}

/**
 * The gifts on their way from the gift form into the purchase cart. They share their key with those of
 * a parked sale, which are neither seen nor changed through this.
 */
export const pendingGifts: Entry<GiftLine[]> = {
  get: () => parted().own,
  set(own) {
    const gifts = [...parted().others, ...own]
    if (gifts.length) cartKeys.xs_ls_zp.set(gifts)
    else cartKeys.xs_ls_zp.remove()
  },
  remove: () => pendingGifts.set([]),
}
