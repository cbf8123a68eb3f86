/**
 * Saves a record that a form has edited. A colleague may have saved it since the form was opened, so each save loads the
 * newest record and merges the two: only what was changed here is written over it. See `merge.ts` for the three versions.
 */
import { loading } from '../tell'
import { merge, type Parts } from '../values/merge'
import { refusalOf } from './server'

export interface Stored<Record, Fields> extends Parts<Fields> {
  /** The record as the server has it now. Where it is gone this tells so, and fails. */
  load(): Promise<Record>
  /** What the form holds of it. */
  fieldsOf(record: Record): Fields
}

/** Sends the whole record: the newest, with what was changed here. */
export type Send<Record, Fields> = (fields: Fields, newest: Record) => Promise<unknown>

/**
 * Follows a record while a form edits it. `show` puts into the form what a colleague has changed; without it the form
 * goes on with the record that it began with.
 */
export function follow<Record, Fields extends object>(
  stored: Stored<Record, Fields>,
  first: Record,
  show?: (fields: Fields, record: Record) => void,
) {
  let base = stored.fieldsOf(first)
  /** What the last save has sent, and what the server had then. */
  let sent: { merged: Fields; theirs: Fields } | undefined

  function takeIn(record: Record, mine: Fields) {
    const newest = stored.fieldsOf(record)
    // That save may be stored though its answer was lost. It is no colleague's change, and is taken out again.
    const theirs = sent ? merge({ base: sent.merged, mine: sent.theirs, theirs: newest }, stored) : newest
    const merged = merge({ base, mine, theirs }, stored)
    if (show) {
      base = theirs
      show(merged, record)
    }
    return { merged, theirs }
  }

  async function save(mine: Fields, send: Send<Record, Fields>) {
    const record = await loading(stored.load(), { covered: true })
    const earlier = sent
    sent = takeIn(record, mine)
    try {
      return await send(sent.merged, record)
    } catch (failure) {
      if (refusalOf(failure)) sent = earlier
      throw failure
    }
  }
  return { takeIn, save }
}

export type Followed<Record, Fields extends object> = ReturnType<typeof follow<Record, Fields>>
