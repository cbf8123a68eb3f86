import { useRef, useState } from 'react'
import { type Followed, follow, type Send, type Stored } from '../../core/servers/stored'
import { type Loading, useLoading } from '../useLoading'

export interface Form<Fields, Record = undefined> extends Loading {
  /** Undefined until the record has come. */
  fields: Fields | undefined
  /** The stored record as it was loaded. */
  record: Record | undefined
  change(edited: Partial<Fields>): void
  /** For work that has waited: the fields with what was changed since they were drawn. */
  newest(): Fields | undefined
  /** Hands over what is to be sent. */
  save(send: Send<Record, Fields>): Promise<unknown>
}

/** Something new is given at once, or begun with what a server proposes. */
export type Start<Fields, Record> = Fields | (() => Promise<Fields>) | Stored<Record, Fields>

export const isStored = <Fields extends object, Record>(
  start: Start<Fields, Record>,
): start is Stored<Record, Fields> => 'fieldsOf' in start

/**
 * The fields of a page, as long as it stands. Of a stored record a save changes only what was changed here, and `load`
 * brings in what others have changed. What is typed into a form shall last longer (`useForm`), but for a password, code or
 * card number.
 */
export function useFields<Fields extends object, Record = undefined>(
  start: Start<Fields, Record>,
): Form<Fields, Record> {
  const isGiven = typeof start !== 'function' && !isStored(start)
  const [fields, showFields] = useState(isGiven ? start : undefined)
  const [record, showRecord] = useState<Record>()
  const newest = useRef(fields)
  const followed = useRef<Followed<Record, Fields>>()
  function show(next: Fields | undefined, from?: Record) {
    newest.current = next
    showFields(next)
    if (from) showRecord(from)
  }
  /** Gives back how what has come is shown. */
  async function load() {
    if (isStored(start)) {
      const loaded = await start.load()
      return () => {
        followed.current ??= follow(start, loaded, show)
        followed.current.takeIn(loaded, newest.current ?? start.fieldsOf(loaded))
      }
    }
    if (typeof start !== 'function') return
    const begun = await start()
    return () => show(begun)
  }
  const loading = useLoading(load, showLoaded => showLoaded?.())
  return {
    ...loading,
    fields,
    record,
    change: edited => show(newest.current && { ...newest.current, ...edited }),
    newest: () => newest.current,
    save: send =>
      followed.current ? followed.current.save(newest.current!, send) : send(newest.current!, undefined as Record),
  }
}
