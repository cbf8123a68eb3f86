/*
 * Follows a purchase from goods to cart to order, then reprices the cart, with a price chosen so
 * that rounding shows.
 */
import { expect, test } from 'vitest'
import { cartTotal } from '../amounts'
import type { PurchaseLine } from '../records'
import { asOffered, purchaseLine, purchaseOrder, withCount } from './purchase'

test('an order sums rounded lines, which name their goods by id alone', () => {
  const buyer = { sourceOrgId: 'point', projectId: 'p' }
  const row = { goodsName: '菌肥', goodsPrice: 0.333, packageUnit: '袋', specUnit: '克', convertScale: 2, stock: 0 }
  // The second 'a' replaces the first, which leaves three lines. Each is 0.333 rounded to 0.33, so
  // the order sums to 0.99 while the cart total is 1.
  const lines = ['a', 'b', 'a', 'c'].map(id => purchaseLine({ ...row, id }, buyer))
  const cart = lines.reduce<PurchaseLine[]>((held, line) => withCount(held, line, 1), [])
  const order = purchaseOrder(cart, { ...buyer, orderTime: '', targetOrgId: 'w', comm: '' })
  expect([cartTotal(cart), order.totalAmount]).toEqual([1, 0.99])
  expect(order.orderRecords[0]).toEqual({
    ...buyer,
    goodsId: 'a',
    goodsPrice: 0.333,
    packageUnit: '袋',
    specUnit: '克',
    saleUnit: '袋',
    saleCount: 1,
    saleConvertScale: 2,
    targetOrgId: 'w',
    totalAmout: 0.33,
  })

  // Only 'a' is offered again: it keeps its count of 1 at the new price, and 'b' stays untouched.
  const [changed, untold] = asOffered(cart, [{ ...row, id: 'a', goodsPrice: 2 }], buyer)
  expect([changed, untold]).toMatchObject([{ goodsPrice: 2, totalAmout: '2.00', saleCount: 1 }, cart[1]])
})
