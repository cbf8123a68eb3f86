/*
 * Takes the details and photo of a business card and adds the salesperson to the enterprise whose
 * id is in the address. Saving runs in a fixed order: the photo is uploaded, the record is created
 * with the photo's address, then the usage event, the message and the way back follow. The
 * company's name is only shown and reported; the request carries the id.
 */
import { back, getUrlParam } from '../../core/navigation/address'
import { create } from '../../core/servers/book'
import { $query } from '../../core/servers/server'
import { uploadAddress } from '../../core/servers/upload'
import { loading, success } from '../../core/tell'
import { Field, textFields } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { TextInput } from '../../ui/forms/TextInput'
import { useForm } from '../../ui/forms/useForm'
import { fileRefusal, type Intake, pictureRefusal } from '../../ui/pictures/intake'
import { takePicture } from '../../ui/pictures/takePicture'
import { useAnswer } from '../../ui/useAnswer'
import { type Card, cardChecks } from '../enterprise/enterprise'
import { MediaPicker } from '../MediaPicker'
import { type Medium, nameOf } from '../notices/media'
import { getEnterprise, report } from '../queryService'
import type { SalespersonInsertRequest } from '../records'

/**
 * Used for the upload and for the request after it, so the user reads one text through both.
 */
const SAVING = '保存中...'

/**
 * Serves both ends: the picker refuses files by it through `fileRefusal`, and `takePicture` gets
 * it on saving.
 */
const cardPhoto: Intake = {
  folder: 'erp/waste/file/',
  refusal: file => pictureRefusal(file, Infinity),
  busyText: SAVING,
  lostMsg: '名片照片上传失败，请稍后重试',
}

/**
 * `photos` is kept apart from the fields of the card because the request takes an address, not
 * media.
 */
type CardForm = Card & { photos: Medium[] }

const blank: CardForm = { phonenum: '', salespersonname: '', salesperjobtitle: '', responsibleregion: '', photos: [] }

/** Adds a salesperson to an enterprise, from his business card. */
export default function CardUpload() {
  const enterpriseid = getUrlParam('id') ?? ''
  // Empty until the answer comes, and also where the address has no id.
  const company = useAnswer(() => getEnterprise(enterpriseid)).answer?.EnterpriseName ?? ''
  const form = useForm(blank)

  async function save({ photos: [photo], ...card }: CardForm) {
    // Has to finish before `create`, which sends the address it returns. If the upload fails,
    // nothing is created; without a photo the address is an empty text.
    const salespersonimage = photo?.file ? uploadAddress(await takePicture(photo.file, cardPhoto)) : ''
    // `satisfies` makes the compiler check the joined fields against the request, so a field
    // missing from `Card` shows up there.
    await create({
      name: '名片',
      url: '/insert_enterprise_salesperson',
      data: { enterpriseid, ...card, salespersonimage } satisfies SalespersonInsertRequest,
      shown: { ...card, photo: photo && nameOf(photo) },
      about: [enterpriseid, card.salespersonname],
      partner: card.salespersonname,
      lostMsg: '系统错误',
      via: request => loading($query(request), { text: SAVING }),
      finish: back,
    })
    // Reached only when `create` has not failed. The event names the current page, so it is sent
    // before `back`.
    report('e_btn_upload_PersonalInformation', { Company: company })
    success('新增成功')
    back()
  }

  return (
    <FormPage<CardForm> title="上传名片" form={form} checks={cardChecks} save={save} ok="提交">
      {(fields, change) => {
        const text = textFields(fields, change)
        return (
          <div className="card narrow">
            {text('salespersonname', '姓名', { placeholder: '请输入姓名' })}
            {text('salesperjobtitle', '职位', { placeholder: '请输入职位' })}
            {text('phonenum', '联系方式', { placeholder: '请输入联系方式', inputMode: 'tel' })}
            {text('responsibleregion', '负责区域', { placeholder: '请输入负责区域' })}
            <Field label="所属公司">
              <TextInput disabled placeholder="请输入所属公司" value={company} />
            </Field>
            <div className="field-label">名片正面照片</div>
            <MediaPicker
              accept="image/*"
              most={1}
              media={fields.photos}
              onChange={photos => change({ photos })}
              refusal={([file]) => fileRefusal(file, cardPhoto)}
            />
          </div>
        )
      }}
    </FormPage>
  )
}
