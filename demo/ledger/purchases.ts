/** Purchases from suppliers. */
import type { PurchaseOrderRequest } from '../../src/stock/buying/purchaseOrder'
import { numberOf, yuan } from './amounts'
import type { Dice } from './dice'
import { amountOf, bookDocument, cancelDocument, type TradeDocument } from './documents'
import { everydayGoods } from './goods'
import { newLot, stockOf } from './stock'
import { BRANCH, HEAD } from './stores'
import { supplierOf, suppliersOf } from './suppliers'
import { staffOf, type User } from './users'
import { defaultWarehouse } from './warehouses'
import type { Past, World } from './world'

/**
 * Turns purchases into trade documents, whether they come from a user's request or are made up for
 * the past. Both ways end in bookDocument, which gets the partner, the lines and the money. A
 * request brings its own time, cut to 19 characters, and a new lot for each line; its gift lines
 * are booked at price 0 whatever cost they name. The made-up ones are chosen from the stock as it
 * stands when their turn comes.
 */
export function bookPurchase(world: World, user: User, order: PurchaseOrderRequest): TradeDocument {
  return bookDocument(world, user, {
    kind: 'purchase',
    time: order.orderTime.slice(0, 19),
    partner: supplierOf(world, user.storeId, order.storeSupplierId),
    lines: order.orderPurchaseGoods.map(line => ({
      goodsId: line.goodsId,
      wareHouseId: line.wareHouseId,
      count: Number(line.quantity),
      price: line.isGift ? 0 : numberOf(line.costPrice),
      isGift: Boolean(line.isGift),
      lots: [newLot(world, line.goodsId, Number(line.quantity), line.expirationStartDate)],
    })),
    total: numberOf(order.payAmount),
    discount: numberOf(order.totalDiscountAmount),
    deduction: numberOf(order.accountDeductibleAmount),
    handed: numberOf(order.actualPayAmount),
    remark: order.remark,
    request: order,
  })
}

/** What runs lowest is bought again every other day, in the branch every fifth; a few deliveries were mistakes. */
export const past: Past = (world, { daysAgo, dice, at }) => {
  // Mistakes fall on days 4, 26, 48 and so on. These are even, so the head store has a purchase to
  // cancel on each of them.
  const buy = (storeId: string) =>
    at(dice.hour(), () => {
      const [owner] = staffOf(world, storeId)
      const purchase = pastPurchase(world, dice, owner)
      if (daysAgo % 22 === 4) cancelDocument(world, owner, purchase)
    })
  if (daysAgo % 2 === 0) buy(HEAD)
  if (daysAgo % 5 === 0) buy(BRANCH)
}

/** The head store's suppliers of seed and of fertiliser, by top class. */
const specialists: Record<number, string> = { 3: 's-2', 4: 's-3' }

function pastPurchase(world: World, dice: Dice, owner: User): TradeDocument {
  const wareHouseId = defaultWarehouse(world, owner.storeId).id
  const suppliers = suppliersOf(world, owner.storeId)
  // Stock is counted in the default warehouse alone. Goods without a specialist, or whose
  // specialist this store does not have, fall to its first supplier.
  const wanted = everydayGoods(world)
    .map(goods => ({
      goods,
      stock: stockOf(world, goods.id, { wareHouseId }),
      supplier: suppliers.find(({ id }) => id === specialists[goods.goodsType ?? 0]) ?? suppliers[0],
    }))
    .sort((a, b) => a.stock - b.stock)
  // A purchase has one partner, so the supplier is picked first, from the three goods that run
  // lowest. At least one line is then certain to match.
  const partner = dice.one(wanted.slice(0, 3)).supplier
  const lines = wanted
    .filter(({ supplier }) => supplier === partner)
    .slice(0, dice.between(2, 4))
    .map(({ goods }) => ({
      goodsId: goods.id,
      wareHouseId,
      count: dice.between(2, owner.storeId === HEAD ? 5 : 3) * 10,
      price: yuan(((goods.costPrice ?? 0) * dice.between(98, 102)) / 100),
    }))
  const total = dice.chance(0.3) ? Math.floor(amountOf(lines) / 10) * 10 : amountOf(lines)
  // Uses up a positive balance with the supplier, but no more than the total: 300 against a total
  // of 200 deducts 200, and a negative balance deducts nothing.
  const deduction = Math.min(Math.max(partner.accountAmount, 0), total)
  // One time in four about half is paid, in whole hundreds: 1230 left to pay gives 600, and
  // anything under 200 gives 0.
  const handed = dice.chance(0.25) ? Math.floor((total - deduction) / 200) * 100 : undefined
  return bookDocument(world, owner, { kind: 'purchase', partner, lines, total, deduction, handed })
}
