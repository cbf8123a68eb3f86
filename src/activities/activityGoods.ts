import { chooseType, type NewGoods, setLazyConfig } from '../goods/creation/newGoods'
import { classesWithFeed, detailTypeOptions } from '../goods/list/filters'
import type { CompareGoodsRecord } from './records'

/**
 * The form of a new goods for one of an activity. A change of class empties the store's defaults, so they follow it.
 * A goods chosen in the goods base keeps its name and number: its maker and ingredient must not stand under another's.
 */
export function initSyncGoods(form: NewGoods, goods: CompareGoodsRecord): NewGoods {
  const given = String(goods.goodsType)
  const isOtherClass = given !== String(form.goodsType) && classesWithFeed.some(({ value }) => value === given)
  const classed = isOtherClass ? chooseType(form, Number(given)) : form
  return {
    ...(isOtherClass && form.defaultConfig ? setLazyConfig(classed, form.defaultConfig) : classed),
    detailTypes: detailTypeOptions(form.types, given),
    goodsName: form.goodsName || (goods.activityGoodsName ?? ''),
    registerNumber: form.registerNumber || (goods.registrationNo ?? ''),
    manufacturerId: '',
  }
}
