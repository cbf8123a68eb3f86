/** Goods that are given away with a line of the cart. */
import Big from 'big.js'
import { decimal } from '../../core/values/money'
import { words } from '../../core/values/words'
import type { StockLine } from '../../stock/records'
import type { Count, GiftLine } from '../records'

/** A cart line, as far as it takes from the stock: purchases count in `number`, sales in `selectCount`. */
export interface Taken {
  id: string
  selectCount?: Count
  number?: Count
}

/** What is left of a goods for one more gift, below 0 when too much was promised. A purchase adds to the stock and needs none of it. */
export function freeStock({ id, goodsQuantity }: StockLine, cart: Taken[], gifts: Taken[]): number {
  const isPurchase = cart.some(line => Number(line.number))
  const taken = [
    ...cart.filter(line => line.id === id).map(line => (isPurchase ? line.number : line.selectCount)),
    ...gifts.filter(gift => gift.id === id).map(gift => gift.selectCount),
  ]
  return taken.reduce<Big>((rest, count) => rest.minus(decimal(count)), decimal(goodsQuantity)).toNumber()
}

/** "劳保手套 × 3双" */
export const giftText = ({ goodsName, selectCount, packageUnit }: GiftLine) =>
  words`${goodsName} × ${Number(selectCount)}${packageUnit}`

/** A typed count as gifts keep it: a fraction as text with three decimals. */
export const giftCount = (typed: string): Count =>
  typed.includes('.') ? decimal(typed).toFixed(3, Big.roundHalfUp) : decimal(typed).toNumber()

/** Hangs a gift on a cart line. More of the same goods joins the gift that is there, whatever line that hangs on. */
export function mergeGift(
  gifts: GiftLine[],
  goods: StockLine,
  parentId: string,
  selectCount: Count,
  keepSum: (sum: string) => Count = Number,
): GiftLine[] {
  if (!gifts.some(gift => gift.id === goods.id)) {
    return [...gifts, { ...goods, isGift: true, giftGoodsParentId: parentId, selectCount }]
  }
  return gifts.map(gift =>
    gift.id === goods.id
      ? { ...gift, selectCount: keepSum(decimal(gift.selectCount).plus(decimal(selectCount)).toString()) }
      : gift,
  )
}
