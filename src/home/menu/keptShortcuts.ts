/** The host keeps the user's tiles; without one they are in the store. */
import { menuList } from '../../account/keys'
import type { ShortcutEntry } from '../../account/records'
import { host } from '../../core/host/host'
import { kept } from '../../core/keys'
import { list } from '../../core/storage/keyForms'
import { holds } from './shortcuts'

const stored = () => menuList(kept.userId.get() ?? '')

/** Those that the user has chosen; undefined where they can't be read. */
export function keptShortcuts(): ShortcutEntry[] | undefined {
  const bridge = host()
  if (!bridge?.GetAllMenu)
    return stored()
      .get()
      ?.filter(({ isShow }) => isShow)
  const answer = bridge.GetAllMenu()
  return !answer || answer === 'null' ? [] : list<ShortcutEntry>('dataId').read(answer)
}

/** What the editor begins with; it offers nothing to a user whose sign-in has left no list. */
export const editedShortcuts = () => stored().get() && keptShortcuts()

/** The host is told only what has changed. */
export function keepShortcuts(chosen: ShortcutEntry[]) {
  const bridge = host()
  if (!bridge?.GetAllMenu) return stored().set(chosen)
  const before = keptShortcuts() ?? []
  for (const { dataId, name, targetUrl, parentId, appicon, sort } of chosen) {
    if (!holds(before, dataId))
      bridge.SaveMenu?.(dataId, name, 1, targetUrl, parentId, appicon ?? '', Math.trunc(Number(sort)) || 0)
  }
  for (const { dataId } of before) if (!holds(chosen, dataId)) bridge.DeleteMenu?.(dataId)
}
