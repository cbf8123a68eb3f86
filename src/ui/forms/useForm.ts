/** What is typed into a form belongs to its entry in the history: the form opened anew finds nothing. */
import { useLayoutEffect, useRef } from 'react'
import { getUrlParam, isLeaving, keepArguments, reload } from '../../core/navigation/address'
import { visitSignal } from '../../core/navigation/visit'
import { only } from '../../core/records'
import type { Send } from '../../core/servers/stored'
import { guid } from '../../core/values/guid'
import { isSame, merge } from '../../core/values/merge'
import { typedForm } from '../keys'
import { type Form, isStored, type Start, useFields } from './useFields'

const draft = () => typedForm(getUrlParam('typed') ?? '')

/** A file that was chosen is gone with the page. */
const holdsFile = (value: unknown) => Array.isArray(value) && value.some(entry => entry?.file instanceof File)

const withoutFiles = <Fields extends object>(fields: Fields, first: Fields): Fields => {
  const names = (Object.keys(fields) as (keyof Fields)[]).filter(name => holdsFile(fields[name]))
  return { ...fields, ...only(first, ...names) }
}

/** What was typed, laid over a new start. A field that starts otherwise now was chosen or changed since. */
function withTyped<Fields extends object>(start: Fields, { first, typed }: { first: Fields; typed: Fields }): Fields {
  const names = (Object.keys(typed) as (keyof Fields)[]).filter(name => isSame(start[name], first[name]))
  return { ...start, ...only(typed, ...names) }
}

/** Before a side trip that is handed the whole form, and gives it back with its choice. */
export function forgetTyped() {
  draft().remove()
  keepArguments({ typed: undefined })
}

/** Opens the form for the next record. */
export function beginNext() {
  forgetTyped()
  reload()
}

/**
 * The fields of an editing page. What was typed is laid over them once they have loaded, on the way back and after a
 * reload. A field that was chosen or changed since stays so, unless the stored record says how the two come together.
 */
export function useForm<Fields extends object, Record = undefined>(start: Start<Fields, Record>): Form<Fields, Record> {
  const form = useFields(start)
  const first = useRef<Fields>()
  const { fields } = form
  useLayoutEffect(() => {
    if (!fields || fields === first.current) return
    if (first.current) {
      if (!getUrlParam('typed')) keepArguments({ typed: guid().slice(0, 8) })
      draft().set({ first: first.current, typed: withoutFiles(fields, first.current) })
      return
    }
    first.current = fields
    const left = draft().get() as { first: Fields; typed: Fields } | undefined
    if (!left) return
    const isMerged = isStored(start) && (start.lists || start.together)
    form.change(
      isMerged ? merge({ base: left.first, mine: left.typed, theirs: fields }, start) : withTyped(fields, left),
    )
  }, [fields])

  /** Once it has led away from the page, what was typed is of no more use. */
  async function save(send: Send<Record, Fields>) {
    const [typed, page] = [draft(), visitSignal()]
    try {
      return await form.save(send)
    } finally {
      if (page.aborted || isLeaving()) typed.remove()
    }
  }
  return { ...form, save }
}
