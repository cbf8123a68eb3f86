/*
 * Checks the quick purchase without its dialog: which input is refused with which text, and which
 * amounts and prices a finished order carries.
 */
import { expect, test } from 'vitest'
import type { StockLine } from '../records'
import { checkPurchase, quickPurchase } from './quickPurchase'

const supplier = { id: 's-1', supplierName: '批发部', accountAmount: 120 }

test.each([
  ['no supplier', 8.5, undefined, '3', '请正确选择仓库'],
  ['nothing typed', 8.5, supplier, '', '进货数量不正确'],
  ['a fraction', 8.5, supplier, '1.5', '进货数量不正确'],
  ['no price', null, supplier, '3', '该商品没有进货价，请到“我要进货”中进货'],
  ['three units', 8.5, supplier, '3', undefined],
])('a purchase with %s', (_, costPrice, from, quantity, refusal) =>
  expect(checkPurchase({ costPrice }, from, quantity)).toBe(refusal),
)

test('a quick purchase is paid in full at the exact cost price, and leaves the selling prices as they are', () => {
  // Binary floating point makes 0.1 × 3 into 0.30000000000000004, so the 0.3 expected below holds
  // only while the amount is reckoned in decimals.
  const line = { id: 'g', wareHouseId: 'shop', costPrice: 0.1, retailPrice: 18, tradePrice: 12 } as StockLine
  // These differ from the 18 and 12 on the line, so the test shows that the order takes its
  // selling prices from here.
  const prices = { retailPrice: 20, memberPrice: 19, memberDiscount: 9.5, tradePrice: 15, tradeDiscount: 7.5 }
  const order = quickPurchase(line, prices, supplier, '3', '2024-05-01 08:00:00')
  expect(order).toMatchObject({ totalAmount: 0.3, payAmount: 0.3, actualPayAmount: 0.3, uppaidAmount: 0 })
  expect(order.orderPurchaseGoods[0]).toMatchObject({ quantity: '3', ...prices, wareHouseId: 'shop' })
})
