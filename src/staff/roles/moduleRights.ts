/** The ticks of a role's module tree, and what they grant. The user sees two levels: top modules and their sub-modules. */
import type { Check } from '../../core/input/checks'
import type { ModuleGrant, ModuleNode, RoleRecord } from '../records'

/** Ids of the ticked leaves, however deep they lie. All else follows from them. */
export type Ticks = string[]
export type TickState = 'ticked' | 'half' | 'unticked'

const isHidden = (node: ModuleNode) => node.isShown === false

/** What a module's tick stands for: the shown modules without children beneath it, or itself. */
const leaves = (node: ModuleNode): Ticks =>
  isHidden(node) ? [] : node.children?.length ? node.children.flatMap(leaves) : [node.id]

/** Those with something to decide. */
export const shownModules = (nodes?: ModuleNode[] | null) => (nodes ?? []).filter(node => leaves(node).length > 0)

const stateOf = (marks: boolean[]): TickState =>
  !marks.includes(true) ? 'unticked' : marks.includes(false) ? 'half' : 'ticked'

function grantedLeaves(node: ModuleNode): Ticks {
  const below = shownModules(node.children).flatMap(grantedLeaves)
  return below.length === 0 && node.isAuthorize ? leaves(node) : below
}

/** A granted sub-module counts whole, unless the server names some of its leaves. A heading follows its sub-modules. */
export const grantedTicks = (tree: ModuleNode[]): Ticks =>
  shownModules(tree)
    .flatMap(top => (top.children?.length ? top.children : [top]))
    .flatMap(node => (isHidden(node) ? [] : grantedLeaves(node)))

export const tickState = (node: ModuleNode, ticks: Ticks) => stateOf(leaves(node).map(id => ticks.includes(id)))

/** How the tick for the whole tree follows the others. */
export type CheckAllRule = (tree: ModuleNode[], ticks: Ticks) => TickState

export const byTopModules: CheckAllRule = (tree, ticks) =>
  stateOf(shownModules(tree).map(top => tickState(top, ticks) === 'ticked'))

export const byEveryTick: CheckAllRule = (tree, ticks) => stateOf(tree.flatMap(leaves).map(id => ticks.includes(id)))

/** A half-ticked module becomes unticked. */
export function toggleModule(node: ModuleNode, ticks: Ticks): Ticks {
  const own = leaves(node)
  return tickState(node, ticks) === 'unticked' ? [...ticks, ...own] : ticks.filter(id => !own.includes(id))
}

/** A half-ticked tree becomes ticked. */
export const toggleAll = (tree: ModuleNode[], ticks: Ticks): Ticks =>
  byEveryTick(tree, ticks) === 'ticked' ? [] : tree.flatMap(leaves)

/** What a save sends: the ticked modules without children, and every hidden one with all beneath it. */
export const grants = (tree: ModuleNode[], ticks: Ticks, isBelowHidden = false): ModuleGrant[] =>
  tree.flatMap(node => {
    const children = node.children ?? []
    const isForced = isBelowHidden || isHidden(node)
    const isGranted = isForced || (children.length === 0 && ticks.includes(node.id))
    const grant = { powerItem: node.versionPowerList, resourceCode: node.id, versionItem: node.versionCodeList }
    return [...(isGranted ? [grant] : []), ...grants(children, ticks, isForced)]
  })

export interface RoleForm {
  /** Empty for a new role. */
  id: string
  name: string
  ticks: Ticks
}

export const roleForm = ({ role, tree }: { role: RoleRecord; tree: ModuleNode[] }): RoleForm => ({
  id: role.id,
  name: role.name ?? '',
  ticks: grantedTicks(tree),
})

export const roleFormChecks: Check<RoleForm>[] = [
  [form => form.ticks.length === 0, '请至少选择一个权限菜单'],
  [form => !form.name.trim(), '角色名不能为空'],
]
