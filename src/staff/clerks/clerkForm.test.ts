/*
 * Runs sample clerks through the checks of the edit dialog, the edit page and the form for a new
 * clerk, and compares the first complaint of each, undefined meaning that the form passes. The
 * base clerk is complete except for its empty password, so a case changes one field and shows how
 * the three sets differ on it.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { allChecks, clerkForm, editDialogChecks, editPageChecks, newClerkChecks, noClerk } from './clerkForm'

const clerk = clerkForm({ id: '1', loginName: 'li', userName: '李', phone: '13800000002', roleId: 'r' })
const mixed = '密码至少使用两种字符组合！'
const length = '密码不能少于6位多于16位'

// Each row holds a password, then what the dialog, the edit page and the new clerk's form say to
// it. 'abc12' has five characters: the dialog calls it short, the edit page has one text for every
// weakness, and for a new clerk the length is tried before the kinds. The space in 'abc de' makes
// it neither all digits nor all letters.
test.each([
  ['', undefined, undefined, '请输入密码'],
  ['abc12', '密码不能少于6位', mixed, length],
  ['123456', undefined, mixed, mixed],
  ['abcDEF', undefined, mixed, mixed],
  ['abc de', undefined, undefined, undefined],
  ['a234567890123456', undefined, undefined, undefined],
  ['a2345678901234567', undefined, mixed, length],
])('the password "%s" in the dialog, on the edit page and for a new clerk', (loginPwdCode, ...told) => {
  const form = { ...clerk, loginPwdCode }
  // The confirmation repeats the password, so the checks on qrmm add no complaint of their own.
  expect([
    complaint(allChecks(editDialogChecks), form),
    complaint(allChecks(editPageChecks), form),
    complaint(allChecks(newClerkChecks), { ...noClerk, ...form, qrmm: loginPwdCode }),
  ]).toEqual(told)
})

test('a clerk whose phone is no mobile number is edited, but not added', () => {
  const form = { ...clerk, phone: '0571-8612345' }
  expect([editDialogChecks, editPageChecks].map(checks => complaint(allChecks(checks), form))).toEqual([
    undefined,
    undefined,
  ])
  // The empty password would be refused as well, but the phone's checks come first.
  expect(complaint(allChecks(newClerkChecks), { ...noClerk, ...form })).toBe('您输入的电话号码不正确')
})

// The second blank is a full-width space, which trim removes too.
test('a name of blanks is none', () =>
  expect(complaint(allChecks(editPageChecks), { ...clerk, userName: ' 　' })).toBe('请输入你的真实姓名'))
