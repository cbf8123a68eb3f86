/** The cart of a purchase. A gift may be of a goods that is bought too, so an id alone names no line. */

import { isPositive, type LineFacts } from '../cart/lines'
import { roundCount } from '../cart/quantity'
import type { CreatedLevel, GiftLine } from '../cart/records'
import type { Check } from '../core/input/checks'
import { decimal } from '../core/values/money'
import { words } from '../core/values/words'
import { longUnits } from '../goods/base/template'
import { jinhuoShoppingCart } from './cartTotals'
import type { CatalogueLevel, PurchaseLine } from './records'

/** Gifts come from the stock, whose lines may know no `unit`. */
export const unitOf = (goods: CatalogueLevel) => goods.unit ?? goods.packageUnit ?? ''
export const priceUnitOf = (goods: CatalogueLevel) => (goods.packageLevel === 2 && goods.maxUnit) || unitOf(goods)

export const lineFacts = (line: PurchaseLine): LineFacts => ({
  name: line.goodName,
  specifications: line.specifications,
  unit: priceUnitOf(line),
  count: line.number,
  price: line.costPrice,
  isGift: !!line.isGift,
  goods: line,
})

export const boughtLines = (cart: PurchaseLine[]) => cart.filter(line => !line.isGift)

/** The line on which a goods is bought. */
export const lineOf = (cart: PurchaseLine[], id: unknown) =>
  boughtLines(cart).find(line => String(line.id) === String(id))

const parentOf = (cart: PurchaseLine[], gift: GiftLine) => lineOf(cart, gift.giftGoodsParentId)

/** The line as it is asked for: the `pieces` that were scanned join those in the cart. */
export function askedLine(cart: PurchaseLine[], goods: CatalogueLevel, pieces: number): PurchaseLine {
  const line = lineOf(cart, goods.id)
  if (!line) return { ...goods, number: Math.max(pieces, 1) }
  return pieces > 0 ? { ...line, number: roundCount(decimal(line.number).plus(pieces)) } : line
}

export type LineChange = Pick<PurchaseLine, 'number' | 'costPrice'>

/** Changes the line on which a goods is bought; a new one goes to the end. */
export function buy(cart: PurchaseLine[], goods: CatalogueLevel, change: LineChange): PurchaseLine[] {
  const known = lineOf(cart, goods.id)
  if (!known) return [...cart, { ...goods, ...change }]
  return cart.map(line => (line === known ? { ...line, ...change } : line))
}

/** A line takes its gifts with it; a gift takes those of the same goods on the same line. */
export function withoutLine<Line extends PurchaseLine>(cart: Line[], gone: Line): Line[] {
  const parentId = String(gone.isGift ? gone.giftGoodsParentId : gone.id)
  const goesAlong = (line: Line) =>
    line.isGift && String(line.giftGoodsParentId) === parentId && (!gone.isGift || line.id === gone.id)
  return cart.filter(line => line !== gone && !goesAlong(line))
}

/** "驱虫剂 × 2瓶": the gifts that would go with it. */
export const giftsGoneWith = <Line extends PurchaseLine>(cart: Line[], gone: Line) => {
  const left = withoutLine(cart, gone)
  return cart
    .filter(line => line !== gone && !left.includes(line))
    .map(gift => words`${gift.goodName} × ${Number(gift.number)}${unitOf(gift)}`)
}

const free = { costPrice: 0, retailPrice: 0, tradePrice: 0, memberPrice: 0 }

/** Each new gift stands directly behind its line, ahead of older ones. */
export const withGifts = (cart: PurchaseLine[], gifts: GiftLine[]): PurchaseLine[] =>
  cart.flatMap(line => [
    line,
    ...gifts
      .filter(gift => parentOf(cart, gift) === line)
      .reverse()
      .map(gift => ({ ...gift, ...free, goodName: gift.goodsName, number: gift.selectCount })),
  ])

/** The catalogue tells the unit of the content only within the specification: "20米/件", "100毫升*20瓶/箱". */
function specUnitOf({ specifications }: CatalogueLevel) {
  const unit = /^[\d.]+([^*/]+)/.exec(specifications ?? '')?.[1].trim()
  return unit && (longUnits[unit] ?? unit)
}

/** A unit that one side does not tell decides nothing. */
const agree = (one?: string | null, other?: string | null) => !one || !other || one === other

const describes = (level: CreatedLevel, goods: CatalogueLevel) =>
  goods.goodName === level.goodsName &&
  (goods.registerID ?? '') === (level.registerNumber ?? '') &&
  Number(goods.specMetering) === Number(level.specMetering) &&
  goods.packageLevel === Number(level.packageLevel) &&
  agree(specUnitOf(goods), level.specUnit && (longUnits[level.specUnit] ?? level.specUnit)) &&
  agree(goods.packageUnit, level.packageUnit)

/** Goods that were created during this purchase are found by their description, and bought as their form said. */
export function showAddGoods(cart: PurchaseLine[], rows: CatalogueLevel[], created: CreatedLevel[]): PurchaseLine[] {
  return created.reduce((lines, level) => {
    const row = rows.find(row => describes(level, row))
    return row && isPositive(level.number) ? buy(lines, row, { number: Number(level.number) }) : lines
  }, cart)
}

/** The created goods as the cart has them now: one whose line was deleted is bought no more. */
export const stillBought = (cart: PurchaseLine[], created: CreatedLevel[]): CreatedLevel[] =>
  created.flatMap(level => {
    const line = boughtLines(cart).find(line => describes(level, line))
    return line ? [{ ...level, number: line.number }] : []
  })

/** Before the cart goes on to its order. */
export const cartChecks: Check<PurchaseLine[]>[] = [
  [cart => cart.some(line => !isPositive(line.number)), '商品数量不正确，请检查！'],
  [cart => !isPositive(jinhuoShoppingCart(cart).TotalMoney), '进货数量有误，请检查'],
]
