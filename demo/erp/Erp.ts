/*
 * Signs users in and handles the registration of stores. Password, phone code and WeChat differ
 * only in how they find the user; all three end in signedIn, which opens the session. The
 * registration actions read no user, as they serve stores without an account, and both ways of
 * sending in a form go through register.
 */
import type { StoreRegistration } from '../../src/store/profile/records'
import { type Action, ok } from '../erp'
import { lendCredential } from '../ledger/files'
import { policyEntries } from '../ledger/policies'
import { checkCode, requestPiece, sendCode } from '../ledger/sms'
import { register } from '../ledger/storeProfiles'
import { menuOf, type User } from '../ledger/users'
import type { World } from '../ledger/world'
import { refuse } from '../refuse'
import { userInfo } from './answers/userInfo'

export const Login: Action = ({ world, body }) => {
  // The login name is the phone number. An unknown phone and a wrong password get the same
  // refusal.
  const user = world.users.find(known => known.phone === body.loginName && known.password === body.password)
  return signedIn(world, user ?? refuse('用户名或密码错误'))
}

export const LoginByCode: Action = ({ world, body }) => {
  // The result is not used, so checkCode can stop the sign-in only by throwing. It comes first,
  // before the phone is looked up among the users.
  checkCode(world, body.phone, body.verificationCode)
  return signedIn(world, world.users.find(known => known.phone === body.phone) ?? refuse('该手机号未注册'))
}

/** Code 2: the WeChat account belongs to no user. */
export const LoginByWeChat: Action = ({ world, body }) => {
  const user = world.users.find(known => known.openId === body.openId)
  // ok() is spread first so that this code and message win over its own.
  return user ? signedIn(world, user) : { ...ok(), code: 2, msg: '该微信未绑定账号' }
}

/** A payment terminal signs in; its account is made when it is new. */
export const RegisterTo: Action = ({ world, body }) => {
  const { loginName: phone, password } = body
  if (!phone || !password) refuse('终端账号无效')
  // A phone that already has an account adds no second one, so a terminal may repeat the call.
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
  // Each sign-in adds a token and removes none, so one user can hold several sessions at once.
  const token = world.newId('token-')
  world.sessions.set(token, user)
  return {
    ...ok(userInfo(world, user)),
    dataExtend: [...menuOf(world, user), ...policyEntries(world)],
    token,
    version: '3',
  }
}

export const GetServerTime: Action = ({ world }) => ok(world.now())

// The regional edition's register, for stores that have no account yet.

export const GetUploadInfoVkTemp2: Action = ({ world, query }) => {
  const { key, token } = lendCredential(world, query.get('dt'), 'erp/StoreInfo/')
  return ok(key, { dataExtend: token })
}
export { GetUploadDecrypt as GetUploadDecryptTemp } from './Store'

/**
 * Compares with the profiles of stores and not with storeRegistrations: a licence number found
 * only in a registration gives false.
 */
export const GetStoreByBusinessLicenseCode: Action = ({ world, body }) =>
  ok(world.storeProfiles.some(profile => profile.businessLicenseCode === body.businessLicenseCode))

export const GetLSBusinessLicenseCode: Action = ({ world }) => ok(world.newId('LS'))

/** By the exact licence number, or without one by the exact phone. */
export const GetStoreInfoByBusinessLicenseCode: Action = ({ world, body }) => {
  // The two searches do not mix. A licence number that matches nothing is not followed by a search
  // for the phone.
  const found = world.storeRegistrations.find(({ businessLicenseCode, contactInformation }) =>
    body.businessLicenseCode
      ? businessLicenseCode === body.businessLicenseCode
      : contactInformation === body.storeManPhone,
  )
  return ok(found ?? refuse('未查询到注册信息'))
}

export const AddVkTemp: Action<StoreRegistration> = ({ world, body }) => {
  register(world, body)
  return ok(null, { msg: '注册信息已提交，请等待审核' })
}

export const EditVkTempStoreInfo: Action<StoreRegistration> = ({ world, body }) => {
  // An unknown id is refused before register runs, which is the one difference from AddVkTemp
  // apart from the message.
  if (!world.storeRegistrations.some(({ id }) => id === body.id)) refuse('未查询到注册信息')
  register(world, body)
  return ok()
}
