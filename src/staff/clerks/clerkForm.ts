import { type Check, complaint } from '../../core/input/checks'
import { isPhone } from '../../core/input/patterns'
import type { ClerkRecord } from '../records'

/** What is sent of a clerk who was edited. */
export interface ClerkForm {
  id: string
  loginName: string
  userName: string
  phone: string
  /** Empty keeps the password. */
  loginPwdCode: string
  roleId: string
}

export const noClerk = { userName: '', phone: '', loginPwdCode: '', verificationCode: '', roleId: '', qrmm: '' }
export type NewClerk = typeof noClerk

/** The password begins empty, whatever the answer carried. */
export const clerkForm = (clerk: ClerkRecord): ClerkForm => ({
  id: clerk.id,
  loginName: clerk.loginName ?? '',
  userName: clerk.userName ?? '',
  phone: clerk.phone ?? '',
  loginPwdCode: '',
  roleId: clerk.roleId ?? '',
})

/** The checks of each field, in the order in which they are tried. */
export type FieldChecks<Form> = { [Name in keyof Form]?: Check<Form>[] }

export const allChecks = <Form>(checks: FieldChecks<Form>) => Object.values(checks).flat() as Check<Form>[]

/** The field that the first complaint is about. */
export const wrongField = <Form>(checks: FieldChecks<Form>, form: Form) =>
  Object.entries(checks).find(([, own]) => complaint(own as Check<Form>[], form))?.[0]

const hasWrongLength = (password: string) => password.length < 6 || password.length > 16
const isOfOneKind = (password: string) => /^(\d+|[A-Za-z]+)$/.test(password)

const nameChecks: Check<Pick<ClerkForm, 'userName'>>[] = [[form => !form.userName.trim(), '请输入你的真实姓名']]

export const roleChecks: Check<{ roleId: string }>[] = [[form => !form.roleId, '请选择角色']]

/** Account and phone are locked, and pass as they are. */
const editChecks = (isWeak: (password: string) => boolean, text: string): FieldChecks<ClerkForm> => ({
  userName: nameChecks,
  loginPwdCode: [[form => form.loginPwdCode && isWeak(form.loginPwdCode), text]],
  roleId: roleChecks,
})

export const editDialogChecks = editChecks(password => password.length < 6, '密码不能少于6位')

export const editPageChecks = editChecks(
  password => hasWrongLength(password) || isOfOneKind(password),
  '密码至少使用两种字符组合！',
)

/** The SMS code is for the server to check. */
export const newClerkChecks: FieldChecks<NewClerk> = {
  userName: nameChecks,
  phone: [
    [form => !form.phone, '请输入联系电话'],
    [form => !isPhone(form.phone), '您输入的电话号码不正确'],
  ],
  loginPwdCode: [
    [form => !form.loginPwdCode, '请输入密码'],
    [form => hasWrongLength(form.loginPwdCode), '密码不能少于6位多于16位'],
    [form => isOfOneKind(form.loginPwdCode), '密码至少使用两种字符组合！'],
  ],
  qrmm: [
    [form => !form.qrmm, '请确认密码'],
    [form => form.qrmm !== form.loginPwdCode, '两次密码输入不一致'],
  ],
  roleId: roleChecks,
}
