import { Button } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { back, getUrlParam } from '../../core/navigation/address'
import { $http, RequestFailure } from '../../core/servers/server'
import { needPhoneCode, SmsSendType } from '../../core/servers/smsCode'
import { lostMsg, success, toast } from '../../core/tell'
import { Field } from '../../ui/forms/Field'
import { FormFrame } from '../../ui/forms/FormPage'
import { digitKeys } from '../../ui/forms/NumberInput'
import { SmsCodeButton } from '../../ui/forms/SmsCodeButton'
import { TextInput } from '../../ui/forms/TextInput'
import { useSubmit } from '../../ui/submit'
import type { FarmerUser } from '../records'

/** What is known of the number in the field. Another number begins with nothing. */
interface Binding {
  phone: string
  farmer?: FarmerUser
  /** A code that was sent stays good when a further one is refused. */
  isSent?: boolean
  isRefused?: boolean
  code: string
}

/** A refusal means what an empty list does. */
async function findFarmer(keyword: string): Promise<FarmerUser | undefined> {
  try {
    const url = '/Api/Member/SearchFarmerUser'
    return (await $http<FarmerUser[]>({ url, data: { keyword }, loading: true, showMsg: false })).data?.[0]
  } catch (failure) {
    if (failure instanceof RequestFailure && failure.answer) return undefined
    toast(lostMsg)
    throw failure
  }
}

/** Binds a member to his account in the farmers' app, by a code that is sent to the farmer's phone. */
export default function BindFarmer() {
  const [binding, setBinding] = useState<Binding>({ phone: getUrlParam('phone') ?? '', code: '' })
  const { phone, farmer, isSent, isRefused, code } = binding
  const { submit, pending } = useSubmit()
  /** What comes late for another number is dropped. */
  const learn = (news: Partial<Binding>) => setBinding(known => (known.phone === phone ? { ...known, ...news } : known))

  useEffect(() => {
    if (phone.length !== 11) return
    let isInField = true
    findFarmer(phone).then(farmer => {
      if (farmer) learn({ farmer })
      else if (isInField) toast('未查询到该手机号')
    })
    return () => {
      isInField = false
    }
  }, [phone])

  async function send() {
    try {
      const data = { phoneCode: await needPhoneCode(phone), phone, sendType: SmsSendType.bindPartner }
      await $http({ url: '/Api/Erp/SendPhoneMsg', data, loading: true, lostMsg })
    } catch (failure) {
      if (failure instanceof RequestFailure && failure.answer) learn({ isRefused: true })
      throw failure
    }
    learn({ isSent: true })
    success('验证码已发送，请注意查收')
  }

  async function bindFarmerUser() {
    const data = { id: getUrlParam('id'), userId: farmer?.id, phone: farmer?.phone, verificationCode: code }
    await $http({ url: '/Api/Member/BindUser', data, loading: 'covered', lostMsg })
    success('绑定成功')
    back()
  }

  return (
    <FormFrame
      title="农户绑定"
      foot={
        isSent && (
          <div className="page-buttons">
            <Button color="primary" loading={pending} onClick={() => submit(bindFarmerUser)}>
              绑定
            </Button>
          </div>
        )
      }
    >
      <div className="card narrow">
        <Field label="农户手机 *">
          <TextInput
            inputMode="tel"
            maxLength={11}
            placeholder="输入完整手机号"
            value={phone}
            onChange={phone => setBinding({ phone, code: '' })}
          />
        </Field>
      </div>
      {/* Hidden and not removed: the button's countdown runs on while the number is changed. */}
      <div className="card narrow" hidden={!farmer}>
        <Field label="真实姓名">{farmer?.userName}</Field>
        <Field label="农户手机">{farmer?.phone}</Field>
        <Field label="验证码 *">
          <span className="field-with-button">
            <TextInput
              {...digitKeys}
              maxLength={6}
              autoComplete="one-time-code"
              placeholder="验证码"
              value={code}
              onChange={code => learn({ code })}
            />
            <SmsCodeButton disabled={!farmer || isRefused} send={send} />
          </span>
        </Field>
      </div>
    </FormFrame>
  )
}
