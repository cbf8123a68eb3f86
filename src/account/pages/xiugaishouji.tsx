/*
 * Moves the account to another phone number. The user enters the new number, the code sent to it
 * and the login password; after three checks on the device the server decides. Once it has
 * accepted, the host's kept sign-in takes the new number as its user name, and the user goes back.
 */
import { isPhone } from '../../core/input/patterns'
import { back } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { SmsSendType, sendSmsCode } from '../../core/servers/smsCode'
import { success, toast } from '../../core/tell'
import { Field } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { digitKeys } from '../../ui/forms/NumberInput'
import { SmsCodeButton } from '../../ui/forms/SmsCodeButton'
import { TextInput } from '../../ui/forms/TextInput'
import { useFields } from '../../ui/forms/useFields'
import { renewKeptLogin } from '../signIn'
import { useAccount } from '../useAccount'

/** Changes the phone that the user signs in with: the new one proves itself by SMS, the user by password. */
export default function ChangePhone() {
  // Serves only to show the present number; the form can be filled in before it has loaded.
  const { account } = useAccount()
  // These names go to the server as they are, since save sends the whole object.
  const form = useFields({ phone: '', verificationCode: '', password: '' })

  async function save(fields: { phone: string; verificationCode: string; password: string }) {
    // The checks follow the order of the fields, and the first that fails ends the attempt with
    // its message.
    if (!isPhone(fields.phone)) return toast('请输入11位手机号')
    if (!fields.verificationCode) return toast('请输入验证码')
    if (!fields.password) return toast('请输入登录密码')
    // A refusal or a lost answer throws, so the kept sign-in changes only after the server has
    // accepted the number.
    await $http({
      url: '/Api/User/ChangePhone',
      data: fields,
      alertsLoss: true,
      lostMsg: '没有收到答复，手机号可能已经修改。请在“个人信息”中核对。',
    })
    // The phone is also the login name: with the old one still kept, the next start would try to
    // sign in under a number the account no longer has. The kept password is left as it is.
    renewKeptLogin({ userName: fields.phone })
    success('手机号已修改')
    back()
  }

  // The code goes to the new number, not to the present one, and its button stays disabled until
  // that number passes isPhone. The send type differs from that of the sign-in page.
  return (
    <FormPage title="修改手机" form={form} save={save}>
      {({ phone, verificationCode, password }, change) => (
        <div className="card narrow">
          <Field label="现手机号">{account?.phone}</Field>
          <Field label="新手机号">
            <TextInput
              inputMode="tel"
              maxLength={11}
              placeholder="请输入新手机号"
              value={phone}
              onChange={typed => change({ phone: typed })}
            />
          </Field>
          <Field label="验证码">
            <div className="field-with-button">
              <TextInput
                {...digitKeys}
                autoComplete="one-time-code"
                value={verificationCode}
                onChange={typed => change({ verificationCode: typed })}
              />
              <SmsCodeButton disabled={!isPhone(phone)} send={() => sendSmsCode(phone, SmsSendType.changePhone)} />
            </div>
          </Field>
          <Field label="登录密码">
            <TextInput
              type="password"
              autoComplete="current-password"
              placeholder="请输入登录密码"
              value={password}
              onChange={typed => change({ password: typed })}
            />
          </Field>
        </div>
      )}
    </FormPage>
  )
}
