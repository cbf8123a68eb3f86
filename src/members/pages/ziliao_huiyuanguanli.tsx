import { MenuTabs } from '../../account/MenuTabs'
import { open } from '../../core/navigation/address'
import { TitleButton } from '../../ui/buttons'
import { MemberList } from '../list/MemberList'

export default () => (
  <MemberList
    actions={<TitleButton onClick={() => open('ziliao_huiyuanguanli_add')}>新增会员</TitleButton>}
    foot={<MenuTabs of="R_ERP_1008" />}
  />
)
