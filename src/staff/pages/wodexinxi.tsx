/*
 * A menu of two rows, one leading to the user's own data and one to the store's, with a way back
 * that replaces it with wode.
 */
import { open, replace } from '../../core/navigation/address'
import { Entries } from '../../ui/Entries'
import { Page } from '../../ui/Page'

export default function MyInformation() {
  return (
    <Page title="我的信息" onBack={() => replace('wode')}>
      <Entries
        entries={[
          ['个人信息', () => open('gerenxinxi')],
          ['门店信息', () => open('mendianxinxi')],
        ]}
      />
    </Page>
  )
}
