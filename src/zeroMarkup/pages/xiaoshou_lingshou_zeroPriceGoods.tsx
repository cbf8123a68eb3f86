/*
 * Draws the checkout of a zero-markup sale, with the crop's allowance above it, or the retail tour
 * while the guide is on. The crop is read from storage into state, and the profile is given the
 * setter, so a crop set by the profile redraws the card.
 */
import { useState } from 'react'
import { toThousands } from '../../core/values/money'
import { MoneyCard, MoneyRow } from '../../money/MoneyBlock'
import { Checkout } from '../../sale/checkout/Checkout'
import { CheckoutTour } from '../../sale/checkout/CheckoutTour'
import { retail } from '../../sale/profile'
import { uiKeys } from '../../ui/keys'
import { zeroKeys } from '../keys'
import { allowanceLeft } from '../sale/allowance'
import { NO_ACCOUNT } from '../sale/order'
import { testingAllowance } from '../sale/profile'

// The tour has no task of its own for this sale.
export default () => (uiKeys.isGuide.get() ? <CheckoutTour profile={retail} /> : <ZeroMarkupCheckout />)

function ZeroMarkupCheckout() {
  // The getter is passed uncalled: React runs it on mount only, so later writes to storage show up
  // here only through setCrop.
  const [crop, setCrop] = useState(zeroKeys.crop_info.get)
  // Built inside an initializer so that the checkout keeps one profile object through all renders.
  const [profile] = useState(() => testingAllowance(setCrop))
  return (
    <Checkout profile={profile} buyerNote={buyer => `剩余额度 ${toThousands(allowanceLeft(buyer))} 元`}>
      {crop && (
        <MoneyCard>
          <MoneyRow
            label={`作物：${crop.cropName}`}
            note={`已用 ${toThousands(crop.plantingArea_UseMoney)}元，剩余\u00a0${toThousands(allowanceLeft(crop))}元`}
          >
            额度 {toThousands(crop.plantingArea_Money)}元
          </MoneyRow>
          <div className="soft">{NO_ACCOUNT}</div>
        </MoneyCard>
      )}
    </Checkout>
  )
}
