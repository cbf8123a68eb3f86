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

type Given = Pick<GiftLine, 'id' | 'giftGoodsParentId'>

export const isSameGift = (a: Given, b: Given) =>
  a.id === b.id && String(a.giftGoodsParentId) === String(b.giftGoodsParentId)

/**
 * Hangs a gift on a cart line, where more of the same goods joins it. Given with another line too, each has its own: what
 * one customer keeps must not leave the order with a line that he gives back.
 */
export function mergeGift(
  gifts: GiftLine[],
  goods: StockLine,
  parentId: string,
  selectCount: Count,
  keepSum: (sum: string) => Count = Number,
): GiftLine[] {
  const given: GiftLine = { ...goods, isGift: true, giftGoodsParentId: parentId, selectCount }
  if (!gifts.some(gift => isSameGift(gift, given))) return [...gifts, given]
  return gifts.map(gift =>
    isSameGift(gift, given)
      ? { ...gift, selectCount: keepSum(decimal(gift.selectCount).plus(decimal(selectCount)).toString()) }
      : gift,
  )
}
