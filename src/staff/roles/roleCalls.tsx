import { forgetPagesOf, reload } from '../../core/navigation/address'
import { create } from '../../core/servers/book'
import { $http, Lost } from '../../core/servers/server'
import type { Stored } from '../../core/servers/stored'
import { confirm, lostMsg, success, toast } from '../../core/tell'
import { listOf } from '../../core/values/merge'
import type { ModuleNode, RoleRecord, RoleRequest } from '../records'
import { grants, type RoleForm, roleForm } from './moduleRights'

/** A role, and the store's modules with what it is granted of them. */
export interface GrantedRole {
  role: RoleRecord
  tree: ModuleNode[]
}

export async function readRole(id: string): Promise<GrantedRole> {
  const notRead = '数据获取失败，请稍后重试'
  const url = `/Api/Role/GetRoleAuthorize?roleId=${encodeURIComponent(id)}`
  const answer = await $http<RoleRecord, ModuleNode[] | null>({ url, loading: 'covered', lostMsg: notRead })
  if (answer.data) return { role: { ...answer.data, id }, tree: answer.dataExtend ?? [] }
  toast(notRead)
  throw new Lost()
}

/** A role in a form: a colleague's change of its rights stands beside what is ticked here. */
export const storedRole = (id: string): Stored<GrantedRole, RoleForm> => ({
  load: () => readRole(id),
  fieldsOf: roleForm,
  lists: { ticks: listOf() },
})

export async function saveRole({ id, name, ticks }: RoleForm, tree: ModuleNode[]) {
  const data: RoleRequest = { id, name, module: grants(tree, ticks) }
  if (id) await $http({ url: '/Api/Role/EditRole', data, loading: 'covered', lostMsg })
  else await create({ name: `角色“${name}”`, url: '/Api/Role/AddRole', data, about: name.trim(), finish: reload })
  success('角色操作成功')
}

/** Asks first, and answers whether the role is gone. */
export async function deleteRole({ id, name }: RoleRecord): Promise<boolean> {
  const question = (
    <>
      确认删除该条记录？<div className="soft">角色：{name}</div>
    </>
  )
  if (!(await confirm(question, { title: '确定删除', ok: '确认', destroys: true }))) return false
  await $http({ url: '/Api/Role/DeleteRole', data: { param: [id] }, loading: 'covered', lostMsg })
  forgetPagesOf(id)
  return true
}
