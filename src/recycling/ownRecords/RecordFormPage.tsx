/*
 * Edits one record in a form, new or stored, and sends it once no fault is found. Edits of the
 * head go through `change`, those of a line through `changeLine`, which may also ask the server
 * for a default fee and write it in later. Either way the marked fault is cleared. Saving checks
 * first, then adds or updates depending on whether there is an id, and hands on what is to happen
 * afterwards.
 */
import { Button } from 'antd-mobile'
import { useEffect, useRef, useState } from 'react'
import { openOrReturn } from '../../core/navigation/address'
import { alert } from '../../core/tell'
import { ToMoney } from '../../core/values/money'
import { Field, textFields } from '../../ui/forms/Field'
import '../../ui/forms/FormPage.css'
import { FormFrame } from '../../ui/forms/FormPage'
import { SaveButtons } from '../../ui/forms/SaveButtons'
import type { Form } from '../../ui/forms/useFields'
import { beginNext } from '../../ui/forms/useForm'
import { MissingRecord } from '../../ui/MissingRecord'
import { useSubmit } from '../../ui/submit'
import '../form/OrderFormPage.css'
import { RecordLine } from './RecordLine'
import {
  editLine,
  type Fault,
  type FormLine,
  firstFault,
  paidFor,
  type RecordForm,
  recordBody,
  withFee,
  withNewLine,
} from './record'
import { addRecord, forgetForm, getDefaultFee, pickMember, updateRecord } from './recordWork'

function leaveForm() {
  forgetForm()
  openOrReturn('recovery')
}

interface Props<Stored> {
  title: string
  /** With an id the record is edited, without one added. */
  form: Form<RecordForm, Stored>
}

/** Who has brought packaging back, and one card for each kind of it. */
export function RecordFormPage<Stored>({ title, form }: Props<Stored>) {
  const { fields } = form
  const [fault, setFault] = useState<Fault>()
  const { submit } = useSubmit()
  // Also true while nothing is loaded, but the buttons that depend on it are drawn only once
  // `fields` is there.
  const isNew = fields?.id === undefined

  const body = useRef<HTMLDivElement>(null)
  // Runs after the render that marks the field, so the mark can be found in the page. `firstFault`
  // builds a new object each time, so saving again with the same fault scrolls to it again.
  useEffect(() => {
    body.current?.querySelector('.wrong, [aria-invalid="true"]')?.scrollIntoView({ block: 'center' })
  }, [fault])

  function change(edited: Partial<RecordForm>) {
    form.change(edited)
    setFault(undefined)
  }

  // Starts from the newest lines, not those of the last render, as a fee may arrive after other
  // edits. A line deleted meanwhile matches no key and is not brought back.
  const update = (key: string, next: (line: FormLine) => FormLine) =>
    form.change({ items: form.newest()?.items.map(line => (line.key === key ? next(line) : line)) })

  // Writes the edit at once and the fee when it comes. With "5" and then "500" typed as `spec`,
  // two questions are under way; should the answer for "5" come last, `withFee` sees that the line
  // now says "500" and leaves it alone.
  async function changeLine(before: FormLine, edited: Partial<FormLine>) {
    update(before.key, line => editLine(line, edited).line)
    setFault(undefined)
    const { asked } = editLine(before, edited)
    if (!asked) return
    const fee = await getDefaultFee(asked)
    update(before.key, line => withFee(line, asked, fee))
  }

  function addLine(items: FormLine[]) {
    change({ items: withNewLine(items) })
    // The new card is not in the page until React has rendered, hence the wait for the next frame.
    requestAnimationFrame(() => body.current?.scrollIntoView({ block: 'end' }))
  }

  function beginAnew() {
    forgetForm()
    beginNext()
  }

  // The way on is passed to `addRecord` or `updateRecord` instead of being called here: it follows
  // their request, so a failed one leaves the form standing.
  async function save(addsAnother = false) {
    const found = fields && firstFault(fields)
    setFault(found)
    if (found) return void alert(found.text, '')
    const send = isNew ? addRecord : updateRecord
    await form.save(record => send(recordBody(record), addsAnother ? beginAnew : leaveForm))
  }

  if (!fields)
    return (
      <FormFrame title={title} onBack={leaveForm}>
        <MissingRecord loading={form} />
      </FormFrame>
    )
  // A fault of a line may carry a name such as "spec", which matches none of the text fields here.
  // An empty record has a fault without a field, so nothing is marked.
  const text = textFields(fields, change, fault?.field)
  return (
    <FormFrame
      title={title}
      onBack={leaveForm}
      foot={
        isNew ? (
          <SaveButtons save={save} />
        ) : (
          <div className="page-buttons">
            <Button color="primary" onClick={() => submit(save)}>
              保存
            </Button>
          </div>
        )
      }
    >
      <div className="form-sections order-form" ref={body}>
        <section className="card">
          <div className="field-with-button">
            {text('giver', '交回人', { placeholder: '不填为匿名' })}
            <Button fill="none" color="primary" size="small" onClick={() => pickMember(fields)}>
              会员
            </Button>
          </div>
          {text('phone', '交回人电话', { placeholder: '请输入电话', inputMode: 'tel' })}
          {text('remark', '备注', { placeholder: '请输入备注' })}
          <Field label="回收金额">
            <span className="price">{ToMoney(paidFor(fields.items))}</span> 元
          </Field>
        </section>
        <div className="order-form-lines">
          {fields.items.map(line => (
            <RecordLine
              key={line.key}
              line={line}
              change={edited => changeLine(line, edited)}
              wrong={fault?.lineKey === line.key ? fault.field : undefined}
              feeUnit={isNew ? '' : '(元)'}
              onDelete={() => change({ items: fields.items.filter(other => other !== line) })}
            />
          ))}
          <Button block color="primary" fill="outline" onClick={() => addLine(fields.items)}>
            新增
          </Button>
        </div>
      </div>
    </FormFrame>
  )
}
