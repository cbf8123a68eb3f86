import { Button, Form, Input } from 'antd-mobile'
import { replace } from '../../core/address'
import { kept } from '../../core/keys'
import { $http } from '../../core/server'
import { AppName } from '../../core/settings'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { type SignInAnswer, startSession } from '../startSession'

export default function Login() {
  const { submit, pending } = useSubmit()
  const signIn = (fields: { loginName: string; password: string }) =>
    submit(async () => {
      startSession((await $http({ url: '/Api/Erp/Login', data: fields })) as SignInAnswer)
      kept.toLogin.set(true)
      replace('index')
    })
  return (
    <Page title={AppName} onBack={null}>
      <Form
        onFinish={signIn}
        footer={
          <Button block color="primary" type="submit" loading={pending}>
            登录
          </Button>
        }
      >
        <Form.Item name="loginName" label="手机号" rules={[{ required: true, message: '请输入手机号' }]}>
          <Input placeholder="请输入手机号" inputMode="tel" autoComplete="username" />
        </Form.Item>
        <Form.Item name="password" label="密码" rules={[{ required: true, message: '请输入密码' }]}>
          <Input placeholder="请输入密码" type="password" autoComplete="current-password" />
        </Form.Item>
      </Form>
    </Page>
  )
}
