/*
 * Pins down the arithmetic of gifts: what stock is left, how a typed count is kept, when two gifts
 * become one, and which rows the list offers.
 */
import { expect, test } from 'vitest'
import type { StockLine } from '../../stock/records'
import type { GiftLine } from '../records'
import { giftRows } from './giftRows'
import { freeStock, giftCount, mergeGift } from './gifts'

const goods = { id: '1', goodsQuantity: 10 } as StockLine
const gift = { ...goods, isGift: true, giftGoodsParentId: '7', selectCount: 1 } as GiftLine

test.each([
  ['sold with the same cart and given elsewhere', [{ id: '1', selectCount: 2 }], [gift], 7],
  ['a purchase counts in its own number', [{ id: '1', selectCount: 2, number: 4 }], [], 6],
  ['promised more than there is', [{ id: '1', selectCount: '10.500' }], [], -0.5],
  ['other goods take nothing', [{ id: '2', selectCount: 5 }], [], 10],
])('free stock: %s', (_, cart, gifts, free) => expect(freeStock(goods, cart, gifts)).toBe(free))

// The decimal point decides, not the value: 2.0 becomes text although it is whole.
test.each([
  ['1.5', '1.500'],
  ['2', 2],
  ['2.0', '2.000'],
])('a typed count %s is kept as %s', (typed, count) => expect(giftCount(typed)).toBe(count))

test('more of a gift joins it on its line, and each line has its own', () => {
  expect(mergeGift([gift], goods, '7', '1.500')).toEqual([{ ...gift, selectCount: 2.5 }])
  expect(mergeGift([gift], goods, '8', 2)).toEqual([gift, { ...gift, giftGoodsParentId: '8', selectCount: 2 }])
})

// The second goods has no `wareHouseId`, so only one row remains.
test('the list names what a goods lacks, and offers nothing that lies in no warehouse', () => {
  const line = { ...goods, wareHouseId: 'ck', manufacturerName: null, specPackage: '0/' }
  expect(giftRows([line, { ...goods, id: '2' }])).toMatchObject([
    { goodsName: '商品名：暂无', manufacturerName: '生产商：暂无', specPackage: '商品规格：暂无' },
  ])
})
