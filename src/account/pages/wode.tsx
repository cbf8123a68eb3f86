/*
 * Shows who is signed in, from the kept user record and without a request, and opens the pages for
 * the account and its WeChat binding, the two agreements, and the sign-out.
 */
import { Button, List } from 'antd-mobile'
import { UserOutline } from 'antd-mobile-icons'
import { open } from '../../core/address'
import { kept } from '../../core/keys'
import { signOut } from '../../core/session'
import { confirm } from '../../core/tell'
import { Page } from '../../ui/Page'
import { showAgreement } from '../agreements'
import './wode.css'

/** The last tab of the home page: the user's account, the terms, and the way out. */
export default function MyPage() {
  // May be missing; the optional chaining below then leaves name and store blank.
  const user = kept.cookieUserInfo.get()
  // The session ends only after the user has confirmed.
  const leave = async () => {
    if (await confirm('确定退出登录？', { title: '退出' })) signOut()
  }
  return (
    <Page title="我的">
      <List>
        <List.Item prefix={<UserOutline />} description={user?.userName} onClick={() => open('gerenxinxi')}>
          {user?.storeName}
        </List.Item>
        <List.Item onClick={() => open('bindAccount')}>账号绑定</List.Item>
        <List.Item onClick={() => showAgreement('用户服务协议')}>用户服务协议</List.Item>
        <List.Item onClick={() => showAgreement('隐私政策')}>隐私政策</List.Item>
      </List>
      <Button className="account-leave" block onClick={leave}>
        退出登录
      </Button>
    </Page>
  )
}
