/** The menu list of a sign-in answer, made ready: its tree, the home shortcuts and the policy switches. */
import type { MenuEntry, PolicySwitch, ShortcutEntry } from './records'

/** Hangs each entry under the one it names as its parent; entries without one stand at the top. Both in the order of `sort`. */
export function arrayToTree(entries: MenuEntry[]): MenuEntry[] {
  // A group opens no page, and the server says so with null.
  const sorted = entries.map(entry => ({ ...entry, approute: entry.approute ?? '' })).sort((a, b) => a.sort - b.sort)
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
