/** The goods editor's form: how it is filled, what it refuses, and what is sent. */
import { maxSpecs } from '../../core/settings'
import { baseCounts, checkLevels, rising } from '../levels'
import { type DetailType, FERTILISER, OTHER, PESTICIDE, SEED } from '../list/filters'
import { priceFields } from '../prices/pricePair'
import type { GoodsBaseRecord, GoodsPriceRecord, GoodsStateInfo } from '../records'
import type { EditedLevel } from './editedLevels'

export interface GoodsForm {
  /** The goods as it was loaded. */
  loaded: GoodsStateInfo
  /** The detail types of its class. */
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
  isGoodsProfit: boolean
  /** The text of the chosen answer; only pesticides have one. */
  isBiologyPesticideType?: 'true' | 'false'
  biologyPesticideType: string
  /** Name of the stored picture, and the address it is shown from. */
  maxImgUrl: string | null
  picture: string
  levels: EditedLevel[]
}

/** The value of the crop list's first entry, under which a name can be typed. */
export const CUSTOM_CROP = '-1'

export const hasFreeTexts = ({ loaded }: GoodsForm) => loaded.goodsType === OTHER
export const isPesticide = ({ loaded }: GoodsForm) => loaded.goodsType === PESTICIDE
export const isSeed = ({ loaded }: GoodsForm) => loaded.goodsType === SEED

const text = (value?: string | number | null) => String(value ?? '')

interface Loaded {
  goods: GoodsStateInfo
  prices: GoodsPriceRecord[]
  types: DetailType[]
  packageUnits: string[]
  isScore: boolean
  /** The shop keeps packaging deposits. */
  hasDeposit: boolean
}

/** Fails when a level has no price record: a form without it would save the level without prices. */
export function goodsForm({ goods, prices, types, packageUnits, isScore, hasDeposit }: Loaded): GoodsForm {
  const levels = rising(goods.diffFields)
  return {
    loaded: goods,
    detailTypes: types.filter(type => String(type.parentId) === String(goods.goodsType)),
    packageUnits,
    goodsName: text(goods.goodsName),
    goodsCode: text(goods.goodsCode),
    goodsQrCode: goods.goodsQrCode || null,
    registerName: text(goods.registerName),
    registerNumber: text(goods.registerNumber),
    manufacturerName: text(goods.manufacturerName),
    permitId: text(goods.permitId),
    productionLicense: text(goods.productionLicense),
    specMetering: text(goods.specMetering),
    specUnit: text(goods.specUnit),
    goodsCategoryCode: text(goods.goodsCategoryCode),
    goodsCategoryName: text(goods.goodsCategoryName),
    goodsClassLabel: text(goods.goodsClassLabel),
    plantID: text(goods.plantID),
    plantName: text(goods.plantName),
    expirationDays: goods.expirationDays ? String(goods.expirationDays) : '',
    isScore,
    isGoodsProfit: levels[0]?.isGoodsProfit ?? false,
    isBiologyPesticideType:
      goods.goodsType === PESTICIDE ? (goods.isBiologyPesticideType ? 'true' : 'false') : undefined,
    biologyPesticideType: text(goods.biologyPesticideType),
    maxImgUrl: goods.maxImgUrlStr ? (goods.maxImgUrl ?? null) : null,
    picture: text(goods.maxImgUrlStr),
    levels: levels.map((level, index) => {
      const price = prices.find(record => record.goodsId === level.id)
      if (!price) throw new Error(`no price of level ${level.packageLevel}`)
      return {
        id: level.id,
        packageUnit: level.packageUnit,
        specBigQuantity: index === 0 ? '1' : text(level.specBigQuantity),
        convertScale: level.convertScale ?? 1,
        specPackage: text(level.specPackage),
        prices: { ...priceFields(price), deposit: hasDeposit ? text(price.deposit) : undefined },
      }
    }),
  }
}

/** The sections of the form, as the page names them. */
type FormSection = 'identity' | 'levels' | 'class' | 'registration'

/** Why the form cannot be saved as it is, and the section where that can be changed. */
export function saveRefusal(form: GoodsForm): [text: string, section: FormSection] | undefined {
  if (!form.goodsCategoryName) return ['请选择商品类型', 'class']
  if (form.isBiologyPesticideType === 'true' && !form.biologyPesticideType) {
    return ['请选择生物农药类型', 'registration']
  }
  if (!form.goodsName) return ['请填写商标名', 'identity']
  if (!/^\d*$/.test(form.goodsCode)) return ['条形码只可输入数字', 'identity']
  if (!(Number(form.expirationDays) > 0)) return ['请填写保质期', 'class']
  if (isPesticide(form) && !form.registerNumber.trim()) return ['请填写登记证号', 'registration']
  if (!(Number(form.specMetering) > 0)) return ['请输入正确的规格！', 'class']
  const empty = form.levels.findIndex(level => !(Number.parseInt(level.specBigQuantity, 10) > 0))
  if (empty >= 0) return [`请输入${empty + 1}级包装换算数量！`, 'levels']
  const limit = maxSpecs.find(spec => spec.type === form.specUnit)
  if (limit && Number(form.specMetering) > limit.max) {
    return [`单位 “${limit.type}” 规格的最大值为${limit.max}，请修改后重试！`, 'class']
  }
  const fault = checkLevels(form.levels)
  if (fault === 'badConversion') return ['请检查您的包装换算关系是否是大于1的整数', 'levels']
  if (fault) return ['单位设置未填写完整，请检查！', 'levels']
  // The server would store a blank as 0.00, and the goods would be sold for nothing.
  const unpriced = form.levels.find(level => !/\d/.test(level.prices.retailPrice))
  return unpriced && [`请输入正确的价格！（${unpriced.packageUnit}的零售价）`, 'levels']
}

/** The body of the save. Amounts travel as the texts of their fields. */
export function editRequest(form: GoodsForm) {
  const { loaded, specMetering, specUnit } = form
  const counts = baseCounts(form.levels.map(level => Number(level.specBigQuantity)))
  return {
    specMetering,
    specUnit,
    diffFields: form.levels.map(({ prices, ...level }, index) => ({
      id: level.id,
      specMetering,
      specUnit,
      convertScale: level.convertScale,
      packageUnit: level.packageUnit,
      specBigQuantity: level.specBigQuantity,
      packageLevel: index + 1,
      specPackage: level.specPackage,
      baseGoodsCount: counts[index],
      costPrice: prices.costPrice,
      costPriceDynamic: null,
      deposit: prices.deposit,
      retailPrice: prices.retailPrice,
      memberPrice: prices.memberPrice,
      memberDiscount: prices.memberDiscount,
      tradePrice: prices.tradePrice,
      tradeDiscount: prices.tradeDiscount,
      isDelete: false,
      isGoodsProfit: form.isGoodsProfit,
    })),
    goodsType: loaded.goodsType,
    goodsCode: form.goodsCode,
    goodsQrCode: form.goodsQrCode,
    guidCode: '',
    goodsName: form.goodsName,
    goodsCategoryCode: hasFreeTexts(form) ? form.goodsCategoryName : form.goodsCategoryCode,
    goodsCategoryName: form.goodsCategoryName,
    registerNumber: form.registerNumber.toUpperCase(),
    manufacturerId: loaded.manufacturerId,
    manufacturerName: form.manufacturerName,
    isScore: form.isScore,
    // Only the goods base knows these; the server keeps what it has.
    totalContent: '',
    toxicity: '',
    dosage: '',
    plantID: form.plantName ? form.plantID : loaded.plantID,
    plantName: form.plantName || loaded.plantName,
    expirationDays: Number(form.expirationDays),
    maxImgUrl: form.maxImgUrl,
    maxImgUrlStr: loaded.maxImgUrlStr,
    permitId: form.permitId,
    productionLicense: form.productionLicense,
    isBiologyPesticideType: form.isBiologyPesticideType,
    biologyPesticideType: form.biologyPesticideType,
    goodsClassLabel: form.goodsClassLabel,
  }
}

const longUnits: Record<string, string> = { ml: '毫升', L: '升', g: '克', kg: '千克' }

/** Fills the form from a goods of the goods base: answers the fields that change. What the match lacks is emptied, units excepted. */
export function setTemplate(form: GoodsForm, match: GoodsBaseRecord): Partial<GoodsForm> {
  const { goodsCodeType, specUnit, unit } = match
  const picture = match.maxImgUrl
    ? { picture: match.maxImgUrl, maxImgUrl: match.maxImgUrl.replace(/^.*?(?=Goods)/, '') }
    : {}
  if (![PESTICIDE, SEED, FERTILISER, OTHER].includes(goodsCodeType)) return picture

  const fields: Partial<GoodsForm> = {
    ...picture,
    goodsCode: text(match.barCode),
    goodsName: match.goodName || text(match.registerName),
    goodsCategoryName: text(match.productSType),
    registerNumber: text(match.registerID),
    specMetering: text(match.specMetering),
    permitId: text(match.permitId),
    productionLicense: text(match.productionLicense),
  }
  const detailType = form.detailTypes.find(type => type.label === match.productSType)
  if (detailType) fields.goodsCategoryCode = detailType.value
  const isRegistered = goodsCodeType === PESTICIDE || goodsCodeType === SEED
  if (specUnit) fields.specUnit = (isRegistered && longUnits[specUnit]) || specUnit
  if (unit && form.levels.every(level => level.packageUnit !== unit)) {
    fields.levels = form.levels.map((level, index) => (index === 0 ? { ...level, packageUnit: unit } : level))
  }
  if (isRegistered) fields.manufacturerName = text(match.manufacturerName)
  if (goodsCodeType === PESTICIDE) fields.registerName = text(match.registerName)
  return fields
}
