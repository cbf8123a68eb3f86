import { Button } from 'antd-mobile'
import { type ReactNode, useState } from 'react'
import type { Check } from '../../core/input/checks'
import { isConfirming } from '../../core/input/keyboard'
import { Panel } from '../../core/Panel'
import { follow, type Send, type Stored } from '../../core/servers/stored'
import { loading, passes } from '../../core/tell'
import { askOver } from '../overlay'
import { useSubmit } from '../submit'
import { useEscape } from '../useKeys'

export interface FormDialog<Fields> {
  title: string
  fields: Fields
  /** Draws the fields; `change` takes the ones that were edited. `confirm` is for a further button, which edits what it is given. */
  children(
    fields: Fields,
    change: (edited: Partial<Fields>) => void,
    confirm: (edited?: Partial<Fields>) => void,
  ): ReactNode
  ok?: string
  cancel?: string
  /** What it confirms takes something away for good. */
  destroys?: boolean
  /** The first that fails is told, and the dialog stays. */
  checks?: Check<Fields>[]
  /** How they are told, where not in a toast. */
  tell?(text: string): unknown
  /** After them, for what has to ask the user or a server: refuses by telling or marking why, and answering false. */
  check?(fields: Fields, change: (edited: Partial<Fields>) => void): boolean | Promise<boolean>
  /**
   * What the confirming button does; the dialog takes no second tap meanwhile, and stays open when it fails. `close` is
   * for what turns out to be done already.
   */
  submit?(fields: Fields, change: (edited: Partial<Fields>) => void, close: () => void): Promise<unknown>
}

/**
 * A dialog with fields and one submit. Answers the fields once it was confirmed and done, and
 * undefined when it was cancelled. A tap beside it loses nothing that was typed; it goes with its page.
 */
export const openForm = <Fields extends object>(form: FormDialog<Fields>): Promise<Fields | undefined> =>
  askOver<Fields>(finish => <FormDialogBox form={form} finish={finish} />)

interface RecordDialog<Record, Fields> extends Omit<FormDialog<Fields>, 'fields' | 'submit'> {
  /** Takes the newest record too, over which the changes are laid already. */
  submit: Send<Record, Fields>
  /** Loads again what shows the record, whatever has come of the save. */
  reload(): unknown
}

/**
 * A dialog that edits a record of the server. It opens on the newest one, and a save changes only what was changed
 * here.
 */
export async function openRecordForm<Record, Fields extends object>(
  stored: Stored<Record, Fields>,
  draw: (record: Record) => RecordDialog<Record, Fields>,
): Promise<Fields | undefined> {
  const record = await loading(stored.load(), { covered: true })
  const { submit, reload, ...dialog } = draw(record)
  let show: (fields: Fields) => void
  const { save } = follow(stored, record, fields => show(fields))
  return openForm({
    ...dialog,
    fields: stored.fieldsOf(record),
    submit(typed, change) {
      show = change
      return save(typed, (fields, newest) => submit(fields, newest).finally(() => void reload()))
    },
  })
}

/**
 * The dialog itself, for a page that keeps it in its own state: the one for an income closes as soon as the customer
 * has paid.
 */
export function FormDialogBox<Fields extends object>(props: {
  form: FormDialog<Fields>
  finish(fields?: Fields): void
}) {
  const { form, finish } = props
  const [fields, setFields] = useState(form.fields)
  const { submit, pending: sending } = useSubmit()
  const change = (edited: Partial<Fields>) => setFields(current => ({ ...current, ...edited }))
  useEscape(() => sending || finish())

  function confirm(edited?: Partial<Fields>) {
    if (!passes(form.checks ?? [], fields, form.tell)) return
    return submit(async () => {
      if (form.check && !(await form.check(fields, change))) return
      await form.submit?.(fields, change, finish)
      finish({ ...fields, ...edited })
    })
  }

  return (
    <Panel name={form.title} className="form-dialog">
      <h2>{form.title}</h2>
      <div onKeyDown={event => isConfirming(event.nativeEvent) && confirm()}>
        {form.children(fields, change, confirm)}
      </div>
      <div className="page-buttons">
        <Button disabled={sending} onClick={() => finish()}>
          {form.cancel ?? '取消'}
        </Button>
        <Button color={form.destroys ? 'danger' : 'primary'} loading={sending} onClick={() => confirm()}>
          {form.ok ?? '确定'}
        </Button>
      </div>
    </Panel>
  )
}
