/** The goods editor's form: how it is filled, what it refuses, and what is sent. */
import type { Parts } from '../../core/values/merge'
import { text } from '../../core/values/words'
import { barCodeCheck, checkLevelSpecMaximum, type GoodsCheck, type GoodsFields } from '../form/goodsFields'
import { levelsIncomplete } from '../form/levelRules'
import { baseCounts, rising } from '../levels'
import { type DetailType, detailTypeOptions, OTHER, PESTICIDE } from '../list/filters'
import { deriveLevel, priceFields } from '../prices/pricePair'
import type { GoodsPriceRecord, GoodsStateInfo } from '../records'
import { type EditedLevel, mergeLevels } from './editedLevels'

export interface GoodsForm extends GoodsFields<EditedLevel> {
  loaded: GoodsStateInfo
  loadedPrices: GoodsPriceRecord[]
  isGoodsProfit: boolean
  /** The text of the chosen answer; only pesticides have one. */
  isBiologyPesticideType?: 'true' | 'false'
  biologyPesticideType: string
}

const hasFreeTexts = (form: GoodsForm) => form.goodsType === OTHER
export const isPesticide = (form: GoodsForm) => form.goodsType === PESTICIDE

export interface LoadedGoods {
  goods: GoodsStateInfo
  prices: GoodsPriceRecord[]
  types: DetailType[]
  packageUnits: string[]
  isScore: boolean
  /** The shop keeps packaging deposits. */
  hasDeposit: boolean
}

/** What all levels of a goods have in common, as the form shows it. */
const description = (
  goods: GoodsStateInfo,
): Omit<
  GoodsForm,
  'loaded' | 'loadedPrices' | 'goodsType' | 'detailTypes' | 'packageUnits' | 'isScore' | 'isGoodsProfit' | 'levels'
> => ({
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
  // A new goods has the id for a typed name, though none was typed.
  plantID: goods.plantName ? text(goods.plantID) : '',
  plantName: text(goods.plantName),
  expirationDays: goods.expirationDays ? String(goods.expirationDays) : '',
  isBiologyPesticideType: goods.goodsType === PESTICIDE ? (goods.isBiologyPesticideType ? 'true' : 'false') : undefined,
  biologyPesticideType: text(goods.biologyPesticideType),
  maxImgUrl: goods.maxImgUrlStr ? (goods.maxImgUrl ?? null) : null,
  picture: text(goods.maxImgUrlStr),
})

/** Fails when a level has no price record: a form without it would save the level without prices. */
export function goodsForm({ goods, prices, types, packageUnits, isScore, hasDeposit }: LoadedGoods): GoodsForm {
  const levels = rising(goods.diffFields)
  return {
    loaded: goods,
    loadedPrices: prices,
    goodsType: Number(goods.goodsType),
    detailTypes: detailTypeOptions(types, String(goods.goodsType)),
    packageUnits,
    ...description(goods),
    isScore,
    isGoodsProfit: levels[0]?.isGoodsProfit ?? false,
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

export const goodsParts: Parts<GoodsForm> = {
  lists: { levels: mergeLevels },
  together: [
    ['specMetering', 'specUnit'],
    ['goodsCategoryCode', 'goodsCategoryName'],
    ['plantID', 'plantName'],
    ['maxImgUrl', 'picture'],
  ],
}

const withoutConversion = (form: GoodsForm) =>
  form.levels.findIndex(level => !(Number.parseInt(level.specBigQuantity, 10) > 0))

export const conversionCheck: GoodsCheck<GoodsForm> = [
  form => withoutConversion(form) >= 0,
  form => `请输入${withoutConversion(form) + 1}级包装换算数量！`,
  'levels',
  'alert',
]
/** A box may be stored with one bottle in it: above 1 is asked for only where a further level is added. */
export const levelChecks: GoodsCheck<GoodsForm>[] = [
  [form => form.levels.some(({ packageUnit }) => !packageUnit), levelsIncomplete.noUnit, 'levels', 'alert'],
  [
    form => form.levels.some(({ specBigQuantity }) => specBigQuantity.includes('.')),
    levelsIncomplete.badConversion,
    'levels',
    'alert',
  ],
]

const registrationCheck: GoodsCheck<GoodsForm> = [
  form => isPesticide(form) && !form.registerNumber.trim(),
  '请填写登记证号',
  'registration',
]

/** What every editor asks first: which goods this is. */
export const identityChecks: GoodsCheck<GoodsForm>[] = [
  [form => !form.goodsCategoryName.trim(), '请选择商品类型', 'class', 'alert'],
  [form => form.isBiologyPesticideType === 'true' && !form.biologyPesticideType, '请选择生物农药类型', 'registration'],
  [form => !form.goodsName.trim(), '请填写商标名', 'identity'],
  [...barCodeCheck, 'identity', 'alert'],
]

/**
 * A price that was emptied here would be stored as 0.00. One that was blank before stays so: whoever may type no
 * prices could save nothing else of the goods.
 */
export function emptiedPriceCheck(
  price: 'retailPrice' | 'memberPrice' | 'costPrice',
  name: string,
): GoodsCheck<GoodsForm> {
  const emptied = ({ levels, loadedPrices }: GoodsForm) =>
    levels.find(({ id, specBigQuantity, prices }, place) => {
      const before = id
        ? text(loadedPrices.find(({ goodsId }) => goodsId === id)?.[price])
        : deriveLevel(levels[place - 1].prices, specBigQuantity, prices)[price]
      return !prices[price].trim() && before
    })
  return [emptied, form => `请输入正确的价格！（${emptied(form)?.packageUnit}的${name}）`, 'levels']
}

export const editorChecks: GoodsCheck<GoodsForm>[] = [
  ...identityChecks,
  [form => !(Number(form.expirationDays) > 0), '请填写保质期', 'class', 'alert'],
  registrationCheck,
  [form => !(Number(form.specMetering) > 0), '请输入正确的规格！', 'class', 'alert'],
  conversionCheck,
  [...checkLevelSpecMaximum, 'class', 'alert'],
  ...levelChecks,
  emptiedPriceCheck('retailPrice', '零售价'),
  emptiedPriceCheck('memberPrice', '会员价'),
]

/** For an editor that has no field for the registration number. */
export const unregisteredChecks = editorChecks.filter(check => check !== registrationCheck)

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
