/*
 * Checks how a seller's goods becomes the form of a new own goods. The first test follows content
 * and package through the goods classes, the second lays an entry of the goods base over the
 * result, and the third edits one complete form to see which refusal comes. The fixtures build on
 * each other: blank form, purchase defaults, seller's goods, then the complete form.
 */
import { expect, test } from 'vitest'
import { withImport, withOnlyHit } from '../../goods/creation/fromGoodsBase'
import { givenGoodsChecks } from '../../goods/creation/goodsAdd'
import { blankGoods, type NewGoods, newLevel, setLazyConfig, withFirstLevel } from '../../goods/creation/newGoods'
import { refusalOf } from '../../goods/form/goodsFields'
import type { LevelPrices } from '../../goods/prices/pricePair'
import { withSellersGoods } from './sellersGoods'

/**
 * Has no discounts, unlike the preset below; one of the refusals depends on that.
 */
const blank = blankGoods({ types: [], packageUnits: [], deposit: 'none' })
const defaults = { isLazybones: true, specMetering: 10, specUnit: '克', packageUnit: '个' }
/**
 * Its prices differ from each other and from the seller's 5.7, so a price that was not replaced
 * would show.
 */
const preset = setLazyConfig(blank, { ...defaults, costPrice: 8, retailPrice: 10, memberPrice: 9.5, tradePrice: 9 })
const seller = {
  ...{ id: 'g', goodsName: '呋虫胺', goodsType: 1, registration: 'pd1', validityDate: 365, showSalePrice: 5.7 },
  ...{ specifications: 20, unit: '毫升', packageUnit: '袋' },
}
/**
 * Joins class, content, unit and first package, the four values that depend on the class.
 */
const packing = ({ goodsType, specMetering, specUnit, levels }: NewGoods) =>
  [goodsType, specMetering, specUnit, levels[0].packageUnit].join()

// Classes 1 and 3 take content, unit and package from the seller. Class 4 keeps the defaults,
// class 9 takes just the unit, and 5, which the form does not know, leaves the class at 1.
test.each([
  [1, '1,20,毫升,袋'],
  [3, '3,20,毫升,袋'],
  [4, '4,10,克,个'],
  [9, '9,10,毫升,个'],
  [5, '1,20,毫升,袋'],
])("a seller's goods of class %i is laid over the defaults as %s", (goodsType, expected) => {
  const form = withSellersGoods(preset, { ...seller, goodsType })
  expect(packing(form)).toBe(expected)
  // One price for all leaves a discount of "10", which means none.
  expect(form.levels[0].prices).toMatchObject({ costPrice: '5.7', tradePrice: '5.7', memberDiscount: '10' })
  expect(form.registerNumber).toBe('pd1')
})

test('what the goods base names replaces all that the seller has said, but for packages and prices', () => {
  const maker = { licensedEnterprise: '甲', makeEnterprise: '乙', productCode: 'GB', classificationTag: '热销' }
  const form = withSellersGoods(preset, { ...seller, ...maker, goodsImages: 'http://x/a.png' })
  const other = { goodsCodeType: 1, goodName: '戊唑醇', registerID: 'pd2' }
  // The entry chosen from the base says nothing of these, so the seller's values must be emptied
  // rather than left beside another goods' name.
  const none = {
    manufacturerName: '',
    termProcessingManufacturerName: '',
    permitId: '',
    goodsClassLabel: '',
    picture: '',
  }
  // Both ways of taking over an entry, by picking it and as the only hit, must give the same.
  for (const chosen of [withImport(form, other), withOnlyHit(form, other, '77')]) {
    expect(chosen).toMatchObject({ ...none, goodsName: '戊唑醇', registerNumber: 'pd2', specMetering: '' })
    expect(chosen.levels).toEqual(form.levels)
  }
})

/**
 * The category is added because the seller's goods brings none; with it the form passes, so a
 * refusal below stems from the row's own edit.
 */
const complete = { ...withSellersGoods(preset, seller), goodsCategoryCode: 'a', goodsCategoryName: '杀虫剂' }
const [first] = complete.levels
/**
 * Replaces single prices of the first level and keeps the others.
 */
const priced = (own: Partial<LevelPrices>) => ({
  levels: withFirstLevel([first], { prices: { ...first.prices, ...own } }),
})
/**
 * A second level with the first one's prices, so that just its conversion can be refused.
 */
const box = (specBigQuantity: string) => ({ levels: [first, { ...first, packageUnit: '盒', specBigQuantity }] })

// The rows mark limits: 2000 克 passes and 2001 does not; a conversion of "1" passes and an empty
// one does not. The second row has two faults and expects the barcode's text, which fixes the
// order of the checks. Levels built on the blank form lack a discount, since an empty one is not
// turned into "10".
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
  // Without a refusal the text is undefined, as two of the rows expect.
  expect(refusalOf(givenGoodsChecks, { ...complete, ...edited })?.[0]).toBe(text)
})
