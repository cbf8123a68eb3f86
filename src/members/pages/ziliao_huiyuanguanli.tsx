import { Button } from 'antd-mobile'
import { MenuTabs } from '../../account/MenuTabs'
import { open } from '../../core/address'
import { MemberList } from '../list/MemberList'

export default () => (
  <MemberList
    searchesTypedName
    actions={
      <Button fill="none" color="primary" onClick={() => open('ziliao_huiyuanguanli_add')}>
        新增会员
      </Button>
    }
    foot={<MenuTabs of="R_ERP_1008" />}
  />
)
