/** What the clerks of a store may do: a role names the functions of the menu that are open to them. */
import { refuse } from '../refuse'
import { HEAD } from './stores'
import { menuOf, type User } from './users'
import type { Seed, World } from './world'

export interface Role {
  id: string
  storeId: string
  name: string
  /** Ids of menu entries. A heading is open as soon as one entry below it is. */
  rights: string[]
  /** Who last changed it, and when. */
  createName: string
  createTime: string
}

declare module './world' {
  interface World {
    roles: Role[]
  }
}

const DEFAULT_NAME = '店员'
const made = { createName: '系统', createTime: '2026-03-01 08:00:00' }

const clerkRole = (storeId: string): Role => ({
  id: `role-clerk-${storeId}`,
  storeId,
  name: DEFAULT_NAME,
  rights: ['R_ERP_1005001', 'R_ERP_1005003', 'R_ERP_1007001', 'R_ERP_1007002', 'R_ERP_1008001'],
  ...made,
})

export const seed: Seed = {
  roles: ({ stores }) => [
    ...stores.map(({ id }) => clerkRole(id)),
    {
      id: 'role-keeper',
      storeId: HEAD,
      name: '仓管员',
      rights: ['R_ERP_1004001', 'R_ERP_1004003', 'R_ERP_1007001', 'R_ERP_1007002', 'R_ERP_1007003', 'R_ERP_1007004'],
      ...made,
    },
  ],
}

export const isDefaultRole = (role: Role) => role.name === DEFAULT_NAME

/** A store that has just been registered gets the default role when it first asks. */
export function rolesOf(world: World, storeId: string): Role[] {
  if (!world.roles.some(role => role.storeId === storeId)) world.roles.push(clerkRole(storeId))
  return world.roles.filter(role => role.storeId === storeId)
}

export const roleOf = (world: World, storeId: string, id: unknown): Role =>
  rolesOf(world, storeId).find(role => role.id === id) ?? refuse('角色不存在')

export const roleNameOf = (world: World, user: User) =>
  world.roles.find(role => role.id === user.roleId)?.name ?? '店主'

/** Refuses a user whose menu lacks the function. */
export function checkRight(world: World, user: User, entryId: string) {
  if (!menuOf(world, user).some(({ id }) => id === entryId)) refuse('没有该功能的权限')
}

export const changedBy = (world: World, user: User) => ({ createName: user.userName, createTime: world.now() })
