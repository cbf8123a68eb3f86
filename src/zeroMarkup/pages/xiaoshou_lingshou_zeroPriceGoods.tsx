import { useState } from 'react'
import { toThousands } from '../../core/values/money'
import type { MemberCropRecord } from '../../members/records'
import { MoneyCard, MoneyRow } from '../../money/MoneyBlock'
import { Checkout } from '../../sale/checkout/Checkout'
import { CheckoutTour } from '../../sale/checkout/CheckoutTour'
import { retail, type SaleProfile } from '../../sale/profile'
import { uiKeys } from '../../ui/keys'
import { zeroKeys } from '../keys'
import { allowanceLeft } from '../sale/allowance'
import { renewCrop } from '../sale/cropOfSale'
import { NO_ACCOUNT, saleRefusal } from '../sale/order'
import { zeroMarkup } from '../sale/profile'

// The tour has no task of its own for this sale.
export default () => (uiKeys.isGuide.get() ? <CheckoutTour profile={retail} /> : <ZeroMarkupCheckout />)

/**
 * The picker's own test can be passed by: its back button leads here too, counts can be changed here, and another
 * counter may have sold to the buyer since. A terminal takes his money before the server can refuse the order.
 */
const testingAllowance = (show: (crop?: MemberCropRecord) => void): SaleProfile => ({
  ...zeroMarkup,
  checkout: {
    ...zeroMarkup.checkout,
    async refusal({ payAmount }, buyer) {
      const crop = await renewCrop(buyer)
      show(crop)
      return saleRefusal(buyer, crop, zeroKeys.zeroPriceCropId.get(), payAmount)
    },
  },
})

function ZeroMarkupCheckout() {
  const [crop, setCrop] = useState(zeroKeys.crop_info.get)
  const [profile] = useState(() => testingAllowance(setCrop))
  return (
    <Checkout profile={profile} buyerNote={buyer => `剩余额度 ${toThousands(allowanceLeft(buyer))} 元`}>
      {crop && (
        <MoneyCard>
          <MoneyRow
            label={`作物：${crop.cropName}`}
            note={`已用 ${toThousands(crop.plantingArea_UseMoney)}元，剩余 ${toThousands(allowanceLeft(crop))}元`}
          >
            额度 {toThousands(crop.plantingArea_Money)}元
          </MoneyRow>
          <div className="soft">{NO_ACCOUNT}</div>
        </MoneyCard>
      )}
    </Checkout>
  )
}
