import { expect, test } from 'vitest'
import type { StockLine } from '../records'
import { checkPurchase, quickPurchase } from './quickPurchase'

const supplier = { id: 's-1', supplierName: '批发部', accountAmount: 120 }

test.each([
  ['no supplier', undefined, '3', '请正确选择仓库'],
  ['nothing typed', supplier, '', '进货数量不正确'],
  ['a fraction', supplier, '1.5', '进货数量不正确'],
  ['three units', supplier, '3', undefined],
])('a purchase with %s', (_, from, quantity, refusal) => expect(checkPurchase(from, quantity)).toBe(refusal))

test('a quick purchase is paid in full at the exact cost price, and leaves the selling prices as they are', () => {
  const line = { id: 'g', wareHouseId: 'shop', costPrice: 0.1, retailPrice: 18, tradePrice: 12 } as StockLine
  const prices = { retailPrice: 20, memberPrice: 19, memberDiscount: 9.5, tradePrice: 15, tradeDiscount: 7.5 }
  const order = quickPurchase(line, prices, supplier, '3', '2024-05-01 08:00:00')
  expect(order).toMatchObject({ totalAmount: 0.3, payAmount: 0.3, actualPayAmount: 0.3, uppaidAmount: 0 })
  expect(order.orderPurchaseGoods[0]).toMatchObject({ quantity: '3', ...prices, wareHouseId: 'shop' })
})
