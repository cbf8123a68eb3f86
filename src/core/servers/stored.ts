/** A stored record in a form. A save changes only what was changed here: a colleague may have saved since. */
import { loading } from '../tell'
import { laidOver, type Parts } from '../values/merge'
import { isLost } from './server'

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
  let shown = stored.fieldsOf(first)
  let sent: { over: Fields; fields: Fields } | undefined

  function takeIn(record: Record, typed: Fields) {
    const newest = stored.fieldsOf(record)
    // What an earlier save without an answer may have stored is no colleague's: the form still has it, or has it no more.
    const others = sent ? laidOver(newest, sent.fields, sent.over, stored) : newest
    const fields = laidOver(others, shown, typed, stored)
    if (show) {
      shown = others
      show(fields, record)
    }
    return { over: others, fields }
  }

  async function save(typed: Fields, send: Send<Record, Fields>) {
    const record = await loading(stored.load(), { covered: true })
    const earlier = sent
    sent = takeIn(record, typed)
    try {
      return await send(sent.fields, record)
    } catch (failure) {
      if (!isLost(failure)) sent = earlier
      throw failure
    }
  }
  return { takeIn, save }
}

export type Followed<Record, Fields extends object> = ReturnType<typeof follow<Record, Fields>>
