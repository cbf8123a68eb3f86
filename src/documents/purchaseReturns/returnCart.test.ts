/*
 * Checks a return to a supplier from the cart line to the printed receipt, without rendering
 * anything. Lines are built from stock rows, put into a cart, changed by scans or by the line
 * dialog, then turned into a request, from which the receipt is printed. Each test makes its own
 * cart, so they share no state and may run in any order. The expected figures lean on the defaults
 * of the two builders at the top.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { computeShoppingCart } from './cartTotals'
import { inCart, onConfirmation, onRow, takeLine } from './lineRules'
import { firstPrint } from './receipt'
import { purchaseReturnRequest } from './request'
import { initGoodsList, returnCartLine, type StockRow, setgoods, withPieces } from './returnCart'

/**
 * A stock of 10 and a cost of 4 are what the limits and prices expected below refer to, so
 * changing a default changes the outcomes.
 */
const row = (id: string, more: Partial<StockRow> = {}): StockRow => ({
  id,
  baseGoodsId: 'a',
  packageLevel: 1,
  packageUnit: '瓶',
  goodsName: '尿素',
  goodsQuantity: 10,
  costPrice: 4,
  ...more,
})
/**
 * A fresh line asks for 1 piece at the cost of its row.
 */
const line = (id: string, more?: Partial<StockRow>) =>
  returnCartLine(row(id, more), { wareHouseId: 'ck', wareHouseName: '门店仓' })

test('whatever the dialog has taken makes a line, and a count of 0 takes it out', () => {
  // 0.005 is above 0 and therefore stays in the cart, with the text as it was typed.
  const cart = setgoods([], line('a'), { count: '0.005', price: 4 })
  expect(cart).toMatchObject([{ quantity: '0.005' }])
  expect(setgoods(cart, line('a'), { count: 0, price: 4 })).toEqual([])
})

test('a line that is counted again is bound by the stock of today', () => {
  // The line in the cart was made with a stock of 10. Counting again must also take over the newer
  // `kucun`, or 20 pieces would stand beside an outdated limit.
  const restocked = line('a', { goodsQuantity: 25 })
  expect(setgoods([line('a')], restocked, { count: 20, price: 4 })).toMatchObject([{ quantity: '20', kucun: '25' }])
})

// Without scanned pieces the line comes back as it is. Otherwise the pieces are added to the held
// count and capped by the stock: 9.5 + 1 is 10.5, which becomes 10.
test.each([
  [undefined, 0, '1'],
  [undefined, 3, '3'],
  ['2.5', 0, '2.5'],
  ['2.5', 1, '3.5'],
  ['9.5', 1, '10'],
])('with %s of 10 in the cart and %i more scanned, %s are asked for', (quantity, pieces, asked) => {
  // The held line stays undefined for a goods that is not in the cart. The count then starts from
  // 0 and not from the 1 of a fresh line, so 3 scanned pieces give 3.
  const held = quantity === undefined ? undefined : { ...line('a'), quantity }
  expect(withPieces(held ?? line('a'), held, pieces).quantity).toBe(asked)
})

test('a goods stands in the list once, at its smallest level, whichever came first', () => {
  // The box comes before its bottle on purpose. The goods takes the id and the place of the
  // bottle, hence after 'other', and its levels run from the smallest up. A goods with a single
  // level has no `morePackages`.
  const goods = initGoodsList([row('box', { packageLevel: 2 }), row('other', { baseGoodsId: 'b' }), row('bottle')])
  expect([...goods].map(([id, { morePackages }]) => [id, morePackages.map(level => level.id)])).toEqual([
    ['other', []],
    ['bottle', ['bottle', 'box']],
  ])
})

// A text as outcome is the complaint, an object is what was taken. A fourth decimal of the count
// is cut, not rounded: 1.23456 gives 1.234. In the cart, zero-price goods keep their price of 4
// whatever is typed. On confirmation, 1234.57 is the rounded form of 1234.567, and the unrounded
// price survives.
test.each([
  [onRow, {}, '', '0', '请输入正确的商品数量'],
  [onRow, {}, '10.5', '0', '数量不能大于商品库存'],
  [onRow, {}, '10', '', '请输入正确的商品价格!'],
  [onRow, {}, '1.23456', '3', { count: '1.234', price: '3' }],
  [onRow, { isZeroPriceGoods: true }, '5.5', '3', { count: '5.5', price: '3' }],
  [inCart, { isZeroPriceGoods: true }, '0.001', '3', { count: '0.001', price: 4 }],
  [inCart, {}, '', '0', '请输入正确的商品价格!'],
  [inCart, {}, '0.0009', '3', '请输入正确的商品数量'],
  [onConfirmation, { costPrice: 1234.567 }, '2.25', '1234.57', { count: '2.250', price: 1234.567 }],
  [onConfirmation, {}, '', '4', '请输入正确的商品数量'],
  [onConfirmation, {}, '10.5', '4', '数量不能大于商品库存'],
  [onConfirmation, { costPrice: 0 }, '1', '0', '请输入正确的退货价'],
])('line dialog %#', (place, goods, count, price, outcome) => {
  // The input is taken first and checked afterwards, so the checks see the shortened count and the
  // price that was kept.
  const taken = takeLine({ count, price }, line('a', goods), place)
  expect(complaint(place.checks, taken) ?? { count: taken.count, price: taken.price }).toEqual(outcome)
})

test('only the total is rounded, a line without a cost sends its price, and the receipt tells the request', () => {
  // The first line has no cost, so its return price of 12.5 also goes out as `goodsPrice`. The
  // second keeps its cost of 4 beside the return price of 3.333.
  const lines = [
    ...setgoods([], line('a', { costPrice: null }), { count: 2, price: '12.50' }),
    ...setgoods([], line('b', { specifications: '1克/瓶' }), { count: '1.500', price: 3.333 }),
  ]
  // The fraction of a second shows that the time reaches the receipt unaltered.
  const orderTime = '2024-05-01 10:20:30.7'
  const request = purchaseReturnRequest(lines, { storeSupplierId: 's', refundMethod: '1', remark: '', orderTime })
  expect(request).toMatchObject({
    totalAmount: 30,
    actualAmount: 30,
    returnGoods: [
      { quantity: 2, goodsPrice: 12.5, goodsReturnPrice: 12.5 },
      { quantity: 1.5, goodsPrice: 4, goodsReturnPrice: 3.333 },
    ],
  })
  // The supplier has no address, which the receipt shows as '--'.
  const supplier = { id: 's', supplierName: '禾丰', accountAmount: 0 }
  const { values, listGoods } = firstPrint({ request, supplier, orderNo: 'JT1' }, {})
  expect(values).toMatchObject({
    OrderNo: 'JT1',
    CreateTimeStr: orderTime,
    StoreSupplierAddress: '--',
    refundMethodName: '退现金',
    TotalDiscountAmount: '0.00',
    UppaidAmount: '',
  })
  // The sum comes from 1.5 × 3.333 = 4.9995 and prints as 5.00, while the unit price prints as
  // 3.33.
  expect(listGoods[1]).toEqual({
    GoodsName: '尿素[1克/瓶]',
    Quantity: 1.5,
    goodsPurchasePrice: '4.00',
    goodsRetrunPrice: '3.33',
    goodsSumPrice: '5.00',
  })
})

test('an outgoing cart is added up whichever names its lines use', () => {
  // The first line has `goodsId` and `goodsName`, and its quantity of 0 gives way to `number`.
  // Lacking an `oldPrice`, it takes over `costPrice`. The sums are decimal: 3 × 0.1 is exactly
  // 0.3, and with 2 × 3.5 the total is 7.3. `Count` is 2 for the two lines, not 5 for the pieces.
  const lines = [
    { goodsId: 'a', goodsName: '尿素', quantity: 0, number: 3, costPrice: 0.1 },
    { id: 'b', quantity: '2', costPrice: 3.5, oldPrice: 4 },
  ]
  expect(computeShoppingCart(lines)).toMatchObject({
    ListGoods: [
      { id: 'a', goodsname: '尿素', quantity: 3, oldPrice: 0.1, tradePrice: 0.3 },
      { id: 'b', oldPrice: 4, tradePrice: 7 },
    ],
    TotalMoney: 7.3,
    Count: 2,
  })
})
