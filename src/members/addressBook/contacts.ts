/** The entries of the phone's address book. */

import { matches } from '../../core/input/matches'

export interface HostContact {
  name?: string | null
  phoneNumber?: string | null
}

export interface AddressBookContact {
  /** Made of name and phone, so that a choice outlasts another reading of the book. */
  id: string
  name: string
  phoneNumber: string
}

/** With bare phone numbers, in the order given; whoever stands in the book twice stands here once. */
export function contactsOf(entries: HostContact[]): AddressBookContact[] {
  const contacts = entries.map(entry => {
    const name = entry.name ?? ''
    const phoneNumber = (entry.phoneNumber ?? '').replace(/\+86|\s/g, '')
    return { id: `${phoneNumber} ${name}`, name, phoneNumber }
  })
  return [...new Map(contacts.map(contact => [contact.id, contact])).values()]
}

export const findContacts = (contacts: AddressBookContact[], text: string) =>
  contacts.filter(({ name, phoneNumber }) => matches(text, name, phoneNumber))
