/*
 * Checks how a suit travels between the editor's lines and its saved form, and the rules for the
 * count and prices of a part. The first tests save, load and update a suit, then join a saved part
 * with its stock line. The others try the checks, the warnings, the rounding and the plus button
 * on small tables of cases.
 */
import { expect, test } from 'vitest'
import { complaint } from '../core/input/checks'
import type { CartLine } from '../sale/records'
import type { StockLine } from '../stock/records'
import { type PartPlace, partChecks, partWarnings, stepPart, takePart } from './partRules'
import type { SuitRecord } from './records'
import { addedSuit, formOf, linesOf, updatedSuit, withStock } from './suit'

const goods = { goodsName: '草甘膦', specMetering: 100, specUnit: '毫升' }
const lines = [
  {
    ...goods,
    id: 'a',
    packageLevel: 1,
    packageUnit: '瓶',
    specifications: '100毫升/瓶',
    selectCount: 2,
    retailPrice: 12.5,
    memberPrice: 11,
    tradePrice: 1.1,
  },
  {
    ...goods,
    id: 'b',
    packageLevel: 3,
    packageUnit: '件',
    specifications: '100毫升/瓶*20瓶/箱*4箱/件',
    selectCount: '1.500',
    retailPrice: 800,
    memberPrice: 7,
    tradePrice: 0.67,
  },
] as CartLine[]

test('a suit is saved with the sums of its parts, and comes through an edit unchanged', () => {
  const { list, ...added } = addedSuit({ suitName: '套', suitLabel: '' }, lines)
  // Retail is 2 × 12.5 + 1.5 × 800 = 1225, member 22 + 10.5 = 32.50. Trade is 2.2 + 1.005 = 3.205,
  // which rounds up to 3.21.
  expect(added).toMatchObject({ price: '1,225.00', memberPrice: '32.50', tradePrice: '3.21', minImgUrl: undefined })
  expect(list.map(part => [part.packageUnit, part.quantity])).toEqual([
    ['瓶', 2],
    ['20瓶/箱*4箱/件', '1.500'],
  ])

  const saved = {
    id: 's',
    storeId: 'store',
    name: '套',
    minImgUrl: 'img/zwtp.png',
    requestAddGoodsSuitDetails: list,
  } as SuitRecord
  const loaded = linesOf(saved, 'ck')
  // The unit is what follows the last slash, so the saved "20瓶/箱*4箱/件" gives "件" again. The text
  // in front is rebuilt from the metering fields.
  expect(loaded.map(line => [line.specifications, line.packageUnit])).toEqual([
    ['100毫升/瓶', '瓶'],
    ['100毫升*20瓶/箱*4箱/件', '件'],
  ])
  expect(updatedSuit(formOf(saved), loaded, saved)).toEqual({
    ...added,
    id: 's',
    storeId: 'store',
    minImgUrl: '',
    maxImgUrl: '',
    requestAddGoodsSuitDetails: list.map(part => ({ ...part, suitId: 's' })),
  })
})

test('a saved part is sold at its price in the suit, with the deposit and the flags of its stock line', () => {
  const part = {
    goodsId: 'a',
    goodsName: '旧名',
    quantity: 2,
    oldPrice: 5,
    price: 4,
    wholesalePrice: 3,
    packageUnit: '瓶',
  }
  const [line] = linesOf({ requestAddGoodsSuitDetails: [part] } as SuitRecord, 'ck')
  const stock = { id: 'a', wareHouseId: 'ck', childId: 'c', tradePrice: 9, deposit: 0.5, isLimit: true } as StockLine
  // The line is spread over the stock line: its own trade price 3 beats 9, while the deposit and
  // the flags, which it lacks, come from stock.
  expect(withStock(line, [stock])).toMatchObject({ childId: 'c', tradePrice: 3, deposit: 0.5, isLimit: true })
  expect(withStock(line, [{ ...stock, wareHouseId: '' }])).toBe(line)
})

const typed = { retailPrice: '10', memberPrice: '9', tradePrice: '8', selectCount: '1' }

// Where two fields are wrong, the earlier check speaks: the cart asks for the member price before
// the count, the editor the other way round. A trade price above retail passes, being only warned
// of.
test.each<[PartPlace, Partial<typeof typed>, string?]>([
  ['picker', { tradePrice: '11', selectCount: '99999' }, undefined],
  ['picker', { retailPrice: '', tradePrice: '' }, '请输入正确的零售价!'],
  ['picker', { tradePrice: '0', memberPrice: '' }, '请输入正确的批发价!'],
  ['picker', { selectCount: '0.0004' }, '请输入正确的商品数量'],
  ['cart', { selectCount: '0.0009' }, '请输入正确的商品数量!'],
  ['cart', { selectCount: '', memberPrice: '' }, '请输入正确的会员价!'],
  ['editor', { selectCount: '', memberPrice: '' }, '请输入正确的商品数量'],
])('in the %s, %o is answered with %s', (place, change, text) => {
  expect(complaint(partChecks[place], { ...typed, ...change })).toBe(text)
})

test('odd prices are warned of, against the cost only where it is known', () => {
  expect(partWarnings(typed, undefined)).toEqual([])
  // Only the trade price, 8, lies below the cost of 9; the member price exceeds retail by a cent.
  expect(partWarnings({ ...typed, memberPrice: '10.01' }, 9)).toEqual([
    '商品的会员价大于零售价!',
    '商品的批发价低于进货价!',
  ])
})

// The editor keeps a fraction as text with three decimals and a whole count as a number; elsewhere
// the count is rounded to three decimals.
test.each<[PartPlace, string, number | string]>([
  ['editor', '1.5', '1.500'],
  ['editor', '2', 2],
  ['picker', '1.2346', 1.235],
])('the %s keeps the count %s as %o', (place, selectCount, kept) => {
  expect(takePart({ ...typed, selectCount }, place).selectCount).toBe(kept)
})

// From 8.2 a full step would give 9.2, but 8.2 rounds up to 9, one short of 10, so it lands on the
// stock. At 2.5 of 2.5 the stock is already reached, and plus simply adds one.
test.each([
  [2.5, 2, 2.5],
  [2.5, 2.5, 3.5],
  [10, 8.2, 10],
  [0.5, undefined, 1],
  [undefined, '1.100', 2.1],
])('with a stock of %s, plus takes %s to %s', (stock, count, next) => {
  expect(stepPart(stock, count)).toBe(next)
})
