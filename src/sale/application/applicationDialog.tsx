/*
 * Shows a form with one crop field for each line and resolves to the lines with their crops
 * trimmed. A crop can be typed, or picked in a second dialog when the register offers some. Both
 * ways end in the same `onChange`, which puts a changed copy of the line into the form's list.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { Dialog } from '../../core/Panel'
import { alert } from '../../core/tell'
import { asOptions } from '../../ui/choices/options'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { TextInput } from '../../ui/forms/TextInput'
import { askOver } from '../../ui/overlay'
import { type AskedLine, lineName } from './application'
import './applicationDialog.css'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'

/**
 * Used for the check and for the result alike, so a crop of spaces counts as missing. The form
 * itself keeps the text as typed.
 */
const trimmed = (lines: AskedLine[]) => lines.map(line => ({ ...line, useMedication: line.useMedication?.trim() }))

/** Asks for the crop of each line; undefined when it was cancelled. */
export async function openApplicationDialog(lines: AskedLine[]): Promise<AskedLine[] | undefined> {
  const entered = await openForm({
    title: '请填写施用作物',
    fields: { lines },
    // The changed line is found by identity, not by id, since the same goods may stand in the list
    // both alone and in a suit.
    children: ({ lines }, change) =>
      lines.map((line, index) => (
        <CropField
          key={index}
          line={line}
          onChange={useMedication =>
            change({ lines: lines.map(other => (other === line ? { ...line, useMedication } : other)) })
          }
        />
      )),
    // Lines that are not required may stay empty. One alert names the lacking ones together, and
    // false marks the form as not ready.
    check({ lines }) {
      const lacking = trimmed(lines).filter(line => line.isRequired && !line.useMedication)
      if (lacking.length > 0) alert(`请选择 [${lacking.map(lineName).join(' , ')}] 的施用作物`)
      return lacking.length === 0
    },
  })
  return entered && trimmed(entered.lines)
}

const GoodsName = ({ line }: { line: AskedLine }) => (
  <>
    {line.goodsSuitName && <span className="soft">[{line.goodsSuitName}]</span>}
    {line.isGift && <span className="mark">赠品</span>}
    {lineName(line)}
  </>
)

function CropField({ line, onChange }: { line: AskedLine; onChange(crop: string): void }) {
  async function choose() {
    const crop = await askOver<string>(answer => <CropChoice line={line} answer={answer} />)
    // Undefined leaves the field as it was, whereas an empty string is passed on as a crop.
    if (crop !== undefined) onChange(crop)
  }
  const label = (
    <span className="application-goods">
      {line.isRequired && <b>*</b>}
      <GoodsName line={line} />：
    </span>
  )
  return (
    <Field wide label={label}>
      <span className="field-with-button">
        <TextInput clearable={false} placeholder="输入作物名称" value={line.useMedication} onChange={onChange} />
        {line.selectCropList.length > 0 && (
          <Button fill="none" color="primary" onClick={choose}>
            更多
          </Button>
        )}
      </span>
    </Field>
  )
}

/** The registered crops of a line, and the one that was typed for it. */
function CropChoice({ line, answer }: { line: AskedLine; answer(crop: string): void }) {
  const current = line.useMedication?.trim() ?? ''
  // The mark is local to this dialog; the field changes when the button hands it over.
  const [marked, mark] = useState(current)
  // With '玉米_蚜虫' and '水稻' offered, a typed '茶树' becomes a third choice, a typed '水稻' is not listed
  // twice, and an empty field adds nothing.
  const crops = [...new Set([...line.selectCropList, current])].filter(Boolean)
  return (
    <Dialog
      title="施用作物选择"
      content={
        <>
          <p className="application-goods">
            <GoodsName line={line} />
          </p>
          <ChoiceButtons options={asOptions(crops)} value={marked} onChange={mark} />
        </>
      }
      answers={[{ text: '确定', look: 'main', onClick: () => answer(marked) }]}
    />
  )
}
