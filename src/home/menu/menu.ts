/** What the user's menu offers on the home page. */
import type { MenuEntry, ShortcutEntry } from '../../account/records'

/** Id of the top entry that an entry stands under: "R_ERP_10" and two digits. */
export const topIdOf = (id: string) => id.slice(0, 'R_ERP_10xx'.length)

export interface MenuGroup {
  id: string
  name: string
  entries: MenuEntry[]
}

/** Reached by the scan entry instead. */
const TRACE = 'R_ERP_1012'

/** Every function of the menu below its heading; those that stand at the top of the menu come last, as one group. */
export function menuGroups(tree: MenuEntry[]): MenuGroup[] {
  const opens = (entry: MenuEntry) => entry.approute && entry.id !== TRACE
  const groups = tree.map(top => ({ id: top.id, name: top.name, entries: (top.children ?? []).filter(opens) }))
  const alone = tree.filter(top => !top.children?.length && opens(top))
  return [...groups, { id: 'other', name: '其他', entries: alone }].filter(group => group.entries.length > 0)
}

/** The tiles that the user keeps, in his order. The host may still keep some that his menu no longer holds. */
export function shownShortcuts(shortcuts: ShortcutEntry[], tree: MenuEntry[]): ShortcutEntry[] {
  const allowed = new Set(tree.flatMap(top => [top.id, ...(top.children ?? []).map(child => child.id)]))
  return shortcuts
    .filter(({ dataId, isShow, targetUrl }) => isShow && targetUrl && allowed.has(dataId))
    .sort((a, b) => Number(a.sort) - Number(b.sort))
}

/** The programme whose unit a function needs. Servers number these groups as they like: the heading tells. */
export function neededUnit(heading: string | undefined, approute: string): 'waste' | 'film' | undefined {
  if (heading === '固废回收' || heading === '包装回收') return 'waste'
  if (heading === '补贴' && /^[./]*plasticFilmSubsidy(Store)?(\.html)?$/.test(approute)) return 'film'
}
