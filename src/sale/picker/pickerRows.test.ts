/*
 * Checks how stock lines and suit records become picker rows, and how those rows are ordered,
 * searched and narrowed to a class. Two builders give complete records in which a test overrides
 * only what it is about. Most results are compared as a string of row ids, so that order and
 * content are checked at once. The search and class tests share one set of rows and must not
 * change it.
 */
import { expect, test } from 'vitest'
import { findRows, stockNaming } from '../../cart/offer'
import { nextSort, type SortChoice } from '../../cart/sort'
import type { StockLine } from '../../stock/records'
import type { SuitRecord } from '../records'
import { buildRows, defaultSort, downReverses, ofClass, RESTRICTED, SUITS, sortRows } from './pickerRows'

/**
 * Each line is its own base goods with 5 in stock, unless a test gives it another base id to make
 * it a further level.
 */
const line = (id: string, more: Partial<StockLine> = {}): StockLine => ({
  id,
  baseGoodsId: id,
  packageLevel: 1,
  packageUnit: '瓶',
  specBigQuantity: 1,
  baseGoodsCount: 1,
  goodsName: id,
  wareHouseId: 'w',
  goodsQuantity: 5,
  retailPrice: 10,
  memberPrice: 9,
  ...more,
})

/**
 * The prices fit four units: 10 of 40, 9 of 36 and 7.5 of 30 are each a quarter. Parts of 1 and 3
 * therefore add up to the whole suit.
 */
const suit = (parts: [goodsId: string, quantity: number | null][], more: Partial<SuitRecord> = {}): SuitRecord => ({
  id: 'suit',
  goodsName: '水稻套装',
  goodsCodeType: 996,
  retailPrice: 40,
  memberPrice: 36,
  tradePrice: 30,
  goodsQuantity: 2,
  goodsSuitList: parts.map(([goodsId, quantity]) => ({
    goodsId,
    suitId: 'suit',
    goodsName: goodsId,
    quantity,
    oldPrice: 10,
    price: 9,
    wholesalePrice: 7.5,
  })),
  ...more,
})

/**
 * Passes undefined on, which keeps "no search in force" apart from a search without hits, an empty
 * string.
 */
const ids = (rows?: { id: string }[]) => rows?.map(row => row.id).join(' ')
const none = { goodsType: '', tag: '' }

// The only stock of the first goods is the box's own 5, yet both of its levels can be packed. The
// single one has stock too, but no other level to pack into or out of.
test('a goods can be packed when some level of it has stock; lines outside the warehouse are dropped', () => {
  const rows = buildRows(
    [
      line('bottle', { goodsQuantity: 0 }),
      line('box', { baseGoodsId: 'bottle', packageLevel: 2 }),
      line('single'),
      line('elsewhere', { wareHouseId: '' }),
    ],
    [],
  )
  expect(rows.map(({ id, show, canPack }) => [id, show, canPack])).toEqual([
    ['bottle', true, true],
    ['box', false, true],
    ['single', true, false],
  ])
})

// The deposit is 0.1 × 1 + 0.2 × 3, summed as decimals; plain floating point would give
// 0.7000000000000001 and miss the exact 0.7. The suit is the third row because suits follow the
// goods.
test('a suit carries its parts with their share of its price, and their deposits', () => {
  const [, , row] = buildRows([line('a', { deposit: 0.1 }), line('b', { deposit: 0.2 })], [suit([['a', 1], ['b', 3]])]) // biome-ignore format: a table
  expect(row).toMatchObject({ specifications: 'a+b', deposit: 0.7, show: false, isIncomplete: false })
  // The share is per unit, not per part: b's three units carry 0.75 of the price together. `id`
  // stays that of the goods, and the suit is named beside it.
  expect(row.goodsSuitList?.map(part => [part.id, part.goodsSuitId, part.quantity, part.retailPercent])).toEqual([
    ['a', 'suit', 1, 0.25],
    ['b', 'suit', 3, 0.25],
  ])
})

// A part that is not in the warehouse or has no quantity is left out, so fewer parts remain than
// were listed. In the last case the part is fine and the price alone decides.
test.each([
  ['with a part that this warehouse does not have', suit([['a', 1], ['gone', 1]])], // biome-ignore format: a table
  ['with a part of no quantity', suit([['a', null]])],
  ['without parts', suit([], { goodsSuitList: null })],
  ['without a price', suit([['a', 1]], { retailPrice: 0 })],
])('a suit %s is incomplete', (_, record) => expect(buildRows([line('a')], [record])[1].isIncomplete).toBe(true))

test.each<[string, SortChoice, string]>([
  ['the order of the server, turned round', { type: '1', sort: 'down' }, 'c b a'],
  ['the order of the server', { type: '1', sort: 'up' }, 'a b c'],
  ['largest stock first', { type: '4', sort: 'up' }, 'b c a'],
  ['smallest stock first', { type: '4', sort: 'down' }, 'a c b'],
])('%s', (_, choice, order) => {
  // With c at the default 5, between 1 and 9, the four choices give four different orders.
  const rows = [line('a', { goodsQuantity: 1 }), line('b', { goodsQuantity: 9 }), line('c')]
  expect(ids(sortRows(buildRows(rows, []), choice, downReverses))).toBe(order)
})

// The default choice has type "1", so the stock button starts with its own first direction, "up",
// and only a second tap turns it.
test('a tap on a sort button takes its order, the next one turns it', () => {
  const byStock = downReverses.orders[1]
  const first = nextSort(defaultSort(downReverses), byStock)
  expect([first, nextSort(first, byStock)]).toEqual([
    { type: '4', sort: 'up' },
    { type: '4', sort: 'down' },
  ])
})

/**
 * The suit contains goods 1 but is not found by that goods' name, initials or barcode, as the
 * searches below expect "1" alone.
 */
const rows = buildRows(
  [
    line('1', { goodsName: '草甘膦', firstLetter: 'CGL', goodsCode: '690ABC', goodsCodeType: 1, isLimit: true }),
    line('2', {
      goodsName: '尿素',
      firstLetter: 'NS',
      goodsCodeType: 4,
      goodsCategoryName: '氮肥',
      goodsClassLabel: '底肥',
    }),
    line('3', { goodsName: '硼肥', goodsGuidCode: 'f-77', goodsCodeType: 4, goodsClassLabel: '喷施' }),
  ],
  [suit([['1', 1]])],
)

// The text is taken literally and is not trimmed: a trailing blank spoils the match, while blanks
// alone count as no search. Missing fields must not turn into the word "undefined", or that text
// would find them.
test.each([
  ['name', '甘', '1'],
  ['initials in small letters', 'cg', '1'],
  ['barcode, whatever its letters', '690abc', '1'],
  ['code of the goods base', 'F-77', '3'],
  ['signs that mean something in a pattern', '.*(', ''],
  ['a field that is empty', 'undefined', ''],
  ['a blank behind the text', 'cgl ', ''],
  ['nothing but blanks', '  ', undefined],
])('found by %s', (_, text, found) => expect(ids(findRows(rows, { text, filter: none }, stockNaming))).toBe(found))

// The detail type is matched by its label against the category name, as no row carries the value
// "n". With a text, goods 1 is found although it is no nitrogen fertiliser.
test('a text goes before the choices of the panel', () => {
  const nitrogen = { ...none, detailType: { value: 'n', label: '氮肥', parentId: 4 } }
  expect(ids(findRows(rows, { text: '', filter: nitrogen }, stockNaming))).toBe('2')
  expect(ids(findRows(rows, { text: '', filter: { ...none, tag: '喷施' } }, stockNaming))).toBe('3')
  expect(ids(findRows(rows, { text: '甘', filter: nitrogen }, stockNaming))).toBe('1')
})

// The row's numeric class is compared as text, and restricted goods go by `isLimit` instead.
// Without a class the suit is returned as well, but still hidden.
test('classes: all, one, restricted goods, and suits, which are shown only there', () => {
  expect(['', '4', RESTRICTED, SUITS].map(value => ids(ofClass(rows, value)))).toEqual([
    '1 2 3 suit',
    '2 3',
    '1',
    'suit',
  ])
  expect(ofClass(rows, SUITS)[0].show).toBe(true)
})

// A trade price of 0 cannot be divided by, so each of the four units gets 1/4, whatever its own
// wholesale price.
test('the units of a suit without a trade price share evenly the one that it is given', () => {
  const rows = buildRows(
    [line('a'), line('b')],
    [
      suit(
        [
          ['a', 1],
          ['b', 3],
        ],
        { tradePrice: 0 },
      ),
    ],
  )
  expect(rows[2].goodsSuitList?.map(part => part.tradePercent)).toEqual([0.25, 0.25])
})
