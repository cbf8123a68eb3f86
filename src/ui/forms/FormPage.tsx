import { Button } from 'antd-mobile'
import type { ComponentProps, ReactNode } from 'react'
import type { Check } from '../../core/input/checks'
import type { Send } from '../../core/servers/stored'
import { passes } from '../../core/tell'
import { MissingRecord } from '../MissingRecord'
import './FormPage.css'
import { Page } from '../Page'
import { useSubmit } from '../submit'
import type { Form } from './useFields'

/** The page of every form: its buttons follow the last field, and stay in sight where the fields scroll. */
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
  /** After them, for what has to wait or to ask: refuses by telling why, and answering false. */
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
    if (!passes(checks, typed, tell) || (check && !(await check()))) return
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
