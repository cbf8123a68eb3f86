import { toThousands } from '../../core/values/money'
import { MoneyCard, MoneyRow } from '../../money/MoneyBlock'
import { Checkout } from '../../sale/checkout/Checkout'
import { CheckoutTour } from '../../sale/checkout/CheckoutTour'
import { retail } from '../../sale/profile'
import { uiKeys } from '../../ui/keys'
import { zeroKeys } from '../keys'
import { allowanceLeft } from '../sale/allowance'
import { NO_ACCOUNT } from '../sale/order'
import { zeroMarkup } from '../sale/profile'

export default function ZeroMarkupCheckout() {
  // The tour has no task of its own for this sale.
  if (uiKeys.isGuide.get()) return <CheckoutTour profile={retail} />
  const crop = zeroKeys.crop_info.get()
  return (
    <Checkout profile={zeroMarkup} buyerNote={buyer => `剩余额度 ${toThousands(allowanceLeft(buyer))} 元`}>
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
