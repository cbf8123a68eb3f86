import { useState } from 'react'
import { guid } from '../../core/values/guid'
import { EntryForm, postAtOnce } from '../accounts/EntryForm'
import { ADD_ENTRY, type EntryFields, entryWish, isCollected } from '../accounts/entry'
import { member } from '../accounts/holders'
import type { CreditBillAddRequest } from '../accounts/records'
import { useCollection } from '../collection/useCollection'

/** An entry for a member who is picked. It takes no payment code, but may repeat a prepayment that one has paid. */
export default function PickedMemberEntry() {
  const [formId] = useState(guid)
  const collection = useCollection(ADD_ENTRY)

  async function save(entry: CreditBillAddRequest, fields: EntryFields, onBooked: () => void) {
    const wish = entryWish(entry, fields, formId)
    if (isCollected(fields.type) && (await collection.settleEarlier({ wish, onBooked }))) return
    await postAtOnce(entry, fields, onBooked)
  }

  return <EntryForm holder={member} save={save} onEdit={collection.withdraw} />
}
