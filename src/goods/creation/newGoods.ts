/** The form of a goods that the catalogue lacks: how it begins, and what a change of class does to it. */
import { cents } from '../../core/values/money'
import { text } from '../../core/values/words'
import { CUSTOM_CROP, type FormLevel, type GoodsFields, specUnits } from '../form/goodsFields'
import { type DetailType, detailTypeOptions, FEED, OTHER, PESTICIDE, SEED } from '../list/filters'
import { computeZK, type LevelPrices, priceFields } from '../prices/pricePair'
import type { PurchaseConfig } from '../records'

export interface NewLevel extends FormLevel {
  /** Prices that nobody has typed here: they follow the level below. */
  derived?: (keyof LevelPrices)[]
  /** How many are bought. */
  number: string
}

/** Pesticides and seed have one content and packing, the other classes another. Prices are common to both. */
interface Packing {
  specMetering: string
  specUnit: string
  /** A level that was added meanwhile is missing here. */
  levels: Omit<FormLevel, 'prices'>[]
}

export interface NewGoods extends GoodsFields<NewLevel> {
  /** The detail types of all classes. */
  types: DetailType[]
  /** The packing of the classes that are not chosen. */
  otherPacking: Packing
  /** The bar code was generated, and is not printed on the package. */
  goodsTM: boolean
  /** The goods base has said which goods this is; a name alone may have been typed. */
  isIdentified: boolean
  /** A seller has described the goods. */
  isSellers?: boolean
  /** What the goods base calls the goods and its makers. */
  guidCode: string | null
  manufacturerId: string
  termProcessingManufacturerId: string
  termProcessingManufacturerName: string
  deposit: 'none' | 'locked' | 'typed'
  /** Present while the store's defaults are in force. */
  defaultConfig?: PurchaseConfig
}

/** Feed has no form of its own. */
export const isLikePesticide = ({ goodsType }: Pick<NewGoods, 'goodsType'>) =>
  goodsType === PESTICIDE || goodsType === FEED

/** Pesticides and seed: they have a registration and its holder. */
export const isRegistered = (form: Pick<NewGoods, 'goodsType'>) => isLikePesticide(form) || form.goodsType === SEED

/** A store may have saved them with more decimals than the price of a goods may have. */
function defaultPrices(config: PurchaseConfig = {}): LevelPrices {
  const prices = priceFields(config)
  for (const name of ['costPrice', 'retailPrice', 'memberPrice', 'tradePrice'] as const)
    prices[name] = prices[name] && cents(prices[name]).toString()
  const discount = (price: string) => computeZK(prices.retailPrice, price, 1) ?? ''
  return { ...prices, memberDiscount: discount(prices.memberPrice), tradeDiscount: discount(prices.tradePrice) }
}

export const newLevel = (config?: PurchaseConfig): NewLevel => ({
  packageUnit: text(config?.packageUnit),
  specBigQuantity: '',
  prices: { ...defaultPrices(config), deposit: '' },
  number: '',
})

/** What only a scan or an import can know, and what is typed beside it. */
export const unidentified = {
  isIdentified: false,
  goodsCategoryCode: '',
  goodsCategoryName: '',
  registerNumber: '',
  registerName: '',
  manufacturerName: '',
  manufacturerId: '',
}

type Start = Pick<NewGoods, 'types' | 'packageUnits' | 'deposit'>

/** `firstDeposit` is the region's for one smallest package. */
export function blankGoods(start: Start, firstDeposit = 0): NewGoods {
  const first = { ...newLevel(), specBigQuantity: '1', prices: { ...priceFields({}), deposit: String(firstDeposit) } }
  const packing = { specMetering: '', specUnit: '', levels: [first] }
  return {
    ...start,
    ...unidentified,
    ...packing,
    otherPacking: packing,
    goodsType: PESTICIDE,
    detailTypes: detailTypeOptions(start.types, String(PESTICIDE)),
    goodsName: '',
    goodsCode: '',
    goodsTM: false,
    goodsQrCode: null,
    guidCode: null,
    termProcessingManufacturerId: '',
    termProcessingManufacturerName: '',
    permitId: '',
    productionLicense: '',
    goodsClassLabel: '',
    plantID: CUSTOM_CROP,
    plantName: '',
    expirationDays: '730',
    isScore: false,
    maxImgUrl: null,
    picture: '',
  }
}

export const withFirstLevel = <Level>([first, ...higher]: Level[], edited: Partial<Level>): Level[] => [
  { ...first, ...edited },
  ...higher,
]

function swapPacking(form: NewGoods): NewGoods {
  const { specMetering, specUnit, levels, otherPacking: other } = form
  return {
    ...form,
    specMetering: other.specMetering,
    specUnit: other.specUnit,
    levels: levels.map((level, index) => {
      const { packageUnit, specBigQuantity } = other.levels[index] ?? newLevel()
      return { ...level, packageUnit, specBigQuantity }
    }),
    otherPacking: { specMetering, specUnit, levels },
  }
}

/** Levels that were removed leave nothing behind in the other packing. */
export const withLevels = ({ otherPacking }: NewGoods, levels: NewLevel[]): Partial<NewGoods> => ({
  levels,
  otherPacking: { ...otherPacking, levels: otherPacking.levels.slice(0, levels.length) },
})

/**
 * Another class: the goods loses its registration and the prices of level 1, and the packing of pesticides and seed
 * begins anew at level 1. The higher levels and the packing of the other classes stay.
 */
export function chooseType(form: NewGoods, goodsType: number): NewGoods {
  // A freely typed unit fits no other class.
  const left = form.goodsType === OTHER && !specUnits.includes(form.specUnit) ? { ...form, specUnit: '' } : form
  const registered = isRegistered(left) ? left : swapPacking(left)
  const prices = { ...priceFields({}), deposit: form.levels[0].prices.deposit }
  const cleared: NewGoods = {
    ...registered,
    ...unidentified,
    goodsType,
    detailTypes: detailTypeOptions(form.types, String(goodsType)),
    goodsClassLabel: '',
    termProcessingManufacturerName: '',
    termProcessingManufacturerId: '',
    specMetering: '',
    specUnit: '',
    levels: withFirstLevel(registered.levels, { packageUnit: '', prices }),
  }
  return isRegistered(cleared) ? cleared : swapPacking(cleared)
}

/** The store's defaults, in both packings. What an import says of the content and its package is true of the goods, and stays. */
export function setLazyConfig(form: NewGoods, config: PurchaseConfig): NewGoods {
  const spec = config.isLazybones && { specMetering: text(config.specMetering), specUnit: text(config.specUnit) }
  const { packageUnit, prices } = newLevel(config)
  const { levels, otherPacking } = form
  const [first] = levels
  return {
    ...form,
    ...(!form.specMetering && spec),
    defaultConfig: config,
    levels: withFirstLevel(levels, {
      packageUnit: first.packageUnit || packageUnit,
      prices: { ...prices, deposit: first.prices.deposit },
    }),
    otherPacking: { ...otherPacking, ...spec, levels: withFirstLevel(otherPacking.levels, { packageUnit }) },
  }
}

/** Grams typed beside kilograms would make a sack of a sachet. */
export const largeUnitWarning = ({ specMetering, specUnit }: Pick<NewGoods, 'specMetering' | 'specUnit'>) =>
  Number(specMetering) >= 100 && ['千克', '升'].includes(specUnit) ? `当前选择的单位是${specUnit}` : ''
