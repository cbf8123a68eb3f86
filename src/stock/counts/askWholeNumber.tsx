import { uncut } from '../../core/input/typedNumber'
import { alert } from '../../core/tell'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'

interface Question {
  title: string
  /** What the number is for, where the page behind does not tell. */
  subject?: string
  label: string
  value?: string
  placeholder?: string
  /** Said to an empty field; otherwise it is a wrong number like any other. */
  whenEmpty?: string
  maxLength?: number
  /** The dialog stays while this fails. */
  save(typed: string): Promise<unknown>
}

const notWhole = '请输入整数数量'

/** Asks for a smallest stock or a number of days, and saves it; undefined when the clerk cancels. */
export async function askWholeNumber({ title, subject, label, value = '', whenEmpty, save, ...input }: Question) {
  const form = await openForm({
    title,
    ok: '保存',
    fields: { typed: value },
    children: ({ typed }, change) => (
      <>
        {subject && <p className="soft">{subject}</p>}
        <Field label={label}>
          <NumberInput autoFocus {...uncut} value={typed} onChange={typed => change({ typed })} {...input} />
        </Field>
      </>
    ),
    checks: [
      [({ typed }) => typed === '', whenEmpty ?? notWhole],
      [({ typed }) => !/^(0|[1-9]\d*)$/.test(typed), notWhole],
    ],
    tell: text => alert(text, ''),
    submit: ({ typed }) => save(typed),
  })
  return form?.typed
}
