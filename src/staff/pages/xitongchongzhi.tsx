/*
 * Empties the store's data on the server once the user has agreed to a disclaimer and typed an SMS
 * code. The button opens a dialog only if the box is ticked; there sendCode asks for the code, the
 * checks see to it that one was asked for and typed, and clearStoreData sends it. The object sms
 * is shared by sendCode, the checks and the dialog's button, and is changed in place without a new
 * render.
 */
import { Button } from 'antd-mobile'
import { useRef, useState } from 'react'
import { isPhone } from '../../core/input/patterns'
import { kept } from '../../core/keys'
import { $http, GivenUp, RequestFailure } from '../../core/servers/server'
import { SmsSendType, sendSmsCode } from '../../core/servers/smsCode'
import { signInAfterReset } from '../../core/session'
import { AppName, projectUrl } from '../../core/settings'
import { lostMsg, success, toast } from '../../core/tell'
import { Checkbox } from '../../ui/choices/Tick'
import { FormFrame } from '../../ui/forms/FormPage'
import { openForm } from '../../ui/forms/formDialog'
import { digitKeys } from '../../ui/forms/NumberInput'
import { SmsCodeButton } from '../../ui/forms/SmsCodeButton'
import { TextInput } from '../../ui/forms/TextInput'

/**
 * Chosen once, when the module loads. For 'plProject' the texts do without the app's name.
 */
const { greeting, disclaimer } =
  projectUrl === 'plProject'
    ? { greeting: '尊敬的用户：', disclaimer: '我同意清空数据！' }
    : {
        greeting: `尊敬的${AppName}用户：`,
        disclaimer: `我同意清空数据，${AppName}对因我的决定而发生的数据丢失概不负责！`,
      }

/**
 * The dialog's submit, given its fields. The code travels in the address and is encoded, since a
 * character such as & would otherwise end the value early.
 */
async function clearStoreData({ code }: { code: string }) {
  try {
    const url = `/Api/Store/ClearStoreData?verificationCode=${encodeURIComponent(code)}`
    await $http({ url, loading: 'covered', isLong: true, lostMsg })
  } catch (reason) {
    // A refusal closes the dialog; after a lost request it stays for another try.
    if (reason instanceof RequestFailure && reason.answer) return
    // Whatever is not an answered refusal goes on to the dialog, a lost request among it.
    throw reason
  }
  // Both ways out of the catch pass this by, so the user is told of success and sent to sign in
  // again only when the request went through.
  success('数据清空成功，请重新登录')
  signInAfterReset()
}

/** Has the server clear the store's data, against a code sent to the store's phone. */
export default function DataReset() {
  // Begins unticked on every visit, so an earlier consent does not carry over.
  const [isAgreed, setAgreed] = useState(false)
  // Outlives a dialog: a code that was asked for in one can be typed into the next.
  const sms = useRef({ wasAsked: false, sentAt: 0 }).current

  async function sendCode() {
    // Without a kept user or number the check below still gets a string.
    const phone = kept.cookieUserInfo.get()?.telPhone ?? ''
    if (!isPhone(phone)) {
      toast('门店的联系电话不是手机号，请先在门店信息中修改')
      // Thrown, as a plain return would look to the caller just like a code that was sent. The
      // toast has already told the reason.
      throw new GivenUp()
    }
    // Set before the request: if its answer is lost, the SMS may have arrived all the same, and
    // the dialog must then accept the code.
    sms.wasAsked = true
    await sendSmsCode(phone, SmsSendType.dataReset, '/Api/SMS/SendSMSWithParams')
    // Reached only after a successful request, so a failed one does not count as the time of
    // sending.
    sms.sentAt = Date.now()
    success('验证码已发送，请注意查收')
  }

  // Stops at an unticked disclaimer. The dialog's checks are functions and so read sms.wasAsked
  // when they are run, not as it stood when the dialog opened; asking for a code is demanded
  // before typing one.
  function askForCode() {
    if (!isAgreed) return toast('请同意免责声明')
    openForm({
      title: '短信验证',
      fields: { code: '' },
      children: (fields, change) => (
        <>
          <p className="soft">为了数据安全，请获取并填写与账号绑定手机的验证码</p>
          <div className="field-with-button">
            <TextInput
              {...digitKeys}
              autoComplete="one-time-code"
              placeholder="短信验证码"
              value={fields.code}
              onChange={code => change({ code })}
            />
            <SmsCodeButton send={sendCode} sentAt={sms.sentAt} />
          </div>
        </>
      ),
      checks: [
        [() => !sms.wasAsked, '请获取短信验证码'],
        [({ code }) => !code, '请输入短信验证码'],
      ],
      submit: clearStoreData,
    })
  }

  return (
    <FormFrame
      title="系统重置"
      foot={
        <div className="page-buttons">
          <Button color="danger" onClick={askForCode}>
            清空数据
          </Button>
        </div>
      }
    >
      <div className="card narrow">
        <strong>{greeting}</strong>
        <p>重置将清空「{kept.cookieUserInfo.get()?.storeName}」的经营数据，清空后无法恢复。完成后需要重新登录。</p>
        <Checkbox checked={isAgreed} onChange={setAgreed}>
          {disclaimer}
        </Checkbox>
      </div>
    </FormFrame>
  )
}
