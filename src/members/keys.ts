import { anyRecord, drafts, perSession, record, text } from '../core/storage/keyForms'
import type { DocumentFilterRecord, MemberRecord, RegisteredStoreEntry, StoreBinding } from './records'

export const memberKeys = perSession({
  /** The row of a list whose detail is opened; it stays for the way back. */
  currentMember: record<MemberRecord>('id'),
  /** The last search for a registered store; the member form removes it. */
  addMemberMes: record<{ fname: string; ftypr: number }>('fname', 'ftypr'),
  /** Written by the lists of members and of suppliers for the page that binds. */
  bindStore: record<StoreBinding>('id', 'type'),
  /** The member or supplier picked for the filter of a list. Every such list shows it, until one of them is reset. */
  xuanzehuiyuan: anyRecord<DocumentFilterRecord>(),
  /** The branch that a list of sales looks at, or whose members were picked from. The list's back button removes it. */
  branchStoreId: text,
})

/** The registered store chosen for the member of that id, or for a new one (''); the member form removes it. */
export const memberDrafts = drafts({ addMember: record<RegisteredStoreEntry>('id') })
