import { chooseType, type NewGoods, setLazyConfig } from '../goods/creation/newGoods'
import { classesWithFeed, detailTypeOptions } from '../goods/list/filters'
import type { CompareGoodsRecord } from './records'

/** The form of a new goods for one of an activity. A change of class empties the store's defaults, so they follow it. */
export function initSyncGoods(form: NewGoods, goods: CompareGoodsRecord): NewGoods {
  const given = String(goods.goodsType)
  const isOtherClass = given !== String(form.goodsType) && classesWithFeed.some(({ value }) => value === given)
  const classed = isOtherClass ? chooseType(form, Number(given)) : form
  return {
    ...(form.defaultConfig ? setLazyConfig(classed, form.defaultConfig) : classed),
    detailTypes: detailTypeOptions(form.types, given),
    goodsName: goods.activityGoodsName ?? '',
    registerNumber: goods.registrationNo ?? '',
    manufacturerId: '',
  }
}
