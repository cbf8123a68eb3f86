/*
 * Draws the card with registration, producer and licence data. `edits` decides whether the
 * registration number or the registered name has an input; with "number" the name is plain text,
 * and with "name" no number is drawn. Two more fields for biological pesticides depend on a flag
 * in the form.
 */
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { asOptions } from '../../ui/choices/options'
import { Field, Select } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import { type GoodsForm, isPesticide } from './editor'

interface Props {
  edits: 'number' | 'name'
  fields: GoodsForm
  change(edited: Partial<GoodsForm>): void
}

const biologicalKinds = asOptions(['微生物活体农药', '微生物代谢产物农药', '植物源农药', '动物源农药'])

/** The goods editor's part with what the authorities know of the goods. */
export function RegistrationSection({ edits, fields, change }: Props) {
  // Called as a function and not used as a component: a component defined in here would be a new
  // one at each render, and its input would lose the focus while typing.
  const input = (
    name: 'registerNumber' | 'registerName' | 'manufacturerName' | 'permitId' | 'productionLicense',
    placeholder = '',
  ) => <TextInput placeholder={placeholder} value={fields[name]} onChange={typed => change({ [name]: typed })} />
  // `isBiologyPesticideType` is a text, not a boolean: an empty one hides the choice, "false"
  // still shows it, and "true" also brings the select for the kind.
  return (
    <section className="card" id="registration">
      <h2>登记信息</h2>
      {edits === 'number' &&
        (isPesticide(fields) ? (
          <Field label="登记证号：*">{input('registerNumber', '请输入登记证号')}</Field>
        ) : (
          <Field label="审定编号：">{input('registerNumber', '请输入审定编号')}</Field>
        ))}
      <Field label="登记名称">{edits === 'name' ? input('registerName') : fields.registerName}</Field>
      <Field label="生产商">{input('manufacturerName')}</Field>
      <Field label="产品标准号">{input('permitId')}</Field>
      <Field label="生产许可证号">{input('productionLicense')}</Field>
      {fields.isBiologyPesticideType && (
        <ChoiceButtons
          label="生物农药"
          options={[
            { label: '是', value: 'true' },
            { label: '否', value: 'false' },
          ]}
          value={fields.isBiologyPesticideType}
          onChange={value => change({ isBiologyPesticideType: value as 'true' | 'false' })}
        />
      )}
      {fields.isBiologyPesticideType === 'true' && (
        <Field label="生物农药类型">
          <Select
            placeholder="请选择生物农药类型"
            options={biologicalKinds}
            value={fields.biologyPesticideType}
            onChange={biologyPesticideType => change({ biologyPesticideType })}
          />
        </Field>
      )}
    </section>
  )
}
