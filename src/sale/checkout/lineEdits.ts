/*
 * Builds the handlers for deleting a line and for editing or deleting a gift. Each waits for the
 * clerk's answer first, and stops without touching the sale if he declines.
 */
import { giftText } from '../../cart/gifts/gifts'
import { mayDeleteLine } from '../../cart/OrderLine'
import type { GiftLine } from '../../cart/records'
import type { Application } from '../application/useApplication'
import type { SaleProfile } from '../profile'
import type { CartLine } from '../records'
import { deleteGift, deleteLine, editGift } from './checkoutEvents'
import type { CheckoutState } from './checkoutState'
import { openGiftDialog } from './giftDialog'

/** What `SaleLines` does alike in every checkout: each asks the clerk, and then changes the sale. */
export const lineEdits = (
  { giftCount, endsDiscount }: Pick<SaleProfile['checkout'], 'giftCount' | 'endsDiscount'>,
  { lines, gifts }: Pick<CheckoutState, 'lines' | 'gifts'>,
  change: (event: (state: CheckoutState) => CheckoutState) => void,
  application?: Application,
) => ({
  async onDelete(line: CartLine) {
    // The question names the line's gifts, because `deleteLine` removes them along with it.
    const given = gifts.filter(gift => gift.giftGoodsParentId === String(line.id)).map(giftText)
    if (!(await mayDeleteLine(line.goodsName, line.specifications, given))) return
    application?.lineDeleted(line)
    // The event gets the state as it is now, not the one from before the question was asked, so
    // changes made meanwhile are kept.
    change(now => deleteLine(now, line, endsDiscount))
  },
  async onEditGift(gift: GiftLine) {
    // Stock is tested against the lines and gifts these handlers were built with.
    const edited = await openGiftDialog(gift, { lines, gifts }, giftCount)
    if (edited) change(now => editGift(now, edited))
  },
  async onDeleteGift(gift: GiftLine) {
    if (!(await mayDeleteLine(gift.goodsName, gift.specifications))) return
    application?.giftDeleted(gift)
    change(now => deleteGift(now, gift))
  },
})
