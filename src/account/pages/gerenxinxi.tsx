import { List } from 'antd-mobile'
import { open } from '../../core/navigation/address'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAccount } from '../useAccount'

/** The user's own account. */
export default function PersonalInformation() {
  const { account, record } = useAccount()
  return (
    <Page title="个人信息">
      {account ? (
        <List>
          <List.Item extra={account.userName}>姓名</List.Item>
          <List.Item extra={account.roleName}>身份</List.Item>
          <List.Item extra={account.storeName || '还没有门店'}>门店</List.Item>
          <List.Item extra={account.phone} onClick={() => open('xiugaishouji')}>
            手机号
          </List.Item>
          <List.Item onClick={() => open('xiugaimima')}>修改密码</List.Item>
        </List>
      ) : (
        <MissingRecord loading={record} />
      )}
    </Page>
  )
}
