import { hasSwitch } from '../../account/menu'
import { back } from '../../core/navigation/address'
import { SaleMemberPicker } from '../../members/SaleMemberPicker'
import { BuyerTour } from '../../sale/checkout/CheckoutTour'
import { uiKeys } from '../../ui/keys'
import { formKeys } from '../prescriptions/keys'

/** For whom a prescription is written; the region's rules for buyers hold here too. */
export default function PrescriptionMemberPicker() {
  if (uiKeys.isGuide.get()) return <BuyerTour />
  return (
    <SaleMemberPicker
      anonymous={!hasSwitch('R_ERP_1034007')}
      needsPhone={hasSwitch('R_ERP_1034012')}
      byCardNumber
      onPick={member => {
        formKeys.prescriptionAddMemberSelect.set(member)
        back()
      }}
    />
  )
}
