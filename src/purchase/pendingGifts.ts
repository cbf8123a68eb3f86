import { cartKeys } from '../cart/keys'
import type { GiftLine } from '../cart/records'
import type { Entry } from '../core/storage/keyForms'

const keptGifts = (): (GiftLine & { isOfPurchase?: boolean })[] => cartKeys.xs_ls_zp.get() ?? []

/**
 * The gifts on their way from the gift form into the purchase cart. They share their key with those of
 * a parked sale, which may hang on the very same goods and are neither seen nor changed through this.
 */
export const pendingGifts: Entry<GiftLine[]> = {
  get: () => keptGifts().flatMap(({ isOfPurchase, ...gift }) => (isOfPurchase ? [gift] : [])),
  set(own) {
    const ofSale = keptGifts().filter(gift => !gift.isOfPurchase)
    const gifts = [...ofSale, ...own.map(gift => ({ ...gift, isOfPurchase: true }))]
    if (gifts.length) cartKeys.xs_ls_zp.set(gifts)
    else cartKeys.xs_ls_zp.remove()
  },
  remove: () => pendingGifts.set([]),
}
