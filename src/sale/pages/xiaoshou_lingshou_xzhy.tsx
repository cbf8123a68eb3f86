import { hasSwitch } from '../../account/menu'
import { open } from '../../core/address'
import { kept, session } from '../../core/keys'
import { SaleMemberPicker } from '../../members/SaleMemberPicker'
import { BuyerTour } from '../checkout/RetailTour'

export default () => (kept.isGuide.get() ? <BuyerTour /> : <RetailBuyer />)

/** Who buys at the counter. */
function RetailBuyer() {
  return (
    <SaleMemberPicker
      anonymous={!hasSwitch('R_ERP_1034007')}
      needsPhone={hasSwitch('R_ERP_1034012')}
      onPick={buyer => {
        session.xs_ls_memeber.set(buyer)
        open('xiaoshou_lingshou')
      }}
    />
  )
}
