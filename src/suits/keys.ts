import { drafts, json, record } from '../core/storage/keyForms'
import type { SuitForm, SuitRecord } from './records'

/** The parts of the suit under work lie in the wholesale cart. These belong to a run of its flow, and so go with the parts. */
export const suitDrafts = drafts({
  /** The saved suit that is being edited: while it is there, a save updates it. */
  editSuit: record<SuitRecord>('id'),
  /** The `digest`s of it that are no colleague's: see `core/servers/replaceStored.ts`. */
  ownSuits: json<number[]>(Array.isArray),
  /** Name, tag and picture. */
  suitMsg: record<SuitForm>('suitName'),
})
