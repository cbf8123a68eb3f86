/*
 * Pins the arithmetic between package levels: what a quantity makes, how the relation reads, which
 * quantities are refused, which levels can give stock and what a conversion leaves. The three
 * sample levels hold 1, 20 and 200 base units.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import type { StockLine } from '../records'
import { afterConversion, conversionChecks, convertRelation, convertResult, isUnpacking, packSources } from './convert'

const bottle = { packageUnit: '瓶', baseGoodsCount: 1 }
const box = { packageUnit: '箱', baseGoodsCount: 20 }
const unit = { packageUnit: '件', baseGoodsCount: 200 }

// Opening multiplies by the ratio of the two counts and filling divides: 2 × 20 = 40, 45 / 20 =
// 2.25, and 30 / (200 / 20) = 3.
test.each([
  ['2 boxes open into 40 bottles', 2, box, bottle, '40'],
  ['40 bottles fill 2 boxes', 40, bottle, box, '2'],
  ['45 bottles fill no third box', 45, bottle, box, '2.25'],
  ['30 boxes fill 3 cases of ten', 30, box, unit, '3'],
  ['nothing typed makes nothing', '', bottle, box, '0'],
  [
    'a level without a count is the smallest',
    2,
    { packageUnit: '箱', baseGoodsCount: 12 },
    { packageUnit: '瓶' },
    '24',
  ],
])('%s', (_, quantity, source, target, made) => expect(String(convertResult(quantity, source, target))).toBe(made))

test('the relation reads from the larger package, whichever way stock goes', () => {
  expect(convertRelation(bottle, box)).toBe('1箱=20瓶')
  expect(convertRelation(unit, box)).toBe('1件=10箱')
  expect(isUnpacking(unit, box)).toBe(true)
})

// 80 is a multiple of 20, so the stock alone refuses it; 30 is within the stock but leaves 10
// over. Zero divides evenly and needs a condition of its own.
test.each([
  ['30 bottles fill no boxes of 20', '30', bottle, box, 60, '转到商品数需要保证为整数！'],
  ['80 of 60 bottles are too many', '80', bottle, box, 60, '打拆包商品库存不足！'],
  ['40 of 60 bottles can be packed', '40', bottle, box, 60, undefined],
  ['3 of 2 boxes are too many', '3', box, bottle, 2, '打拆包商品库存不足！'],
  ['an empty quantity is not sent', '', bottle, box, 60, '请填写转换数量'],
  ['nor is none at all', '0', box, bottle, 2, '转到商品数需要保证为整数！'],
])('%s', (_, quantity, source, target, stock, refusal) =>
  expect(complaint(conversionChecks('打拆包商品库存不足！'), { quantity, source, target, stock })).toBe(refusal),
)

const line = (id: string, baseGoodsId: string, goodsQuantity: number) =>
  ({ id, baseGoodsId, goodsQuantity }) as StockLine
const lines = [line('bottle', 'a', 60), line('box', 'a', 24), line('case', 'a', 0), line('other', 'b', 5)]

test('packing draws on the other levels, less what the cart takes', () => {
  // Of the three other lines, "case" has no stock and "other" belongs to another goods. The box
  // keeps 24 - 4 = 20, and at 24 - 24 = 0 it drops out as well.
  const free = (selectCount: number) =>
    packSources(lines[0], lines, [{ id: 'box', selectCount }]).map(source => [source.id, source.goodsPackQuantity])
  expect(free(4)).toEqual([['box', 20]])
  expect(free(24)).toEqual([])
})

test('a conversion changes the two levels and nothing else', () => {
  const after = afterConversion(lines, { sourceId: 'box', targetId: 'bottle', taken: 2, made: 40 })
  // 60 + 40 and 24 - 2, in the order of the lines.
  expect(after.map(row => row.goodsQuantity)).toEqual([100, 22, 0, 5])
})
