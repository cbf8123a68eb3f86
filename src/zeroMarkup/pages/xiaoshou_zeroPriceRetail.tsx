import { useState } from 'react'
import { totalOf } from '../../cart/lines'
import { getUrlParam } from '../../core/address'
import { lineFacts } from '../../sale/picker/cart'
import type { PickerTerms } from '../../sale/picker/createPicker'
import { SalePicker } from '../../sale/picker/SalePicker'
import { zeroKeys } from '../keys'
import { allowanceRefusal, NO_CROP } from '../sale/allowance'
import { CropBar } from '../sale/CropBar'
import { zeroMarkup } from '../sale/profile'

const termsOfVisit = (): PickerTerms => ({
  goods: { isZeroPriceGoods: true },
  // A sale that is under way keeps its crop.
  crop: getUrlParam('CK') || getUrlParam('type') === 'popup' ? zeroKeys.crop_info.get() : undefined,
  opensRows: false,
  refusesPlus: ({ crop }) => (crop ? undefined : NO_CROP),
  refusesCart: ({ crop, cart }) => allowanceRefusal(crop, totalOf(cart.map(line => lineFacts(line, zeroMarkup)))),
})

/** The goods for one crop of the chosen member. */
export default function ZeroMarkupPicker() {
  const [terms] = useState(termsOfVisit)
  return <SalePicker profile={zeroMarkup} terms={terms} head={picker => <CropBar picker={picker} />} />
}
