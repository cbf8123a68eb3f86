/**
 * Checks a password change before it is sent: the first broken rule returns its message, undefined
 * means none.
 */
export interface PasswordChange {
  oldPassword: string
  newPassword: string
  repeated: string
}

export function passwordFault({ oldPassword, newPassword, repeated }: PasswordChange): string | undefined {
  if (!oldPassword) return '请输入原密码'
  if (newPassword.length < 6) return '新密码至少6位'
  if (newPassword === oldPassword) return '新密码不能与原密码相同'
  if (newPassword !== repeated) return '两次输入的新密码不一致'
}
