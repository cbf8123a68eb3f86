/*
 * Follows a goods through the editor's form without any server. Plain records become a form
 * through `goodsForm`, an edit is laid over it, and the result goes either to the checks, for
 * their refusal, or to `editRequest`, for the body of the save. The later tests put a three-way
 * `merge` before the save: the form as loaded is the base, the edited one is mine, and a
 * colleague's newer state is theirs. Every test calls `loadedForm` afresh, so no edit reaches
 * another test.
 */
import { expect, test } from 'vitest'
import { merge } from '../../core/values/merge'
import { setTemplate } from '../base/template'
import { refusalOf } from '../form/goodsFields'
import { addRefusal } from '../form/levelRules'
import type { LevelPrices } from '../prices/pricePair'
import type { GoodsStateInfo } from '../records'
import { editorLevelRules, newLevel, typeConversion } from './editedLevels'
import { editorChecks, editRequest, type GoodsForm, goodsForm, goodsParts, unregisteredChecks } from './editor'

/**
 * The first element of the answer is the message, which is what the tests compare; undefined means
 * that the form may be saved.
 */
const saveRefusal = (form: GoodsForm) => refusalOf(editorChecks, form)

/**
 * The base unit: its conversion and its count are both 1, so the counts of higher levels are
 * multiples of it.
 */
const bottle = {
  id: '1',
  baseGoodsId: '1',
  goodsName: '草甘膦',
  packageLevel: 1,
  packageUnit: '瓶',
  specBigQuantity: 1,
  baseGoodsCount: 1,
}
/**
 * 20 bottles to a box, hence the base count of 20.
 */
const box = { ...bottle, id: '2', packageLevel: 2, packageUnit: '箱', specBigQuantity: 20, baseGoodsCount: 20 }
/**
 * Discounts count in tenths: 9 on a retail price of 5 gives the member price 4.5. Both levels are
 * loaded with these same amounts, so the box does not start with prices derived from the bottle.
 */
const price = { id: 'p', packageLevel: 1, costPrice: 3, retailPrice: 5, memberDiscount: 9, memberPrice: 4.5 }

/** Bottles and boxes of 20, as the servers tell of them: in any order. */
const loadedForm = (traits: Partial<GoodsStateInfo> = {}): GoodsForm =>
  goodsForm({
    goods: {
      ...bottle,
      goodsType: 1,
      goodsCode: '690',
      registerNumber: 'PD1',
      specMetering: 500,
      specUnit: '毫升',
      goodsCategoryCode: 'a',
      goodsCategoryName: '除草剂',
      expirationDays: 365,
      maxImgUrl: 'Goods/old.png',
      maxImgUrlStr: '/bucket/erp/Goods/old.png',
      diffFields: [box, bottle],
      ...traits,
    },
    prices: [
      { ...price, goodsId: '2' },
      { ...price, goodsId: '1' },
    ],
    types: [
      { value: 'a', label: '除草剂', parentId: 1 },
      { value: 'b', label: '杀虫剂', parentId: 1 },
      { value: 'c', label: '水稻', parentId: 3 },
    ],
    packageUnits: [],
    isScore: true,
    hasDeposit: false,
  })

/**
 * Replaces only the conversion of the box. Unlike `typeConversion` it leaves the prices alone, so
 * a refusal can only come from the conversion itself.
 */
const withConversion = (specBigQuantity: string) => (form: GoodsForm) => ({
  levels: form.levels.map((level, index) => (index === 1 ? { ...level, specBigQuantity } : level)),
})

/**
 * Lays prices over the box alone. It takes the form apart into exactly two levels; a third would
 * be dropped.
 */
const withBoxPrices =
  (own: Partial<LevelPrices>) =>
  ({ levels: [first, second] }: GoodsForm) => ({ levels: [first, { ...second, prices: { ...second.prices, ...own } }] })

// Each row gives the edit, as fields or as a function of the loaded form, and the message
// expected, undefined where saving is allowed. The two conversion messages come from different
// checks: "0" fails because its whole part is not above 0, while "2.5" passes that check with 2
// and is refused for its decimal point. A blank member price is refused only if the loaded record
// had one.
test.each<[string, Partial<GoodsForm> | ((form: GoodsForm) => Partial<GoodsForm>), string | undefined]>([
  ['the form as loaded', {}, undefined],
  ['no detail type', { goodsCategoryName: '' }, '请选择商品类型'],
  ['a name of blanks', { goodsName: ' ' }, '请填写商标名'],
  ['letters in the barcode', { goodsCode: '690a' }, '条形码只可输入数字'],
  ['no barcode', { goodsCode: '' }, undefined],
  ['no shelf life', { expirationDays: '0' }, '请填写保质期'],
  ['a pesticide without registration', { registerNumber: ' ' }, '请填写登记证号'],
  ['a biological pesticide of no kind', { isBiologyPesticideType: 'true' }, '请选择生物农药类型'],
  ['no content', { specMetering: '0' }, '请输入正确的规格！'],
  ['the largest content', { specMetering: '2000' }, undefined],
  ['too much content', { specMetering: '2000.5' }, '单位 “毫升” 规格的最大值为2000，请修改后重试！'],
  ['too many grams', { specMetering: '2001', specUnit: '克' }, '单位 “克” 规格的最大值为2000，请修改后重试！'],
  ['any number of grains', { specMetering: '5000', specUnit: '粒' }, undefined],
  ['no conversion', withConversion(''), '请输入2级包装换算数量！'],
  ['a conversion of 0', withConversion('0'), '请输入2级包装换算数量！'],
  ['a conversion of 1', withConversion('1'), undefined],
  ['a broken conversion', withConversion('2.5'), '请检查您的包装换算关系是否是大于1的整数'],
  ['no retail price', withBoxPrices({ retailPrice: '' }), '请输入正确的价格！（箱的零售价）'],
  ['no member price', withBoxPrices({ memberPrice: '' }), '请输入正确的价格！（箱的会员价）'],
  [
    'no member price, as before',
    form => ({
      loadedPrices: [{ ...price, goodsId: '2', memberPrice: null }],
      ...withBoxPrices({ memberPrice: '' })(form),
    }),
    undefined,
  ],
  ['a derived price of three decimals', withBoxPrices({ memberPrice: '14.535' }), undefined],
])('saving with %s: %s', (_, edited, refusal) => {
  const form = loadedForm()
  const saved = { ...form, ...(typeof edited === 'function' ? edited(form) : edited) }
  expect(saveRefusal(saved)?.[0]).toBe(refusal)
  // The shorter list must differ in the registration check alone, so every other row expects the
  // same message from both lists.
  expect(refusalOf(unregisteredChecks, saved)?.[0]).toBe(refusal === '请填写登记证号' ? undefined : refusal)
})

test('a seed needs no registration', () =>
  expect(saveRefusal({ ...loadedForm({ goodsType: 3 }), registerNumber: '' })).toBeUndefined())

test('a level without a price record gives no form: it would be saved without prices', () => {
  // The fixture has price records for the ids 1 and 2 only, so this third level finds none.
  const pallet = { ...box, id: '3', packageLevel: 3 }
  expect(() => loadedForm({ diffFields: [bottle, box, pallet] })).toThrow()
})

test('a conversion changes the prices of its level and all higher ones; a level on top is the last of five', () => {
  const { levels } = loadedForm()
  const four = [...levels, newLevel(false), newLevel(false)]
  // The last of the four levels is new and has no package unit yet, which stops a further one.
  expect(addRefusal(four, editorLevelRules('none'))).toBe('上一级单位未选择包装')
  // The pallet's conversion is typed first and the box's after it, so the second call has to
  // derive the pallet again: 3 × 12 = 36 and 36 × 10 = 360 for the cost, 5 × 12 × 10 = 600 for
  // retail, and nine tenths of that, 540, for members.
  const [, , pallet] = typeConversion(typeConversion(four, 2, '10'), 1, '12')
  expect(pallet.prices).toMatchObject({ costPrice: '360', retailPrice: '600', memberDiscount: '9', memberPrice: '540' })

  // Typing at the third level must not touch the box below it, whose 95 differs from what its
  // conversion would give. The new level builds on that 95: 95 × 10 = 950.
  const cheapBox = withBoxPrices({ retailPrice: '95' })(loadedForm()).levels
  const retail = typeConversion([...cheapBox, newLevel(false)], 2, '10').map(({ prices }) => prices.retailPrice)
  expect(retail).toEqual(['5', '95', '950'])

  // Every level has a unit here, so it is the number of levels that is refused.
  const full = ['瓶', '盒', '箱', '件', '吨'].map(packageUnit => ({ ...levels[1], packageUnit }))
  expect(addRefusal(full, editorLevelRules('none'))).toBe('商品最多只能添加五级包装单位!')
})

test('amounts are sent as typed, levels and counts as numbers, a new level without an id', () => {
  const form = loadedForm()
  const pallet = { ...newLevel(false), packageUnit: '件', specBigQuantity: '10' }
  const body = editRequest({
    ...form,
    levels: [...form.levels, pallet],
    registerNumber: 'pd2',
    goodsQrCode: null,
    maxImgUrl: null,
  })
  expect(body).toMatchObject({ registerNumber: 'PD2', goodsQrCode: null, maxImgUrl: null })
  // This path is taken from the loaded goods, not from the form, so it stays although the picture
  // was removed.
  expect(body.maxImgUrlStr).toBe('/bucket/erp/Goods/old.png')
  // Counts multiply upwards: 1, then 1 × 20, then 20 × 10 = 200. Level numbers come from the
  // position in the list.
  expect(
    body.diffFields.map(level => [level.id, level.packageLevel, level.specBigQuantity, level.baseGoodsCount]),
  ).toEqual([
    ['1', 1, '1', 1],
    ['2', 2, '20', 20],
    ['', 3, '10', 200],
  ])
  expect(body.diffFields[0]).toMatchObject({ costPrice: '3', memberPrice: '4.5', tradePrice: '' })
  // The form was loaded for a shop without deposits, which leaves the field undefined, not blank.
  expect(body.diffFields[0].deposit).toBeUndefined()
})

// The typed name decides, not the id: with a blank name both id and name come from the loaded
// goods, even if the form's id is already "-1".
test.each([
  ['that it had', {}, ['crop-1', '水稻']],
  ['whose name was typed', { plantID: '-1', plantName: '紫云英' }, ['-1', '紫云英']],
  ['that it had, when no name was typed after all', { plantID: '-1', plantName: '' }, ['crop-1', '水稻']],
])('a seed is saved with the crop %s', (_, edited, [plantID, plantName]) => {
  const seed = loadedForm({ goodsType: 3, plantID: 'crop-1', plantName: '水稻' })
  expect(editRequest({ ...seed, ...edited })).toMatchObject({ plantID, plantName })
})

// An undefined maker means that the match leaves this field out, while an empty text would
// overwrite it.
test.each([
  ['a pesticide', { goodsCodeType: 1, specUnit: 'kg' }, '千克', ''],
  ['a fertiliser', { goodsCodeType: 4, specUnit: 'kg' }, 'kg', undefined],
  ['a pesticide without a unit', { goodsCodeType: 1 }, undefined, ''],
])('unit and maker that a match brings: %s', (_, match, specUnit, manufacturerName) => {
  const fields = setTemplate(loadedForm(), match)
  expect([fields.specUnit, fields.manufacturerName, fields.goodsName]).toEqual([specUnit, manufacturerName, ''])
})

test('a match brings the code of its detail type and the name of its picture', () => {
  const match = { goodsCodeType: 1, productSType: '杀虫剂', unit: '箱', maxImgUrl: 'https://bucket/erp/Goods/new.png' }
  const fields = setTemplate(loadedForm(), match)
  expect(fields).toMatchObject({ goodsCategoryName: '杀虫剂', goodsCategoryCode: 'b', maxImgUrl: 'Goods/new.png' })
  // It has no barcode to give.
  expect(fields.goodsCode).toBe('690')
  // Boxes are level 2 already.
  expect(fields.levels).toBeUndefined()
  // A detail type that is not among the form's choices has no code to look up. The key must be
  // absent altogether.
  expect(setTemplate(loadedForm(), { ...match, productSType: '新类型' })).not.toHaveProperty('goodsCategoryCode')
})

/** What a save sends of a form that began as `loadedForm()`. */
function savedOver(now: GoodsForm, edit: (form: GoodsForm) => Partial<GoodsForm>) {
  const form = loadedForm()
  // Only what `edit` returns differs from the base, so everything else should come from `now`.
  return editRequest(merge({ base: form, mine: { ...form, ...edit(form) }, theirs: now }, goodsParts))
}

/**
 * Changes the bottle only and returns a whole form, so it can serve as a colleague's state as well
 * as an edit.
 */
const withPrices = (form: GoodsForm, prices: Partial<LevelPrices>): GoodsForm => ({
  ...form,
  levels: form.levels.map((level, place) => (place ? level : { ...level, prices: { ...level.prices, ...prices } })),
})

test.each<[string, Partial<LevelPrices>, Partial<LevelPrices>]>([
  ["leaves a colleague's prices", {}, { costPrice: '4', retailPrice: '6', memberPrice: '5.4' }],
  [
    "sets a member price beside a colleague's retail price",
    { memberPrice: '4' },
    { costPrice: '4', retailPrice: '6', memberPrice: '4', memberDiscount: '6.7' },
  ],
  ['sets a cost beside new sale prices', { costPrice: '2' }, { costPrice: '2', retailPrice: '6', memberPrice: '5.4' }],
])('a save %s', (_, typed, saved) => {
  const now = withPrices(loadedForm(), { costPrice: '4', retailPrice: '6', memberPrice: '5.4' })
  expect(savedOver(now, form => withPrices(form, typed)).diffFields[0]).toMatchObject(saved)
})

test("a save changes what was typed, and leaves a colleague's name, barcode and packing", () => {
  // Both sides change the name, where the typed one wins; barcode and conversion are changed by
  // the colleague alone.
  const now = { ...loadedForm(), goodsName: '草甘膦水剂', goodsCode: '691', ...withConversion('12')(loadedForm()) }
  const body = savedOver(now, () => ({ goodsName: '草甘膦铵盐' }))
  expect(body).toMatchObject({ goodsName: '草甘膦铵盐', goodsCode: '691' })
  expect(body.diffFields.map(level => level.baseGoodsCount)).toEqual([1, 12])
})

test('the prices of a box that is packed anew follow from the newest bottle', () => {
  const now = withPrices(loadedForm(), { retailPrice: '20', memberPrice: '18', costPrice: '4' })
  // The edit derives the box from the old bottle, 5 × 12 = 60. Since those prices are exactly what
  // the conversion gives, the merge derives them again from the new bottle: 20 × 12 = 240.
  const repacked = savedOver(now, form => ({ levels: typeConversion(form.levels, 1, '12') })).diffFields[1]
  expect(repacked).toMatchObject({ retailPrice: '240', memberPrice: '216', costPrice: '48', baseGoodsCount: 12 })
  // A price that was typed for the box stands.
  const typed = savedOver(now, form => ({
    levels: withBoxPrices({ retailPrice: '99' })({ ...form, levels: typeConversion(form.levels, 1, '12') }).levels,
  }))
  // 99 is not what the conversion gives, so the box no longer counts as derived.
  expect(typed.diffFields[1].retailPrice).toBe('99')
})

test('a package that a colleague has deleted is not saved, and all else is', () => {
  const now = { ...loadedForm(), levels: loadedForm().levels.slice(0, 1) }
  // The edit also touches the deleted box. The merge goes by the colleague's levels and adds only
  // those without an id, so the box and its typed price are both left out.
  const body = savedOver(now, form => ({ goodsName: '草甘膦铵盐', ...withBoxPrices({ retailPrice: '99' })(form) }))
  expect(body).toMatchObject({ goodsName: '草甘膦铵盐', diffFields: [{ id: '1' }] })
  expect(body.diffFields).toHaveLength(1)
})
