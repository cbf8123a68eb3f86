/** Retail and wholesale sales. */
import type { SaleOrderRequest } from '../../src/sale/payment/order'
import { numberOf, sumOf, yuan } from './amounts'
import type { Dice } from './dice'
import { amountOf, bookDocument, cancelDocument, findDocument, type LineDraft, type TradeDocument } from './documents'
import { everydayGoods } from './goods'
import { memberOf, membersOf } from './members'
import { stockOf } from './stock'
import { BRANCH, HEAD, storeOf } from './stores'
import { staffOf, type User } from './users'
import { defaultWarehouse } from './warehouses'
import type { Past, World } from './world'
import { checkAllowance } from './zeroMarkup'

/**
 * The id is shared with the booked document: `bookSale` looks it up to tell a new order from one
 * that is already in the store's books.
 */
export type SaleOrder = SaleOrderRequest & { id: string; isZeroPrice?: boolean; zeroPriceCropId?: string | null }

/** An order that is not paid in cash takes its goods, and waits for its payment. */
export function bookSale(world: World, user: User, order: SaleOrder, channel: TradeDocument['channel']): TradeDocument {
  // Only an order whose id has no document yet is held against the allowance, so booking the same
  // order again does not repeat the check. It has to stand before the booking, as the lookup must
  // not find this order's own document.
  if (order.isZeroPrice && !findDocument(world, user.storeId, order.id))
    checkAllowance(world, order.storeMemberId, order.zeroPriceCropId, numberOf(order.totalAmount))
  // No member id leaves `partner` undefined, and a salesman id that is not among the store's staff
  // leaves `salesman` undefined. Any payment but cash is passed on as an empty `payType`. A line
  // belongs to a suit only if it has both the suit's id and its name.
  return bookDocument(world, user, {
    kind: 'sale',
    channel,
    id: order.id,
    time: order.orderTime.slice(0, 19),
    partner: order.storeMemberId ? memberOf(world, user.storeId, order.storeMemberId) : undefined,
    salesman: staffOf(world, user.storeId).find(({ id }) => id === order.salesmanId),
    lines: order.saleGoods.map(line => ({
      goodsId: line.goodsId,
      wareHouseId: line.wareHouseId,
      count: Number(line.quantity),
      price: numberOf(line.memberAmount),
      listPrice: line.originalAmount ?? undefined,
      isGift: line.isGift,
      deposit: numberOf(line.depositAmount),
      codes: line.qrCodeList.filter(Boolean),
      suit:
        line.goodsSuitId && line.goodsSuitName
          ? { id: line.goodsSuitId, name: line.goodsSuitName, count: Number(line.goodsSuitCount) }
          : undefined,
    })),
    total: numberOf(order.payAmount),
    discount: numberOf(order.totalDiscountAmount),
    deduction: order.accountDeductibleAmount,
    handed: order.actualPayAmount,
    // The programme keeps out of the member's account, however little was paid.
    debt: order.isZeroPrice ? 0 : undefined,
    payType: order.payType === '现金' ? '现金' : '',
    points: order.totalScore,
    deposit: numberOf(order.actualDepositAmount),
    remark: order.remark,
    request: order,
  })
}

/** A handful of customers a day, a larger buyer every third; now and then a sale is cancelled at once. */
export const past: Past = (world, { daysAgo, dice, at }) => {
  const sell = (storeId: string, channel: TradeDocument['channel']) =>
    at(dice.hour(), () => {
      const clerk = dice.one(staffOf(world, storeId))
      const sale = pastSale(world, dice, clerk, channel)
      // About three sales in a hundred are cancelled, through the account if a debt was left and
      // in cash otherwise.
      if (dice.chance(0.03)) cancelDocument(world, clerk, sale, sale.debt ? 'account' : 'cash')
    })
  // The count is drawn once, in the loop's first clause; in the condition it would be drawn anew
  // at each turn.
  for (let count = dice.between(4, 9); count > 0; count--) sell(HEAD, 'retail')
  for (let count = dice.between(1, 2); count > 0; count--) sell(BRANCH, 'retail')
  if (daysAgo % 3 === 0) sell(HEAD, 'wholesale')
}

function pastSale(world: World, dice: Dice, clerk: User, channel: TradeDocument['channel']): TradeDocument {
  const isWholesale = channel === 'wholesale'
  const wareHouseId = defaultWarehouse(world, clerk.storeId).id
  const members = membersOf(world, clerk.storeId).filter(member => member.memberGrade !== '0' && !member.boundStore)
  // Wholesale needs a member as its buyer. About four in ten retail sales have none: they get the
  // retail price and no deduction, debt or points.
  const partner = isWholesale || dice.chance(0.6) ? dice.one(members) : undefined
  const most = isWholesale ? 20 : 5
  // Goods are offered only if the warehouse holds the largest count that a line may draw, so a
  // line cannot ask for more than there is.
  const offered = everydayGoods(world).filter(({ id }) => stockOf(world, id, { wareHouseId }) >= most)
  const lines = dice.some(offered, dice.between(1, 4)).map((goods, index): LineDraft => {
    const price = goods[isWholesale ? 'tradePrice' : partner ? 'memberPrice' : 'retailPrice'] ?? 0
    // Only a fourth line below 10 yuan becomes a gift: one piece at price 0, which still carries
    // its deposit.
    const isGift = index === 3 && price < 10
    const count = isGift ? 1 : dice.between(most / 5, most)
    const deposit = isWholesale ? 0 : (goods.deposit ?? 0)
    return { goodsId: goods.id, wareHouseId, count, price: isGift ? 0 : price, isGift, deposit }
  })
  // The odd yuan are often let off.
  const amount = amountOf(lines)
  // Rounds down to a multiple of 5, so 87 becomes 85. As only amounts above 50 qualify, less than
  // 5 yuan is let off.
  const total = amount > 50 && dice.chance(0.3) ? Math.floor(amount / 5) * 5 : amount
  // A negative account deducts nothing, and a large one no more than the total: 30 in the account
  // against 85 leaves 55 due.
  const deduction = partner && dice.chance(0.5) ? Math.min(Math.max(partner.accountAmount, 0), total) : 0
  const due = yuan(total - deduction)
  // The whole due must fit within the credit, though part of it may be paid: an account of -100
  // with 300 due gives -400, which a credit of 500 allows and one of 400 does not.
  const owes = partner && partner.accountAmount - due > -partner.creditAmount && dice.chance(isWholesale ? 0.4 : 0.1)
  // A debtor hands over about half, in full hundreds: 530 due gives 200, and less than 200 due
  // gives nothing.
  return bookDocument(world, clerk, {
    kind: 'sale',
    channel,
    partner,
    lines,
    total,
    deduction,
    handed: owes ? Math.floor(due / 200) * 100 : due,
    payType: owes || !due ? '现金' : dice.one(['现金', '现金', '微信', '微信', '支付宝']),
    deposit: sumOf(lines, line => line.count * (line.deposit ?? 0)),
    points: partner && !isWholesale ? Math.floor(total * storeOf(world, clerk).moneyScore) : 0,
  })
}
