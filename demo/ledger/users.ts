/** Who works in the stores, and who is signed in. */
import type { MenuEntry } from '../../src/account/records'
import { menu } from '../menu'
import { BRANCH, CENTRAL, HEAD } from './stores'
import type { Seed, World } from './world'

export interface User {
  id: string
  userName: string
  /** Signs in with it. */
  phone: string
  password: string
  storeId: string
  /** The WeChat account that signs in as this user. */
  openId?: string
  isAdmin: boolean
  /** Decides which functions are open to a clerk. An owner has none, and may use them all. */
  roleId?: string
  /** Who last changed a clerk's account, and when. */
  createName?: string
  createTime?: string
  /** His part in the demo world. Who has one is offered by the demo panel. */
  plays?: string
}

declare module './world' {
  interface World {
    users: User[]
    /** Signed-in users by token. */
    sessions: Map<string, User>
    /** The former token of each renewed one. */
    formerTokens: Map<string, string>
  }
}

export const seed: Seed = {
  users: () => [
    {
      id: 'user-1',
      userName: '王春生',
      phone: '13800000001',
      password: 'demo1234',
      storeId: HEAD,
      isAdmin: true,
      plays: '店主，连锁总店',
    },
    {
      id: 'user-2',
      userName: '李小燕',
      phone: '13800000002',
      password: 'demo1234',
      storeId: HEAD,
      isAdmin: false,
      roleId: `role-clerk-${HEAD}`,
      createName: '王春生',
      createTime: '2026-03-02 09:12:00',
      plays: '店员',
    },
    {
      id: 'user-3',
      userName: '赵国平',
      phone: '13800000003',
      password: 'demo1234',
      storeId: BRANCH,
      isAdmin: true,
      plays: '分店店主：看不到进货价，所在县要求会员和供应商绑定门店',
    },
    {
      id: 'user-central',
      userName: '马建平',
      phone: '13800000008',
      password: 'demo1234',
      storeId: CENTRAL,
      isAdmin: true,
      plays: '包装物集中点：在“我要接货”扫回收点码或回收单',
    },
    {
      id: 'user-9',
      userName: '陈永丰',
      phone: '13800000009',
      password: 'demo1234',
      storeId: '',
      isAdmin: true,
      plays: '还没有门店：许可证号 33012220088 可带出资料',
    },
  ],
  sessions: () => new Map(),
  formerTokens: () => new Map(),
}

export const staffOf = (world: World, storeId: string) => world.users.filter(user => user.storeId === storeId)

/** The menu entries that a user's role opens, flat as the server sends them. */
export function menuOf(world: World, user: User): MenuEntry[] {
  const isBranch = world.stores.some(store => store.id === user.storeId && store.headStoreId)
  const rights = world.roles.find(role => role.id === user.roleId)?.rights
  return menu.filter(
    ({ id }) =>
      !(isBranch && ['R_ERP_1008006', 'R_ERP_1008007'].includes(id)) &&
      (isBranch || id !== 'R_ERP_1023007') &&
      (!rights || rights.some(right => right.startsWith(id))),
  )
}
