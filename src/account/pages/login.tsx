/*
 * Signs a user in by password, SMS code or WeChat, and first tries to do so without asking. On
 * mount it uses the sign-in that the host keeps, or the session that still goes on; otherwise the
 * form waits for input. Each new sign-in has the agreement to the privacy terms before it. A
 * WeChat id that belongs to no user is held in the page's state until a sign-in by hand has
 * succeeded, and is then bound to that account.
 */
import { Button } from 'antd-mobile'
import { type FormEvent, useEffect, useState } from 'react'
import { host, useHostCallback } from '../../core/host/host'
import { isPhone } from '../../core/input/patterns'
import { open, replace } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { SmsSendType, sendSmsCode } from '../../core/servers/smsCode'
import { AppName, isProjectVk } from '../../core/settings'
import { toast } from '../../core/tell'
import { EyeButton } from '../../ui/buttons'
import { SmsCodeButton } from '../../ui/forms/SmsCodeButton'
import { useSubmit } from '../../ui/submit'
import { AgreementLinks, agreePrivacy } from '../agreements'
import { accountKeys } from '../keys'
import { bindWeChat, keptLogin, sessionGoesOn, signIn, signInAsKept, signInByCode, signInByWeChat } from '../signIn'
import './login.css'
import { digitKeys } from '../../ui/forms/NumberInput'
import { TextInput } from '../../ui/forms/TextInput'

export default function Login() {
  const { submit, pending } = useSubmit()
  const [byCode, setByCode] = useState(false)
  // The initialiser is a function, so the host is asked for the kept name at mount and not at each
  // render.
  const [loginName, setLoginName] = useState(() => keptLogin()?.userName ?? '')
  /** A number that was pasted may have spaces in it. */
  const account = loginName.replace(/\s/g, '')
  // Holds the password or the SMS code, whichever way is chosen.
  const [secret, setSecret] = useState('')
  const [visible, setVisible] = useState(false)
  /** A WeChat account that belongs to nobody yet: the next sign-in binds it. */
  const [openId, setOpenId] = useState('')
  // Stays false unless isProjectVk is set and the server answers 1; a failed request leaves it
  // false too.
  const [offersRegistration, setOffersRegistration] = useState(false)

  /** Comes back without asking: with the sign-in that the host keeps, or else with the session that goes on. */
  async function comeBack() {
    // After a sign-in by WeChat the kept password may be another user's, so wxLogin rules it out
    // and only the running session counts. Whoever declines the terms stays on this page with the
    // form.
    const login = keptLogin()
    if (login && !accountKeys.wxLogin.get()) {
      if (await agreePrivacy()) submit(() => signInAsKept(login.userName, login.password))
    } else if (sessionGoesOn()) replace('index')
    else agreePrivacy()
  }

  // comeBack is not awaited, so the question about registration goes out beside it.
  useEffect(() => {
    document.title = AppName
    comeBack()
    if (!isProjectVk) return
    $http({ url: '/Api/Erp/GetVKIsSign', showMsg: false }).then(
      ({ data }) => setOffersRegistration(data === 1),
      () => {},
    )
  }, [])

  // Without preventDefault the browser would submit the form itself and load the page anew.
  // Binding comes last because its request carries only the WeChat id: the account it belongs to
  // has to come from the session that the sign-in has just started.
  function signInByHand(event: FormEvent) {
    event.preventDefault()
    if (!account) return toast('请输入手机号')
    if (!secret) return toast(byCode ? '请输入验证码' : '请输入密码')
    submit(async () => {
      if (!(await agreePrivacy())) return
      await (byCode ? signInByCode(account, secret) : signIn(account, secret, true))
      if (openId) await bindWeChat(openId)
    })
  }

  // Empties the shared field, or a typed password would turn up in readable form as the SMS code.
  function changeWay() {
    setByCode(!byCode)
    setSecret('')
  }

  // The flag is set here because signInByWeChat calls enter without byHand, which would otherwise
  // set it. The host's answer arrives through the getOpenId callback below.
  async function askWeChat() {
    if (!(await agreePrivacy())) return
    accountKeys.toLogin.set(true)
    host()?.WxAuth?.()
  }

  // False means that nobody owns this WeChat account: the id is kept, the header says so, and the
  // user signs in by password or code to bind it.
  useHostCallback('getOpenId', id => {
    if (!id) return
    submit(async () => {
      if (!(await signInByWeChat(id))) setOpenId(id)
    })
  })

  // The keys "code" and "password" make React build a new input when the way changes, instead of
  // turning one into the other. The code can be requested only once the number, without its
  // spaces, passes isPhone.
  return (
    <main className="sign-in">
      <header>
        <svg viewBox="0 0 48 48" aria-hidden="true">
          <rect width="48" height="48" rx="13" />
          <path d="M24 38V23m0 2c0-7-5-11-13-11 0 8 5 12 13 11Zm0-5c0-6 4-10 12-10 0 7-5 11-12 10Z" />
        </svg>
        <h1>{AppName}</h1>
        <div className="soft">{openId ? '这个微信还没有绑定账号，登录后自动绑定' : '农资店的进货、销售和库存'}</div>
      </header>

      <form className="sign-in-fields" onSubmit={signInByHand}>
        <TextInput
          placeholder={byCode ? '请输入手机号' : '请输入手机号或账号'}
          inputMode={byCode ? 'tel' : 'text'}
          autoComplete="username"
          value={loginName}
          onChange={setLoginName}
        />
        <div className="field-with-button">
          {byCode ? (
            <>
              <TextInput
                key="code"
                placeholder="请输入验证码"
                {...digitKeys}
                autoComplete="one-time-code"
                value={secret}
                onChange={setSecret}
              />
              <SmsCodeButton disabled={!isPhone(account)} send={() => sendSmsCode(account, SmsSendType.signIn)} />
            </>
          ) : (
            <>
              <TextInput
                key="password"
                placeholder="请输入密码"
                type={visible ? 'text' : 'password'}
                autoComplete="current-password"
                value={secret}
                onChange={setSecret}
              />
              <EyeButton what="密码" isOpen={visible} onToggle={() => setVisible(!visible)} />
            </>
          )}
        </div>
        <Button block color="primary" size="large" type="submit" loading={pending}>
          登录
        </Button>
        <div className="sign-in-ways">
          <Way name={byCode ? '密码登录' : '验证码登录'} onClick={changeWay} />
          {host()?.WxAuth && <Way name="微信登录" onClick={askWeChat} />}
          {offersRegistration && <Way name="门店注册" onClick={() => open('storeRegister')} />}
        </div>
      </form>

      <footer className="soft">
        <AgreementLinks />
      </footer>
    </main>
  )
}

/**
 * With type "button" a tap does not submit the form that surrounds it.
 */
const Way = ({ name, onClick }: { name: string; onClick(): void }) => (
  <Button fill="none" color="primary" type="button" onClick={onClick}>
    {name}
  </Button>
)
