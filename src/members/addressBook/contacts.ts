/** The entries of the phone's address book. */

import { matches } from '../../core/input/matches'
import { isPhone } from '../../core/input/patterns'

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

/** Phones group the digits of a mobile number by hyphens too, and nobody would be found by it. Of a fixed line they are a part. */
function bareNumber(written: string) {
  const number = written.replace(/\+86|\s/g, '')
  const digits = number.replace(/-/g, '')
  return isPhone(digits) ? digits : number
}

/** With bare phone numbers, in the order given; whoever stands in the book twice stands here once, and nobody without either. */
export function contactsOf(entries: HostContact[]): AddressBookContact[] {
  const contacts = entries.map(entry => {
    const name = entry.name?.trim() ?? ''
    const phoneNumber = bareNumber(entry.phoneNumber ?? '')
    return { id: `${phoneNumber} ${name}`, name, phoneNumber }
  })
  const known = contacts.filter(({ name, phoneNumber }) => name || phoneNumber)
  return [...new Map(known.map(contact => [contact.id, contact])).values()]
}

export const findContacts = (contacts: AddressBookContact[], text: string) =>
  contacts.filter(({ name, phoneNumber }) => matches(text, name, phoneNumber))
