/*
 * Manages the roles of a store's staff and shows the tree of modules that a role can be granted.
 * Adding and editing share checkedRole, which tests the right and the name and builds the fields
 * to store. A role holds its grants as a flat list of codes, and modules lays them over the menu
 * tree. Changes are written only after all tests have passed.
 */
import { arrayToTree } from '../../src/account/menuTree'
import type { MenuEntry } from '../../src/account/records'
import type { ModuleNode, RoleRecord, RoleRequest } from '../../src/staff/records'
import { type Action, type ErpCall, ok, only, page } from '../erp'
import { changedBy, checkRight, isDefaultRole, type Role, roleOf, rolesOf } from '../ledger/roles'
import { menuOf } from '../ledger/users'
import { refuse } from '../refuse'

/** News, notices and the region's policies are for everybody. */
const forEverybody = ['R_ERP_1009', 'R_ERP_1021', 'R_ERP_1034']

/** A third level, which the menu does not show. */
const deeds: Record<string, string[]> = { R_ERP_1005003: ['查看', '撤单', '退货'] }

/**
 * Numbers the deeds below their menu entry: the second one of R_ERP_1005003 becomes
 * R_ERP_1005003002. An entry without deeds gives an empty list, which ends the recursion in
 * modules.
 */
const deedsOf = (id: string) =>
  (deeds[id] ?? []).map((name, place) => ({ id: `${id}00${place + 1}`, name }) as MenuEntry)

const roleRecord = (role: Role): RoleRecord => ({
  ...only(role, 'id', 'name', 'createName'),
  createTimeStr: role.createTime,
})

/** All that the store's owner may open, and of it what a role is granted. */
function modules({ world, user }: ErpCall, role?: Role): ModuleNode[] {
  // A grant marks its ancestors too, since their ids are the beginning of its code:
  // R_ERP_1005003002 also authorizes R_ERP_1005003. Without a role isAuthorize stays undefined.
  const node = ({ id, name, children }: MenuEntry): ModuleNode => ({
    id,
    name,
    children: (children ?? deedsOf(id)).map(node),
    isShown: !forEverybody.includes(id),
    isAuthorize: role?.rights.some(right => right.startsWith(id)),
    versionPowerList: [`${id}-use`],
    versionCodeList: ['3'],
  })
  // The user's own roleId is taken out, so the tree does not depend on the role of whoever asks.
  return arrayToTree(menuOf(world, { ...user, roleId: undefined })).map(node)
}

function checkedRole({ world, user, body }: ErpCall<RoleRequest>) {
  checkRight(world, user, 'R_ERP_1008004')
  // The role's own id is left out of the comparison, so an edit may keep the name.
  if (rolesOf(world, user.storeId).some(({ id, name }) => name === body.name && id !== body.id)) refuse('角色名已存在')
  return { name: body.name, rights: body.module.map(grant => grant.resourceCode), ...changedBy(world, user) }
}

export const SearchRole: Action = ({ world, user, body }) => {
  const found = rolesOf(world, user.storeId).filter(({ name }) => name.includes(body.name))
  return page(found.map(roleRecord), body)
}

export const GetStoreModule: Action = call => ok(modules(call))

export const GetRoleAuthorize: Action = call => {
  const role = roleOf(call.world, call.user.storeId, call.query.get('roleId'))
  return ok(roleRecord(role), { dataExtend: modules(call, role) })
}

export const AddRole: Action<RoleRequest> = call => {
  const role = { ...checkedRole(call), id: call.world.newId('role-'), storeId: call.user.storeId }
  call.world.roles.push(role)
  return ok()
}

export const EditRole: Action<RoleRequest> = call => {
  const role = roleOf(call.world, call.user.storeId, call.body.id)
  if (isDefaultRole(role) && call.body.name !== role.name) refuse('默认角色不能改名')
  // checkedRole runs before the assignment, so a refusal leaves the role untouched. The rights are
  // replaced as a whole, not merged.
  Object.assign(role, checkedRole(call))
  return ok()
}

export const DeleteRole: Action<{ param: string[] }> = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1008004')
  // The request succeeds or fails as one: a single default role, or one that a user still holds,
  // keeps all the named roles in place.
  const roles = body.param.map(id => roleOf(world, user.storeId, id))
  if (roles.some(isDefaultRole)) refuse('默认角色不能删除')
  if (world.users.some(({ roleId }) => roles.some(({ id }) => id === roleId))) refuse('该角色下还有店员，不能删除')
  world.roles = world.roles.filter(role => !roles.includes(role))
  return ok()
}
