/** Who works in the stores, and who is signed in. */
import type { MenuEntry } from '../../src/account/records'
import { menu } from '../menu'
import { BRANCH, HEAD } from './stores'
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
  /** Ids of the functions that the role opens; all of them when absent. */
  rights?: string[]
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
    { id: 'user-1', userName: '王春生', phone: '13800000001', password: 'demo1234', storeId: HEAD, isAdmin: true },
    {
      id: 'user-2',
      userName: '李小燕',
      phone: '13800000002',
      password: 'demo1234',
      storeId: HEAD,
      isAdmin: false,
      rights: ['R_ERP_1005001', 'R_ERP_1005003', 'R_ERP_1007001', 'R_ERP_1007002', 'R_ERP_1008001'],
    },
    { id: 'user-3', userName: '赵国平', phone: '13800000003', password: 'demo1234', storeId: BRANCH, isAdmin: true },
  ],
  sessions: () => new Map(),
  formerTokens: () => new Map(),
}

export const staffOf = (world: World, storeId: string) => world.users.filter(user => user.storeId === storeId)

/** The menu entries that a user's role opens, flat as the server sends them. */
export function menuOf(world: World, user: User): MenuEntry[] {
  const isBranch = world.stores.some(store => store.id === user.storeId && store.headStoreId)
  return menu.filter(
    ({ id }) =>
      !(isBranch && ['R_ERP_1008006', 'R_ERP_1008007'].includes(id)) &&
      (!user.rights || user.rights.some(right => right.startsWith(id))),
  )
}
