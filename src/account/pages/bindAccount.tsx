/*
 * Shows whether the account is bound to WeChat and lets the user bind or unbind it. Binding goes
 * through the host: the button starts its WeChat authorisation, and the id comes back later
 * through the getOpenId callback, which sends it to the server. Unbinding is a plain request after
 * a question. Both run through the same helper.
 */
import { Button } from 'antd-mobile'
import { host, useHostCallback } from '../../core/host/host'
import { reload, replace } from '../../core/navigation/address'
import { $http, showAnew } from '../../core/servers/server'
import { confirm, success } from '../../core/tell'
import { destructive } from '../../ui/buttons'
import { EntryLine } from '../../ui/Entries'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { bindWeChat } from '../signIn'
import { useAccount } from '../useAccount'

/** Binds the account to a WeChat account, which then signs in as it. */
export default function BindAccount() {
  const { account, record } = useAccount()
  const { submit, pending } = useSubmit()

  const change = (work: () => Promise<unknown>, done: string) =>
    submit(async () => {
      // The reload stands behind the await, so the page is not loaded anew before the server has
      // answered.
      await work().catch(showAnew(record.load))
      reload()
      success(done)
    })

  // An empty id binds nothing.
  useHostCallback('getOpenId', openId => {
    if (openId) change(() => bindWeChat(openId), '绑定成功')
  })

  async function unbind() {
    if (await confirm('解绑后，不能再用这个微信登录。', { title: '解除绑定', ok: '解绑', destroys: true }))
      change(() => $http({ url: '/Api/User/UnbindWeChat' }), '已解绑')
  }

  // Undefined where the host offers no WeChat authorisation: the button is then disabled and the
  // hint sends the user to the phone. Unbinding needs no host and stays possible.
  const bind = host()?.WxAuth
  const control = account?.isWeChatBound ? (
    <Button {...destructive} loading={pending} onClick={unbind}>
      解绑
    </Button>
  ) : (
    <Button color="primary" loading={pending} disabled={!bind} onClick={() => host()?.WxAuth?.()}>
      绑定
    </Button>
  )
  return (
    <Page title="账号绑定" onBack={() => replace('shezhi')}>
      {account ? (
        <div className="card entries">
          <EntryLine hint={account.isWeChatBound ? '已绑定' : bind ? '未绑定' : '请在手机上绑定'} extra={control}>
            微信
          </EntryLine>
        </div>
      ) : (
        <MissingRecord loading={record} />
      )}
    </Page>
  )
}
