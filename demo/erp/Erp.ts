import { type Action, ok } from '../erp'
import { checkCode, requestPiece, sendCode } from '../ledger/sms'
import type { User } from '../ledger/users'
import { menuOf } from '../ledger/users'
import type { World } from '../ledger/world'
import { refuse } from '../refuse'

export const Login: Action = ({ world, body }) => {
  const user = world.users.find(known => known.phone === body.loginName && known.password === body.password)
  return signedIn(world, user ?? refuse('用户名或密码错误'))
}

export const LoginByCode: Action = ({ world, body }) => {
  checkCode(world, body.phone, body.verificationCode)
  return signedIn(world, world.users.find(known => known.phone === body.phone) ?? refuse('该手机号未注册'))
}

/** Code 2: the WeChat account belongs to no user. */
export const LoginByWeChat: Action = ({ world, body }) => {
  const user = world.users.find(known => known.openId === body.openId)
  return user ? signedIn(world, user) : { ...ok(), code: 2, msg: '该微信未绑定账号' }
}

/** A payment terminal signs in; its account is made when it is new. */
export const RegisterTo: Action = ({ world, body }) => {
  const { loginName: phone, password } = body
  if (!phone || !password) refuse('终端账号无效')
  if (!world.users.some(user => user.phone === phone)) {
    world.users.push({ id: world.newId('user-'), userName: phone, phone, password, storeId: '', isAdmin: true })
  }
  return ok()
}

export const GetVKIsSign: Action = () => ok(1)

export const GetPhoneCode: Action = ({ body }) => ok(requestPiece(body.phone))

export const SendPhoneMsg: Action = ({ world, body }) => {
  sendCode(world, body)
  return ok()
}

/** A new session with all that the client keeps of it. */
export function signedIn(world: World, user: User) {
  const token = world.newId('token-')
  world.sessions.set(token, user)
  const store = world.stores.find(known => known.id === user.storeId)
  const ownStore = store && {
    storeId: store.id,
    storeName: store.storeName,
    storePhone: store.contactInformation,
    storeManPhone: world.users.find(other => other.storeId === store.id && other.isAdmin)?.phone,
    departmentName: store.storeName,
    regionId: store.regionId,
    regionIdStr: store.regionId.split('/').pop(),
    moneyScore: store.moneyScore,
  }
  return {
    ...ok({
      userId: user.id,
      userName: user.userName,
      roleId: user.roleId ?? 'role-owner',
      isAdmin: user.isAdmin,
      isRegStore: store !== undefined,
      isModifyRegion: true,
      isAccountServices: false,
      ...ownStore,
    }),
    dataExtend: menuOf(world, user),
    token,
    version: '3',
  }
}

export const GetServerTime: Action = ({ world }) => ok(world.now())

/** The same credential for those who have no session yet. */
export { GetUploadDecrypt as GetUploadDecryptTemp, GetUploadKey as GetUploadInfoVkTemp2 } from './Store'
