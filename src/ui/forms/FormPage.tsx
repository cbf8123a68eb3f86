import { Button } from 'antd-mobile'
import { type ReactNode, useRef, useState } from 'react'
import type { Check } from '../../core/input/checks'
import { passes } from '../../core/tell'
import { MissingRecord } from '../MissingRecord'
import './FormPage.css'
import { Page } from '../Page'
import { useSubmit } from '../submit'
import { type Loading, useLoading } from '../useLoading'
import { numbersPass } from './NumberInput'

export interface Form<Fields> extends Loading {
  /** Undefined until the record has come. */
  fields: Fields | undefined
  change(edited: Partial<Fields>): void
}

/** The fields of an editing page: given at once for something new, or loaded from the server, as `$record` does. */
export function useForm<Fields extends object>(start: Fields | (() => Promise<Fields>)) {
  const [fields, show] = useState(typeof start === 'function' ? undefined : start)
  const newest = useRef(fields)
  function setFields(next: Fields | undefined) {
    newest.current = next
    show(next)
  }
  const loading = useLoading(async () => {
    if (typeof start === 'function') setFields(await start())
  })
  return {
    ...loading,
    fields,
    change: (edited: Partial<Fields>) => setFields(newest.current && { ...newest.current, ...edited }),
    /** For work that has waited: the fields with what was changed since they were drawn. */
    newest: () => newest.current,
  }
}

interface Props<Fields> {
  title: string
  onBack?: () => void
  actions?: ReactNode
  form: Form<Fields>
  /** Draws the fields once they are there; `change` takes the ones that were edited. */
  children(fields: Fields, change: Form<Fields>['change']): ReactNode
  /** The first that fails is told, and nothing is saved. */
  checks?: Check<Fields>[]
  save(fields: Fields): Promise<unknown>
  ok?: string
  /** Greys the button, and stands above it as the reason. */
  hindrance?: string
}

/** An editing page with one button that saves. A record that has not loaded can be neither edited nor saved. */
export function FormPage<Fields>({
  form,
  children,
  checks = [],
  save,
  ok = '保存',
  hindrance,
  ...page
}: Props<Fields>) {
  const { submit, pending } = useSubmit()
  const { fields, change } = form
  return (
    <Page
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
              onClick={() => fields && submit(async () => passes(checks, fields) && numbersPass() && save(fields))}
            >
              {ok}
            </Button>
          </div>
        </>
      }
    >
      {fields && children(fields, change)}
      {!fields && <MissingRecord loading={form} />}
    </Page>
  )
}
