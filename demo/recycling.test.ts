/*
 * Recomputes stock and purses from the recycling orders and compares them with what the ledger
 * kept. One world with a booked past is changed in place by a deletion and a take-over, and only
 * then are the orders read for the sums.
 */
import { expect, test } from 'vitest'
import { sumOf, yuan } from './ledger/amounts'
import { waitingLots } from './ledger/deliveryNotes'
import { collections, deleteOrder, type RecyclingOrder, takeOver } from './ledger/recyclingOrders'
import { purseOf } from './ledger/recyclingPurses'
import { specUnitOf } from './ledger/recyclingRules'
import { changesOf, stockOf } from './ledger/recyclingStock'
import { unitById } from './ledger/units'
import { bookPast, createWorld } from './world'

const world = bookPast(createWorld())

test('after collections, deletions, delivery notes and take-overs, stock, its log and the purses agree with the orders', () => {
  const central = unitById(world, 'unit-central')
  // The first two collections that are not handed on are used up here, one by each operation. Once
  // taken over, an order can be neither taken over again nor deleted.
  const [deleted, taken] = collections(world).filter(order => !order.isHandedOn)
  deleteOrder(world, deleted)
  takeOver(world, central, taken.id)
  expect(() => takeOver(world, central, taken.id)).toThrow('已接货')
  expect(() => deleteOrder(world, taken)).toThrow('已接货')

  const collected = collections(world)
  const received = world.recyclingOrders.filter(({ orderType }) => orderType === 2)
  expect(received.map(order => Boolean(order.isGoodsCollect))).toEqual(expect.arrayContaining([true, false]))
  const linesOf = (orders: RecyclingOrder[]) => orders.flatMap(({ lines }) => lines)
  for (const { specUnitId, quantity } of stockOf(world, taken.unitId)) {
    const amountIn = (orders: RecyclingOrder[]) =>
      sumOf(linesOf(orders), line => (line.specUnitId === specUnitId ? line.quantity : 0))
    // Goods on a waiting delivery note have left the stock but are not received yet. With 10
    // collected, 4 received and 3 on notes, 3 must be left.
    const onNotes = sumOf(waitingLots(world, taken.unitId), lot => (lot.specUnitId === specUnitId ? lot.quantity : 0))
    expect(quantity).toBeCloseTo(amountIn(collected) - amountIn(received) - onNotes)
    // The newest entry of the log must carry the present stock; a missing log at the centre counts
    // as 0.
    expect(changesOf(world, taken.unitId, specUnitId).pop()?.stock).toBe(quantity)
    expect(changesOf(world, central.id, specUnitId).pop()?.stock ?? 0).toBe(amountIn(received))
  }

  const paidOut = sumOf(collected, order => (order.isFarmerSettlementFunds ? 0 : order.actualTotalFee))
  const earned = sumOf(
    linesOf(received),
    line => line.quantity * (line.actualFee + specUnitOf(world, line.specUnitId).departmentFee),
  )
  // Without any movement the purses would hold 2000 and 50,000. What the unit earns is what the
  // centre pays, so `earned` enters both with opposite signs.
  expect(purseOf(world, taken.unitId).balanceAmount).toBe(yuan(2000 - paidOut + earned))
  expect(purseOf(world, central.id).balanceAmount).toBe(yuan(50_000 - earned))
})
