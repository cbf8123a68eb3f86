/*
 * Lets the clerk pick the buyer for a sale and stores the choice under the profile's buyer key.
 * While the guide flag is set, the tour is shown instead of the picker.
 */
import { hasSwitch } from '../account/menu'
import { back, getUrlParam, openOrReturn } from '../core/navigation/address'
import { SaleMemberPicker } from '../members/SaleMemberPicker'
import { InFlow } from '../ui/InFlow'
import { uiKeys } from '../ui/keys'
import { BuyerTour } from './checkout/CheckoutTour'
import type { SaleProfile } from './profile'

/** Who buys at the counter. As a popup it goes back to the page that asked. */
export function BuyerPicker({ profile }: { profile: SaleProfile }) {
  if (uiKeys.isGuide.get()) return <BuyerTour profile={profile} />
  return (
    <InFlow flow={profile.flow}>
      <SaleMemberPicker
        anonymous={!hasSwitch('R_ERP_1034007')}
        needsPhone={hasSwitch('R_ERP_1034012')}
        byCardNumber
        readsCards={profile.checkout.usesCounterDevices}
        chosen={profile.keys.buyer}
        onPick={buyer => {
          // Stored before leaving, so that the choice is in place when the next page opens.
          profile.keys.buyer.set(buyer)
          if (getUrlParam('type') === 'popup') back()
          else openOrReturn(profile.pages.checkout)
        }}
      />
    </InFlow>
  )
}
