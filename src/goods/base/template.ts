/** A goods of the goods base as the template of a goods form. */
import { text } from '../../core/values/words'
import type { FormLevel, GoodsFields } from '../form/goodsFields'
import { goodsClasses, PESTICIDE, SEED } from '../list/filters'
import type { GoodsBaseRecord } from '../records'

export const longUnits: Record<string, string> = { ml: '毫升', L: '升', g: '克', kg: '千克' }

/**
 * Fills the form from a goods of the goods base: answers the fields that change. What the match lacks is emptied, but
 * for units, and for the barcode, by which the store finds the goods again.
 */
export function setTemplate<Level extends FormLevel>(
  form: GoodsFields<Level>,
  match: GoodsBaseRecord,
): Partial<GoodsFields<Level>> {
  const { goodsCodeType, specUnit, unit } = match
  const picture = match.maxImgUrl
    ? { picture: match.maxImgUrl, maxImgUrl: match.maxImgUrl.replace(/^.*?(?=Goods)/, '') }
    : {}
  if (!goodsClasses.some(({ value }) => value === String(goodsCodeType))) return picture

  const fields: Partial<GoodsFields<Level>> = {
    ...picture,
    goodsCode: match.barCode || form.goodsCode,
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
