/*
 * Shows the gift form over one of two carts, as the address says. That one parameter settles the
 * flow, the cart, the key for the gifts and whether goods come from stock, so the four must switch
 * together.
 */
import { GiftForm } from '../../cart/gifts/GiftForm'
import { cartKeys } from '../../cart/keys'
import { getUrlParam, open } from '../../core/navigation/address'
import { purchaseFlow, purchaseKeys } from '../../purchase/keys'
import { pendingGifts } from '../../purchase/pendingGifts'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { GiftFormTour } from '../checkout/CheckoutTour'
import { retail } from '../profile'

/** A gift for a line of the retail cart or, with `purchase`, of the purchase cart. */
export default function RetailGiftForm() {
  // The tour returns before a cart is read.
  if (uiKeys.isGuide.get()) return <GiftFormTour profile={retail} />
  // Handed on to the goods page, which has to make the same choice again.
  const purchase = getUrlParam('purchase')
  return (
    <InFlow flow={purchase ? purchaseFlow : retail.flow}>
      <GiftForm
        cart={(purchase ? purchaseKeys.categoryGWC : retail.keys.cart).get() ?? []}
        giftsKey={purchase ? pendingGifts : cartKeys.xs_ls_zp}
        fromStock={!purchase}
        noCountText="请输入正确的赠品数量"
        chooseGoods={wareHouseId => open('xiaoshou_lingshou_addZengPing_list', { wareHouseId, purchase })}
      />
    </InFlow>
  )
}
