/*
 * Shows the gift form over the wholesale cart, with cart, gifts and the goods page all taken from
 * the profile. Unlike the retail form it has no purchase variant, so gifts are from stock here,
 * and it passes `giftCount` as `keepSum`.
 */
import { GiftForm } from '../../cart/gifts/GiftForm'
import { giftCount } from '../../cart/gifts/gifts'
import { open } from '../../core/navigation/address'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { GiftFormTour } from '../checkout/CheckoutTour'
import { wholesale } from '../profile'

export default function WholesaleGiftForm() {
  if (uiKeys.isGuide.get()) return <GiftFormTour profile={wholesale} />
  const { keys, pages } = wholesale
  return (
    <InFlow flow={wholesale.flow}>
      <GiftForm
        cart={keys.cart.get() ?? []}
        giftsKey={keys.gifts}
        fromStock
        noCountText="请输入正确的商品数量"
        keepSum={giftCount}
        chooseGoods={wareHouseId => open(pages.giftGoods, { wareHouseId })}
      />
    </InFlow>
  )
}
