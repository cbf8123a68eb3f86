/** What every goods form holds, whether it edits a goods or creates one. Each value is the text of its field. */
import type { Check } from '../../core/input/checks'
import { maxSpecs } from '../../core/settings'
import type { DetailType } from '../list/filters'
import type { LevelPrices } from '../prices/pricePair'

export interface FormLevel {
  packageUnit: string
  /** Units of the level below. */
  specBigQuantity: string
  prices: LevelPrices
}

export interface GoodsFields<Level extends FormLevel = FormLevel> {
  goodsType: number
  /** The detail types of that class. */
  detailTypes: DetailType[]
  /** All package units there are. */
  packageUnits: string[]

  goodsName: string
  goodsCode: string
  goodsQrCode: string | null
  registerName: string
  registerNumber: string
  manufacturerName: string
  permitId: string
  productionLicense: string
  specMetering: string
  specUnit: string
  goodsCategoryCode: string
  goodsCategoryName: string
  goodsClassLabel: string
  /** The crop; `CUSTOM_CROP` for a name that was typed. */
  plantID: string
  plantName: string
  /** Days; empty while not set. */
  expirationDays: string
  isScore: boolean
  /** Name of the stored picture, and the address it is shown from. */
  maxImgUrl: string | null
  picture: string
  /** Rising. */
  levels: Level[]
}

/** The value of the crop list's first entry, under which a name can be typed. */
export const CUSTOM_CROP = '-1'

/** What a content is usually measured in. */
export const specUnits = ['克', '毫升', '千克', '升']

/** The id of the section in which a fault can be put right, and whether an editor tells it in an alert, not a toast. */
type Telling = [section: string, as?: 'alert']
export type GoodsCheck<Form> = [...Check<Form>, ...Telling]

/** Why a form cannot be saved as it is, and where. */
export function refusalOf<Form>(checks: GoodsCheck<Form>[], form: Form): [text: string, ...Telling] | undefined {
  const failed = checks.find(([fails]) => fails(form))
  if (!failed) return undefined
  const [, text, ...telling] = failed
  return [typeof text === 'function' ? text(form) : text, ...telling]
}

export const barCodeCheck: Check<Pick<GoodsFields, 'goodsCode'>> = [
  form => !/^\d*$/.test(form.goodsCode),
  '条形码只可输入数字',
]

const specMaximum = (form: GoodsFields) => maxSpecs.find(spec => spec.type === form.specUnit)?.max ?? Infinity

export const checkLevelSpecMaximum: Check<GoodsFields> = [
  form => Number(form.specMetering) > specMaximum(form),
  form => `单位 “${form.specUnit}” 规格的最大值为${specMaximum(form)}，请修改后重试！`,
]
