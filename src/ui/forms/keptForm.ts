/** A form that has side trips. What was typed belongs to its entry in the history: the form opened anew finds nothing. */
import { useLayoutEffect, useRef } from 'react'
import { getUrlParam, keepArguments } from '../../core/navigation/address'
import { only } from '../../core/records'
import { guid } from '../../core/values/guid'
import { isSame, laidOver, type Parts } from '../../core/values/merge'
import { typedForm } from '../keys'
import type { Form } from './FormPage'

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

/** The form was saved. */
export function forgetTyped() {
  draft().remove()
  keepArguments({ typed: undefined })
}

/**
 * Lays what was typed over the form once it has loaded, on the way back and after a reload. A field that was chosen or
 * changed since stays so, unless the `parts` of a stored record say how the two come together.
 */
export function useKept<Fields extends object, Kept extends Pick<Form<Fields>, 'fields' | 'change'>>(
  form: Kept & Pick<Form<Fields>, 'fields' | 'change'>,
  parts?: Parts<Fields>,
): Kept {
  const first = useRef<Fields>()
  const { fields } = form
  useLayoutEffect(() => {
    if (!fields || fields === first.current) return
    if (first.current) {
      if (!getUrlParam('typed')) keepArguments({ typed: guid().slice(0, 8) })
      draft().set({ first: first.current, typed: withoutFiles(fields, first.current) })
    } else {
      first.current = fields
      const left = draft().get() as { first: Fields; typed: Fields } | undefined
      if (left) form.change(parts ? laidOver(fields, left.first, left.typed, parts) : withTyped(fields, left))
    }
  }, [fields])
  return form
}
