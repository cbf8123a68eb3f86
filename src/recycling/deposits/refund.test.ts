/*
 * Follows a refund from cart to paper with plain objects and no server: counts are stepped,
 * scanned or typed, checks pass or complain, and the outcome becomes a request, a collection order
 * and a receipt. The line, member and refund below make a case that passes the checks, and tests
 * override only what they are about. Expected counts differ in type as well as in value, since
 * toBe tells 3 from '3'.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { anonymousBuyer } from '../../members/buyer'
import {
  askedLine,
  atCheckout,
  inCart,
  lineOf,
  newLine,
  onRow,
  type Piece,
  retyped,
  stepped,
  typedCount,
  withLine,
} from './cart'
import { refundReceipt } from './receipt'
import type { DepositCartLine } from './records'
import { collectionOrder, packagingOf, type Refund, refundChecks, refundRequest } from './refund'

const line = (more: Partial<DepositCartLine> = {}): DepositCartLine => ({
  ...newLine({ id: 'a', goodsName: '草甘膦', goodsTypeName: '农药', deposit: 2 }, 1),
  ...more,
})
/**
 * The deposit of 1200 is the bound that the refund checks measure by.
 */
const member = {
  id: 'm',
  memberName: '陈',
  accountAmount: 0,
  depositAmount: 1200,
  phoneNumber: '139',
  departmentTag: 1,
}
const refund = (more: Partial<Refund>): Refund => ({
  ...{ cart: [line()], member, salesman: { id: 'u', userName: '王', phone: '138' } },
  ...more,
})

// A step up adds one but stops at what is held, so 2.5 of 3 becomes 3; null sets no bound. A step
// down goes to the next whole number, so 2.5 becomes 2 and not 1.5.
test.each<[count: number | string, held: number | null, step: 1 | -1, left: number | undefined]>([
  ['2.500', null, 1, 3.5],
  [1.2, 3, 1, 2.2],
  [2.5, 3, 1, 3],
  [3, 3, 1, 3],
  [0, 0, 1, undefined],
  ['2.500', null, -1, 2],
  [3, null, -1, 2],
  [0.5, null, -1, undefined],
])('%s of %s, stepped by %i, are %s', (selectCount, saleCount, step, left) => {
  const before = line({ selectCount, saleCount })
  // A line whose count comes to nothing leaves the cart, so there is no first line to read and the
  // result is undefined.
  expect(withLine([before], before, stepped(before, step))[0]?.selectCount).toBe(left)
})

const [barcode, a, b] = [undefined, 'http://trace/a', 'http://trace/b']
// A piece without a label counts at each scan, a labelled one only once: two barcodes and b twice
// make 3. Label a is in the cart already and adds nothing, which leaves even the text '2.500' as
// it was. The sum stops at what is held.
test.each<[count: number | string | undefined, held: number | null, pieces: Piece[], asked: number | string]>([
  [undefined, null, [], 1],
  [undefined, null, [barcode, barcode, b, b], 3],
  ['2.500', null, [a], '2.500'],
  ['2.500', null, [a, b], 3.5],
  [2, 3, [barcode, barcode], 3],
])('with %s of %s in the cart and %j scanned, %s are asked for', (selectCount, saleCount, pieces, asked) => {
  const held = selectCount === undefined ? undefined : line({ selectCount, saleCount, qrCodeList: [a] })
  expect(askedLine(line({ saleCount }), held, pieces).selectCount).toBe(asked)
})

test('a row finds its line by what was paid too, but only in real-name mode', () => {
  const dearer = { ...line(), deposit: 2.5 }
  // The checkout has changed both.
  const cart = [line({ deposit: 2.5 }), { ...newLine(dearer, 1), deposit: 1 }]
  // The first line was paid at 2 and now reads 2.5; the second was paid at 2.5 and now reads 1.
  // Real-name mode goes by the paid 2.5 and finds the second, otherwise the shared id finds the
  // first.
  expect([true, false].map(isRealName => cart.indexOf(lineOf(cart, dearer, isRealName)!))).toEqual([1, 0])
  // A typed count above the 3 that are held is cut to 3, and stays a text.
  expect(['5', '2.5'].map(typed => typedCount(line({ saleCount: 3 }), typed))).toEqual(['3', '2.5'])
})

test.each([
  [onRow, '0', '0', '请输入正确的押金!'],
  [onRow, '1', '0.5', '请输入正确的商品数量!'],
  [inCart, '1', '0.5', '请输入正确的商品数量'],
  [atCheckout, '1', '0.0004', '请输入正确的商品数量'],
  [atCheckout, '1', '0.5', '0.500'],
  [onRow, '1', '2.5', 2.5],
  [inCart, '1', '2.5', '2.500'],
  [inCart, '1', '3.0', 3],
])('a line is typed, case %#', (rules, deposit, count, outcome) => {
  const typed = { deposit, count }
  // The count is read only if no check complains, so one column can hold either outcome.
  expect(complaint(rules.checks, typed) ?? retyped(line(), typed, rules).selectCount).toBe(outcome)
})

// 2.175 rounds to 2.18, so typing 2.18 changes nothing and the third decimal survives. 2.17 is a
// different deposit and replaces it.
test('a deposit with three decimals stays, unless another is typed', () => {
  const retypedAs = (deposit: string) => retyped(line({ deposit: 2.175 }), { deposit, count: '4' }, atCheckout).deposit
  expect(['2.18', '2.17'].map(retypedAs)).toEqual([2.175, 2.17])
})

// The bound holds for a typed sum and for the computed one alike: 625 pieces at 2 come to 1250,
// above 1200. Exactly 1200 passes, although only 2 is due, and so does a typed 0.
test.each<[Partial<Refund>, string | undefined]>([
  [{ cart: [] }, '请选择商品'],
  [{ typed: '' }, '请输入正确的实退押金'],
  [{ typed: '0' }, undefined],
  [{ typed: '1250' }, '实退押金不能大于所选择会员总押金'],
  [{ cart: [line({ selectCount: 625 })] }, '实退押金不能大于所选择会员总押金'],
  [{ typed: '1200' }, undefined],
  [{ typed: '1250', member: anonymousBuyer }, undefined],
])('refund %#', (more, text) => expect(complaint(refundChecks, refund(more))).toBe(text))

test('a refund sends its lines as held and its sums as texts, and its packaging as one line without a fee', () => {
  // The sum is 1250 + 0.225 = 1250.225, rounded only in the total, to 1,250.23. The line itself
  // keeps 0.225.
  const cart = [line({ selectCount: 625 }), line({ id: 'b', deposit: 0.15, selectCount: '1.500' })]
  expect(refundRequest('r', refund({ cart }))).toEqual({
    ...{ id: 'r', userId: 'u', userName: '王', userPhone: '138', storeMemberId: 'm' },
    ...{ totalAmount: '1,250.23', actualAmount: '1,250.23' },
    depositGoods: [
      { goodsId: 'a', quantity: 625, deposit: 2, depositAmount: 1250 },
      { goodsId: 'b', quantity: '1.500', deposit: 0.15, depositAmount: 0.225 },
    ],
  })
  // Both counts are added, 625 + 1.5 = 626.5, under the id and type of the first line. toEqual
  // passes over undefined properties, so fee fields that this short row lacks need no mention.
  const order = collectionOrder(packagingOf('r', refund({ cart, member: anonymousBuyer })), { id: 'fee', spec: 300 })
  expect(order).toEqual({
    ...{ id: 'r', giver: '[匿名]', phone: '', orderType: 1, imgList: [] },
    orderPurchaseGoods: [
      {
        ...{ quantity: 626.5, key: 'a', goodsTypeName: '农药', specUnitId: 'fee', spec: 300 },
        ...{ actualFee: 0, allPrice: 0, totalWeight: '' },
      },
    ],
  })
})

test('its receipt leaves zero deposits and discounts empty, and prints counts as they are stored', () => {
  const goods = { goodsName: '草甘膦', quantity: 5, returnQuantity: 2, goodsPrice: 0.5 }
  const stored = { id: 'r', actualDepositAmount: 0, totalDiscountAmount: 1250, orderDepositGoods: [goods] }
  expect(refundReceipt(stored, {})).toMatchObject({
    values: { OrderTypeName: '退押金小票', ActualDepositAmount: '', TotalDiscountAmount: '1,250.00' },
    listGoods: [{ GoodsName: '草甘膦[]', Quantity: '5(-2)', OriginalPrice: '0.00', memberAmount: '2.50' }],
  })
})
