/*
 * Shows the dose of one medication line and reports each edit as a partial dose; it keeps no copy
 * of the values, so the caller must merge the edit and pass the line back. Methods and earlier
 * notes are picked from sheets, the rest is typed or chosen in place. Recent notes are loaded
 * alongside for the line's goods, and asked for again on demand if there are none yet.
 */
import { Button, TextArea } from 'antd-mobile'
import { uncut, whole } from '../../core/input/typedNumber'
import { loading, toast } from '../../core/tell'
import { usageText } from '../../sale/prescription/prescription'
import type { Dose, MedicationLine } from '../../sale/prescription/records'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { asOptions, withCurrent } from '../../ui/choices/options'
import { ChoiceField, Field, Select } from '../../ui/forms/Field'
import { NumberInput } from '../../ui/forms/NumberInput'
import { useSideList } from '../../ui/useAnswer'
import { pickMany, pickOne } from './choices'
import { choicesOf } from './codec'
import { usageData, useUnitData } from './dose'
import { getStoreRecipeListByGoodsId } from './requests'

interface Props {
  line: MedicationLine
  change(edited: Partial<Dose>): void
  /** For a dialog that tells of a wrong amount. */
  isChecked?: boolean
  /** The methods are the prescription's. */
  keepsMethods?: boolean
}

/**
 * The buttons work with text, so isYFYY is turned into 'true' or 'false' and back. While it is
 * undefined or empty, neither button matches.
 */
const answers = [
  { value: 'true', label: '是' },
  { value: 'false', label: '否' },
]

/** How much of a goods is used, how and how often, and how much is bought. */
export function DoseFields({ line, change, isChecked, keepsMethods }: Props) {
  // A line without goods gets an empty list and sends no request.
  const recentNotes = useSideList(async () => (line.goodsId ? getStoreRecipeListByGoodsId(line.goodsId) : []))
  // Null and undefined show as an empty input, while 0 shows as '0'. What was typed is passed on
  // as it is, without conversion to a number. A false isChecked spreads to no props at all.
  const amount = (name: 'vol' | 'purchaseVol', label: string) => (
    <NumberInput
      aria-label={label}
      {...(isChecked && uncut)}
      value={String(line[name] ?? '')}
      onChange={typed => change({ [name]: typed })}
    />
  )

  async function pickMethods() {
    const methods = await pickMany('使用方法', usageData, choicesOf(usageText(line)))
    // A dismissed sheet changes nothing. When all methods are unticked, the dose gets [''] and not
    // an empty list, so usages keeps one entry.
    if (methods) change({ usages: methods.length > 0 ? methods : [''] })
  }

  async function pickRecentNote() {
    if (!line.goodsId) return toast('请先选择用药')
    // They may have been lost, or still be on their way.
    const notes = recentNotes.length
      ? recentNotes
      : await loading(getStoreRecipeListByGoodsId(line.goodsId), { covered: true })
    // Reached only when the second request found nothing either; the user then has to type the
    // note.
    if (notes.length === 0) return toast('暂无最近记录，请手动输入')
    const useContent = await pickOne('最近记录', notes)
    // The picked note replaces the whole text of the field and is not added to it.
    if (useContent) change({ useContent })
  }

  // In the use count, '3' becomes the number 3, but an emptied input stays ''. Number('') would be
  // 0 and would turn a missing count into a real one.
  return (
    <>
      <ChoiceButtons
        label="是否预防用药"
        options={answers}
        value={String(line.isYFYY)}
        onChange={answer => change({ isYFYY: answer === 'true' })}
      />
      <Field label="使用量">
        <span className="field-with-button">
          {amount('vol', '使用量')}
          <Select
            aria-label="使用单位"
            placeholder="单位"
            options={withCurrent(asOptions(useUnitData), line.unit ?? '')}
            value={line.unit ?? ''}
            onChange={unit => change({ unit })}
          />
        </span>
      </Field>
      <Field label="购买量">
        {amount('purchaseVol', '购买量')}
        <span className="soft">{line.purchaseUnit}</span>
      </Field>
      <ChoiceField
        label="使用方法"
        placeholder={keepsMethods ? '无' : '请选择'}
        text={usageText(line)}
        disabled={keepsMethods}
        onClick={pickMethods}
      />
      <Field label="使用次数">
        <NumberInput
          {...whole}
          value={String(line.useCount ?? '')}
          onChange={typed => change({ useCount: typed && Number(typed) })}
        />
      </Field>
      <Field label="注意事项">
        <span className="field-with-button">
          <TextArea value={line.useContent ?? ''} onChange={useContent => change({ useContent })} />
          <Button onClick={() => void pickRecentNote()}>最近</Button>
        </span>
      </Field>
    </>
  )
}
