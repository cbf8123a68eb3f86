/*
 * Checks that shortages are counted over all packages, shown or not.
 */
import { expect, test } from 'vitest'
import { type DistributorStock, shortages, stockRows } from './stock'

const level = (packageLevel: number, goodsQuantity: number, number: number | null, children?: DistributorStock[]) =>
  ({
    goodsId: `g${packageLevel}`,
    baseGoodsId: 'g1',
    goodsName: '尿素',
    specifications: `包装${packageLevel}`,
    packageLevel,
    goodsQuantity,
    number,
    children,
  }) as DistributorStock

test('packages that are folded away are short like any other, by exact counts', () => {
  // The gaps are 5 − 4.9 = 0.1, 5 − 5 = 0, 0 − 0 = 0 and 0 − (−2) = 2, so levels 2 and 4 are
  // short. Plain floating point would miss the exact 0.1.
  const rows = stockRows([level(2, 4.9, 5, [level(1, 5, 5), level(3, 0, null), level(4, -2, null)])])
  expect(rows.filter(row => row.show).map(row => row.id)).toEqual(['g1'])
  expect(shortages(rows)).toEqual([
    { goodsName: '尿素', specifications: '包装2', poornum: 0.1 },
    { goodsName: '尿素', specifications: '包装4', poornum: 2 },
  ])
})
