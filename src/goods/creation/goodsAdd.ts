/** What the form of a new goods refuses, and what it sends. */

import { isCounting } from '../../core/input/patterns'
import { toMoney } from '../../core/values/money'
import { barCodeCheck, checkLevelSpecMaximum, type GoodsCheck } from '../form/goodsFields'
import { baseCounts } from '../levels'
import { OTHER, SEED } from '../list/filters'
import type { LevelPrices } from '../prices/pricePair'
import { isLikePesticide, isRegistered, type NewGoods } from './newGoods'

/**
 * Up to ten digits without a leading zero, then at most two decimals. "12." and "0" pass; "",
 * ".5", "007" and "1.234" fail. Since zero passes, it has to be refused by a check of its own. The
 * tour's form uses this test too.
 */
export const isPrice = (text: string) => /^(0|[1-9]\d{0,9})(\.\d{0,2})?$/.test(text)
/**
 * Like a price, but with three decimals: "1.125" passes. An empty quantity would fail, so the
 * check asks only where something was typed.
 */
const isQuantity = (text: string) => /^(0|[1-9]\d{0,9})(\.\d{0,3})?$/.test(text)

/** A level without a purchase price counts as not priced at all. */
const priced = (form: NewGoods) => form.levels.filter(level => level.prices.costPrice !== '')

/**
 * Builds a condition that is true when a priced level has a wrong value under this name. A missing
 * value is tested as empty text. Without deposits in the form, the deposit is never wrong,
 * whatever the levels hold.
 */
const anyPrice = (name: keyof LevelPrices, isWrong: (text: string) => boolean) => (form: NewGoods) =>
  (name !== 'deposit' || form.deposit !== 'none') && priced(form).some(level => isWrong(level.prices[name] ?? ''))

const isBlank = (text: string) => text === ''
/**
 * Empty text is zero as well, because Number('') is 0, so a blank content is refused together with
 * "0.0". "abc" gives NaN, which is not zero, and needs the check that follows for registered
 * goods.
 */
const isZero = (text: string) => Number(text) === 0
const isMalformed = (text: string) => !isPrice(text)

/** The number of the first level that would be bought or sold for nothing; 0 for none. */
const freeLevel = (form: NewGoods) =>
  form.levels.findIndex(({ prices }) =>
    [prices.costPrice, prices.retailPrice, prices.memberPrice, prices.tradePrice].some(price => toMoney(price) === 0),
  ) + 1

/**
 * For this one class the typed name takes the place of the code. The check and the save both ask
 * here, so what is tested is what is sent.
 */
const typeCodeOf = (form: NewGoods) => (form.goodsType === OTHER ? form.goodsCategoryName : form.goodsCategoryCode)

const PRICES_INCOMPLETE = '价格设置未填写完整，请检查！'
/**
 * Met by zero only: "-5" does not pass as a price and gets the text for incomplete prices.
 */
const NO_COST = '进货价不能小于等于零，请检查！'

const NO_RETAIL = '零售价设置未填写完整，请检查！'

/**
 * An entry refuses the form when its condition is true or a number other than 0, which is why
 * `freeLevel` can serve as both condition and source of the text. Conversion and package are
 * demanded of every level, most price checks only of those with a purchase price. At least one
 * such level must exist, or those checks would find nothing to refuse.
 */
const checksWith = (
  registration: GoodsCheck<NewGoods>[],
  noRetail: (form: NewGoods) => string,
): GoodsCheck<NewGoods>[] => [
  [...barCodeCheck, 'identity'],
  [form => priced(form).some(({ number }) => number && !isQuantity(number)), '请输入正确的进货量', 'prices'],
  [form => form.goodsType !== SEED && !typeCodeOf(form), '请选择商品类型', 'class'],
  [form => !form.goodsName.trim(), '请输入商标名', 'identity'],
  ...registration,
  [form => isZero(form.specMetering), '请输入正确的规格', 'class'],
  [form => isRegistered(form) && Number.isNaN(Number.parseInt(form.specMetering, 10)), '请输入合法的规格', 'class'],
  [form => !form.specUnit.trim(), form => (isRegistered(form) ? '请选择单位' : '请输入正确的包装单位'), 'class'],
  [form => form.levels.some(level => !isCounting(level.specBigQuantity)), '换算关系未填写完整，请检查！', 'levels'],
  [form => form.levels.some(level => !level.packageUnit), '包装未填写完整，请检查！', 'levels'],
  [form => priced(form).length === 0, PRICES_INCOMPLETE, 'prices'],
  [form => isRegistered(form) && anyPrice('costPrice', isZero)(form), NO_COST, 'prices'],
  [anyPrice('retailPrice', isBlank), noRetail, 'prices'],
  [anyPrice('memberPrice', isBlank), '会员价设置未填写完整，请检查！', 'prices'],
  [anyPrice('tradePrice', isBlank), '批发价设置未填写完整，请检查！', 'prices'],
  [anyPrice('memberDiscount', isBlank), '会员折扣设置未填写完整，请检查！', 'prices'],
  [anyPrice('tradeDiscount', isBlank), '批发折扣设置未填写完整，请检查！', 'prices'],
  [anyPrice('deposit', isBlank), PRICES_INCOMPLETE, 'prices'],
  [anyPrice('costPrice', isMalformed), PRICES_INCOMPLETE, 'prices'],
  [anyPrice('costPrice', isZero), NO_COST, 'prices'],
  [anyPrice('retailPrice', isMalformed), PRICES_INCOMPLETE, 'prices'],
  [anyPrice('deposit', isMalformed), PRICES_INCOMPLETE, 'prices'],
  [form => !isCounting(form.expirationDays), '请输入保质期！', 'class'],
  [freeLevel, form => `请点击${freeLevel(form)}级包装按钮，确认规格信息！`, 'prices'],
  [...checkLevelSpecMaximum, 'class'],
]

/**
 * Seed passes without a number, although it counts as registered. Spaces alone are no number.
 */
const lacksRegistration = (form: NewGoods) => isLikePesticide(form) && !form.registerNumber.trim()

/**
 * The holder is asked of seed too, the registration number only of pesticides and feed.
 */
export const newGoodsChecks = checksWith(
  [
    [form => isRegistered(form) && !form.manufacturerName.trim(), '请输入登记证持有企业', 'identity'],
    [lacksRegistration, '请导入商品或扫码识别登记证号', 'identity'],
  ],
  () => NO_RETAIL,
)

/** For a goods that another party has described: its holder may be unknown, and a digit tells the two packings apart. */
export const givenGoodsChecks = checksWith(
  [[lacksRegistration, '请输入登记证号', 'identity']],
  form => NO_RETAIL + (isRegistered(form) ? 2 : 4),
)

/** The `goods` of the save. The content travels as the text of its field. */
export function goodsAddBody(form: NewGoods, goodsId: string) {
  const { goodsName, specMetering, specUnit } = form
  // Sent in capitals both with each level and for the goods as a whole.
  const registerNumber = form.registerNumber.toUpperCase()
  const conversions = form.levels.map(level => Number(level.specBigQuantity))
  // One count for each level in the order of `conversions`, so that both can be read by the
  // level's index below. The deposits of higher levels are multiplied by counts from the same
  // function.
  const counts = baseCounts(conversions)
  // All levels are sent, also those without a purchase price. Levels are numbered from 1, so the
  // entry at index 2 has `packageLevel` 3. An empty quantity travels as 0.
  return {
    diffFields: form.levels.map(({ packageUnit, prices, number }, index) => ({
      goodsName,
      registerNumber,
      specMetering,
      specUnit,
      convertScale: 1,
      packageUnit,
      specBigQuantity: conversions[index],
      packageLevel: index + 1,
      goodsPrice: {
        id: '',
        goodsId,
        costPrice: toMoney(prices.costPrice),
        deposit: toMoney(prices.deposit),
        retailPrice: toMoney(prices.retailPrice),
        memberPrice: toMoney(prices.memberPrice),
        memberDiscount: toMoney(prices.memberDiscount),
        tradePrice: toMoney(prices.tradePrice),
        tradeDiscount: toMoney(prices.tradeDiscount),
        isEditGoodsPrice: false,
      },
      baseGoodsCount: counts[index],
      number: Number(number),
    })),
    goodsType: form.goodsType,
    goodsCode: form.goodsCode,
    goodsQrCode: form.goodsQrCode,
    guidCode: form.guidCode,
    goodsName,
    goodsCategoryCode: typeCodeOf(form),
    goodsCategoryName: form.goodsCategoryName,
    registerNumber,
    registerName: form.registerName,
    manufacturerId: form.manufacturerId,
    manufacturerName: form.manufacturerName,
    isScore: form.isScore,
    totalContent: '',
    toxicity: '',
    dosage: '',
    plantID: form.plantID,
    plantName: form.plantName,
    expirationDays: Number(form.expirationDays),
    maxImgUrl: form.maxImgUrl,
    permitId: form.permitId,
    productionLicense: form.productionLicense,
    goodsClassLabel: form.goodsClassLabel,
    termProcessingManufacturerName: form.termProcessingManufacturerName,
    termProcessingManufacturerId: form.termProcessingManufacturerId,
  }
}

/**
 * Taken from the function, so a field added to the body or removed there changes this type with
 * it.
 */
export type GoodsAddBody = ReturnType<typeof goodsAddBody>
