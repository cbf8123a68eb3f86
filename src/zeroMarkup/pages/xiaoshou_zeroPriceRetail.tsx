import { useState } from 'react'
import { totalOf } from '../../cart/lines'
import { defaultBuyer, priceFor } from '../../members/buyer'
import { lineFacts } from '../../sale/picker/cart'
import type { PickerTerms } from '../../sale/picker/createPicker'
import { SalePicker } from '../../sale/picker/SalePicker'
import type { SaleProfile } from '../../sale/profile'
import { zeroKeys } from '../keys'
import { allowanceRefusal, NO_CROP } from '../sale/allowance'
import { CropBar } from '../sale/CropBar'
import { zeroMarkup } from '../sale/profile'

/** The buyer is known here, so rows, dialog, cart and allowance all go by the price that he pays. */
function buyersProfile(): SaleProfile {
  const listPrice = priceFor(zeroMarkup.keys.buyer.get() ?? defaultBuyer)
  return { ...zeroMarkup, picker: { ...zeroMarkup.picker, listPrice } }
}

const termsOfVisit = (profile: SaleProfile): PickerTerms => ({
  goods: { isZeroPriceGoods: true },
  // The choice of a buyer removes it, so it is that of the sale under way.
  crop: zeroKeys.crop_info.get(),
  opensRows: false,
  refusesPlus: ({ crop }) => (crop ? undefined : NO_CROP),
  refusesCart: ({ crop, cart }) => allowanceRefusal(crop, totalOf(cart.map(line => lineFacts(line, profile)))),
  foreignSuit: '该套装含有不能零差价销售的商品',
})

/** The goods for one crop of the chosen member. */
export default function ZeroMarkupPicker() {
  const [profile] = useState(buyersProfile)
  const [terms] = useState(() => termsOfVisit(profile))
  return <SalePicker profile={profile} terms={terms} head={picker => <CropBar picker={picker} />} />
}
