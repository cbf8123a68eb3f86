/** A form that has side trips. What was typed belongs to its entry in the history: the form opened anew finds nothing. */
import { useEffect, useRef } from 'react'
import { getUrlParam, keepArguments } from '../../core/navigation/address'
import { guid } from '../../core/values/guid'
import { typedForm } from '../keys'
import { useForm } from './FormPage'
import { withTyped } from './withTyped'

const draft = () => typedForm(getUrlParam('typed') ?? '')

/** The form was saved. */
export function forgetTyped() {
  draft().remove()
  keepArguments({ typed: undefined })
}

/** As `useForm`. On the way back, and after a reload, what was typed is `laid` over what the form then starts with. */
export function useKeptForm<Fields extends object>(start: Fields | (() => Promise<Fields>), laid = withTyped<Fields>) {
  const first = useRef<Fields>()

  function resume(fields: Fields) {
    first.current ??= fields
    const left = draft().get() as { first: Fields; typed: Fields } | undefined
    return left ? laid(first.current, left) : first.current
  }
  const form = useForm(typeof start === 'function' ? async () => resume(await start()) : resume(start))

  useEffect(() => {
    if (!first.current || !form.fields || form.fields === first.current) return
    if (!getUrlParam('typed')) keepArguments({ typed: guid().slice(0, 8) })
    draft().set({ first: first.current, typed: form.fields })
  }, [form.fields])
  return form
}
