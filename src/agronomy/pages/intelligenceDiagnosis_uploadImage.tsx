/*
 * Collects a pest photo together with the crop, the pest and the circumstances it was taken in,
 * and sends them to the server as one record. The picture is uploaded as soon as it is picked, so
 * the form holds only its stored address. Crop, pest and soil can be chosen on other pages; before
 * such a visit the form is written to keys, and on return it is rebuilt from them. Leaving,
 * whether by the back button or after saving, drops the kept choices first.
 */
import { Button } from 'antd-mobile'
import { AddOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { regionFields } from '../../core/regions/regionFields'
import { create } from '../../core/servers/book'
import { postForm } from '../../core/servers/server'
import { constantsImgSizeForbtk } from '../../core/settings'
import { lostMsg, toast } from '../../core/tell'
import { Format, now } from '../../core/values/time'
import { cropKeys } from '../../sale/keys'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { asOptions } from '../../ui/choices/options'
import { pickTime } from '../../ui/choices/pickTime'
import { ChoiceField, Field, textFields } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { RegionField } from '../../ui/forms/RegionField'
import { TextInput } from '../../ui/forms/TextInput'
import { forgetTyped, useForm } from '../../ui/forms/useForm'
import { forgetChoices } from '../diagnosis/choices'
import { type Contribution, contributionBody, contributionChecks } from '../diagnosis/contribution'
import { OnePhoto } from '../diagnosis/OnePhoto'
import { dataAddress } from '../diagnosis/photo'
import { diagnosisKeys } from '../keys'

/**
 * Serves both as the month a new form starts with and as the latest month that can be picked.
 */
const thisMonth = () => Format(now(), 'yyyy-MM')

/** Crop and pest are picked on the sale's picker, and so lie under its keys. */
const keptContribution = (): Contribution => ({
  takePicMonth: thisMonth(),
  takePicWaether: '晴天',
  temperature: '',
  humiDity: '',
  place: regionFields([]),
  imageUrl: null,
  ...diagnosisKeys.photoCircumstances.get(),
  plantName: cropKeys.cropName.row.get()?.cropName ?? '',
  pestName: cropKeys.pestName.name.get() ?? '',
})

/**
 * Splits the form over two sets of keys: crop and pest go to the sale's keys, everything else, the
 * photo's address included, to photoCircumstances. With 水稻 and a temperature of 25, the crop row
 * becomes 水稻 and the 25 lies among the circumstances. The classification id stays blank because
 * the form knows the crop by name only. All of it must be stored before the page opens, or the
 * entries would be missing on return.
 */
function openPicker({ plantName, pestName, ...circumstances }: Contribution, page: string, pop?: string) {
  diagnosisKeys.photoCircumstances.set(circumstances)
  cropKeys.cropName.row.set({ cropName: plantName, classificationId: '' })
  cropKeys.pestName.name.set(pestName)
  forgetTyped()
  open(page, { pop })
}

function leave() {
  forgetChoices()
  back()
}

/** A photo of a pest for the server's collection. */
export default function PhotoContribution() {
  // The stored circumstances are laid over the defaults, and crop and pest come last. A first
  // visit therefore starts with this month and 晴天, while a return from a picker brings back what
  // was entered.
  const form = useForm(keptContribution())
  // The soil is no field of the form. The soil page writes it to this key; its name is shown below
  // and its id is added when saving.
  const soil = diagnosisKeys.landStorage.get()
  // Many megabytes are not fetched back to be looked at; only after a picker the stored picture stands in.
  const [preview, setPreview] = useState<string>()

  // A refused upload shows the server's message and leaves the form as it was. If the local file
  // can't be read for the preview, the preview becomes undefined, which also clears that of an
  // earlier photo, and the stored address is shown instead.
  async function upload(photo: File) {
    const { Code, Data, Msg } = await postForm<string>('/Api/Diagnosis/UploadPestImage', 'avatar', photo)
    if (Code !== 1 || !Data) return toast(Msg || lostMsg)
    setPreview(await dataAddress(photo).catch(() => undefined))
    form.change({ imageUrl: Data })
  }

  // A picker closed without a choice gives nothing, and the month stays as it was.
  async function chooseMonth(value: string) {
    const takePicMonth = await pickTime({ to: 'month', title: '时间', value, latest: thisMonth() })
    if (takePicMonth) form.change({ takePicMonth })
  }

  // The record is named after the pest, so 稻瘟病 gives 稻瘟病图片. The soil id is passed beside the
  // fields and is undefined when no soil was chosen.
  async function save(fields: Contribution) {
    await create({
      name: `${fields.pestName}图片`,
      url: '/Api/Diagnosis/AddPestImageData',
      data: contributionBody(fields, soil?.id),
      about: fields.imageUrl,
      finish: leave,
    })
    // A rejected create skips this line, so the entries are not dropped by it.
    leave()
  }

  return (
    <FormPage title="图片上传" onBack={leave} form={form} checks={contributionChecks} save={save} ok="保 存">
      {(fields, change) => {
        const text = textFields(fields, change)
        // Crop and pest can be typed freely or picked. The button hands over the current fields,
        // so words typed so far go along to the picker, and pop tells that page which of the two
        // is wanted.
        const typedOrPicked = (name: 'plantName' | 'pestName', pop: string, noun: string, placeholder: string) => (
          <Field label={`*${noun}`}>
            <span className="field-with-button">
              <TextInput placeholder={placeholder} value={fields[name]} onChange={typed => change({ [name]: typed })} />
              <Button aria-label={`选择${noun}`} onClick={() => openPicker(fields, 'xiaoshou_lingshou_xzcrop', pop)}>
                <AddOutline />
              </Button>
            </span>
          </Field>
        )
        // Deleting the photo clears imageUrl but not the preview. The address given to OnePhoto
        // therefore depends on imageUrl first; otherwise the deleted picture would still show.
        return (
          <div className="form-sections">
            <section className="card">
              {typedOrPicked('plantName', 'crop', '作物', '请选择作物名称')}
              {typedOrPicked('pestName', 'pest', '病虫草害', '请选择病/虫/草害名称')}
              <ChoiceField
                label="时间"
                placeholder=""
                text={fields.takePicMonth}
                onClick={() => chooseMonth(fields.takePicMonth)}
              />
              <RegionField
                label="地点"
                placeholder="请选择地点"
                value={fields.place}
                onChange={place => change({ place })}
              />
              <ChoiceButtons
                label="天气"
                options={asOptions(['晴天', '阴天', '雨天'])}
                value={fields.takePicWaether}
                onChange={takePicWaether => change({ takePicWaether })}
              />
              {text('temperature', '温度', { placeholder: '请填写温度' })}
              {text('humiDity', '湿度', { placeholder: '请填写湿度' })}
              <ChoiceField
                label="土壤"
                placeholder="请选择土壤"
                text={soil?.name ?? ''}
                onClick={() => openPicker(fields, 'intelligenceDiagnosis_uploadImage_chooseLand')}
              />
            </section>
            <section className="card">
              <h2>
                <span className="alarm">*</span>作物图片上传
              </h2>
              <OnePhoto
                address={fields.imageUrl && (preview ?? fields.imageUrl)}
                limit={constantsImgSizeForbtk}
                onPick={upload}
                onDelete={() => change({ imageUrl: null })}
              />
            </section>
          </div>
        )
      }}
    </FormPage>
  )
}
