import { matches } from '../../core/input/matches'
import type { MessageContact, MessageReceiver } from '../records'

export interface Unit {
  id: string
  name: string
  contacts: MessageContact[]
}

/** The contacts whose name or unit holds a text, unit by unit in the server's order. */
export function unitsOf(contacts: MessageContact[], text: string): Unit[] {
  const units = new Map<string, Unit>()
  for (const contact of contacts) {
    if (!matches(text.trim(), contact.userName, contact.userUnit)) continue
    const id = contact.userUnitId ?? contact.userUnit ?? ''
    if (!units.has(id)) units.set(id, { id, name: contact.userUnit ?? '其他', contacts: [] })
    units.get(id)!.contacts.push(contact)
  }
  return [...units.values()]
}

/** As the server wants to be told of a receiver. */
export const addressed = (receiver: MessageReceiver) => ({
  ...receiver,
  receiveId: receiver.userId,
  receiveName: receiver.userName,
  receiveUnitId: receiver.userUnitId,
  receiveUnit: receiver.userUnit,
  receivePlatformType: 1,
})
