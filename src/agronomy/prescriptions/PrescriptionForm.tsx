/*
 * Writes a new prescription or edits a stored one, depending on whether an id is given. The draft
 * is opened once and then kept again after each change, since member, crop and medication are
 * picked outside this form. On saving, the draft is turned into a record and sent. After a success
 * or a confirmed way back, the kept form is forgotten before the page is left.
 */
import { TextArea } from 'antd-mobile'
import { useCallback, useEffect, useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { pictureAddress, pictureName } from '../../core/servers/pictureNames'
import { confirm, success, toast } from '../../core/tell'
import { now, readTime } from '../../core/values/time'
import { prescriptionDate } from '../../sale/prescription/prescription'
import { pickTime } from '../../ui/choices/pickTime'
import { ChoiceField, Field, textFields } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { useFields } from '../../ui/forms/useFields'
import { prescriptionPictures } from '../../ui/pictures/intake'
import { PictureList } from '../../ui/pictures/PictureList'
import { useWayBack } from '../../ui/useWayBack'
import { addPrescription } from './addPrescription'
import { toRecord } from './codec'
import { DiagnosisFields, type DraftProps, FindingField } from './DiagnosisFields'
import { type Draft, draftChecks } from './draft'
import { keepDraft, openDraft, toSelectMember, updatePrescription } from './keptDraft'
import { forgetForm, formKeys } from './keys'

/**
 * Until a day is chosen the date is today's. The field, the picker and the saved record all use
 * this, so the day on show is the one that is stored.
 */
const dateOf = (draft: Draft) => draft.currentDate || prescriptionDate(now())

/**
 * Clears the kept form first, so that the next prescription does not open with the fields of this
 * one.
 */
function resetAndBack() {
  forgetForm()
  back()
}

/** Writes a new prescription, or changes the stored one of this `id`. */
export function PrescriptionForm({ id = '' }: { id?: string }) {
  const form = useFields(() => openDraft(id))
  // Runs after each change of the fields and skips the time before they are there, when there is
  // nothing to keep.
  useEffect(() => form.fields && keepDraft(form.fields), [form.fields])
  // On a phone the diagnosis, for which a medication was just picked, stands a screen further down.
  const [wasPicking] = useState(() => formKeys.prescriptionPicker.get() === 'medication')
  // useCallback keeps the ref the same function. A new one at each render would be called by React
  // every time, and the page would jump at each keystroke. The diagnosis is found as the last
  // child, so it must stay the last section.
  const showDiagnosis = useCallback((cards: HTMLElement | null) => cards?.lastElementChild?.scrollIntoView(), [])

  async function save(draft: Draft) {
    // The shown date is written into the record here, because the draft's own date may still be
    // empty.
    const record = toRecord({ ...draft, currentDate: dateOf(draft) }, draft.diagnoses)
    const answer = await (id ? updatePrescription(id, record) : addPrescription(record, resetAndBack))
    // Without an answer the form and its kept draft stay, so the user can try again.
    if (!answer) return
    success(id ? '编辑成功' : '新增成功')
    resetAndBack()
  }

  const goBack = useWayBack(async () => {
    // Only a new prescription asks before its fields are thrown away; an edited one is left at
    // once, as the stored record remains.
    if (id || (await confirm('确认返回将重置表单，请确认！'))) resetAndBack()
  })

  return (
    <FormPage title={id ? '编辑处方' : '新增处方'} onBack={goBack} form={form} checks={draftChecks} save={save}>
      {(draft, change) => (
        <div className="form-sections" ref={wasPicking ? showDiagnosis : undefined}>
          <ConsultationFields draft={draft} change={change} />
          <DiagnosisFields draft={draft} change={change} />
        </div>
      )}
    </FormPage>
  )
}

/**
 * Holds the fields that belong to the whole prescription and not to one diagnosis. Like the
 * diagnosis card it has no state and reports edits through change.
 */
function ConsultationFields({ draft, change }: DraftProps) {
  const text = textFields(draft, change)

  async function pickDate() {
    const day = readTime((await pickTime({ title: '日期', value: dateOf(draft) })) ?? '')
    // Without a readable day, the date stays as it was.
    if (day) change({ currentDate: prescriptionDate(day) })
  }

  return (
    <section className="card">
      <h2>基本信息</h2>
      <ChoiceField label="会员" placeholder="匿名" text={draft.memberName} onClick={toSelectMember} />
      {text('memberPhone', '联系电话', { inputMode: 'tel' })}
      <ChoiceField
        label="*作物"
        placeholder="请选择"
        text={draft.cropName}
        onClick={() => open('prescriptionAddCropList', { pop: 'crop' })}
      />
      {text('cropArea', '防治面积', { placeholder: '如：3亩' })}
      <ChoiceField label="日期" placeholder="请选择" text={dateOf(draft)} onClick={pickDate} />
      <FindingField
        label="生育阶段"
        options={formKeys.fyjdRe}
        text={draft.selectedFyjdLabels}
        onChange={selectedFyjdLabels => change({ selectedFyjdLabels })}
      />
      {text('cropDoctor', '植物医生')}
      <Field label="备注">
        <TextArea value={draft.remark} onChange={remark => change({ remark })} />
      </Field>
      <p className="field-label">图片</p>
      <PictureList
        intake={prescriptionPictures}
        most={9}
        value={draft.pictureUrl.map(pictureAddress)}
        onChange={(addresses, added) => {
          // The draft holds picture names while PictureList works with addresses, so they are
          // converted on the way in and back here. Removing a picture also comes through here, but
          // only an added one brings the toast.
          change({ pictureUrl: addresses.map(pictureName) })
          if (added.length > 0) toast('上传成功')
        }}
      />
    </section>
  )
}
