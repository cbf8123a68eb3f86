/*
 * Checks how answers become picker rows, and how a cart is fitted to them, with small stocks whose
 * results can be counted by hand. The expected values join ids, counts and prices into short
 * strings, so that order is tested as well.
 */
import { expect, test } from 'vitest'
import { isPriced, newLine } from '../../sale/picker/cart'
import type { DistributionGoodsRecord, SupplierGoodsRecord } from '../records'
import { asOffered, distributionRows, prefill, requestRows } from './rows'

const stock = (id: string, more: Partial<DistributionGoodsRecord> = {}) =>
  ({
    ...{ id, baseGoodsId: id, packageLevel: 1, goodsName: id, specifications: '袋', wareHouseId: 'ck' },
    ...{ goodsQuantity: 5, retailPrice: 2, memberPrice: 1, isAbleSaleOrPurchase: true, ...more },
  }) as DistributionGoodsRecord

test('a supplier’s goods are told apart, also where the own catalogue holds them as one', () => {
  // All three share one id in the own catalogue, which has to end up in goodsId, while the
  // supplier's id becomes the row's id.
  const offered = ['a', 'b', 'c'].map(
    (id): SupplierGoodsRecord => ({
      ...stock(id),
      id: 'own',
      targetStoreGoodsId: id,
    }),
  )
  expect(requestRows(offered).map(row => `${row.id} ${row.goodsId}`)).toEqual(['a own', 'b own', 'c own'])
})

test('what the partner carries comes first, also in the reversed order', () => {
  const rows = [stock('a'), stock('b'), stock('c', { isAbleSaleOrPurchase: false }), stock('d', { wareHouseId: '' })]
  // Reversing comes before the split: a, b, c turn into c, b, a, and then c moves behind the goods
  // that are carried.
  expect(distributionRows(rows, false, true).map(row => row.id)).toEqual(['b', 'a', 'c'])
})

test('a cart that was left holds no more than there is, and nothing without a price', () => {
  const goods = ['same', 'less', 'none', 'free'].map(id => stock(id, { costPrice: 1 }))
  // Each line asks for 3. Of `less` only 1 is there and its price went from 1 to 2, so it is cut
  // and gives two messages; a line that is removed gives one.
  const cart = distributionRows(goods, false, false).map(row => ({ ...newLine(row), selectCount: 3 }))
  const now = [
    stock('same', { costPrice: 1 }),
    stock('less', { costPrice: 2, goodsQuantity: 1 }),
    stock('none', { costPrice: 1, goodsQuantity: 0 }),
    stock('free', { costPrice: 1, memberPrice: 0 }),
  ]
  const { lines, changes } = asOffered(cart, distributionRows(now, false, false), { isPriced, theirPrice: 'costPrice' })
  expect(lines.map(line => `${line.id} ${line.selectCount} ${line.costPrice}`)).toEqual(['same 3 1', 'less 1 2'])
  expect(changes).toEqual([
    'less库存只有 1',
    'less价格已变',
    'none已没有库存，移出购物车',
    'free已没有价格，移出购物车',
  ])
})

test('a distributor’s shortage is filled as far as stock and prices go', () => {
  const goods = [
    stock('enough'),
    stock('little'),
    stock('none', { goodsQuantity: 0 }),
    stock('free', { memberPrice: 0 }),
  ]
  const wanted = ['enough', 'unknown', 'little', 'none', 'free', 'little'].map(goodsName => ({
    goodsName,
    specifications: '袋',
    poornum: goodsName === 'little' ? 4 : 5,
  }))
  // `little` is listed twice, 4 + 4 = 8, and is cut to the 5 in stock, so it is in the cart and
  // short as well. `none` is short without a line, `free` is only unpriced, and `unknown` matches
  // no row and is dropped.
  const { cart, short, unpriced } = prefill(wanted, distributionRows(goods, false, false))
  expect(cart.map(line => `${line.id} ${line.selectCount}`)).toEqual(['enough 5', 'little 5'])
  expect([short, unpriced].map(rows => rows.map(row => row.id))).toEqual([['little', 'none'], ['free']])
})
