/*
 * Lists the signed-in user's name, role, store and phone as useAccount delivers them, and leads on
 * to the forms that change the phone and the password. Until there is an account, MissingRecord
 * stands in its place. An empty store name is replaced by words that say so.
 */
import { open, replace } from '../../core/navigation/address'
import { EntryLine } from '../../ui/Entries'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAccount } from '../useAccount'

/** The user's own account. */
export default function PersonalInformation() {
  const { account, record } = useAccount()
  return (
    <Page title="个人信息" onBack={() => replace('wodexinxi')}>
      {account ? (
        <div className="card entries">
          <EntryLine extra={account.userName}>姓名</EntryLine>
          <EntryLine extra={account.roleName}>身份</EntryLine>
          <EntryLine extra={account.storeName || '还没有门店'}>门店</EntryLine>
          <EntryLine extra={account.phone} onClick={() => open('xiugaishouji')}>
            手机号
          </EntryLine>
          <EntryLine onClick={() => open('xiugaimima')}>修改密码</EntryLine>
        </div>
      ) : (
        <MissingRecord loading={record} />
      )}
    </Page>
  )
}
