import { toThousands } from '../../core/money'
import { MoneyCard, MoneyRow } from '../../money/MoneyBlock'
import { Checkout } from '../../sale/checkout/Checkout'
import { zeroKeys } from '../keys'
import { allowanceLeft } from '../sale/allowance'
import { zeroMarkup } from '../sale/profile'

export default function ZeroMarkupCheckout() {
  const crop = zeroKeys.crop_info.get()
  return (
    <Checkout profile={zeroMarkup} buyerNote={buyer => `剩余额度 ${toThousands(allowanceLeft(buyer))} 元`}>
      {crop && (
        <MoneyCard>
          <MoneyRow label={`作物：${crop.cropName}`} note={`已用 ${toThousands(crop.plantingArea_UseMoney)}元`}>
            额度 {toThousands(crop.plantingArea_Money)}元
          </MoneyRow>
        </MoneyCard>
      )}
    </Checkout>
  )
}
