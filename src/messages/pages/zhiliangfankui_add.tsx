/*
 * Takes down a new feedback with its type, title and content, and posts it. The types on offer are
 * loaded together with the blank form, so the fields appear with something to choose from.
 */
import type { Check } from '../../core/input/checks'
import { back } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { pickOption } from '../../ui/choices/pickOption'
import { ChoiceField, textFields } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { addPost } from '../feedback/addPost'
import { emptyPost, PostFields } from '../feedback/FeedbackFields'
import type { TypeEntry } from '../records'

interface Feedback {
  /**
   * Only offered for choice. It sits among the fields because it arrives with them, and save
   * leaves it out of the post.
   */
  types: TypeEntry[]
  /**
   * Absent until chosen, which the first check catches.
   */
  type?: TypeEntry
  title: string
  content: string
  pictureUrl: string
}

/**
 * A check's function is true when the field is wrong. Title and content of mere spaces count as
 * empty.
 */
const checks: Check<Feedback>[] = [
  [({ type }) => !type, '请选择反馈类型'],
  [({ title }) => !title.trim(), '请输入标题'],
  [({ content }) => !content.trim(), '请填写反馈内容'],
]

/**
 * Sends the type as its enumValue alone. The arrow around back keeps whatever addPost may pass
 * from reaching it as an argument.
 */
const save = ({ types, type, ...post }: Feedback) => addPost({ feedBackType: type?.enumValue, ...post }, () => back())

export default function NewFeedback() {
  const form = useForm<Feedback>(async () => ({
    types: await $list({ url: '/Api/FeedbackNew/TypeList' }),
    title: '',
    ...emptyPost,
  }))

  // The present type is replaced only if something was picked, so a picker closed without a choice
  // changes nothing.
  async function chooseType(types: TypeEntry[]) {
    const type = await pickOption('反馈类型', types, ({ enumName }) => enumName ?? '')
    if (type) form.change({ type })
  }

  return (
    <FormPage title="新增反馈" form={form} checks={checks} save={save} ok="提交">
      {(fields, change) => (
        <div className="card narrow">
          <ChoiceField
            label="反馈类型"
            placeholder="请选择"
            text={fields.type?.enumName ?? ''}
            onClick={() => chooseType(fields.types)}
          />
          {textFields(fields, change)('title', '标题', { placeholder: '请输入标题' })}
          <PostFields label="反馈内容" post={fields} change={change} />
        </div>
      )}
    </FormPage>
  )
}
