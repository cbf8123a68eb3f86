/*
 * Shows the entries for recharging score and for its records, each only if its id is among the
 * permitted children of `R_ERP_1013`; going back replaces the address with `wode`.
 */
import { childIds } from '../../account/menu'
import { open, replace } from '../../core/navigation/address'
import { Entries } from '../../ui/Entries'
import { Page } from '../../ui/Page'

export default function ScoreHub() {
  const permitted = childIds('R_ERP_1013')
  return (
    <Page title="充值" onBack={() => replace('wode')}>
      <Entries
        entries={[
          permitted.includes('R_ERP_1013001') && ['积分充值', () => open('recharge')],
          permitted.includes('R_ERP_1013003') && ['积分流水', () => open('scoreRecord')],
        ]}
      />
    </Page>
  )
}
