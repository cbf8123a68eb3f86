/** How the shop takes in pictures and files: what it accepts, how it draws them anew, and where they go. */
import { constantsImgSize, constantsImgSizeForbtk } from '../../core/settings'

export interface Intake {
  /** The folder in object storage. */
  folder: string
  /** Why a chosen file is not taken; undefined for one that is. */
  refusal(file: Pick<File, 'name' | 'type' | 'size'>): string | undefined
  /** Pictures are drawn anew with a shorter side of this many pixels, small ones too. Without it they go as they are. */
  shorterSide?: number
  /** Pictures of up to this many bytes keep their size. */
  keepsUpTo?: number
  /** Who is written on the picture, above the time; nothing is written without it. */
  mark?: 'storeName' | 'departmentName'
  /** The stored name, where it is not the chosen file's own. */
  nameOf?(file: File): string
  /** For those who have not signed in. */
  noToken?: boolean
  /** Said while it is sent. */
  busyText?: string
  /** What a lost upload says. */
  lostMsg?: string
}

const KB = 1024
const MB = 1024 * KB

export const WRONG_KIND = '暂不支持此格式附件上传，请选择其他附件'

const isPicture = ({ type }: { type: string }) => /^image\/./.test(type)

const tooLarge = ({ size }: { size: number }, limit = constantsImgSize) =>
  size >= limit * MB ? `图片大小必须小于${limit}M` : undefined

/** Why a chosen file is not taken. An empty picture, as a camera that failed leaves it, is taken nowhere. */
export const fileRefusal = (file: Pick<File, 'name' | 'type' | 'size'>, intake: Pick<Intake, 'refusal'>) =>
  intake.refusal(file) ?? (isPicture(file) && file.size === 0 ? '图片大小为零，无法上传！' : undefined)

/** Any picture is taken that stays below `limit` megabytes. */
export const pictureRefusal = (file: Pick<File, 'type' | 'size'>, limit?: number) =>
  isPicture(file) ? tooLarge(file, limit) : WRONG_KIND

/** One picture of something that the shop keeps: a goods, a formula. Its page names the folder. */
export const ownPicture: Omit<Intake, 'folder'> = {
  refusal: pictureRefusal,
  shorterSide: 300,
  lostMsg: '上传失败！',
}

/** The picture of a new goods or a suit, which is kept larger. */
export const largeOwnPicture: Omit<Intake, 'folder'> = {
  ...ownPicture,
  shorterSide: 500,
}

/** The single picture of a member. */
export const memberPicture: Intake = {
  folder: 'wasteRecyle/file/',
  refusal: file => (isPicture(file) ? undefined : WRONG_KIND),
  shorterSide: 500,
  keepsUpTo: 1025 * KB,
  mark: 'departmentName',
}

/** The photo of a buyer, which some regions want with every sale. */
export const buyerPhoto: Intake = {
  folder: 'erp/SaleVoucher/',
  refusal: file => (isPicture(file) ? undefined : '请上传图片类型文件'),
}

/** The photos of a prescription. A doctor looks at details, so they go as they are. */
export const prescriptionPictures: Intake = {
  folder: 'erp/Formula/',
  refusal({ type, size }) {
    if (!type.includes('image')) return '请上传图片格式文件'
    if (size < constantsImgSizeForbtk * MB) return undefined
    return /^image\/(png|jpe?g)$/.test(type)
      ? `图片大小必须小于${constantsImgSizeForbtk}M`
      : '文件格式不正确，目前只允许上传jpg,jpeg,png三种图片格式'
  },
}

/** So does the picture of a quality feedback. */
export const feedbackPicture: Intake = { ...prescriptionPictures, folder: 'erp/waste/file/' }

export const chatPicture: Intake = { ...ownPicture, folder: 'erp/MessageCenter/' }

/** Pictures in groups: licences, premises, certificates. */
export const storePictures: Intake = {
  folder: 'erp/StoreInfo/',
  refusal: file => (/jpg|gif|png|jpeg|bmp/i.test(file.name) ? tooLarge(file) : '上传的图片格式不正确，请重新选择'),
  shorterSide: 500,
  mark: 'storeName',
}

/** Licences and premises of a store that registers itself, and so has not signed in. */
export const registrationPictures: Intake = {
  folder: storePictures.folder,
  refusal: file => (file.size > 10 * MB ? '上传图片最大为10MB' : isPicture(file) ? undefined : '请选择图片文件上传'),
  noToken: true,
  busyText: '操作中...',
}

/** Attachments of a recycling order: pictures, recordings, documents. */
export const attachments: Intake = {
  folder: 'erp/waste/file/',
  refusal({ name, size }) {
    if (/\.(bat|exe|json|py)$/i.test(name)) return WRONG_KIND
    return size > 2049 * MB ? '附件大小超过限制，请选择其他附件' : undefined
  },
  shorterSide: 500,
  keepsUpTo: 1025 * KB,
  mark: 'storeName',
  nameOf: file => (isPicture(file) ? `file_${Date.now()}.jpg` : file.name),
}

/** Width and height of a picture whose shorter side gets this length. */
export function scaled(width: number, height: number, shorterSide: number): [width: number, height: number] {
  // Divided last, so that the shorter side never comes out a hair below its length.
  const side = (length: number) => Math.floor((length * shorterSide) / Math.min(width, height))
  return [side(width), side(height)]
}
