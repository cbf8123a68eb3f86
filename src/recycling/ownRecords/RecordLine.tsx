/*
 * Draws one line of a record as a card of choices and number fields. It keeps no state: each edit
 * goes up through `change` as a part of the line, and what is shown is the `line` that comes back.
 * The default fee cannot be edited here, as the page fills it in from the server's answer.
 */
import { uncut } from '../../core/input/typedNumber'
import { words } from '../../core/values/words'
import { RowButton } from '../../ui/buttons'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { asOptions } from '../../ui/choices/options'
import { pickOption } from '../../ui/choices/pickOption'
import { ChoiceField, Field, FieldLabel, numberFields, PickButton } from '../../ui/forms/Field'
import { NumberInput } from '../../ui/forms/NumberInput'
import { choices, type Fault, type FormLine } from './record'

interface Props {
  line: FormLine
  change(edited: Partial<FormLine>): void
  /**
   * Set just for the line whose key the fault carries, so the same field of the other cards stays
   * unmarked.
   */
  wrong?: Fault['field']
  /** Ends the hints of the two fees. */
  feeUnit: string
  onDelete(): void
}

export function RecordLine({ line, change, wrong, feeUnit, onDelete }: Props) {
  const title = `固废回收（${line.number}）`
  const number = numberFields(line, change)
  // The class "wrong" is more than a style: the form page searches for it to scroll to the fault.
  const typed = (name: Props['wrong'], placeholder: string) => ({
    ...uncut,
    placeholder,
    maxLength: 11,
    className: name === wrong ? 'wrong' : undefined,
  })

  // Picked fields are marked by `aria-invalid` instead of a class, and the page searches for that
  // too.
  const choice = (name: 'pack' | 'specUnit' | 'material', label: string) => ({
    placeholder: `请选择${label}`,
    'aria-invalid': name === wrong,
    text: line[name],
    async onClick() {
      const chosen = await pickOption(label, choices[name], text => text)
      // Without a choice the line stays as it is. Choosing the same value again is still passed
      // on: for `pack` and `specUnit`, `editLine` takes that as a wish to ask again for a missing
      // fee.
      if (chosen) change({ [name]: chosen })
    },
  })

  return (
    <section className="card" aria-label={title}>
      <div className="field-with-button">
        <h2>{title}</h2>
        <RowButton text="删 除" onClick={onDelete} />
      </div>
      <ChoiceButtons
        label="商品类型： *"
        wide
        options={asOptions(choices.goodsType)}
        value={line.goodsType}
        onChange={goodsType => change({ goodsType })}
      />
      <ChoiceField label="包装单位： *" {...choice('pack', '包装单位')} />
      <div className="field wide">
        <FieldLabel>包装规格： *</FieldLabel>
        <div className="field-pair">
          <NumberInput {...typed('spec', '请输入包装规格')} value={line.spec} onChange={spec => change({ spec })} />
          <PickButton {...choice('specUnit', '包装规格')} />
        </div>
      </div>
      <ChoiceField label="材质： *" {...choice('material', '材质')} />
      {number('quantity', '数量 *', typed('quantity', '请输入回收数量'))}
      <Field label="默认单价(元) *">
        <NumberInput disabled placeholder={`请输入默认单价${feeUnit}`} value={words`${line.defaultFee}`} />
      </Field>
      {number('actualFee', '实际单价(元) *', typed('actualFee', `请输入实际单价${feeUnit}`))}
    </section>
  )
}
