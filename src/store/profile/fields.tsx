/*
 * Draws the input lines that the store's forms share, and turns what the user types, taps or picks
 * into partial edits. The values stay with the caller: `fields` comes in, and an edit goes out
 * through `change` with just the keys it concerns. Typed lines take label, placeholder, length and
 * keyboard from one table, and choices go through one wrapper around `ChoiceButtons`. Nothing is
 * judged here; the checks on these fields stand apart.
 */
import { uncut } from '../../core/input/typedNumber'
/** The lines of the store's forms. */

import { Button } from 'antd-mobile'
import { type ReactNode, useRef } from 'react'
import { asOptions, withCurrent } from '../../ui/choices/options'
import { pickOption } from '../../ui/choices/pickOption'
import { pickTime } from '../../ui/choices/pickTime'
import { ChoiceField, Field, Select } from '../../ui/forms/Field'
import { saleTypeNames, scopeName, type TextName } from './form'
import type { Editor } from './profileWork'
import './storeForm.css'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import type { InputProps } from '../../ui/forms/Input'
import { digitKeys, NumberInput } from '../../ui/forms/NumberInput'
import { TextInput } from '../../ui/forms/TextInput'

type TypedName = Exclude<TextName, 'address' | 'licensingLevel'>
type Look = [label: string, placeholder: string, maxLength?: number, keys?: Pick<InputProps, 'inputMode'>]

const tel = { inputMode: 'tel' } as const
const email = { inputMode: 'email' } as const

/**
 * The star is only part of the label; `checks.ts` decides what may stay empty. The 13 characters
 * of the contact line hold a landline with a four-digit area code: 4 + 1 + 8.
 */
const looks: Record<TypedName, Look> = {
  businessLicenseCode: ['农药经营许可证号', '请输入', 50],
  enterpriseCreditCode: ['统一社会信用代码', '请输入统一社会信用代码', 28],
  legalPersonName: ['法人代表 *', '请输入法人代表', 50],
  contactInformation: ['联系方式 *', '请输入联系方式', 13, tel],
  name: ['门店名称 *', '请输入门店名称', 28],
  businessScope: ['经营类目', '请填写或选择经营类目', 30],
  clinicNumber: ['诊所编号', '请输入诊所编号', 30],
  faxNumber: ['传真', '请输入传真号', 30, tel],
  businessPlatform: ['经营平台', '请填写经营平台名称，多个以逗号分隔', 30],
  superiorEnterprise: ['上级企业名称', '请输入上级企业名称', 30],
  employeesNumber: ['员工数量', '请输入员工数量', 6],
  qualityController: ['质量管理人', '请输入质量管理人'],
  registerMoney: ['注册资金', '请填写注册资金', 30],
  stockArea: ['仓库面积', '请填写仓库面积', 30],
  businessArea: ['经营面积', '请填写经营面积', 30],
  postalCode: ['邮政编码', '请填写邮政编码', 30, digitKeys],
  email: ['企业邮箱', '请填写企业邮箱', 30, email],
  legalPersonEmail: ['法人邮箱', '请填写法人邮箱', 30, email],
  legalPersonIDNumber: ['法人身份证号', '请填写法人身份证号', 30],
  remark: ['备注', '请填写备注', 30],
}

/**
 * The four that `numberChecks` judges as numbers. The postal code stays out because its leading
 * zeros count: 010000 must not turn into 10000. For a name listed here, any keys in its look are
 * not handed on.
 */
const numbers: TypedName[] = ['employeesNumber', 'registerMoney', 'stockArea', 'businessArea']

/** A form may have words of its own for some empty fields. */
type Lines = Editor & { placeholders?: Partial<Record<TypedName, string>> }

type Focus = Pick<InputProps, 'onFocus' | 'onBlur'>

/**
 * `placeholders` wins over the table by `??`, so even an empty text given there is used.
 */
function TypedInput({ name, fields, change, placeholders, onFocus, onBlur }: Lines & Focus & { name: TypedName }) {
  const [, placeholder, maxLength, keys] = looks[name]
  const look = { placeholder: placeholders?.[name] ?? placeholder, maxLength, onFocus, onBlur }
  const input = { ...look, value: fields[name], onChange: (typed: string) => change({ [name]: typed }) }
  return numbers.includes(name) ? <NumberInput {...input} {...uncut} /> : <TextInput {...input} {...keys} />
}

/** On a phone these need the whole line to be read in full. */
const long: TypedName[] = ['enterpriseCreditCode', 'businessPlatform', 'legalPersonIDNumber']

export const TextFields = ({ names, ...editor }: Lines & { names: TypedName[] }) =>
  names.map(name => (
    <Field key={name} label={looks[name][0]} wide={long.includes(name)}>
      <TypedInput name={name} {...editor} />
    </Field>
  ))

interface ChoiceProps<Value> {
  label: string
  choices: [value: Value, name: string][]
  /** None is active while it is none of them. */
  value: Value | undefined
  onChange(value: Value): void
}

/**
 * `wide` is set as soon as one name has more than one character: 是 and 否 leave it off, 零售商 turns
 * it on. The comma in `<Value,>` keeps TSX from reading a tag.
 */
const Choice = <Value,>({ label, choices, value, onChange }: ChoiceProps<Value>) => (
  <ChoiceButtons
    label={label}
    wide={choices.some(([, name]) => name.length > 1)}
    options={choices.map(([value, label]) => ({ value, label }))}
    value={value}
    onChange={onChange}
  />
)

const yesOrNo: [boolean, string][] = [
  [true, '是'],
  [false, '否'],
]

/** `onNewNumber` is told when the field is left with another number than it was entered with. */
export function LicenceField({ onNewNumber, ...editor }: Editor & { onNewNumber(): void }) {
  const { businessLicenseName, businessLicenseCode: number } = editor.fields
  // A ref, since noting the number need not draw the line again. On leaving, it is compared with
  // the number last drawn: 123 typed on to 1234 calls `onNewNumber`, 123 changed and put back does
  // not. Emptying a filled field counts as another number too.
  const entered = useRef(number)
  return (
    <Field label={looks.businessLicenseCode[0]} wide>
      <span className="licence-number">
        {businessLicenseName}
        <TypedInput
          name="businessLicenseCode"
          onFocus={() => {
            entered.current = number
          }}
          onBlur={() => number !== entered.current && onNewNumber()}
          {...editor}
        />
      </span>
    </Field>
  )
}

export function ExpiryField({ fields, change }: Editor) {
  const label = '经营许可证到期时间'
  // A picker left without a day keeps the old date. Its latest day is only a far bound; the
  // five-year limit is held by `fillInChecks`.
  async function choose() {
    const day = await pickTime({ title: label, value: fields.pbLicenseExpirationDate, latest: '2099-12-31' })
    if (day) change({ pbLicenseExpirationDate: day })
  }
  return (
    <ChoiceField wide label={label} placeholder="请选择日期" text={fields.pbLicenseExpirationDate} onClick={choose} />
  )
}

/**
 * The first two are the same texts that `fromRegistry` writes, so a picked category and a
 * looked-up one read alike.
 */
const categories = [scopeName(false), scopeName(true), '种子', '化肥', '其他']

/** Who the store is, and what it trades in. */
export function TradeFields({ saleTypes, ...editor }: Lines & { saleTypes: number[] }) {
  // `saleTypes` must hold keys of `saleTypeNames`, since `Choice` reads the length of each name
  // and would throw on a missing one. The 0 that `formOf` gives for an unknown type matches no
  // button.
  const { fields, change } = editor
  async function chooseCategory() {
    const businessScope = await pickOption('经营类目', categories, category => category)
    if (businessScope) change({ businessScope })
  }
  return (
    <>
      <TextFields names={['enterpriseCreditCode', 'legalPersonName', 'name']} {...editor} />
      <Choice
        label="门店类型"
        choices={saleTypes.map(type => [type, saleTypeNames[type]])}
        value={fields.storeSaleType}
        onChange={storeSaleType => change({ storeSaleType })}
      />
      <Choice
        label="经营范围"
        choices={[false, true].map(isLimited => [isLimited, scopeName(isLimited)])}
        value={fields.isLimited}
        onChange={isLimited => change({ isLimited })}
      />
      <Field label={looks.businessScope[0]} wide>
        <span className="field-with-button">
          <TypedInput name="businessScope" {...editor} />
          <Button fill="none" color="primary" size="small" onClick={chooseCategory}>
            选择
          </Button>
        </span>
      </Field>
    </>
  )
}

const levels = asOptions(['部级', '省级', '市级', '区县级'])

/** What a store may tell besides. `children` are its lines about the chain. */
export function CompanyFields({ children, ...editor }: Lines & { children?: ReactNode }) {
  // Answering no hides the level or the platforms but passes on that answer alone, so their text
  // is not emptied here. An unanswered question, held as undefined, hides them as well.
  const { fields, change } = editor
  return (
    <>
      <TextFields names={['faxNumber']} {...editor} />
      <Choice
        label="是否为标准化门店"
        choices={yesOrNo}
        value={fields.hasBaseStore}
        onChange={hasBaseStore => change({ hasBaseStore })}
      />
      {fields.hasBaseStore && (
        <Field label="授牌级别">
          <Select
            placeholder="请选择授牌级别"
            options={withCurrent(levels, fields.licensingLevel)}
            value={fields.licensingLevel}
            onChange={licensingLevel => change({ licensingLevel })}
          />
        </Field>
      )}
      <Choice
        label="是否为互联网经营门店"
        choices={yesOrNo}
        value={fields.isIntelnet}
        onChange={isIntelnet => change({ isIntelnet })}
      />
      {fields.isIntelnet && <TextFields names={['businessPlatform']} {...editor} />}
      {children}
      <TextFields names={companyFacts} {...editor} />
    </>
  )
}

/**
 * It may stand below `CompanyFields`, which reads it only when drawn, after the module has run.
 * Its order is the order on screen.
 */
const companyFacts: TypedName[] = [
  'superiorEnterprise',
  'employeesNumber',
  'qualityController',
  'registerMoney',
  'stockArea',
  'businessArea',
  'postalCode',
  'email',
  'legalPersonEmail',
  'legalPersonIDNumber',
  'remark',
]
