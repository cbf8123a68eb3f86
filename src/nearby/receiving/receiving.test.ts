/*
 * Checks how order lines, proposals, choices and picks become rows, and how rows become a refusal
 * or a request body. The helpers build one order with one line, run it through receivingRows, and
 * read the result through receivingRefusal or receivingBody.
 */
import { expect, test } from 'vitest'
import type { LocalGoodsCandidate } from '../records'
import {
  type ChosenGoods,
  noPicks,
  receivingBody,
  receivingRefusal,
  receivingRows,
  refreshed,
  withChoice,
} from './receiving'

/**
 * The id "line" is what proposals and choices have to match, and 箱 is the unit that decides
 * whether a unit is preset.
 */
const order = {
  id: 'order',
  storeId: 'seller',
  orderDetials: [{ id: 'line', goodsId: 'theirs', goodsName: '草甘膦', packageUnit: '箱', quantity: 3, amount: 180 }],
}
/**
 * A level's id names its goods and unit, such as "a-瓶", so an expected goodsId shows both at once.
 */
const own = (baseGoodsId: string, packageUnit: string, units = ['瓶', '箱']): LocalGoodsCandidate => ({
  baseGoodsId,
  goodsName: baseGoodsId,
  packageUnit,
  otherPackages: units.map(unit => ({ id: `${baseGoodsId}-${unit}`, packageUnit: unit })),
})
const rowsOf = (list: LocalGoodsCandidate[], chosen: ChosenGoods[] = [], picks = noPicks) =>
  receivingRows({ order, proposals: [{ id: 'line', list }], chosen }, picks)
const sent = (rows: ReturnType<typeof rowsOf>) => receivingBody(order, rows, { warehouseId: 'w', userId: 'u' }).details
const NO_UNIT = '请选择商品 [草甘膦]的收货规格'

// In the third case a is preset to 箱 and would be received, yet the line is refused, because b is
// a candidate without a unit.
test.each([
  [[], '请选择或新增本地商品 [草甘膦]'],
  [[own('a', '瓶')], NO_UNIT],
  [[own('a', '箱'), own('b', '瓶')], NO_UNIT],
  [[own('a', '箱')], undefined],
])('proposals %# are refused with %s', (list, refusal) => {
  expect(receivingRefusal(rowsOf(list))).toBe(refusal)
})

test('a picked unit names the level, and converts nothing', () => {
  // Taken from a built row, so that the test does not depend on how the name is composed.
  const [{ pickName }] = rowsOf([own('a', '箱')])[0].candidates
  const picks = { ...noPicks, units: { [pickName]: '瓶' } }
  // The quantity stays 3 and the price 180 although 瓶 replaces 箱. toEqual passes over the
  // undefined qrCode.
  expect(sent(rowsOf([own('a', '箱')], [], picks))).toEqual([
    { id: 'line', goodsId: 'a-瓶', quantity: 3, costPrice: 180 },
  ])
  // The level was deleted on a side trip.
  expect(receivingRefusal(rowsOf([own('a', '箱', ['箱'])], [], picks))).toBe(NO_UNIT)
})

test('the last choice for a line replaces its proposals; one for another order does nothing', () => {
  const foreign = [{ ...own('x', '箱'), joinId: 'other line' }]
  expect(sent(rowsOf([own('a', '箱')], foreign))[0].goodsId).toBe('a-箱')
  // Starting from the foreign choice, b is appended and c then takes its place, which leaves x and
  // c.
  const chosen = ['b', 'c'].reduce((all, id) => withChoice(all, { ...own(id, '箱'), joinId: 'line' }), foreign)
  expect(chosen).toHaveLength(2)
  expect(sent(rowsOf([own('a', '箱')], chosen))[0].goodsId).toBe('c-箱')
})

test('a chosen goods has the levels of now, and a deleted one is no choice', () => {
  const chosen = ['a', 'gone'].map(id => ({ ...own(id, '瓶', ['瓶']), joinId: id }))
  // The stored a knew only 瓶 and comes back with both levels from the catalogue; "gone" matches
  // nothing there and drops out.
  expect(refreshed(chosen, [], [own('a', '瓶')])).toEqual([{ ...own('a', '瓶'), joinId: 'a' }])
})
