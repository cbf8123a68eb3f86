import { host } from '../../core/host/host'
import { wait } from '../../core/navigation/visit'
import { contactsOf, type HostContact } from './contacts'

const POLL = 100
/** A host that has had no slice for so long has given up, or was refused the book. */
const PATIENCE = 15_000

/** Reads the address book slice by slice; undefined where there is none, or an empty one. */
export async function readAddressBook() {
  const count = Number(JSON.parse(host()?.getAddressBook?.() || '0'))
  if (!count) return undefined
  const entries: HostContact[] = []
  for (let silence = 0; entries.length < count && silence < PATIENCE; ) {
    await wait(POLL)
    const slice: HostContact[] = JSON.parse(host()?.sliceAddressBook?.() || '[]')
    entries.push(...slice)
    silence = slice.length > 0 ? 0 : silence + POLL
  }
  return { contacts: contactsOf(entries), isWhole: entries.length >= count }
}
