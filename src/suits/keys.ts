import { json, perSession, perUser, record } from '../core/keyForms'
import type { SuitForm, SuitRecord } from './records'

/** The parts of the suit under work lie in the wholesale cart. `leaving.ts` removes all of it. */
export const suitKeys = {
  ...perUser({
    /** The saved suit that is being edited: while it is there, a save updates it. */
    editSuit: record<SuitRecord>('id'),
    /** Name, tag and picture while the editor is away; an empty text for none. */
    suitMsg: json<SuitForm | ''>(value => typeof (value as SuitForm | null)?.suitName === 'string'),
  }),
  ...perSession({
    /** Place of the suit list in the history; whatever began there leads back to it. */
    suitStart: json<number>(Number.isInteger),
  }),
}
