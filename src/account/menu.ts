/** The user's menu: its tree, the home shortcuts made of it, and what it permits. */
import { kept } from '../core/keys'
import type { MenuEntry, PolicySwitch, ShortcutEntry } from './records'

/** Hangs each entry under the one it names as its parent; entries without one stand at the top. Both in the order of `sort`. */
export function arrayToTree(entries: MenuEntry[]): MenuEntry[] {
  const sorted = entries.map(entry => ({ ...entry })).sort((a, b) => a.sort - b.sort)
  const byId = new Map(sorted.map(entry => [entry.id, entry]))
  const top: MenuEntry[] = []
  for (const entry of sorted) {
    const parent = byId.get(entry.bpid)
    if (!parent || parent === entry) top.push(entry)
    else parent.children = [...(parent.children ?? []), entry]
  }
  return top
}

/** Parts the regional policy switches from the entries that open something. */
export function checkMenus(entries: MenuEntry[]): { switches: PolicySwitch[]; menus: MenuEntry[] } {
  const isSwitch = (entry: MenuEntry) => entry.id.startsWith('R_ERP_1034')
  return { switches: entries.filter(isSwitch), menus: entries.filter(entry => !isSwitch(entry)) }
}

/** One home shortcut for every entry that opens a page; which ones are shown is taken over from the former list. */
export function getParentMenus(tree: MenuEntry[], former?: ShortcutEntry[]): ShortcutEntry[] {
  const shown = new Map(former?.map(shortcut => [shortcut.dataId, shortcut.isShow]))
  const shortcut = (entry: MenuEntry, sort: string): ShortcutEntry => ({
    dataId: entry.id,
    name: entry.name,
    targetUrl: entry.approute,
    parentId: entry.bpid,
    appicon: entry.appicon,
    sort,
    isShow: former ? shown.get(entry.id) : false,
  })
  return tree.flatMap(top =>
    top.children?.length
      ? top.children.map(child => shortcut(child, `${top.sort}${child.sort}`))
      : shortcut(top, `${top.sort}`),
  )
}

/** Ids of the entries under a top entry of the signed-in user's menu. */
export const childIds = (topId: string): string[] =>
  (kept.menuAllList.get() ?? []).find(entry => entry.id === topId)?.children?.map(child => child.id) ?? []

/** An entry below the headings of the signed-in user's menu, if he has it. */
export const menuEntry = (id: string): MenuEntry | undefined =>
  (kept.menuAllList.get() ?? []).flatMap(top => top.children ?? []).find(entry => entry.id === id)

/** Whether the menu's top entry "资料" holds a child with this route; it tells what the store takes part in. */
export const hasRoute = (route: string): boolean =>
  (kept.menuAllList.get() ?? []).some(
    entry => entry.name === '资料' && entry.children?.some(child => child.route === route),
  )

/** Whether a regional policy switch is on. */
export const hasSwitch = (id: string): boolean => (kept.findFuncControl.get() ?? []).some(entry => entry.id === id)
