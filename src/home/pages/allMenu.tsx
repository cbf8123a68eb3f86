import { accountKeys } from '../../account/keys'
import { open } from '../../core/navigation/address'
import { Page } from '../../ui/Page'
import { MenuGroups } from '../menu/MenuGroups'
import { menuGroups } from '../menu/menu'

export default () => (
  <Page title="全部菜单" onBack={() => open('index')}>
    <MenuGroups groups={menuGroups(accountKeys.menuAllList.get() ?? [])} />
  </Page>
)
