import { hasSwitch } from '../../account/menu'
import { open } from '../../core/address'
import { SaleMemberPicker } from '../../members/SaleMemberPicker'
import { uiKeys } from '../../ui/keys'
import { BuyerTour } from '../checkout/RetailTour'
import { saleKeys } from '../keys'

export default () => (uiKeys.isGuide.get() ? <BuyerTour /> : <RetailBuyer />)

/** Who buys at the counter. */
function RetailBuyer() {
  return (
    <SaleMemberPicker
      anonymous={!hasSwitch('R_ERP_1034007')}
      needsPhone={hasSwitch('R_ERP_1034012')}
      onPick={buyer => {
        saleKeys.xs_ls_memeber.set(buyer)
        open('xiaoshou_lingshou')
      }}
    />
  )
}
