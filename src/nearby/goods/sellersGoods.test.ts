import { expect, test } from 'vitest'
import { withImport } from '../../goods/creation/fromGoodsBase'
import { givenGoodsChecks } from '../../goods/creation/goodsAdd'
import {
  blankGoods,
  type NewGoods,
  type NewLevel,
  newLevel,
  setLazyConfig,
  withFirstLevel,
} from '../../goods/creation/newGoods'
import { refusalOf } from '../../goods/form/goodsFields'
import type { LevelPrices } from '../../goods/prices/pricePair'
import { boughtLevelRules, withSellersGoods } from './sellersGoods'

const blank = blankGoods({ types: [], packageUnits: [], deposit: 'none' })
const defaults = { isLazybones: true, specMetering: 10, specUnit: '克', packageUnit: '个' }
const preset = setLazyConfig(blank, { ...defaults, costPrice: 8, retailPrice: 10, memberPrice: 9.5, tradePrice: 9 })
const seller = {
  ...{ id: 'g', goodsName: '呋虫胺', goodsType: 1, registration: 'pd1', validityDate: 365, showSalePrice: 5.7 },
  ...{ specifications: 20, unit: '毫升', packageUnit: '袋' },
}
const packing = ({ goodsType, specMetering, specUnit, levels }: NewGoods) =>
  [goodsType, specMetering, specUnit, levels[0].packageUnit].join()

test.each([
  [1, '1,20,毫升,袋'],
  [3, '3,20,毫升,袋'],
  [4, '4,10,克,个'],
  [9, '9,10,毫升,个'],
  [5, '1,20,毫升,袋'],
])("a seller's goods of class %i is laid over the defaults as %s", (goodsType, expected) => {
  const form = withSellersGoods(preset, { ...seller, goodsType })
  expect(packing(form)).toBe(expected)
  expect(form.levels[0].prices).toMatchObject({ costPrice: '5.7', tradePrice: '5.7', memberDiscount: '10' })
  expect(form.registerNumber).toBe('pd1')
})

test('what was imported stays where the seller says nothing, unless it is of another class', () => {
  const record = {
    goodsCodeType: 4,
    goodName: '复合肥',
    productSType: '复合肥料',
    specMetering: 50,
    unit: '袋',
    permitId: 'GB',
  }
  const imported = { ...withImport(preset, { ...record, manufacturerName: '甲', manufacturerID: 'a' }) }
  expect(withSellersGoods(imported, { ...seller, goodsType: 4, licensedEnterprise: '乙' })).toMatchObject({
    ...{ goodsName: '呋虫胺', goodsCategoryName: '复合肥料', specMetering: '50', permitId: 'GB' },
    ...{ manufacturerName: '乙', manufacturerId: '' },
  })
  expect(withSellersGoods(imported, seller)).toMatchObject({ goodsType: 1, goodsCategoryName: '', permitId: '' })
})

const complete = { ...withSellersGoods(preset, seller), goodsCategoryCode: 'a', goodsCategoryName: '杀虫剂' }
const [first] = complete.levels
const priced = (own: Partial<LevelPrices>) => ({
  levels: withFirstLevel([first], { prices: { ...first.prices, ...own } }),
})
const box = (specBigQuantity: string) => ({ levels: [first, { ...first, packageUnit: '盒', specBigQuantity }] })

test.each<[Partial<NewGoods>, string | undefined]>([
  [{ specMetering: '2000', specUnit: '克', manufacturerName: '' }, undefined],
  [{ goodsCode: '69a', goodsName: '' }, '条形码只可输入数字'],
  [{ registerNumber: '' }, '请输入登记证号'],
  [{ specMetering: '2001', specUnit: '克' }, '单位 “克” 规格的最大值为2000，请修改后重试！'],
  [box(''), '换算关系未填写完整，请检查！'],
  [box('1'), undefined],
  [priced({ retailPrice: '' }), '零售价设置未填写完整，请检查！2'],
  [{ ...priced({ retailPrice: '' }), goodsType: 4 }, '零售价设置未填写完整，请检查！4'],
  [priced({ retailPrice: '1.234' }), '价格设置未填写完整，请检查！'],
  [{ levels: withSellersGoods(blank, seller).levels }, '会员折扣设置未填写完整，请检查！'],
  [{ expirationDays: '0' }, '请输入保质期！'],
  [{ expirationDays: withSellersGoods(blank, { ...seller, validityDate: null }).expirationDays }, '请输入保质期！'],
  [
    { levels: [first, { ...newLevel(), packageUnit: '盒', specBigQuantity: '25' }] },
    '请点击2级包装按钮，确认规格信息！',
  ],
])('the form refuses case %#: %s', (edited, text) => {
  expect(refusalOf(givenGoodsChecks, { ...complete, ...edited })?.[0]).toBe(text)
})

test('in every class a box keeps a retail price of its own, and follows that of the bottle without one', () => {
  const { typePrices, openPrices } = boughtLevelRules({ ...complete, goodsType: 4 })
  const prices = { ...first.prices, retailPrice: '9', memberDiscount: '8' }
  const follow = (levels: NewLevel[]) => typePrices(levels, 0, prices, 'retailPrice')[1].prices
  expect(follow(box('25').levels)).toMatchObject({ retailPrice: '5.7', memberDiscount: '8', memberPrice: '4.56' })
  const followed = openPrices!([first, { ...newLevel(), packageUnit: '盒', specBigQuantity: '25' }], 1) as NewLevel[]
  expect([followed[1].prices.retailPrice, follow(followed).retailPrice]).toEqual(['142.50', '225.00'])
})
