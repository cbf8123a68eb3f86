import { type Action, ok } from '../erp'
import { refuse } from '../refuse'
import type { User, World } from '../world'

export const Login: Action = ({ world, body }) => {
  const user = world.users.find(known => known.phone === body.loginName && known.password === body.password)
  return signedIn(world, user ?? refuse('用户名或密码错误'))
}

/** A new session with all that the client keeps of it. */
export function signedIn(world: World, user: User) {
  const token = world.newId('token-')
  world.sessions.set(token, user)
  const store = world.stores.find(known => known.id === user.storeId)!
  return {
    ...ok({
      userId: user.id,
      userName: user.userName,
      storeId: store.id,
      storeName: store.storeName,
      storePhone: store.contactInformation,
      storeManPhone: world.users.find(other => other.storeId === store.id && other.isAdmin)?.phone,
      roleId: user.isAdmin ? 'role-owner' : 'role-clerk',
      departmentName: store.storeName,
      regionId: store.regionId,
      regionIdStr: store.regionId.split('/').pop(),
      isAdmin: user.isAdmin,
      isRegStore: true,
      isModifyRegion: true,
      isAccountServices: false,
      moneyScore: store.moneyScore,
    }),
    dataExtend: world.menuOf(user),
    token,
    version: '3',
  }
}

export const GetServerTime: Action = ({ world }) => ok(world.now())
