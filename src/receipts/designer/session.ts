/** The editing state as one record, and the template that it starts from. */

import { $record } from '../../core/servers/server'
import type { Entry } from '../../core/storage/keyForms'
import { lostMsg } from '../../core/tell'
import { designerKeys, editingKeys } from '../keys'
import type { ReceiptTemplateItem } from '../records'
import type { Design } from './designs'

type Keys = typeof editingKeys
export type EditingState = { [Name in keyof Keys]?: Keys[Name] extends Entry<infer Value> ? Value : never }

const entries: Record<string, Entry<unknown>> = editingKeys

/** All types share the keys, and the device's back key leaves them behind: those of another type are dropped. */
export function getSession({ type }: Design): EditingState {
  if (designerKeys.editedReceiptType.get() !== String(type)) removeSession()
  designerKeys.editedReceiptType.set(String(type))
  return Object.fromEntries(Object.entries(entries).map(([name, entry]) => [name, entry.get()]))
}

/** Writes the keys that are named; undefined removes one. */
export function setSession(state: EditingState) {
  for (const [name, value] of Object.entries(state)) {
    if (value === undefined) entries[name].remove()
    else entries[name].set(value)
  }
}

/**
 * The moves between header and footer that count. Those of a row editor that is open, or was left without a save, do
 * not.
 */
export const savedMoves = ({ moveToFirst, moveToLast, movesBefore }: EditingState): EditingState => ({
  moveToFirst: undefined,
  moveToLast: undefined,
  ...(movesBefore ?? { moveToFirst, moveToLast }),
})

export function removeSession() {
  for (const entry of Object.values(entries)) entry.remove()
}

/** The template as the server holds it, in its order. */
export async function loadTemplate({ type }: Design): Promise<ReceiptTemplateItem[]> {
  const url = `/Api/SmallTicketNew/SystemSmallTicketList?type=${type}`
  const items = await $record<ReceiptTemplateItem[]>({ url, lostMsg })
  return items.sort((a, b) => a.sort - b.sort)
}
