/** The training certificates of a store's staff. */
import type { Check } from '../../core/input/checks'
import { registeredNumber } from '../../core/input/patterns'
import { listOf } from '../../core/values/merge'
import type { TypedPicture } from '../../ui/pictures/PictureGroups'

/** The texts of a certificate and what they are called, in the order in which they are shown and sent. */
export const certificateLabels = {
  proveType: '证明类型',
  userName: '学员姓名',
  certificateNumber: '证书编号',
  issuingAuthority: '发证机关',
  contactInformation: '联系方式',
  identificationNumber: '身份证号',
}

type TextName = keyof typeof certificateLabels
export const certificateTexts = Object.keys(certificateLabels) as TextName[]

export interface TrainProveRecord extends Partial<Record<TextName, string | null>> {
  id?: string
  storeId?: string | null
  /** Sent as a day, answered with a time behind it. */
  issueDate?: string | null
  /** A JSON list of pictures, each with its address as `url`. */
  imgList?: string | null
}

export interface Certificate extends Record<TextName, string> {
  issueDate: string
  pictures: TypedPicture[]
}

export const certificatePictures = { title: '证书图片', imageType: 1 }

const textsOf = (record: TrainProveRecord) =>
  Object.fromEntries(certificateTexts.map(name => [name, record[name]?.trim() ?? ''])) as Record<TextName, string>

export const issueDay = ({ issueDate }: TrainProveRecord) => issueDate?.split(' ')[0] ?? ''

export const certificateOf = (record: TrainProveRecord): Certificate => ({
  ...textsOf(record),
  issueDate: issueDay(record),
  pictures: picturesOf(record),
})

export const certificateLists = { pictures: listOf<TypedPicture>(({ imageUrl }) => imageUrl) }

function picturesOf({ imgList }: TrainProveRecord): TypedPicture[] {
  try {
    const pictures: { url?: string }[] = JSON.parse(imgList || '[]')
    return pictures.flatMap(({ url }) => (url ? { imageUrl: url, imageType: certificatePictures.imageType } : []))
  } catch {
    // A list that cannot be read must not hide the certificate.
    return []
  }
}

export const certificateChecks: Check<Certificate>[] = [
  [form => !form.userName.trim(), '请输入学员姓名'],
  [form => !form.issuingAuthority.trim(), '请输入发证机关'],
  [form => !form.contactInformation.trim(), '请输入联系方式'],
  [form => !form.issueDate, '请输入发证日期'],
]

/** Without `imgList` the certificate has no pictures. */
export const certificateBody = (form: Certificate, id?: string, storeId?: string): TrainProveRecord => ({
  ...textsOf(form),
  identificationNumber: registeredNumber(form.identificationNumber),
  issueDate: form.issueDate,
  id,
  imgList: form.pictures.length ? JSON.stringify(form.pictures.map(one => ({ ...one, url: one.imageUrl }))) : undefined,
  storeId,
})
