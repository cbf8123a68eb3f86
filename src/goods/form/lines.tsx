/** The lines that goods forms are made of. Each form gives them its own labels and order. */

import { Button } from 'antd-mobile'
import type { ComponentType, ReactNode } from 'react'
import { addressKind } from '../../core/navigation/addressKind'
import { openAddress } from '../../core/navigation/openAddress'
import { withoutErp } from '../../core/servers/pictureNames'
import { alert } from '../../core/tell'
import { asOptions, type Option, withCurrent } from '../../ui/choices/options'
import { Field, Select } from '../../ui/forms/Field'
import type { Intake } from '../../ui/pictures/intake'
import { PictureList } from '../../ui/pictures/PictureList'
import { QrImage } from '../../ui/QrImage'
import { OTHER, SEED } from '../list/filters'
import { ScanButton } from '../scan/ScanButton'
import { type GoodsFields, specUnits } from './goodsFields'
import './lines.css'
import { whole } from '../../core/input/typedNumber'
import type { InputProps } from '../../ui/forms/Input'
import { digitKeys, NumberInput } from '../../ui/forms/NumberInput'
import { TextInput } from '../../ui/forms/TextInput'
import { PictureGroup } from '../../ui/pictures/PictureGroups'

interface LineProps<Read extends keyof GoodsFields = keyof GoodsFields> {
  label: string
  fields: Pick<GoodsFields, Read>
  change(edited: Partial<Omit<GoodsFields, 'levels'>>): void
}

interface ChosenLineProps extends LineProps {
  /** Also a goods of the class "其他" takes one of the usual texts, and none that is typed. */
  onlyChosen?: boolean
}

/** A text that is typed, or taken from the usual ones beside it. */
function TypedOrChosen(
  props: {
    name: string
    options: Option[]
    value: string
    onChange(value: string): void
    Typed?: ComponentType<InputProps>
  } & InputProps,
) {
  const { name, options, Typed = TextInput, ...input } = props
  return (
    <span className="field-halves">
      <Typed aria-label={name} autoComplete="off" {...input} />
      <Select
        aria-label={`常用${name}`}
        placeholder={`请选择或输入${name}`}
        options={options}
        value={options.some(({ value }) => value === input.value) ? input.value : ''}
        onChange={input.onChange}
      />
    </span>
  )
}

/** A code that a keyboard's scanner types here is a scan as any other, and takes the place of the former one. */
export const BarCodeLine = (
  props: LineProps<'goodsCode'> & { placeholder: string; onScan(text: string, code: string): void },
) => (
  <Field label={props.label}>
    <span className="field-with-button">
      <TextInput
        {...digitKeys}
        maxLength={30}
        placeholder={props.placeholder}
        value={props.fields.goodsCode}
        onChange={goodsCode => props.change({ goodsCode })}
      />
      <ScanButton onScan={props.onScan} />
    </span>
  </Field>
)

/** The address was read from a label, or comes from another store. */
function openTraceAddress(link: string) {
  if (addressKind(link) === 'site') openAddress(link, { inBrowser: true })
  else alert(link, '二维码内容')
}

/** The traceability address of the goods; `children` stand there without one. */
export function TraceCodeLine({
  label,
  fields,
  change,
  children,
}: LineProps<'goodsQrCode'> & { children?: ReactNode }) {
  const link = fields.goodsQrCode
  if (!link && !children) return null
  // Not a `Field`: as a label of the button, a tap on the picture would clear it.
  return (
    <div className="field">
      <span className="field-label">{label}</span>
      {link ? (
        <span className="field-with-button">
          <span onClick={() => openTraceAddress(link)}>
            <QrImage text={link} />
          </span>
          <Button size="small" onClick={() => change({ goodsQrCode: null })}>
            清除
          </Button>
        </span>
      ) : (
        <span className="soft">{children}</span>
      )}
    </div>
  )
}

export const PictureLine = ({
  label,
  fields,
  change,
  intake,
}: LineProps<'picture'> & { intake: Omit<Intake, 'folder'> }) => (
  <PictureGroup title={label}>
    <PictureList
      intake={{ ...intake, folder: 'erp/Goods/' }}
      most={1}
      value={fields.picture ? [fields.picture] : []}
      onChange={([picture = ''], [stored]) => change({ picture, maxImgUrl: stored ? withoutErp(stored.name) : null })}
    />
  </PictureGroup>
)

export function DetailTypeLine({
  label,
  fields,
  change,
  disabled,
  onlyChosen,
}: ChosenLineProps & { disabled?: boolean }) {
  const { goodsType, detailTypes, goodsCategoryName: name, goodsCategoryCode: code } = fields
  const options = asOptions(detailTypes.map(type => type.label))
  if (goodsType === OTHER && !onlyChosen) {
    return (
      <Field label={label} wide>
        <TypedOrChosen
          name="商品类型"
          placeholder="请输入"
          options={options}
          value={name}
          onChange={goodsCategoryName => change({ goodsCategoryName })}
        />
      </Field>
    )
  }
  // A name that came from the goods base without its code has still to be chosen.
  const chosen = code ? name : ''
  return (
    <Field label={label}>
      <Select
        placeholder={name && !code ? `请选择（${name}）` : '请选择商品类型'}
        disabled={disabled}
        options={withCurrent(options, chosen)}
        value={chosen}
        onChange={label => {
          const type = detailTypes.find(other => other.label === label)
          if (type) change({ goodsCategoryName: type.label, goodsCategoryCode: type.value })
        }}
      />
    </Field>
  )
}

interface SpecProps extends ChosenLineProps {
  decimals?: number
  /** What it may be measured in, in the order of the choice. */
  measures?: string[]
}

/** The content of the smallest package. It keeps two decimals unless `decimals` says otherwise. */
export function SpecLine({ label, fields, change, decimals, onlyChosen, measures = specUnits }: SpecProps) {
  const units = asOptions([...measures, ...(fields.goodsType === SEED ? ['粒'] : [])])
  const unit = { value: fields.specUnit, onChange: (specUnit: string) => change({ specUnit }) }
  const amount = (
    <NumberInput
      aria-label="规格"
      placeholder="请输入规格"
      maxLength={10}
      decimals={decimals}
      value={fields.specMetering}
      onChange={specMetering => change({ specMetering })}
    />
  )
  return fields.goodsType === OTHER && !onlyChosen ? (
    <>
      <Field label={label}>{amount}</Field>
      <Field label={label.replace('规格', '单位')} wide>
        <TypedOrChosen name="单位" aria-label="规格单位" placeholder="请输入" options={units} {...unit} />
      </Field>
    </>
  ) : (
    <Field label={label}>
      <span className="field-halves">
        {amount}
        <Select aria-label="规格单位" placeholder="请选择单位" options={withCurrent(units, unit.value)} {...unit} />
      </span>
    </Field>
  )
}

const shelfLives = (longest: string) => [
  { label: '六个月（180天）', value: '180' },
  { label: '一年（365天）', value: '365' },
  { label: '一年半（550天）', value: '550' },
  { label: '两年（730天）', value: '730' },
  { label: `${longest}（1095天）`, value: '1095' },
]

const DaysInput = (input: InputProps) => <NumberInput {...input} {...whole} />

export const ShelfLifeLine = ({ label, fields, change, longest = '三年' }: LineProps & { longest?: string }) => (
  <Field label={label} wide>
    <TypedOrChosen
      name="保质期"
      Typed={DaysInput}
      placeholder="天数"
      options={shelfLives(longest)}
      value={fields.expirationDays}
      onChange={expirationDays => change({ expirationDays })}
    />
  </Field>
)
