/*
 * Checks the arithmetic and the state changes of a subsidised sale with small numbers that can be
 * followed by hand. Two builders, `goods` and `saleOf`, make the lines and the sale around them,
 * and the tables feed these to the quota check, the stock limit, the order in fen and the receipt.
 * The last group follows one sale through a new crop, a new offer and a return to its page. The
 * fixtures are shared between the tables, so a changed price, size or stock moves the expected
 * numbers in several of them.
 */
import { describe, expect, test } from 'vitest'
import { saleUnits } from '../amounts'
import { constructPrintData } from '../receipts'
import type { SubsidyCartLine, SubsidyQuota } from '../records'
import { checkSaleModel, stockLimit } from './limits'
import { saleOrder } from './order'
import { cartOf, emptySale, resumedSale, type Sale, withCrop, withLine, withOffer } from './sale'

/**
 * Gives a function that makes cart lines of one goods, so that two lines can share an id and
 * differ in count and unit. A package holds `specMetering` of `specUnit`. The large default stock
 * keeps stock out of cases that are about something else.
 */
const goods = (id: string, goodsPrice: number, specMetering: number, specUnit: string, stockNew = 1e6) => {
  const row = { id, goodsName: id, goodsPrice, specMetering, specUnit, packageUnit: '袋', convertScale: 2, stockNew }
  return (saleCount: number, saleUnit = '袋'): SubsidyCartLine => ({
    ...row,
    saleCount,
    saleUnit,
    init: false,
    active: true,
  })
}
/**
 * Stock is told in millilitres and grams: 1000 is five packages of the liquid, and 7500 is two and
 * a half of the manure.
 */
const [liquid, powder, manure] = [
  goods('a', 20, 200, '毫升', 1000),
  goods('b', 25, 300, '克'),
  goods('c', 10, 3, '千克', 7500),
]

/**
 * `farmerGoods` goes inside `saleModel`, next to the quota. The line under test is handed over
 * separately and need not be in `goodsList`.
 */
const saleOf = (goodsList: SubsidyCartLine[], subsidiesType = 0, saleModel: SubsidyQuota = {}): Sale => ({
  orgId: 'point',
  project: { id: 'p', subsidiesType },
  farmer: { id: 'f', farmerId: 'farmer' },
  crop: { plantId: 'rice' },
  saleModel,
  goodsList,
})

/**
 * What one mu may take of each goods. The manure 'c' has no entry, so an area does not limit it.
 * The 0.29 升 has to come out as 290 in the order.
 */
const farmerGoods = [
  { goodsId: 'a', useDosage: 50, useUnit: '毫升' },
  { goodsId: 'b', useDosage: 1, useUnit: '克' },
  { goodsId: 'e', useDosage: 0.29, useUnit: '升' },
]

test.each<[string, number, number | null, SubsidyCartLine[], SubsidyCartLine, string?]>([
  ['an amount above', 0, 100, [liquid(4)], powder(1), '当前销售金额超过补贴金额限制，可用额度为100元'],
  ['just the amount', 0, 100, [powder(2), manure(3)], liquid(1)],
  ['a changed line counts once', 0, 100, [liquid(3)], liquid(4)],
  ['a quota that is used up', 0, 0, [], liquid(1), '可用额度为0元'],
  ['no quota told', 0, null, [], liquid(99)],
  ['2 of 2.5 packages', 1, 10, [], liquid(2)],
  ['3 of 2.5 packages', 1, 10, [], liquid(3), '当前销售数量超过每亩补贴可用额度，可用额度为10亩，该商品每亩可用50毫升'],
  ['the area once more by the other unit', 1, 10, [liquid(2)], liquid(500, '毫升')],
  ['more than the area by the other unit', 1, 10, [liquid(2)], liquid(501, '毫升'), '该商品每亩可用50毫升'],
  ['a sixth for a mu, as 0.17', 1, 1000, [], goods('a', 20, 300, '毫升')(170)],
  ['more than 0.17 for a mu', 1, 1000, [], goods('a', 20, 300, '毫升')(171), '该商品每亩可用50毫升'],
  ['another goods for the same area', 1, 10, [liquid(2)], goods('e', 1, 1, '升')(2)],
  ['a three-hundredth for a mu, as nothing', 1, 1000, [], powder(1), '每亩可用1克'],
  ['half a bottle for the field', 1, 2, [], liquid(1), '每亩可用50毫升'],
  ['just the area', 1, 100, [], goods('e', 1, 1, '升')(29)],
  ['no dosage', 1, 1, [], manure(99)],
  ['a weight above', 2, 7, [manure(2)], manure(2, '千克'), '当前销售商品重量超过可用额度，可用额度为7千克/升'],
  ['grams as grams', 2, 3.5, [powder(500, '克')], manure(1)],
  ['a changed weight counts once', 2, 15, [manure(3)], manure(4)],
  ['another kind of project', 7, 1, [], manure(99)],
])('quota: %s', (_, type, subsidyQuoat, cart, line, refusal) => {
  const text = checkSaleModel(saleOf(cart, type, { subsidyQuoat, farmerGoods }), line)
  // A case without a refusal expects `undefined`, not an empty text. For the others a part of the
  // message is enough.
  expect(text).toEqual(refusal && expect.stringContaining(refusal))
})

// At the same price of 2 for 500, 克 is offered and 片 is not. A price of 0 does not remove the
// smaller unit, and a unit that equals the package's own is listed once.
test.each([
  [goods('a', 20, 200, '毫升'), ['袋', '毫升']],
  [goods('cheap', 2, 500, '克'), ['袋', '克']],
  [goods('tiny', 2, 500, '片'), ['袋']],
  [goods('free', 0, 500, '克'), ['袋', '克']],
  [goods('loose', 5, 1, '袋'), ['袋']],
])('sold by what costs something: %#', (line, units) => expect(saleUnits(line(1))).toEqual(units))

// The limit is in the unit of the line that is asked about. Three packages take 600 of 1000 毫升 and
// leave 400, and the powder has no part in it. When the packages themselves are changed, their old
// count is given back: 1000 / 200 = 5. Fractions are cut, so 7.5 千克 gives 7 and 50 pieces at 20 a
// package give 2.
test.each<[string, SubsidyCartLine[], SubsidyCartLine, number]>([
  ['what the other unit leaves', [liquid(3), powder(9)], liquid(1, '毫升'), 400],
  ['the line that is changed takes none', [liquid(3)], liquid(1), 5],
  ['kilograms are cut too', [], manure(1, '千克'), 7],
  ['pieces only by the package', [], goods('d', 15, 20, '片', 50)(1, '片'), 0],
  ['packages of pieces', [], goods('d', 15, 20, '片', 50)(1), 2],
])('stock: %s', (_, cart, line, limit) => expect(stockLimit(saleOf(cart), line)).toBe(limit))

// The price of a 千克 or 升 is brought to whole fen before it is multiplied: 10 / 3 is 3.33, so 3 千克
// cost 9.99 and not 10, and 1.45 / 2 gives 0.72. A 毫升 at 0.014 must not be treated so, or 1000 of
// them would not come to 14. The 19.99 is there because 19.99 × 100 falls just short of 1999 in
// floating point.
test.each<[SubsidyCartLine, object]>([
  [goods('d', 12.5, 1, '升')(3), { totalAmout: 3750, goodsPrice: 1250, saleType: 1, saleCount: '3', useDosage: '' }],
  [manure(2.5, '千克'), { totalAmout: 832, goodsPrice: 1000, saleType: 2, saleConvertScale: '5' }],
  [manure(3, '千克'), { totalAmout: 999 }],
  [goods('litre', 14, 1000, '毫升')(1000, '毫升'), { totalAmout: 1400, goodsPrice: 1400, saleType: 2 }],
  [goods('e', 1.45, 2, '升')(1, '升'), { totalAmout: 72, useDosage: 290, useUnit: '升' }],
  [goods('d', 19.99, 1, '升')(1), { totalAmout: 1999, goodsPrice: 1999 }],
])('a line in fen: %#', (line, sent) =>
  expect(saleOrder(saleOf([line], 0, { farmerGoods }), '', '').detailAddRequst).toMatchObject([sent]),
)

// Two lines of 8.325 make 16.65, but 8.32 twice is only 16.64. The receipt has to put the fen that
// is left over on a line with a fraction, here the first, and leave the 50.00 alone.
test('the receipt adds up to what is charged, and a line without a fraction keeps its amount', () => {
  const lines = [manure(2.5, '千克'), goods('d', 10, 3, '千克')(2.5, '千克'), powder(2)]
  expect(saleOrder(saleOf(lines), '', '').totalAmount).toBe(6665)
  const { BodyList, FooterList } = constructPrintData({ farmer: {}, lines, store: {}, comm: '', time: '' })
  expect(BodyList.BodyList.slice(1)).toEqual([
    ['c[3千克/袋]', '2.5', '千克', '3.33', '8.33'],
    ['d[3千克/袋]', '2.5', '千克', '3.33', '8.32'],
    ['b[300克/袋]', '2', '袋', '25.00', '50.00'],
  ])
  expect(FooterList.find(({ Key }) => Key === '实付金额')?.Value).toBe('66.65')
})

describe('goods and quota stay with their choice', () => {
  const info = saleOf([liquid(1)], 0, { subsidyQuoat: 5 })
  const { project, farmer } = info
  const projects = [project!, { id: 'q' }]

  // The 100 毫升 are added behind the package line that `info` starts with. The two packages then
  // replace that line where it stands, hence this order.
  test('a goods stands once for each unit', () => {
    const sale = [liquid(100, '毫升'), liquid(2)].reduce(withLine, info)
    expect(cartOf(sale).map(line => line.saleCount)).toEqual([2, 100])
  })

  // The answer was asked for 'rice' while the sale is at 'tea' by now. `toBe` demands the very
  // same object, not just an equal one.
  test('another crop clears them, and a late answer for the former is dropped', () => {
    const changed = withCrop(info, { plantId: 'tea' })
    expect(changed).toMatchObject({ goodsList: [], saleModel: undefined })
    expect(withOffer(changed, info, [liquid(1)], { subsidyQuoat: 9 })).toBe(changed)
  })

  // The cart line keeps its count of 1 and takes the price of 18 in place of 20, while the offered
  // row of the same goods stays a separate row without a count.
  test('a new offer has its own rows, and the cart stands at the prices of now', () => {
    const { saleModel, goodsList } = withOffer(info, info, [{ id: 'a', goodsPrice: 18 }, { id: 'new' }], {
      subsidyQuoat: 9,
    })
    expect(saleModel).toEqual({ subsidyQuoat: 9 })
    expect(goodsList.map(({ id, init, saleCount, goodsPrice }) => [id, init, saleCount, goodsPrice])).toEqual([
      ['a', true, undefined, 18],
      ['new', true, undefined, undefined],
      ['a', false, 1, 18],
    ])
  })

  // Each case has what was left behind and the sale that opens from it. Going back keeps the
  // farmer and the quota but drops crop and goods, unless `keepsCart` is set. Another farmer or
  // project starts from an empty sale, and an unknown project leaves none chosen.
  test.each([
    ['adding goods', { info, project, farmer, keepsCart: true }, info],
    ['the back key', { info, project, farmer }, { ...info, crop: undefined, goodsList: [] }],
    ['a look at the orders', { info }, { ...info, crop: undefined, goodsList: [] }],
    ['another farmer', { info, project, farmer: { id: 'g' } }, { ...emptySale('point', project), farmer: { id: 'g' } }],
    ['an application for another project', { info, project: { id: 'q' } }, emptySale('point', { id: 'q' })],
    ['one for a project that the point has not', { project: { id: 'x' } }, emptySale('point')],
  ])('after %s', (_, left, sale) => expect(resumedSale('point', projects, left)).toEqual(sale))
})
