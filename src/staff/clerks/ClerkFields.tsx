import { Button, Input } from 'antd-mobile'
import { EyeInvisibleOutline, EyeOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { Field, Select, textFields } from '../../ui/Field'
import { type Option, withCurrent } from '../../ui/options'
import type { ClerkRecord } from '../records'
import type { ClerkForm } from './clerkForm'

/** A clerk's own role can be kept even when the store's roles did not load. */
export const rolesFor = (clerk: ClerkRecord, roles: Option[]) =>
  withCurrent(roles, clerk.roleId ?? '', clerk.roleName ?? '')

export const RoleField = (props: { roles: Option[]; value: string; onChange(roleId: string): void }) => (
  <Field label="选择角色">
    <Select placeholder="请选择角色" options={props.roles} value={props.value} onChange={props.onChange} />
  </Field>
)

export const nameInput = { placeholder: '请输入真实姓名', maxLength: 15, clearable: true }

interface PasswordProps {
  label: string
  isWrong: boolean
  placeholder: string
  value: string
  onChange(typed: string): void
}

export function PasswordField({ label, isWrong, ...input }: PasswordProps) {
  const [isShown, setShown] = useState(false)
  return (
    <Field label={label}>
      <div className="field-with-button">
        <Input
          type={isShown ? 'text' : 'password'}
          className={isWrong ? 'wrong' : undefined}
          autoComplete="new-password"
          clearable
          {...input}
        />
        <Button fill="none" aria-label={isShown ? '隐藏' : '显示'} onClick={() => setShown(!isShown)}>
          {isShown ? <EyeOutline /> : <EyeInvisibleOutline />}
        </Button>
      </div>
    </Field>
  )
}

interface Props {
  form: ClerkForm
  roles: Option[]
  /** The field to mark. */
  wrong?: string
  change(edited: Partial<ClerkForm>): void
}

/** What can be changed of a clerk, beside what cannot. */
export function ClerkFields({ form, roles, wrong, change }: Props) {
  const text = textFields(form, change, wrong)
  return (
    <>
      {text('loginName', '登录账号', { disabled: true, placeholder: '请输入登录账号' })}
      {text('userName', '真实姓名', nameInput)}
      {text('phone', '联系电话', { disabled: true, placeholder: '请输联系电话' })}
      <RoleField roles={roles} value={form.roleId} onChange={roleId => change({ roleId })} />
      <PasswordField
        label="密码"
        isWrong={wrong === 'loginPwdCode'}
        placeholder="请输入密码"
        value={form.loginPwdCode}
        onChange={loginPwdCode => change({ loginPwdCode })}
      />
      <div className="soft">不填密码，则保留原密码</div>
    </>
  )
}
