import { useState } from 'react'
import { totalOf } from '../../cart/lines'
import { lineFacts } from '../../sale/picker/cart'
import type { PickerTerms } from '../../sale/picker/createSalePicker'
import { SalePicker } from '../../sale/picker/SalePicker'
import { zeroKeys } from '../keys'
import { allowanceRefusal, NO_CROP } from '../sale/allowance'
import { CropBar } from '../sale/CropBar'
import { zeroMarkup } from '../sale/profile'

const termsOfVisit = (): PickerTerms => ({
  goods: { isZeroPriceGoods: true },
  // The choice of a buyer removes it, so it is that of the sale under way.
  crop: zeroKeys.crop_info.get(),
  refusesPlus: ({ crop }) => (crop ? undefined : NO_CROP),
  refusesCart: ({ crop, cart }) =>
    allowanceRefusal(crop, totalOf(cart.map(line => lineFacts(line, zeroMarkup.picker.listPrice)))),
  foreignSuit: '该套装含有不能零差价销售的商品',
})

/** The goods for one crop of the chosen member. */
export default function ZeroMarkupPicker() {
  const [terms] = useState(termsOfVisit)
  return <SalePicker profile={zeroMarkup} terms={terms} head={picker => <CropBar picker={picker} />} />
}
