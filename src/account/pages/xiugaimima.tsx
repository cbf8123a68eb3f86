/*
 * Takes the old password and the new one twice, checks them on the device with passwordFault, and
 * sends them to the server. Once the server has accepted, the sign-in that the host keeps is
 * renewed as well, and the user goes back.
 */
import { back } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { success, toast } from '../../core/tell'
import { Field } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { TextInput } from '../../ui/forms/TextInput'
import { useFields } from '../../ui/forms/useFields'
import { type PasswordChange, passwordFault } from '../password'
import { renewKeptLogin } from '../signIn'

/**
 * The names are the keys of PasswordChange; "as const" keeps them literal, so that fields[name]
 * type-checks. The third item is the browser's autocomplete hint.
 */
const inputs = [
  ['oldPassword', '原密码', 'current-password'],
  ['newPassword', '新密码', 'new-password'],
  ['repeated', '确认新密码', 'new-password'],
] as const

/** Changes the password of the account. */
export default function ChangePassword() {
  const form = useFields<PasswordChange>({ oldPassword: '', newPassword: '', repeated: '' })

  async function save(change: PasswordChange) {
    const fault = passwordFault(change)
    if (fault) return toast(fault)
    const { oldPassword, newPassword } = change
    // The repeated password stays here. A request that fails throws, so nothing below it runs and
    // the host keeps the old password.
    await $http({
      url: '/Api/User/ChangePassword',
      data: { oldPassword, newPassword },
      alertsLoss: true,
      lostMsg: '没有收到答复，密码可能已经修改。下次登录请先试新密码。',
    })
    // Without this the next start would sign in with the old password. It does nothing when the
    // host keeps no sign-in or the user came by WeChat.
    renewKeptLogin({ password: newPassword })
    success('密码已修改')
    back()
  }

  // The hint of at least 6 characters repeats the limit in passwordFault; change both together.
  return (
    <FormPage title="修改密码" form={form} save={save}>
      {(fields, change) => (
        <div className="card narrow">
          {inputs.map(([name, label, autoComplete]) => (
            <Field key={name} label={label}>
              <TextInput
                type="password"
                autoComplete={autoComplete}
                placeholder={name === 'newPassword' ? '至少6位' : '请输入'}
                value={fields[name]}
                onChange={typed => change({ [name]: typed })}
              />
            </Field>
          ))}
        </div>
      )}
    </FormPage>
  )
}
