/*
 * Answers for the user's own account: tokens, a short profile, and changes of WeChat, password and
 * phone. Changes are written straight to the shared `user` object, after the checks have passed.
 */
import { type Action, ok } from '../erp'
import { roleNameOf } from '../ledger/roles'
import { checkCode } from '../ledger/sms'
import { refuse } from '../refuse'

export const GetApiPlatformAuthToken: Action = ({ user }) => ok(`platform-${user.id}`)

export const EncryptAccessToken: Action = ({ user }) => ok(Buffer.from(`mall-${user.id}`).toString('base64'))

export const GetUserInfo: Action = ({ world, user }) =>
  ok({
    userName: user.userName,
    phone: user.phone,
    roleName: roleNameOf(world, user),
    storeName: world.stores.find(store => store.id === user.storeId)?.storeName ?? '',
    isWeChatBound: user.openId !== undefined,
  })

export const BindWeChat: Action = ({ world, user, body }) => {
  // The user is left out of the comparison, so binding the same WeChat again succeeds.
  if (world.users.some(other => other !== user && other.openId === body.openId)) refuse('该微信已绑定其他账号')
  user.openId = body.openId
  return ok()
}

export const UnbindWeChat: Action = ({ user }) => {
  // `GetUserInfo` tests for `undefined` to tell whether WeChat is bound.
  user.openId = undefined
  return ok()
}

export const ChangePassword: Action = ({ user, body }) => {
  if (body.oldPassword !== user.password) refuse('原密码错误')
  user.password = body.newPassword
  return ok()
}

export const ChangePhone: Action = ({ world, user, body }) => {
  if (body.password !== user.password) refuse('密码错误')
  // The user is not left out here, so the current number is refused as well.
  if (world.users.some(other => other.phone === body.phone)) refuse('该手机号已注册')
  // The code belongs to the new number, not to the one being replaced.
  checkCode(world, body.phone, body.verificationCode)
  user.phone = body.phone
  return ok()
}
