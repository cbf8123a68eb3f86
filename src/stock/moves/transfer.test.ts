/*
 * Pins the refusals of a transfer and the border at which the stock is just enough.
 */
import { expect, test } from 'vitest'
import { checkTransfer } from './transfer'

const shop = { wareHouseId: 'shop', wareHouseName: '门店仓', goodsQuantity: 3 }
const street = { wareHouseId: 'street', wareHouseName: '东街仓库', goodsQuantity: 8 }

// The shop holds 3, so 5 is refused and 3 passes. An empty quantity is not above the stock and
// falls to the last check.
test.each([
  ['only one warehouse', { source: undefined, target: shop, quantity: '1' }, '请正确选择仓库'],
  ['the same warehouse twice', { source: shop, target: shop, quantity: '1' }, '选择的仓库不能相同'],
  ['more than the stock', { source: shop, target: street, quantity: '5' }, '转仓数量大于原仓库数'],
  ['as much as the stock', { source: shop, target: street, quantity: '3' }, undefined],
  ['nothing typed', { source: shop, target: street, quantity: '' }, '转仓数量不正确'],
  ['zero', { source: shop, target: street, quantity: '0' }, '转仓数量不正确'],
])('a transfer with %s', (_, transfer, refusal) => expect(checkTransfer(transfer, false)).toBe(refusal))

// "2.0" is refused for its point, though its value is whole.
test.each(['2.5', '2.0'])('%s can be moved between warehouses, but not into the one that sells', quantity => {
  const transfer = { source: shop, target: street, quantity }
  expect(checkTransfer(transfer, false)).toBeUndefined()
  expect(checkTransfer(transfer, true)).toBe('转仓数量不正确')
})
