/** The ticks of a role's module tree, and what they grant. The user sees two levels: top modules and their sub-modules. */
import type { Check } from '../../core/checks'
import type { ModuleGrant, ModuleNode } from '../records'

/** Ids of the ticked sub-modules, and of the ticked top modules that have none. All else follows from them. */
export type Ticks = string[]
export type TickState = 'ticked' | 'half' | 'unticked'

const isHidden = (node: ModuleNode) => node.isShown === false

export const subModules = (top: ModuleNode) => (top.children ?? []).filter(sub => !isHidden(sub))

/** The modules beneath a top module's tick: its sub-modules, or itself. */
const tickable = (top: ModuleNode) => (isHidden(top) ? [] : top.children?.length ? subModules(top) : [top])

/** Those with something to decide. */
export const topModules = (tree: ModuleNode[]) => tree.filter(top => tickable(top).length > 0)

const idsOf = (nodes: ModuleNode[]) => nodes.map(node => node.id)

const stateOf = (marks: boolean[]): TickState =>
  !marks.includes(true) ? 'unticked' : marks.includes(false) ? 'half' : 'ticked'

export const grantedTicks = (tree: ModuleNode[]): Ticks =>
  idsOf(tree.flatMap(tickable).filter(node => node.isAuthorize))

export const topState = (top: ModuleNode, ticks: Ticks) => stateOf(tickable(top).map(({ id }) => ticks.includes(id)))

/** How the tick for the whole tree follows the others. */
export type CheckAllRule = (tree: ModuleNode[], ticks: Ticks) => TickState

export const byTopModules: CheckAllRule = (tree, ticks) =>
  stateOf(topModules(tree).map(top => topState(top, ticks) === 'ticked'))

export const byEveryTick: CheckAllRule = (tree, ticks) =>
  stateOf(tree.flatMap(tickable).map(({ id }) => ticks.includes(id)))

export const toggleSub = ({ id }: ModuleNode, ticks: Ticks): Ticks =>
  ticks.includes(id) ? ticks.filter(other => other !== id) : [...ticks, id]

/** A half-ticked top module becomes unticked. */
export function toggleTop(top: ModuleNode, ticks: Ticks): Ticks {
  const own = idsOf(tickable(top))
  return topState(top, ticks) === 'unticked' ? [...ticks, ...own] : ticks.filter(id => !own.includes(id))
}

/** A half-ticked tree becomes ticked. */
export const toggleAll = (tree: ModuleNode[], ticks: Ticks): Ticks =>
  byEveryTick(tree, ticks) === 'ticked' ? [] : idsOf(tree.flatMap(tickable))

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

export const roleFormChecks: Check<RoleForm>[] = [
  [form => form.ticks.length === 0, '请至少选择一个权限菜单'],
  [form => !form.name, '角色名不能为空'],
]
