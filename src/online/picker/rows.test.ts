import { expect, test } from 'vitest'
import type { DistributionGoodsRecord, SupplierGoodsRecord } from '../records'
import { distributionRows, prefill, requestRows } from './rows'

const stock = (id: string, more: Partial<DistributionGoodsRecord> = {}) =>
  ({
    ...{ id, baseGoodsId: id, packageLevel: 1, goodsName: id, specifications: '袋', wareHouseId: 'ck' },
    ...{ goodsQuantity: 5, retailPrice: 2, memberPrice: 1, isAbleSaleOrPurchase: true, ...more },
  }) as DistributionGoodsRecord

test('a supplier’s goods are told apart, also where the own catalogue holds them as one', () => {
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
  expect(distributionRows(rows, false, true).map(row => row.id)).toEqual(['b', 'a', 'c'])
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
  const { cart, short, unpriced } = prefill(wanted, distributionRows(goods, false, false))
  expect(cart.map(line => `${line.id} ${line.selectCount}`)).toEqual(['enough 5', 'little 5'])
  expect([short, unpriced].map(rows => rows.map(row => row.id))).toEqual([['little', 'none'], ['free']])
})
