import { useEffect } from 'react'
import { getUrlParam, placeInHistory, replace } from '../../core/address'
import { uiKeys } from '../../ui/keys'
import { openPayment, saleKeys } from '../keys'
import { PickerTour } from '../picker/PickerTour'
import { SalePicker } from '../picker/SalePicker'
import { retail } from '../profile'

export default function RetailPicker() {
  useEffect(() => {
    if (getUrlParam('type') !== 'popup') saleKeys.saleStart.set(placeInHistory())
  }, [])
  if (uiKeys.isGuide.get()) return <PickerTour profile={retail} />
  return openPayment().get() ? <BackToPayment /> : <SalePicker profile={retail} />
}

/** A sale whose payment was broken off comes before the next one. */
function BackToPayment() {
  useEffect(() => replace(retail.checkoutPage), [])
  return null
}
