import { drafts, json, perSession, record } from '../core/storage/keyForms'
import type { SuitForm, SuitRecord } from './records'

export const suitKeys = perSession({
  /** Place of the suit list in the history; whatever began there leads back to it. */
  suitStart: json<number>(Number.isInteger),
})

/** The parts of the suit under work lie in the wholesale cart. These belong to a run of its flow, and so go with the parts. */
export const suitDrafts = drafts({
  /** The saved suit that is being edited: while it is there, a save updates it. */
  editSuit: record<SuitRecord>('id'),
  /** The `digest`s of it that are no colleague's: see `core/servers/replaceStored.ts`. */
  ownSuits: json<number[]>(Array.isArray),
  /** Name, tag and picture. */
  suitMsg: record<SuitForm>('suitName'),
})
