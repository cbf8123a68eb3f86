/*
 * Plays deals between stores, deliveries and a booked past against the ledger, and compares what
 * the parties hold afterwards. The deals on account run once for each row of a table, with stock
 * counted before and after and the balances read from both sides. Each test makes its own world,
 * so none depends on the order in which they run.
 */
import { describe, expect, test } from 'vitest'
import { sumOf } from './ledger/amounts'
import { advanceDelivery, assignCourier } from './ledger/deliveries'
import { fundsOf } from './ledger/funds'
import { describeLevels, levelsOf } from './ledger/goods'
import { boundMembers, DIRECT_SUPPLIER, MEMBER_STORE, supplierFor, WHOLESALER } from './ledger/market'
import { type Deal, placeDeal, takeNextStep } from './ledger/onlineTrade'
import { cancelOnlineOrder, confirmOrder, wayOf } from './ledger/orderSteps'
import { FRANCHISE, openFranchise } from './ledger/outgoingOrders'
import { BRANCH, HEAD } from './ledger/stores'
import { staffOf } from './ledger/users'
import { warehousesOf } from './ledger/warehouses'
import { placeWebShopOrder } from './ledger/webShopOrders'
import type { World } from './ledger/world'
import { bookPast, createWorld } from './world'

/**
 * Adds up the pieces of all goods in all warehouses of the store. A move between two warehouses of
 * the same store therefore does not show.
 */
function stockIn(world: World, storeId: string) {
  const places = warehousesOf(world, storeId).map(({ id }) => id)
  return sumOf(world.batches, batch => (places.includes(batch.wareHouseId) ? batch.count : 0))
}

/** Each balance that is not 0, as the seller and as the buyer keep it. */
const balances = (world: World) =>
  world.stores
    .flatMap(({ id }) =>
      boundMembers(world, id).map(member => [
        member.accountAmount,
        supplierFor(world, member.boundStore!.id, id).accountAmount,
      ]),
    )
    .filter(pair => pair.some(Boolean))

// The last column is what the store that places the deal gains in stock. With 3 pieces ordered, a
// request brings it 3 and the other kinds cost it 3; the other store must show the opposite.
describe.each<[Deal['kind'], by: string, other: string, gained: number]>([
  ['request', HEAD, WHOLESALER, 3],
  ['request', HEAD, DIRECT_SUPPLIER, 3],
  ['distribution', WHOLESALER, HEAD, -3],
  ['distribution', HEAD, MEMBER_STORE, -3],
  ['return', BRANCH, HEAD, -3],
  ['transfer', BRANCH, FRANCHISE, -3],
])('a %s on account by %s with %s', (kind, by, other, gained) => {
  // Stock is counted before the deal is placed, so that goods taken at placing already show as
  // moved. `moved` counts anew on each call and can thus be asked again after a cancellation.
  function place(steps: number) {
    const world = createWorld()
    openFranchise(world)
    const before = [stockIn(world, by), stockIn(world, other)]
    const order = placeDeal(world, { kind, by, with: other, goods: { 1000: 3 }, isOnAccount: true })
    for (let step = 0; step < steps; step++) takeNextStep(world, order)
    return { world, order, moved: () => [stockIn(world, by) - before[0], stockIn(world, other) - before[1]] }
  }

  // After three steps the deal is complete. The check for a balance that is not empty matters, as
  // the loop after it would pass without comparing anything. Each pair must agree in sign and
  // amount, and the amount must be the order's total; a cancellation is then refused.
  test('moves the goods once and no money, and leaves both sides the same balance', () => {
    const { world, order, moved } = place(3)
    expect(moved()).toEqual([gained, -gained])
    expect(world.stores.flatMap(({ id }) => fundsOf(world, id))).toEqual([])
    expect(balances(world)).not.toEqual([])
    for (const [sellers, buyers] of balances(world)) expect([sellers, Math.abs(sellers)]).toEqual([buyers, order.total])
    expect(() => cancelOnlineOrder(world, staffOf(world, by)[0], order, '')).toThrow('不能撤销')
  })

  // Covers an order just placed and one taken a single step further: stock must be back to the
  // first count on both sides, and no balance may remain.
  test.each([0, 1])('leaves no trace when it is cancelled after %i steps', steps => {
    const { world, order, moved } = place(steps)
    cancelOnlineOrder(world, staffOf(world, by)[0], order, '')
    expect([moved(), balances(world)]).toEqual([[0, 0], []])
  })
})

// Changes the chain's own records in place, then deals with a wholesaler and a franchise. Finding
// the partner's goods may therefore not rest on the name or the package size. The head confirms
// the transfer, and the empty list says that nothing stood in its way.
test('goods that the chain has renamed and repacked are still those of its partners', () => {
  const world = createWorld()
  openFranchise(world)
  const levels = levelsOf(world, '1050')
  for (const level of levels) Object.assign(level, { goodsName: '新名', specBigQuantity: 7 })
  describeLevels(levels)
  placeDeal(world, { kind: 'request', by: BRANCH, with: WHOLESALER, goods: { 1050: 1, 1051: 1 } })
  const transfer = placeDeal(world, { kind: 'transfer', by: BRANCH, with: FRANCHISE, goods: { 1050: 1 } })
  expect(confirmOrder(world, staffOf(world, HEAD)[0], transfer)).toEqual([])
})

// Each refusal isolates one rule. The owner asks for the right step but is not the courier; the
// courier asks for 20 before 10; and after the cancellation even the step to 10 is refused.
test('a delivery is moved on by its courier alone, a step at a time, and ends with its order', () => {
  const world = createWorld()
  const [owner, clerk] = staffOf(world, HEAD)
  const order = placeWebShopOrder(world, { memberId: 'm-1', goods: { 1000: 1 }, isDelivered: true })
  const delivery = assignCourier(world, owner, order, clerk.id)
  expect(() => advanceDelivery(world, owner, delivery, 10)).toThrow('配送员')
  expect(() => advanceDelivery(world, clerk, delivery, 20)).toThrow('派单中')
  cancelOnlineOrder(world, owner, order, '')
  expect(() => advanceDelivery(world, clerk, delivery, 10)).toThrow('已取消')
})

// Six ways times five states make 30 different texts, so one missing combination lowers the size
// of the set. The second check goes one way only: a document may not name an unknown online order,
// but an order may go unnamed.
test('the past has orders of every kind in every state, and its online documents name them', () => {
  const { onlineOrders, documents } = bookPast(createWorld())
  expect(new Set(onlineOrders.map(order => `${wayOf(order)} ${order.orderState}`)).size).toBe(6 * 5)
  const named = documents.flatMap(({ onlineOrderId }) => (onlineOrderId?.startsWith('online-') ? onlineOrderId : []))
  expect(onlineOrders.map(({ id }) => id)).toEqual(expect.arrayContaining(named))
})
