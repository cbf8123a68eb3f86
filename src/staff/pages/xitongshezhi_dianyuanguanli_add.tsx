/*
 * Adds a clerk whose phone number is also the login name. Once the number has its full length the
 * server is asked whether it is taken; a free one unlocks the button that sends the SMS code.
 * Saving checks the whole form, posts it, and then either starts over for another clerk or goes
 * back. What the user typed and what is sent differ in one point: the role, which is filled in
 * from the choices while none is picked.
 */
import { useState } from 'react'
import { isPhone } from '../../core/input/patterns'
import { back, reload } from '../../core/navigation/address'
import { $http, RequestFailure } from '../../core/servers/server'
import { SmsSendType, sendSmsCode } from '../../core/servers/smsCode'
import { lostMsg, passes, success, toast } from '../../core/tell'
import { TitleButton } from '../../ui/buttons'
import { Field, textFields } from '../../ui/forms/Field'
import { FormFrame } from '../../ui/forms/FormPage'
import { digitKeys } from '../../ui/forms/NumberInput'
import { SaveButtons } from '../../ui/forms/SaveButtons'
import { SmsCodeButton } from '../../ui/forms/SmsCodeButton'
import { TextInput } from '../../ui/forms/TextInput'
import { nameInput, PasswordField, RoleField } from '../clerks/ClerkFields'
import { useRoleChoices } from '../clerks/clerkActions'
import { allChecks, type NewClerk, newClerkChecks, noClerk, wrongField } from '../clerks/clerkForm'

/**
 * A refusal is no reason to stop here: the server checks the number again before it sends the SMS and as it adds the
 * clerk.
 */
async function isRegistered(phone: string) {
  // The request is told to show no message, so the lost one is reported in the catch here. A
  // refusal's answer is handed on and read like any other.
  const request = { url: '/Api/Clerk/UserVerification', data: { phone }, loading: true, showMsg: false }
  const answer = await $http(request).catch(reason => {
    if (reason instanceof RequestFailure && reason.answer) return reason.answer
    toast(lostMsg)
    throw reason
  })
  // Anything but a plain true counts as not registered, which includes a refusal that carries no
  // such value.
  return answer.data === true
}

/** A new clerk signs in with a phone number, which an SMS code proves. */
export default function AddClerk() {
  const roles = useRoleChoices()
  const [typed, setTyped] = useState(noClerk)
  // Worked out at each render instead of being stored, so the first role is preselected even when
  // the roles arrive after the user has begun to type. A role that was picked wins over it.
  const form = { ...typed, roleId: typed.roleId || (roles[0]?.value ?? '') }
  // Merges into the current state and not into that of some earlier render, so a change made after
  // an await does not undo what was typed meanwhile.
  const change = (edited: Partial<NewClerk>) => setTyped(current => ({ ...current, ...edited }))
  // No field is marked before the first attempt to save. From then on the mark is found anew at
  // each render and moves to the next wrong field as soon as one is put right.
  const [wasTried, setTried] = useState(false)
  const wrong = wasTried ? wrongField(newClerkChecks, form) : undefined
  const text = textFields(form, change, wrong)
  // The number that was found free. With a mere flag, a late answer about another number would free the one in the
  // field.
  const [freePhone, setFreePhone] = useState<string>()

  // Takes back the earlier finding before anything else, which keeps the SMS button disabled while
  // the server is being asked. Ten characters send no request; the eleventh, the most the field
  // takes, does.
  async function typePhone(phone: string) {
    change({ phone })
    setFreePhone(undefined)
    if (phone.length !== 11) return
    // A taken number leaves freePhone undefined, and so the button stays disabled.
    if (await isRegistered(phone)) toast('该手机号已被注册！')
    else setFreePhone(phone)
  }

  async function sendCode() {
    await sendSmsCode(form.phone, SmsSendType.newClerk).catch(reason => {
      // A refusal locks the button until the number is typed again and found free. After a lost
      // request the number stays free, and the sending can be repeated at once.
      if (reason instanceof RequestFailure && reason.answer) setFreePhone(undefined)
      throw reason
    })
    success('验证码已发送，请注意查收')
  }

  async function save(addsAnother: boolean) {
    // Set before the checks, so that the field that stops the saving is marked as well.
    setTried(true)
    // It is form that is checked and not typed, so a preselected role counts as chosen.
    if (!passes(allChecks(newClerkChecks), form)) return
    // The number serves as login name. The form has neither an id nor a loginName of its own, so
    // spreading it last overwrites neither.
    const data = { id: null, loginName: form.phone, ...form }
    await $http({ url: '/Api/Clerk/AddClerk', data, loading: 'covered', lostMsg })
    success('店员新增成功')
    // Loading the page anew is what empties the form, the number found free and the marks for the
    // next clerk.
    if (addsAnother) reload()
    else back()
  }

  return (
    <FormFrame
      title="新增店员"
      actions={<TitleButton onClick={() => back()}>关闭</TitleButton>}
      foot={<SaveButtons save={save} />}
    >
      <div className="card narrow">
        {text('userName', '真实姓名 *', nameInput)}
        {text('phone', '联系电话 *', {
          inputMode: 'tel',
          maxLength: 11,
          placeholder: '手机号即登录账号',
          onChange: typePhone,
        })}
        <Field label="验证码 *">
          <div className="field-with-button">
            <TextInput
              {...digitKeys}
              autoComplete="one-time-code"
              value={form.verificationCode}
              onChange={verificationCode => change({ verificationCode })}
            />
            <SmsCodeButton disabled={form.phone !== freePhone || !isPhone(form.phone)} send={sendCode} />
          </div>
        </Field>
        <PasswordField
          label="密码 *"
          isWrong={wrong === 'loginPwdCode'}
          placeholder="6-16位，两种字符"
          value={form.loginPwdCode}
          onChange={loginPwdCode => change({ loginPwdCode })}
        />
        <PasswordField
          label="确认密码 *"
          isWrong={wrong === 'qrmm'}
          placeholder="请再次输入密码"
          value={form.qrmm}
          onChange={qrmm => change({ qrmm })}
        />
        <RoleField label="选择角色 *" roles={roles} value={form.roleId} onChange={roleId => change({ roleId })} />
      </div>
    </FormFrame>
  )
}
