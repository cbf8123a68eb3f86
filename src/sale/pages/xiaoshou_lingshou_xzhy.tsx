import { hasSwitch } from '../../account/menu'
import { open } from '../../core/address'
import { session } from '../../core/keys'
import { SaleMemberPicker } from '../../members/SaleMemberPicker'

/** Who buys at the counter. */
export default function RetailBuyer() {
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
