import { perSession, record } from '../core/keyForms'
import type { MemberRecord, RegisteredStoreEntry, StoreBinding } from './records'

export const memberKeys = perSession({
  /** The row of a list whose detail is opened; it stays for the way back. */
  currentMember: record<MemberRecord>('id'),
  /** The registered store chosen for a new member, and the search that found it; the member form removes both. */
  addMember: record<RegisteredStoreEntry>('id'),
  addMemberMes: record<{ fname: string; ftypr: number }>('fname', 'ftypr'),
  /** Written by the lists of members and of suppliers for the page that binds. */
  bindStore: record<StoreBinding>('id', 'type'),
})
