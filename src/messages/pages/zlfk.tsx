/*
 * Shows a form on which a feedback type is picked and a text is written, and posts both to the
 * server. `start` loads the types and preselects the first, `checks` refuses an empty type or
 * text, and `send` posts the two values, reports success and leaves for the index page.
 */
import type { Check } from '../../core/input/checks'
import { replace } from '../../core/navigation/address'
import { create } from '../../core/servers/book'
import { $list } from '../../core/servers/server'
import { lostMsg, success } from '../../core/tell'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import type { Option } from '../../ui/choices/options'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { ContentField } from '../feedback/FeedbackFields'
import type { TypeEntry } from '../records'

interface Opinion {
  types: Option[]
  feedBackType: string
  content: string
}

const checks: Check<Opinion>[] = [
  [({ feedBackType }) => !feedBackType, '请选择反馈类型'],
  [({ content }) => !content, '请填写反馈内容'],
]

const goHome = () => replace('index')

async function start(): Promise<Opinion> {
  const entries = await $list<TypeEntry>({ url: '/Api/Feedback/TypeList', lostMsg })
  // Codes become strings because `feedBackType` is a string: an `enumValue` of 0 turns into '0',
  // which is truthy and so passes the first check.
  const types = entries.map(({ enumValue, enumName }) => ({ value: String(enumValue), label: enumName ?? '' }))
  // An empty list of types leaves the choice empty, which the first check then refuses.
  return { types, feedBackType: types[0]?.value ?? '', content: '' }
}

async function send({ content, feedBackType }: Opinion) {
  const data = { content, feedBackType }
  // If this rejects, neither the success message nor the `goHome` below is reached.
  await create({ name: '意见反馈', url: '/Api/Feedback/Add', about: content, data, finish: goHome })
  success('提交反馈成功，谢谢您宝贵的意见！')
  goHome()
}

/** A word to the platform, which nobody answers. */
export default function OpinionForm() {
  return (
    <FormPage title="意见反馈" onBack={goHome} form={useForm(start)} checks={checks} save={send} ok="提交">
      {({ types, feedBackType, content }, change) => (
        <div className="card narrow">
          <ChoiceButtons
            wide
            label="反馈类型"
            options={types}
            value={feedBackType}
            onChange={feedBackType => change({ feedBackType })}
          />
          <ContentField label="反馈内容" value={content} onChange={content => change({ content })} />
        </div>
      )}
    </FormPage>
  )
}
