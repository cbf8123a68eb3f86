/** Goods that a buyer brings back, and goods that the store sends back. */
import { refuse } from '../refuse'
import { sumOf, thousandths, yuan } from './amounts'
import {
  amountOf,
  bookDocument,
  type DocumentDraft,
  doneDocuments,
  findDocument,
  type LineDraft,
  partnerOf,
  type TradeDocument,
} from './documents'
import { HEAD } from './stores'
import type { Supplier } from './suppliers'
import { staffOf, type User } from './users'
import type { Past, World } from './world'

/**
 * The way of refunding must be given; the rest follows the draft's own optional fields.
 */
type Return = Required<Pick<DocumentDraft, 'refund'>> &
  Pick<DocumentDraft, 'id' | 'time' | 'total' | 'points' | 'deposit' | 'remark' | 'request'>

/** Unless they are named, the goods go back where they came from, at the price that was paid after the discount. */
export type ReturnedLine = { sourceLineId: string; count: number } & Partial<Pick<LineDraft, 'price' | 'wareHouseId'>>

/** Takes back part of a sale, at the cost that it went out with. */
export function bookSaleReturn(
  world: World,
  user: User,
  sale: TradeDocument,
  { lines: returned, ...draft }: Return & { lines: ReturnedLine[] },
): TradeDocument {
  // A draft whose id is already booked gets that document back. This has to come first: the
  // earlier booking has raised the returned counts, so a repeated request could otherwise be
  // refused or booked twice.
  const known = findDocument(world, user.storeId, draft.id)
  if (known) return known
  const partner = partnerOf(world, sale)
  if (sale.state !== 'done') refuse('该单据不能退货')
  // A refund to an account needs a partner to credit, and an anonymous sale has none.
  if (draft.refund === 'account' && !partner) refuse('匿名用户只能现金退款')
  const soldLine = (id?: string) => sale.lines.find(line => line.id === id) ?? refuse('该单据没有此商品')
  // An amount of 100 less a discount of 10 for 5 pieces gives a default price of 18. A cost of 60
  // for the same 5 gives 24 when 2 come back. The lot is the first one of the sold line, with its
  // count replaced.
  const lines = returned.map(({ sourceLineId, count, price, wareHouseId }): LineDraft => {
    const sold = soldLine(sourceLineId)
    // Adds up all lines that name the same sold line, so splitting a return does not get past the
    // limit. With 5 sold and 2 returned, 3 are left, and two lines of 2 are refused.
    const wanted = sumOf(returned, line => (line.sourceLineId === sourceLineId ? line.count : 0))
    if (wanted > thousandths(sold.count - sold.returned)) refuse('退货数量不能大于可退数量')
    return {
      sourceLineId,
      goodsId: sold.goodsId,
      wareHouseId: wareHouseId ?? sold.wareHouseId,
      count,
      price: price ?? yuan((sold.amount - sold.discount) / sold.count),
      cost: yuan((sold.cost * count) / sold.count),
      lots: [{ ...sold.lots[0], count }],
      isGift: sold.isGift,
      deposit: sold.deposit,
      suit: sold.suit,
    }
  })
  // Unless given, the points go back in proportion and rounded down: a sale of 300 with 30 points
  // and a return worth 100 gives 10. A total of zero gives 0 and avoids the division.
  const document = bookDocument(world, user, {
    ...draft,
    kind: 'saleReturn',
    channel: sale.channel,
    sourceId: sale.id,
    partner,
    salesman: { id: sale.salesmanId, userName: sale.salesmanName },
    lines,
    points: draft.points ?? (sale.total && Math.floor((sale.points * amountOf(lines)) / sale.total)),
  })
  // Raised only after the booking, so a return that is refused on the way leaves the sale's counts
  // untouched. Later returns are checked against these counts.
  for (const { sourceLineId, count } of lines) {
    const sold = soldLine(sourceLineId)
    sold.returned = thousandths(sold.returned + count)
  }
  return document
}

/** Sends goods of the stock back; it refers to no purchase. */
export const bookPurchaseReturn = (
  world: World,
  user: User,
  partner: Supplier,
  draft: Return & { lines: LineDraft[] },
): TradeDocument => bookDocument(world, user, { ...draft, kind: 'purchaseReturn', partner })

export const past: Past = (world, { daysAgo, dice, at }) => {
  const [owner] = staffOf(world, HEAD)
  // Draws from the last few finished documents of a kind, so the returns refer to recent trade.
  const recent = (kind: TradeDocument['kind'], count: number) =>
    dice.one(doneDocuments(world, HEAD, kind).slice(-count))
  if (daysAgo % 3 === 0) {
    at(dice.hour(), () => {
      const sale = recent('sale', 20)
      const [{ id, count: sold, deposit }] = sale.lines
      // Rounds up, so a third of 7 is 3 and even a single piece gives a return of 1.
      const count = Math.ceil(sold / 3)
      // A sale that was not fully settled in money, with a debt or a deduction, is refunded to the
      // account.
      const refund = sale.debt || sale.deduction ? 'account' : 'cash'
      bookSaleReturn(world, owner, sale, { refund, deposit: count * deposit, lines: [{ sourceLineId: id, count }] })
    })
  }
  if (daysAgo % 9 === 0) {
    at(dice.hour(), () => {
      // The purchase only lends its supplier, goods, warehouse and price; the return that is
      // booked holds no link to it.
      const { partnerId, debt, lines } = recent('purchase', 4)
      const [{ goodsId, wareHouseId, price }] = lines
      bookPurchaseReturn(world, owner, world.suppliers.find(({ id }) => id === partnerId)!, {
        refund: debt ? 'account' : 'cash',
        lines: [{ goodsId, wareHouseId, price, count: dice.between(1, 5) }],
        remark: '包装破损',
      })
    })
  }
}
