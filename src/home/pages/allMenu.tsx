/*
 * Shows the groups that menuGroups makes of the stored menu; with nothing stored there are no
 * groups.
 */
import { accountKeys } from '../../account/keys'
import { replace } from '../../core/navigation/address'
import { Page } from '../../ui/Page'
import { MenuGroups } from '../menu/MenuGroups'
import { menuGroups } from '../menu/menu'

export default () => (
  <Page title="全部菜单" onBack={() => replace('index')}>
    <MenuGroups groups={menuGroups(accountKeys.menuAllList.get() ?? [])} />
  </Page>
)
