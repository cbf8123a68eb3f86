/** Which functions the user may choose as tiles of the home page, and what a choice changes. */
import type { MenuEntry, ShortcutEntry } from '../../account/records'
import { menuNotShow } from '../../core/settings'
import type { MenuGroup } from './menu'

/** Every function below its heading, but for settings and the like; "其他" stands last even when it is empty. */
export function offeredGroups(tree: MenuEntry[]): MenuGroup[] {
  const offered = tree.filter(top => !menuNotShow.includes(top.id))
  const opens = (entry: MenuEntry) => entry.approute
  return [
    ...offered
      .map(({ id, name, children }) => ({ id, name, entries: (children ?? []).filter(opens) }))
      .filter(group => group.entries.length > 0),
    { id: 'other', name: '其他', entries: offered.filter(top => !top.children?.length && opens(top)) },
  ]
}

export const holds = (shortcuts: ShortcutEntry[], id: string) => shortcuts.some(({ dataId }) => dataId === id)

/** An entry brings its own `sort`: its place among its siblings. */
export const withEntry = (chosen: ShortcutEntry[], entry: MenuEntry): ShortcutEntry[] =>
  holds(chosen, entry.id)
    ? chosen
    : [...chosen, { ...entry, dataId: entry.id, isShow: true, parentId: entry.bpid ?? '', targetUrl: entry.approute }]
