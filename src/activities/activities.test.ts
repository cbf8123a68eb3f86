/*
 * Checks the two rule sets behind the syncing of an activity's goods. The first tests follow the
 * marks on candidates from the pre-choice through a tap to the lines that a save sends. The later
 * ones follow the form of a new goods: its class, detail types, first refusal and prices.
 */
import { expect, test } from 'vitest'
import { givenGoodsChecks } from '../goods/creation/goodsAdd'
import { blankGoods, type NewGoods, setLazyConfig } from '../goods/creation/newGoods'
import { refusalOf } from '../goods/form/goodsFields'
import { initSyncGoods } from './activityGoods'
import { asTicked, bindLines, preChosen, selectGoods } from './binding'
import type { CompareGoodsRecord } from './records'

/**
 * Candidates are numbered by place: the second has goodsId 'g1' and baseGoodsId 'b1'.
 */
const marked = (marks: (boolean | null)[]): CompareGoodsRecord => ({
  activityGoodsId: 'a',
  details: marks.map((isBindItem, place) => ({ goodsId: `g${place}`, baseGoodsId: `b${place}`, isBindItem })),
})
const saved = (goods: CompareGoodsRecord) => bindLines([goods]).map(line => line.goodsId)

// With [false, null] nothing is pre-chosen, because null is not the server's plain "not bound".
// With [true, true, false] the marks stay as they are, and the last one, g1, is sent.
test.each<[(boolean | null)[], string[]]>([
  [[false, false], ['g0']],
  [[false, true], ['g1']],
  [[false, null], []],
  [[], []],
  [[true, true, false], ['g1']],
])('marks %j are saved untouched as %j', (marks, ids) => expect(saved(preChosen(marked(marks)))).toEqual(ids))

test('a choice moves, and a second tap leaves it', () => {
  const moved = selectGoods(marked([false, true, true]), 'b0')
  expect(saved(selectGoods(moved, 'b0'))).toEqual(['g0'])
})

// The shown goods has g0 pre-chosen in all three cases. The newest candidates come in reverse
// order, so that a result taken by place instead of by mark would fail.
test.each<[string, Record<string, string>, (boolean | null)[], string]>([
  ['what was ticked, though the proposals have changed', {}, [false, false, false], 'g0'],
  ['what a colleague has bound', {}, [false, true], 'g1'],
  ['what was chosen here all the same', { a: 'b0' }, [false, true], 'g0'],
])('a save binds %s', (_, chosen, now, id) => {
  const newest = marked(now)
  expect(
    saved(
      asTicked([preChosen(marked([false, false]))], [{ ...newest, details: newest.details?.reverse() }], chosen)[0],
    ),
  ).toEqual([id])
})

/**
 * There is no type under class 3, so a goods of that class is expected to have no detail types and
 * still pass the checks.
 */
const types = [1, 4, 5].map(parentId => ({ label: `类型${parentId}`, value: `t${parentId}`, parentId }))
const defaults = { isLazybones: true, specMetering: 40, specUnit: '千克', packageUnit: '袋' }
const prices = { costPrice: 8, retailPrice: 10, memberPrice: 9, tradePrice: 9 }
const blank = setLazyConfig(blankGoods({ types, packageUnits: [], deposit: 'none' }), { ...defaults, ...prices })
const typed = { goodsCategoryCode: 't', goodsCategoryName: '类型' }

// Class 996 is not among the known ones: the form keeps its class 1, but the detail types are
// looked up for 996 and come out empty.
test.each<[goodsType: number, Partial<NewGoods>, shownClass: number, detailTypes: string[], refusal?: string]>([
  [1, typed, 1, ['t1'], '请输入登记证号'],
  [5, typed, 5, ['t5'], '请输入登记证号'],
  [5, { ...typed, registerNumber: 'x', specUnit: '' }, 5, ['t5'], '请选择单位'],
  [4, typed, 4, ['t4'], undefined],
  [4, { ...typed, specUnit: '' }, 4, ['t4'], '请输入正确的包装单位'],
  [3, {}, 3, [], undefined],
  [996, {}, 1, [], '请选择商品类型'],
])('a goods of class %i with the defaults and %j', (goodsType, edited, shownClass, detailTypes, refusal) => {
  const form = { ...initSyncGoods(blank, { activityGoodsId: 'a', activityGoodsName: '新品', goodsType }), ...edited }
  expect(form.goodsType).toBe(shownClass)
  expect(form.detailTypes.map(({ value }) => value)).toEqual(detailTypes)
  expect(refusalOf(givenGoodsChecks, form)?.[0]).toBe(refusal)
})

// Class 1 is the form's own, so the typed 12 stays. Class 4 is a change, which brings the default
// of 10 back.
test("prices that were typed before a look into the goods base are not replaced by the store's defaults", () => {
  const [first] = blank.levels
  const typed = { ...blank, levels: [{ ...first, prices: { ...first.prices, retailPrice: '12' } }] }
  const retailOf = (goodsType: number) =>
    initSyncGoods(typed, { activityGoodsId: 'a', goodsType }).levels[0].prices.retailPrice
  expect([retailOf(1), retailOf(4)]).toEqual(['12', '10'])
})
