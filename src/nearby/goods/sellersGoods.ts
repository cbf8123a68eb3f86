/** A new goods that begins as what was bought from a seller. */
import { chooseType, isRegistered, type NewGoods, type NewLevel, withFirstLevel } from '../../goods/creation/newGoods'
import { followFirstLevel, newLevelRules } from '../../goods/creation/newLevels'
import { fieldText as text } from '../../goods/form/goodsFields'
import type { LevelRules } from '../../goods/form/levelRules'
import { goodsClasses, OTHER } from '../../goods/list/filters'
import type { PeripheralGoodsDetail } from '../records'

/**
 * The seller's values replace whatever the form has, also where he has none; only the discounts stay. His content
 * and package are those of pesticides and seed, so the other classes don't show them.
 */
export function withSellersGoods(before: NewGoods, goods: PeripheralGoodsDetail): NewGoods {
  const isKnownClass = goodsClasses.some(({ value }) => value === String(goods.goodsType))
  const form = chooseType(before, isKnownClass ? Number(goods.goodsType) : before.goodsType)
  const price = text(goods.showSalePrice)
  const prices = {
    ...before.levels[0].prices,
    costPrice: price,
    retailPrice: price,
    memberPrice: price,
    tradePrice: price,
  }
  const filled: NewGoods = {
    ...form,
    goodsName: text(goods.goodsName),
    expirationDays: text(goods.validityDate),
    goodsClassLabel: text(goods.classificationTag),
    manufacturerName: text(goods.licensedEnterprise),
    termProcessingManufacturerName: text(goods.makeEnterprise),
    productionLicense: text(goods.licensedCode),
    permitId: text(goods.productCode),
    registerNumber: text(goods.registration),
    picture: text(goods.goodsImages),
    levels: withFirstLevel(form.levels, { prices }),
  }
  const specUnit = text(goods.unit)
  if (!isRegistered(form)) return form.goodsType === OTHER ? { ...filled, specUnit } : filled
  const levels = withFirstLevel(filled.levels, { packageUnit: text(goods.packageUnit) })
  return { ...filled, specMetering: text(goods.specifications), specUnit, levels }
}

/** As in a purchase, but the retail price of level 1 hands only its discounts up. */
export function boughtLevelRules(form: NewGoods): LevelRules<NewLevel> {
  const usual = newLevelRules(form)
  return {
    ...usual,
    typePrices: (levels, index, prices, edited) =>
      edited === 'retailPrice' && index === 0
        ? followFirstLevel(withFirstLevel(levels, { prices }), ({ memberDiscount, tradeDiscount }) => ({
            memberDiscount,
            tradeDiscount,
          }))
        : usual.typePrices(levels, index, prices, edited),
  }
}
