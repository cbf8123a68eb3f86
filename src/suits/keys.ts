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
  /** The `digest` of it as it was opened. */
  suitBegan: json<number>(Number.isInteger),
  /** Name, tag and picture. */
  suitMsg: record<SuitForm>('suitName'),
})
