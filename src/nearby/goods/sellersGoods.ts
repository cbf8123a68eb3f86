/** A new goods that begins as what was bought from a seller. */
import { text } from '../../core/values/words'
import { chooseType, isRegistered, type NewGoods, withFirstLevel } from '../../goods/creation/newGoods'
import { newLevelRules, packageCase } from '../../goods/creation/newLevels'
import { goodsClasses, OTHER } from '../../goods/list/filters'
import type { PeripheralGoodsDetail } from '../records'

/**
 * The seller's values replace whatever the form has, also where he has none; only what was imported from the goods base
 * stays where he says nothing. What no import fills, such as the prices, comes back from there as it was typed. His
 * content and package are those of pesticides and seed, so the other classes don't show them.
 */
export function withSellersGoods(before: NewGoods, goods: PeripheralGoodsDetail, isResumed = false): NewGoods {
  const isKnownClass = goodsClasses.some(({ value }) => value === String(goods.goodsType))
  const goodsType = isKnownClass ? Number(goods.goodsType) : before.goodsType
  const isImported = before.isIdentified && goodsType === before.goodsType
  const form = isImported ? before : chooseType(before, goodsType)
  const said = (value: string | number | null | undefined, imported: string) =>
    text(value) || (isImported ? imported : '')
  const manufacturerName = said(goods.licensedEnterprise, form.manufacturerName)
  const termProcessingManufacturerName = said(goods.makeEnterprise, form.termProcessingManufacturerName)
  const price = text(goods.showSalePrice)
  const own = before.levels[0].prices
  // His one price leaves no discount. Those of the purchase defaults would sell a larger package below its cost.
  const discounts = price && { memberDiscount: own.memberDiscount && '10', tradeDiscount: own.tradeDiscount && '10' }
  const prices = {
    ...own,
    ...discounts,
    costPrice: price,
    retailPrice: price,
    memberPrice: price,
    tradePrice: price,
  }
  const filled: NewGoods = {
    ...form,
    ...(!(isImported && isResumed) && {
      expirationDays: text(goods.validityDate),
      goodsClassLabel: text(goods.classificationTag),
      levels: withFirstLevel(form.levels, { prices }),
    }),
    goodsName: said(goods.goodsName, form.goodsName),
    manufacturerName,
    manufacturerId: manufacturerName === form.manufacturerName ? form.manufacturerId : '',
    termProcessingManufacturerName,
    termProcessingManufacturerId:
      termProcessingManufacturerName === form.termProcessingManufacturerName ? form.termProcessingManufacturerId : '',
    productionLicense: said(goods.licensedCode, form.productionLicense),
    permitId: said(goods.productCode, form.permitId),
    registerNumber: said(goods.registration, form.registerNumber),
    picture: text(goods.goodsImages) || form.picture,
  }
  const specUnit = said(goods.unit, form.specUnit)
  if (!isRegistered(form)) return form.goodsType === OTHER ? { ...filled, specUnit } : filled
  const levels = withFirstLevel(filled.levels, { packageUnit: said(goods.packageUnit, form.levels[0].packageUnit) })
  return { ...filled, specMetering: said(goods.specifications, form.specMetering), specUnit, levels }
}

/** As in a purchase of pesticides, for every class. */
export const boughtLevelRules = (form: NewGoods) => newLevelRules(form, packageCase)
