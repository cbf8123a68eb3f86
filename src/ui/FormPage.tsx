import { Button, ErrorBlock, Skeleton } from 'antd-mobile'
import { type ReactNode, useState } from 'react'
import type { Check } from '../core/checks'
import { passes } from '../core/tell'
import './FormPage.css'
import { Page } from './Page'
import { useSubmit } from './submit'
import { useLoading } from './useLoading'

export interface Form<Fields> {
  /** Undefined until the record has come. */
  fields: Fields | undefined
  change(edited: Partial<Fields>): void
  failed: boolean
  load(): void
}

/** The fields of an editing page: given at once for something new, or loaded from the server, as `$record` does. */
export function useForm<Fields extends object>(start: Fields | (() => Promise<Fields>)): Form<Fields> {
  const [fields, setFields] = useState(typeof start === 'function' ? undefined : start)
  const { phase, load } = useLoading(async () => {
    if (typeof start === 'function') setFields(await start())
  })
  return {
    fields,
    failed: phase === 'failed',
    load,
    change: edited => setFields(current => current && { ...current, ...edited }),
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

/** Stands where a record will be: it is on its way, or can be asked for again. */
export const MissingRecord = ({ form: { failed, load } }: { form: Pick<Form<object>, 'failed' | 'load'> }) =>
  failed ? (
    <ErrorBlock title="加载失败" description="">
      <Button onClick={load}>点击重试</Button>
    </ErrorBlock>
  ) : (
    <Skeleton.Paragraph animated lineCount={6} className="form-page-wait" />
  )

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
              onClick={() => fields && submit(async () => passes(checks, fields) && save(fields))}
            >
              {ok}
            </Button>
          </div>
        </>
      }
    >
      {fields && children(fields, change)}
      {!fields && <MissingRecord form={form} />}
    </Page>
  )
}
