/*
 * Draws the contacts of one chat role and opens a chat with the one that is tapped. What the role
 * asks for, shows and opens comes from `side`. The load and the poll both replace the same
 * `contacts` with a full list, so the answer that lands last is the one shown.
 */
import { useState } from 'react'
import { open } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { HeldList } from '../../ui/lists/HeldList'
import { Pulled } from '../../ui/lists/PagedList'
import { Portrait } from '../../ui/Portrait'
import { useLoading } from '../../ui/useLoading'
import { MESSAGES_LOST } from '../failures'
import { PartnerLines } from '../PartnerLines'
import type { ChatContact } from '../records'
import type { ChatSide } from './sides'
import { usePoll } from './usePoll'
import './Contacts.css'

/** Whom the store chats with in one of its roles, kept fresh while it is shown. */
export function Contacts<Contact extends ChatContact, Message>({ side }: { side: ChatSide<Contact, Message> }) {
  // Undefined until a first answer, which is when `HeldList` gets `loading`; an empty array is an
  // answer that names nobody.
  const [contacts, setContacts] = useState<Contact[]>()
  const loading = useLoading(async () => setContacts(await $list({ ...side.contacts(), lostMsg: MESSAGES_LOST })))
  // No `catchUp` is needed: each answer is the whole list, so the next one makes up for any that
  // was lost.
  usePoll<Contact>(side.contacts(), setContacts)

  function chatWith(contact: Contact) {
    // Stored before `open`, so that the partner is in place when the chat page looks for it.
    side.partner.set(contact)
    open(side.page)
  }

  return (
    <Pulled onRefresh={async () => loading.load()}>
      <HeldList rows={contacts ?? []} loading={contacts ? undefined : loading}>
        {contact => {
          const { name, avatar, kind } = side.who(contact)
          return (
            <button type="button" className="card" onClick={() => chatWith(contact)}>
              <span className="with-avatar">
                <Portrait address={avatar} />
                <PartnerLines name={name} time={contact.lastChatDate} note={kind} unread={contact.unReadMessage} />
              </span>
            </button>
          )
        }}
      </HeldList>
    </Pulled>
  )
}
