/** A new goods that begins as what was bought from a seller. */
import { text } from '../../core/values/words'
import { chooseType, isRegistered, type NewGoods, withFirstLevel } from '../../goods/creation/newGoods'
import { goodsClasses, OTHER } from '../../goods/list/filters'
import type { PeripheralGoodsDetail } from '../records'

/** His content and package are those of pesticides and seed, so the other classes don't show them. */
export function withSellersGoods(before: NewGoods, goods: PeripheralGoodsDetail): NewGoods {
  const isKnownClass = goodsClasses.some(({ value }) => value === String(goods.goodsType))
  const form = chooseType(before, isKnownClass ? Number(goods.goodsType) : before.goodsType)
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
    isSellers: true,
    expirationDays: text(goods.validityDate),
    goodsClassLabel: text(goods.classificationTag),
    levels: withFirstLevel(form.levels, { prices }),
    goodsName: text(goods.goodsName),
    manufacturerName: text(goods.licensedEnterprise),
    termProcessingManufacturerName: text(goods.makeEnterprise),
    productionLicense: text(goods.licensedCode),
    permitId: text(goods.productCode),
    registerNumber: text(goods.registration),
    picture: text(goods.goodsImages),
  }
  const specUnit = text(goods.unit)
  if (!isRegistered(form)) return form.goodsType === OTHER ? { ...filled, specUnit } : filled
  const levels = withFirstLevel(filled.levels, { packageUnit: text(goods.packageUnit) })
  return { ...filled, specMetering: text(goods.specifications), specUnit, levels }
}
