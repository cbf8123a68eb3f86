import { Button, Popup } from 'antd-mobile'
import { type ReactNode, useRef, useState } from 'react'
import type { Check } from '../../core/input/checks'
import { isConfirming } from '../../core/input/keyboard'
import { reportFault } from '../../core/servers/server'
import { passes } from '../../core/tell'
import './formDialog.css'
import { askOver } from '../overlay'
import { useEscape } from '../useKeys'
import { numbersPass } from './NumberInput'

export interface FormDialog<Fields> {
  title: string
  fields: Fields
  /** Draws the fields; `change` takes the ones that were edited. */
  children(fields: Fields, change: (edited: Partial<Fields>) => void): ReactNode
  ok?: string
  cancel?: string
  /** What it confirms takes something away for good. */
  destroys?: boolean
  /** A second way to confirm, which the answer tells by the fields that it has `edited`. */
  also?: { text: string; edited: Partial<Fields> }
  /** The first that fails is told, and the dialog stays. */
  checks?: Check<Fields>[]
  /** How they are told, where not in a toast. */
  tell?(text: string): unknown
  /** After them and the number fields, for what has to ask the user or a server: refuses by telling or marking why, and answering false. */
  check?(fields: Fields, change: (edited: Partial<Fields>) => void): boolean | Promise<boolean>
  /** What the confirming button does; the dialog takes no second tap meanwhile, and stays open when it fails. */
  submit?(fields: Fields): Promise<unknown>
}

/**
 * A dialog with fields and one submit. Answers the fields once it was confirmed and done, and
 * undefined when it was cancelled. A tap beside it loses nothing that was typed; it goes with its page.
 */
export const openForm = <Fields extends object>(form: FormDialog<Fields>): Promise<Fields | undefined> =>
  askOver<Fields>(finish => <FormDialogBox form={form} finish={finish} />)

/** The same for a page that keeps the dialog in its own state, since something else than its buttons closes it. */
export function FormDialogBox<Fields extends object>(props: {
  form: FormDialog<Fields>
  finish(fields?: Fields): void
}) {
  const { form, finish } = props
  const [fields, setFields] = useState(form.fields)
  const box = useRef<HTMLDivElement>(null)
  const [sending, setSending] = useState(false)
  const change = (edited: Partial<Fields>) => setFields(current => ({ ...current, ...edited }))
  useEscape(() => sending || finish())

  async function confirm(edited?: Partial<Fields>) {
    if (sending || !passes(form.checks ?? [], fields, form.tell) || !numbersPass(box.current)) return
    setSending(true)
    try {
      if (form.check && !(await form.check(fields, change))) return setSending(false)
      await form.submit?.(fields)
      finish({ ...fields, ...edited })
    } catch (reason) {
      reportFault(reason)
      setSending(false)
    }
  }

  return (
    <Popup visible position="bottom" bodyClassName="form-dialog">
      <h2>{form.title}</h2>
      <div ref={box} className="form-dialog-fields" onKeyDown={event => isConfirming(event.nativeEvent) && confirm()}>
        {form.children(fields, change)}
      </div>
      <div className="form-dialog-buttons">
        <Button disabled={sending} onClick={() => finish()}>
          {form.cancel ?? '取消'}
        </Button>
        {form.also && (
          <Button color="primary" fill="outline" disabled={sending} onClick={() => confirm(form.also?.edited)}>
            {form.also.text}
          </Button>
        )}
        <Button color={form.destroys ? 'danger' : 'primary'} loading={sending} onClick={() => confirm()}>
          {form.ok ?? '确定'}
        </Button>
      </div>
    </Popup>
  )
}
