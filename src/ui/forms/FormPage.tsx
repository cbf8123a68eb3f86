import { Button } from 'antd-mobile'
import { type ComponentProps, type ReactNode, useRef, useState } from 'react'
import type { Check } from '../../core/input/checks'
import { type Followed, follow, type Send, type Stored } from '../../core/servers/stored'
import { passes } from '../../core/tell'
import { MissingRecord } from '../MissingRecord'
import './FormPage.css'
import { Page } from '../Page'
import { useSubmit } from '../submit'
import { type Loading, useLoading } from '../useLoading'
import { numbersPass } from './NumberInput'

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

const isStored = <Fields extends object, Record>(start: Start<Fields, Record>): start is Stored<Record, Fields> =>
  'fieldsOf' in start

/**
 * The fields of an editing page. Of a stored record a save changes only what was changed here, and `load` brings in what
 * others have changed.
 */
export function useForm<Fields extends object, Record = undefined>(start: Start<Fields, Record>): Form<Fields, Record> {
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
  const loading = useLoading(async () => {
    if (isStored(start)) {
      const loaded = await start.load()
      followed.current ??= follow(start, loaded, show)
      followed.current.takeIn(loaded, newest.current ?? start.fieldsOf(loaded))
    } else if (typeof start === 'function') show(await start())
  })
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

/** The page of every form: where a large screen would part them, its buttons follow the last field. */
export const FormFrame = (page: ComponentProps<typeof Page>) => (
  <div className="form-page">
    <Page {...page} />
  </div>
)

interface Props<Fields, Record> {
  title: string
  onBack?: () => void
  actions?: ReactNode
  form: Form<Fields, Record>
  /** Draws the fields once they are there; `change` takes the ones that were edited. */
  children(fields: Fields, change: Form<Fields>['change']): ReactNode
  /** The first that fails is told, and nothing is saved. */
  checks?: Check<Fields>[]
  /** How they are told, where not in a toast. */
  tell?(text: string): unknown
  /** After them and the number fields, for what has to wait or to ask: refuses by telling why, and answering false. */
  check?(): Promise<boolean>
  /** Of a stored record it takes the newest too, over which the changes are laid already. */
  save: Send<Record, Fields>
  ok?: string
  /** Greys the button, and stands above it as the reason. */
  hindrance?: string
}

/** An editing page with one button that saves. A record that has not loaded can be neither edited nor saved. */
export function FormPage<Fields, Record = undefined>({
  form,
  children,
  checks = [],
  tell,
  check,
  save,
  ok = '保存',
  hindrance,
  ...page
}: Props<Fields, Record>) {
  const { submit, pending } = useSubmit()
  const { fields, change } = form

  async function confirm(typed: Fields) {
    if (!passes(checks, typed, tell) || !numbersPass() || (check && !(await check()))) return
    // What a colleague has changed may not go with it.
    await form.save(async (fields, newest) => passes(checks, fields, tell) && save(fields, newest))
  }

  return (
    <FormFrame
      {...page}
      foot={
        <>
          {hindrance && <p className="form-hindrance">{hindrance}</p>}
          <div className="page-buttons">
            <Button
              block
              color="primary"
              disabled={!fields || Boolean(hindrance)}
              loading={pending}
              onClick={() => fields && submit(() => confirm(fields))}
            >
              {ok}
            </Button>
          </div>
        </>
      }
    >
      {fields && children(fields, change)}
      {!fields && <MissingRecord loading={form} />}
    </FormFrame>
  )
}
