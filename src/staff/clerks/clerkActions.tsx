/** What is done to a clerk, from the list and from the clerk's own page. */
import { useState } from 'react'
import { forgetPagesOf, getUrlParam } from '../../core/navigation/address'
import { $http, $record, Lost, orElse, reportFault } from '../../core/servers/server'
import { initialClerkPassword } from '../../core/settings'
import { alert, confirm, lostMsg, passes, success, toast, yesOrNo } from '../../core/tell'
import type { Option } from '../../ui/choices/options'
import { Field } from '../../ui/forms/Field'
import { openRecordForm } from '../../ui/forms/formDialog'
import { useLoading } from '../../ui/useLoading'
import type { ClerkRecord, RoleRecord } from '../records'
import { ClerkFields, RoleField, rolesFor } from './ClerkFields'
import { allChecks, type ClerkForm, clerkForm, editDialogChecks, roleChecks, wrongField } from './clerkForm'

const covered = { loading: 'covered', lostMsg } as const

/**
 * `lostMsg` must stand after the spread, or `covered` would put its general text back over the
 * caller's.
 */
const readClerk = (id: string, lost = lostMsg) =>
  $record<ClerkRecord>({ url: `/Api/Clerk/GetClerk?clerkId=${encodeURIComponent(id)}`, ...covered, lostMsg: lost })

/** The clerk whom the page's address names. */
export const readPageClerk = () => readClerk(getUrlParam('id') ?? '', '数据获取失败，请稍后重试')

export const saveClerk = (data: ClerkForm | (ClerkRecord & { loginPwdCode: ''; userId: string })) =>
  $http({ url: '/Api/Clerk/EditClerk', data, ...covered })

/** The store's roles to choose from; none until they have come. */
export function useRoleChoices(): Option[] {
  const [roles, setRoles] = useState<Option[]>([])
  useLoading(async () => {
    const answer = await $http<RoleRecord[]>({ url: '/Api/Clerk/GetStoreRole', showMsg: false }).catch(
      orElse(undefined),
    )
    // An answer without data ends in the toast and leaves the choices as they were; an empty array
    // is truthy and counts as loaded.
    if (answer?.data) setRoles(answer.data.map(({ id, name }) => ({ value: id, label: name ?? '' })))
    else toast('加载店角色信息失败')
  })
  return roles
}

/** Any answer closes the dialog, a refusal too; after a lost request it stays for another try. */
async function saveFromDialog(data: Parameters<typeof saveClerk>[0], doneText: string) {
  try {
    await saveClerk(data)
    success(doneText)
  } catch (reason) {
    // Rethrown for the dialog to see; any other reason is reported here, and the promise then
    // resolves just as it does after a success.
    if (reason instanceof Lost) throw reason
    reportFault(reason)
  }
}

/**
 * Takes only the id from the given record and reads the clerk anew, so the form does not start
 * from values that may be stale.
 */
export async function editClerk({ id }: ClerkRecord, roles: Option[], reload: () => unknown) {
  // Shared by two callbacks below: `check` stores the field to mark, and `children` hands it to
  // the fields when it next draws. It begins undefined, so nothing is marked before a check.
  let wrong: string | undefined
  await openRecordForm({ load: () => readClerk(id), fieldsOf: clerkForm }, clerk => ({
    title: '店员编辑',
    children: (form, change) => (
      <ClerkFields isDialog form={form} roles={rolesFor(clerk, roles)} wrong={wrong} change={change} />
    ),
    async check(form) {
      wrong = wrongField(editDialogChecks, form)
      return passes(allChecks(editDialogChecks), form)
    },
    submit: form => saveFromDialog(form, '操作成功'),
    reload,
  }))
}

/**
 * This dialog's form is the role alone; a clerk without one starts with the empty text, so the
 * select has a string to hold.
 */
const roleOf = ({ roleId }: ClerkRecord) => ({ roleId: roleId ?? '' })

export async function assignRole({ id }: ClerkRecord, roles: Option[], reload: () => unknown) {
  await openRecordForm({ load: () => readClerk(id), fieldsOf: roleOf }, clerk => ({
    title: '权限分配',
    ok: '保存',
    children: (fields, change) => (
      <>
        <Field label="店员：">
          {clerk.userName} {clerk.phone}
        </Field>
        <RoleField
          label="选择角色：*"
          roles={rolesFor(clerk, roles)}
          value={fields.roleId}
          onChange={roleId => change({ roleId })}
        />
      </>
    ),
    check: fields => passes(roleChecks, fields, alert),
    // The whole record is sent, with the chosen role laid over it. `roleId` must follow the
    // spread, or the old role would win; the empty `loginPwdCode` carries no new password.
    submit: ({ roleId }, newest) => saveFromDialog({ ...newest, loginPwdCode: '', userId: id, roleId }, '权限设置成功'),
    reload,
  }))
}

const askAbout = (clerk: ClerkRecord, title: string, question: string) =>
  confirm(
    <>
      {question}
      <div className="soft">
        店员：{clerk.userName} {clerk.phone}
      </div>
    </>,
    { title, ...yesOrNo, destroys: true },
  )

/**
 * Resolves to false when the question is declined, and to true once the reset request has
 * succeeded. A failed request rejects instead, so a caller can act on true alone.
 */
export async function resetClerk(clerk: ClerkRecord, doneText: string) {
  const outcome = `初始化后密码为“${initialClerkPassword}”，角色默认设置为店员!`
  if (!(await askAbout(clerk, '是否确认初始化该店员？', outcome))) return false
  await $http({ url: `/Api/Clerk/ResetClerk?clerkId=${encodeURIComponent(clerk.id)}`, ...covered })
  success(doneText)
  return true
}

export async function deleteClerk(clerk: ClerkRecord) {
  if (!(await askAbout(clerk, '删除', '确认删除？'))) return false
  await $http({ url: '/Api/Clerk/DeleteClerk', data: { param: [clerk.id] }, ...covered })
  // Reached only after the deletion request succeeded; a failure throws above and leaves the
  // remembered pages alone.
  forgetPagesOf(clerk.id)
  success('删除成功')
  return true
}
