import { useEffect } from 'react'
import { replace } from '../../core/address'
import { kept, openPayment } from '../../core/keys'
import { PickerTour } from '../PickerTour'
import { retail } from '../profile'
import { SalePicker } from '../SalePicker'

export default function RetailPicker() {
  if (kept.isGuide.get()) return <PickerTour profile={retail} />
  return openPayment().get() ? <BackToPayment /> : <SalePicker profile={retail} />
}

/** A sale whose payment was broken off comes before the next one. */
function BackToPayment() {
  useEffect(() => replace(retail.checkoutPage), [])
  return null
}
