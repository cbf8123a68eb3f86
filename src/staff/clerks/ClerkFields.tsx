/*
 * Draws the fields of one clerk, laid out for a page or for a dialog. The values live with the
 * caller: each edit goes out through `change` as a partial form, and the fields show whatever
 * `form` is passed next. Only the visibility of the password is kept here. The role and password
 * fields can also be used on their own.
 */
import { useState } from 'react'
import { EyeButton } from '../../ui/buttons'
import { type Option, withCurrent } from '../../ui/choices/options'
import { Field, Select, textFields } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import type { ClerkRecord } from '../records'
import type { ClerkForm } from './clerkForm'

/** A clerk's own role can be kept even when the store's roles did not load. */
export const rolesFor = (clerk: ClerkRecord, roles: Option[]) =>
  withCurrent(roles, clerk.roleId ?? '', clerk.roleName ?? '')

export const RoleField = (props: { label: string; roles: Option[]; value: string; onChange(roleId: string): void }) => (
  <Field label={props.label}>
    <Select placeholder="请选择角色" options={props.roles} value={props.value} onChange={props.onChange} />
  </Field>
)

export const nameInput = { placeholder: '请输入真实姓名' }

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
    <div className="field-with-button">
      <Field label={label}>
        <TextInput
          type={isShown ? 'text' : 'password'}
          className={isWrong ? 'wrong' : undefined}
          autoComplete="new-password"
          {...input}
        />
      </Field>
      <EyeButton isOpen={isShown} onToggle={() => setShown(!isShown)} />
    </div>
  )
}

interface Props {
  form: ClerkForm
  roles: Option[]
  /** The field to mark. */
  wrong?: string
  /**
   * Picks the dialog's labels, limits the name to 15 characters and puts the role below the
   * password instead of above it.
   */
  isDialog?: boolean
  change(edited: Partial<ClerkForm>): void
}

const pageLabels = {
  loginName: '登录账号',
  userName: '真实姓名 *',
  phone: '联系电话',
  password: '密码',
  role: '角色 *',
}
const dialogLabels = {
  loginName: '登录账号：*',
  userName: '真实姓名：*',
  phone: '联系电话：*',
  password: '密码：',
  role: '选择角色：*',
}

/** What can be changed of a clerk, beside what cannot. */
export function ClerkFields({ form, roles, wrong, isDialog, change }: Props) {
  // Binds form, change and the marked field once; each call then needs only a field's name, label
  // and input options. The password has its own component, so `wrong` is compared for it
  // separately.
  const text = textFields(form, change, wrong)
  const labels = isDialog ? dialogLabels : pageLabels
  // Built once and placed by `isDialog` at one of two spots, so exactly one role field is drawn.
  const role = (
    <RoleField label={labels.role} roles={roles} value={form.roleId} onChange={roleId => change({ roleId })} />
  )
  return (
    <>
      {text('loginName', labels.loginName, { disabled: true, placeholder: '请输入登录账号' })}
      {text('userName', labels.userName, { ...nameInput, maxLength: isDialog ? 15 : undefined })}
      {text('phone', labels.phone, { disabled: true, placeholder: '请输联系电话' })}
      {!isDialog && role}
      <PasswordField
        label={labels.password}
        isWrong={wrong === 'loginPwdCode'}
        placeholder="请输入密码"
        value={form.loginPwdCode}
        onChange={loginPwdCode => change({ loginPwdCode })}
      />
      <div className="soft">不填密码，则保留原密码</div>
      {isDialog && role}
    </>
  )
}
