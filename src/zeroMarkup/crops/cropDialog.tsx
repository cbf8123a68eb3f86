/*
 * Opens the forms in which a crop is added or edited, and sends the result to the server. Both
 * forms share `CropFields`, the checks and `save`; only editing offers the state, since a new crop
 * starts with `true`. Editing first asks for the list again and works from what that gives for the
 * crop. Each field hands its edit on as a partial crop through `change`.
 */
import { useRef } from 'react'
import type { Check } from '../../core/input/checks'
import { newestOf } from '../../core/records'
import { $http, $list } from '../../core/servers/server'
import { lostMsg, success } from '../../core/tell'
import { guid } from '../../core/values/guid'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { pickTime } from '../../ui/choices/pickTime'
import { ChoiceField, Field, textFields } from '../../ui/forms/Field'
import { openForm, openRecordForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'
import type { CropRequest, ZeroPriceCropRecord } from '../records'
import { cropComplaints, cropFields } from './cropForm'

/**
 * The buttons deal in strings, so the boolean state is turned into one for them and back again in
 * `choose`.
 */
const states = [
  { value: 'true', label: '启用' },
  { value: 'false', label: '停用' },
]

const checks: Check<CropRequest>[] = [[cropComplaints, cropComplaints]]

/**
 * `action` ends the address and also picks the message. Success is told only once the request has
 * resolved; a failure passes on to the caller.
 */
async function save(action: 'Add' | 'Edit', data: CropRequest) {
  await $http({ url: `/Api/ZeroPriceCrop/${action}`, data, lostMsg })
  success(action === 'Add' ? '新增成功' : '编辑成功')
}

/** Either `reload`s the list whatever has come of it: after a lost answer the crop may be there. */
export const addCrop = (reload: () => unknown) =>
  openForm<CropRequest>({
    title: '新增作物',
    ok: '保存',
    // One id for all tries, so that a lost answer makes no second crop.
    fields: cropFields({ id: guid(), state: true }),
    children: (crop, change) => <CropFields crop={crop} change={change} />,
    checks,
    // `finally` hands a failure on to the form, and `void` keeps the form from waiting for the
    // reload.
    submit: crop => save('Add', crop).finally(() => void reload()),
  })

/** The server answers no single crop. */
async function asItIsNow(crop: ZeroPriceCropRecord) {
  const data = { cropName: '', state: null }
  return newestOf(await $list<ZeroPriceCropRecord>({ url: '/Api/ZeroPriceCrop/GetList', data, lostMsg }), crop)
}

export const editCrop = (listed: ZeroPriceCropRecord, reload: () => unknown) =>
  openRecordForm({ load: () => asItIsNow(listed), fieldsOf: cropFields }, () => ({
    title: '编辑作物',
    children: (crop, change) => (
      <>
        <CropFields crop={crop} change={change} />
        <CropState state={crop.state} onChange={state => change({ state })} />
      </>
    ),
    checks,
    // No `finally` here: `reload` is given to the form itself, below.
    submit: crop => save('Edit', crop),
    reload,
  }))

function CropFields({ crop, change }: { crop: CropRequest; change(edited: Partial<CropRequest>): void }) {
  const text = textFields(crop, change)
  // A number below zero becomes '0' at once, so '-3' turns into '0'. Other text is kept as typed:
  // an empty field stays empty, as `Number('')` is 0 and not below it.
  const amount = (name: 'yearSomeCooked' | 'onePrice', label: string, placeholder: string) => (
    <Field label={label}>
      <NumberInput
        placeholder={placeholder}
        signed
        value={crop[name]}
        onChange={typed => change({ [name]: Number(typed) < 0 ? '0' : typed })}
      />
    </Field>
  )
  // When `pickTime` answers null or undefined, the former date is put back, so the field is not
  // emptied. The star of the label is left out of the picker's title.
  const day = (name: 'plantStartDate' | 'plantEndDate', label: string) => (
    <ChoiceField
      label={label}
      text={crop[name]}
      placeholder="请选择"
      onClick={async () =>
        change({ [name]: (await pickTime({ title: label.replace(' *', ''), value: crop[name] })) ?? crop[name] })
      }
    />
  )
  return (
    <>
      {text('cropName', '作物名称 *', { placeholder: '请输入作物名称' })}
      {amount('yearSomeCooked', '一年几熟', '请输入一年几熟')}
      {amount('onePrice', '单价(元) *', '请输入作物单价')}
      <Field label="单位(亩)">{crop.oneUnit}</Field>
      {text('bigType', '作物大分类 *', { placeholder: '粮食作物/经济作物/绿肥作物' })}
      {text('smallType', '作物小分类 *', { placeholder: '水果/蔬菜/茶' })}
      {day('plantStartDate', '开始种植时间 *')}
      {day('plantEndDate', '结束种植时间 *')}
    </>
  )
}

function CropState({ state, onChange }: { state: boolean; onChange(state: boolean): void }) {
  const warning = useRef<HTMLParagraphElement>(null)
  function choose(chosen: string) {
    // Compared as text, because `Boolean('false')` would be true.
    onChange(chosen === 'true')
    // On a phone it lies behind the dialog's buttons.
    warning.current?.scrollIntoView({ block: 'center' })
  }
  return (
    <>
      <ChoiceButtons label="作物状态" options={states} value={String(state)} onChange={choose} />
      <p ref={warning} className="soft alarm">
        注：作物状态选择停用则与该作物相关的所有零差率商品将无法使用，拥有该作物的所有会员种植面积也将无法使用，请谨慎选择！
      </p>
    </>
  )
}
