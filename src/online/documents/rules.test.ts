/*
 * Checks the rules and the amounts of online orders with tables of cases, without a screen or a
 * server. The cases lay a few traits over one small order and compare what the functions return.
 * First come the steps a store is offered, the editing of lines and the choice of a warehouse,
 * then the amounts that may be typed and the bodies of a sale and a purchase. The list and the
 * dialogs call the same functions, so a changed expectation here can mean a changed button or
 * booked amount there.
 */
import { expect, test } from 'vitest'
import { paidInFull } from '../../money/settlement'
import type { OnlineOrderRecord } from './records'
import { allowedActions, canEditLines, offersWarehouse, rowActions, steppedQuantity } from './rules'
import {
  billOf,
  firstAmounts,
  type Place,
  purchaseSettlement,
  saleSettlement,
  unlessPaidOnline,
  unlessUnpaidInWebShop,
} from './settlement'

type Traits = Partial<OnlineOrderRecord>

/**
 * Asking as 'target' takes the side of the store that got the order; another id takes the other
 * side. The traits come last and may replace both defaults.
 */
const order = (traits: Traits): OnlineOrderRecord => ({ id: 'o', targetStoreId: 'target', ...traits })
const delivery = { isPripheryStore: true, isDistributionOrder: true }

// An `opState` other than 0 gives the turn, whatever the number or the side: with 7 even 'third'
// may receive. With 0 or null the side decides, and just for returns and the confirmation of a
// transfer. A transfer needs `isCancel` as well as `isAbleCancel` before it can be cancelled.
test.each<[kind: number, state: number, opState: number | null, side: string, Traits, string]>([
  [1, 1, 1, 'target', { isAbleCancel: true }, 'cancel sell'],
  [1, 1, 0, 'source', { isAbleCancel: true }, 'cancel'],
  [1, 2, null, 'target', {}, ''],
  [-1, 1, 1, 'target', {}, 'purchase'],
  [-1, 2, 1, 'source', {}, 'ship'],
  [3, 3, 7, 'third', {}, 'receive'],
  [1, 4, 1, 'target', {}, ''],
  [2, 1, 0, 'target', {}, 'confirmReturn'],
  [2, 1, 0, 'source', {}, ''],
  [2, 1, 1, 'target', {}, ''],
  [2, 2, 0, 'source', {}, 'dispatch'],
  [2, 2, 0, 'target', {}, ''],
  [2, 3, 0, 'target', {}, 'receiveReturn'],
  [2, 3, 0, 'source', {}, ''],
  [3, 1, 0, 'target', { isAbleCancel: true }, 'confirmTransfer'],
  [3, 1, 0, 'source', { isAbleCancel: true, isCancel: true }, 'cancel'],
  [3, 2, 0, 'target', {}, ''],
  [1, 1, 1, 'target', { isDistributionOrder: true, isAbleCancel: true }, ''],
  [1, 1, 1, 'target', { ...delivery, isAbleCancel: true }, 'cancel'],
  [1, 2, 2, 'target', delivery, 'dispatch'],
  [1, 3, 1, 'target', delivery, 'cancel sell'],
])(
  'kind %i in state %i with opState %s offers the %s, given %o: "%s"',
  (orderType, orderState, opState, side, more, actions) => {
    // Joining the actions checks their order too, which is the order of the buttons; '' means that
    // none is offered.
    expect(allowedActions(order({ orderType, orderState, opState, ...more }), side).join(' ')).toBe(actions)
  },
)

test('only the row of a delivery sees to goods and courier', () => {
  // State 3 is not among these: there `allowedActions` would add 'cancel' and 'sell' for a
  // delivery.
  const offered = (traits: Traits) => [1, 2, 4, 5].map(orderState => rowActions(order({ ...traits, orderState })))
  expect(offered(delivery)).toEqual([['confirmGoods'], ['chooseCourier', 'showDelivery'], ['showDelivery'], []])
  expect(offered({ isPripheryStore: true }).flat()).toEqual([])
})

// The first case meets all conditions, and the others break one each. '待接订单' keeps state 1 and
// still fails, because the rule reads the name of the state.
test.each<[Traits, hiddenPrice: boolean, boolean]>([
  [{}, false, true],
  [{}, true, false],
  [{ orderStateName: '待接订单' }, false, false],
  [{ isPripheryStore: true }, false, false],
  [{ sourcePlatform: 51 }, false, false],
  [{ orderType: -1 }, false, false],
])('the lines of an untaken order with %o, prices hidden %s, can be edited: %s', (traits, hiddenPrice, can) => {
  const untaken = order({ orderType: 1, orderState: 1, orderStateName: '未接订单', ...traits })
  expect(canEditLines(untaken, hiddenPrice)).toBe(can)
})

// With these defaults the main step is 'sell', which offers no warehouse; type -1 makes it
// 'purchase', which does. A delivery goes by its state alone.
test.each<[Traits, boolean]>([
  [{}, false],
  [{ isPripheryStore: true }, true],
  [{ orderType: -1 }, true],
  [{ ...delivery, orderState: 2 }, false],
  [{ ...delivery, orderState: 3 }, true],
])('the warehouse is offered for %o: %s', (traits, isOffered) => {
  expect(offersWarehouse(order({ orderType: 1, orderState: 1, opState: 1, ...traits }))).toBe(isOffered)
})

// 0.5 is rounded to 1 and then stepped down to 0, the quantity that `standingLines` takes as
// removed.
test('a step rounds the quantity up first', () => {
  expect([steppedQuantity(2.5, 1), steppedQuantity(2.5, -1), steppedQuantity(0.5, -1)]).toEqual([4, 2, 0])
})

// The pairs are discount, then paid, in the order in which the functions write their keys;
// `Object.values` depends on it.
test.each<[Traits, elsewhere: boolean[], inWebShop: boolean[]]>([
  [{ isOnLinePay: true }, [true, true], [false, false]],
  [{}, [false, false], [true, true]],
  [{ totalDiscountAmount: 2 }, [false, false], [false, true]],
])('discount and amount paid of a farmer with %o', (traits, elsewhere, inWebShop) => {
  const placed = order({ isPripheryStore: true, ...traits })
  expect(Object.values(unlessUnpaidInWebShop(placed))).toEqual(elsewhere)
  expect(Object.values(unlessPaidOnline(placed))).toEqual(inWebShop)
})

const line = (goodsPrice: number, quantity: number) => ({
  id: 'l',
  goodsName: '',
  targetGoodsId: 'g',
  goodsPrice,
  quantity,
})
/**
 * 3.1 × 2 = 6.20 and 1.05 × 3 = 3.15 make 9.35. The line with quantity 0 adds nothing, but must
 * stay in the bodies.
 */
const detailsList = [line(3.1, 2), line(1.05, 3), line(8, 0)]
const terms = { id: 'new', wareHouseId: 'ck' }

// An `uppaidAmount` of -4 leaves 9.35 - 4 = 5.35 paid. From the list, a `payAmount` of 0 falls
// back to 9.35 - 1 = 8.35, while 9 is taken as it is. A discount of 20 is cut to the total of
// 9.35.
test.each<[Place, Traits, typedDiscount: string | undefined, number[]]>([
  // The sum of the lines, then discount, due, paid, and change or debt.
  ['detail', {}, undefined, [9.35, 0, 9.35, 9.35, 0]],
  ['detail', {}, '20', [9.35, 9.35, 0, 0, 0]],
  ['detail', { totalDiscountAmount: 1 }, '2', [9.35, 2, 7.35, 7.35, 0]],
  ['detail', { uppaidAmount: -4 }, undefined, [9.35, 0, 9.35, 5.35, -4]],
  ['list', { totalDiscountAmount: 1, payAmount: 0 }, undefined, [8.35, 1, 8.35, 8.35, 0]],
  ['list', { payAmount: 9 }, '2', [9, 2, 7, 7, 0]],
])('a sale from the %s, of %o with a typed discount of %s', (place, traits, discount, amounts) => {
  const sold = order({ totalAmount: 9.35, detailsList, ...traits })
  const first = firstAmounts(sold, place)
  // A typed discount goes through `paidInFull`, as in the dialog, and the amount paid follows it.
  // Without one the first amounts stay, and so does a debt.
  const money = discount ? paidInFull(billOf(sold, place), { ...first, discount }) : first
  const body = saleSettlement(sold, { ...terms, place, money, salesman: { id: 's', userName: '李' } })
  expect([
    body.memberAmount,
    body.totalDiscountAmount,
    body.payAmount,
    body.actualPayAmount,
    body.uppaidAmount,
  ]).toEqual(amounts)
})

test('a purchase carries the total before the discount, and the removed lines too', () => {
  // 90 + 10 = 100. `toMatchObject` compares just the fields named here, but the array must have
  // three entries, so a dropped line fails even where {} stands.
  expect(purchaseSettlement(order({ payAmount: 90, totalDiscountAmount: 10, detailsList }), terms)).toMatchObject({
    id: 'new',
    onlineOrderId: 'o',
    totalAmount: 100,
    orderPurchaseGoods: [{ costPrice: 3.1 }, {}, { goodsId: 'g', wareHouseId: 'ck', quantity: 0 }],
  })
})
