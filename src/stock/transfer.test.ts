/*
 * Pins down the texts with which the checks of a transfer and of a purchase refuse, and the
 * amounts and goods line of a quick purchase. Table rows run through the real functions, and
 * undefined stands for a pass. The warehouses and the supplier are shared between cases and only
 * read.
 */
import { expect, test } from 'vitest'
import type { StockLine } from './records'
import { checkPurchase, checkTransfer, quickPurchase } from './transfer'

/**
 * Its stock of 3 is the limit in the transfers from it: 5 is refused, while 3 empties the
 * warehouse and passes.
 */
const shop = { wareHouseId: 'shop', wareHouseName: '门店仓', goodsQuantity: 3 }
const street = { wareHouseId: 'street', wareHouseName: '东街仓库', goodsQuantity: 8 }

// Empty and unreadable texts have to come through the comparison with the stock before their shape
// is refused, so these rows also require that `decimal` does not throw on them.
test.each([
  ['only one warehouse', { source: undefined, target: shop, quantity: '1' }, '请正确选择仓库'],
  ['the same warehouse twice', { source: shop, target: shop, quantity: '1' }, '选择的仓库不能相同'],
  ['more than the stock', { source: shop, target: street, quantity: '5' }, '转仓数量大于原仓库数'],
  ['as much as the stock', { source: shop, target: street, quantity: '3' }, undefined],
  ['nothing typed', { source: shop, target: street, quantity: '' }, '转仓数量不正确'],
  ['zero', { source: shop, target: street, quantity: '0' }, '转仓数量不正确'],
  ['a negative quantity', { source: shop, target: street, quantity: '-2' }, '转仓数量不正确'],
  ['no number', { source: shop, target: street, quantity: '2箱' }, '转仓数量不正确'],
])('a transfer with %s', (_, transfer, refusal) => expect(checkTransfer(transfer, false)).toBe(refusal))

// "2.0" is refused for its point, although its value is whole.
test.each(['2.5', '2.0'])('%s can be moved between warehouses, but not into the one that sells', quantity => {
  const transfer = { source: shop, target: street, quantity }
  expect(checkTransfer(transfer, false)).toBeUndefined()
  expect(checkTransfer(transfer, true)).toBe('转仓数量不正确')
})

const supplier = { id: 's-1', supplierName: '批发部', accountAmount: 120 }

test.each([
  ['no supplier', undefined, '3', '请正确选择仓库'],
  ['nothing typed', supplier, '', '进货数量不正确'],
  ['a fraction', supplier, '1.5', '进货数量不正确'],
  ['three units', supplier, '3', undefined],
])('a purchase with %s', (_, from, quantity, refusal) => expect(checkPurchase(from, quantity)).toBe(refusal))

test('a quick purchase is paid in full at the exact cost price', () => {
  // The cast allows a partial line: `goodsQrCode` and `isGift` are read from it as undefined.
  const line = { id: 'g', wareHouseId: 'shop', costPrice: 0.1, retailPrice: 20, memberPrice: 19 } as StockLine
  const order = quickPurchase(line, supplier, '3', '2024-05-01 08:00:00')
  // Plain floating point would give 0.1 * 3 = 0.30000000000000004 and fail here.
  expect(order).toMatchObject({ totalAmount: 0.3, payAmount: 0.3, actualPayAmount: 0.3, uppaidAmount: 0 })
  expect(order.orderPurchaseGoods[0]).toMatchObject({ quantity: '3', tradePrice: 20, wareHouseId: 'shop' })
})
