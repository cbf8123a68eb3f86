/**
 * The retail price of a goods level, and beside it two pairs of price and discount, for members and
 * for wholesale, of which each follows the other. Discounts count in tenths of the retail price: 10
 * is the full price. Every value is the text of its field.
 */
import Big from 'big.js'
import { isCounting } from '../../core/input/patterns'
import { merge, type Parts, type Versions } from '../../core/values/merge'
import { decimal } from '../../core/values/money'
import { text } from '../../core/values/words'
import type { GoodsPriceRecord } from '../records'

export interface LevelPrices {
  costPrice: string
  retailPrice: string
  memberDiscount: string
  memberPrice: string
  tradeDiscount: string
  tradePrice: string
  deposit?: string
}

/** A new retail price sets both pairs anew. A new price for one pair leaves the others to a colleague. */
export const priceParts: Parts<LevelPrices> = {
  together: [
    ['memberDiscount', 'memberPrice'],
    ['tradeDiscount', 'tradePrice'],
  ],
}

/** The fields as a price record fills them; all but the deposit, which not every form has. */
export const priceFields = (price: Partial<GoodsPriceRecord>): LevelPrices => ({
  costPrice: text(price.costPrice),
  retailPrice: text(price.retailPrice),
  memberDiscount: text(price.memberDiscount),
  memberPrice: text(price.memberPrice),
  tradeDiscount: text(price.tradeDiscount),
  tradePrice: text(price.tradePrice),
})

export type Pair = 'member' | 'trade'

export type PairField = `${Pair}Discount` | `${Pair}Price`

export const pairs = ['member', 'trade'] as const

/** How a form lets the three values follow each other. */
export interface PriceRules {
  discountDecimals: number
  /** A new retail price gives the full price to everybody, or leaves the discounts as they are. */
  newRetail: 'fullPrice' | 'sameDiscounts'
  /** A price above retail stays, with a discount above 10. */
  allowsAboveRetail?: boolean
  /** A price that follows is always written out, "20.00" and "0.00", and stays while the retail price is blank. */
  writesCents?: boolean
}

export const priceDialogRules: PriceRules = { discountDecimals: 2, newRetail: 'fullPrice' }
export const goodsEditorRules: PriceRules = { discountDecimals: 1, newRetail: 'sameDiscounts' }

export const newGoodsRules: PriceRules = { ...goodsEditorRules, allowsAboveRetail: true, writesCents: true }

const money = (value: Big) => value.round(2, Big.roundHalfUp).toString()

export const computePrice = (retail: string, discount: string): string =>
  money(decimal(retail).times(decimal(discount)).div(10))

/** The discount ("ZK") that leads to a price, or undefined without a retail price. */
export const computeZK = (retail: string, price: string, decimals: number): string | undefined =>
  decimal(retail).gt(0)
    ? decimal(price).div(decimal(retail)).times(10).round(decimals, Big.roundHalfUp).toString()
    : undefined

const followingPrice = (retail: string, discount: string, { writesCents }: PriceRules) =>
  writesCents ? decimal(computePrice(retail, discount)).toFixed(2) : discount && computePrice(retail, discount)

const capped = (discount: string) => (decimal(discount).gt(10) ? '10' : discount)

export function typeRetail(prices: LevelPrices, typed: string, rules: PriceRules): LevelPrices {
  const next = { ...prices, retailPrice: typed }
  if (rules.writesCents && !typed) return next
  const fullPrice = rules.newRetail === 'fullPrice' && decimal(next.retailPrice).gt(0)
  for (const pair of pairs) {
    const discount = fullPrice ? '10' : capped(prices[`${pair}Discount`] || '10')
    if (next.retailPrice) next[`${pair}Discount`] = discount
    next[`${pair}Price`] = followingPrice(next.retailPrice, discount, rules)
  }
  return next
}

export function typeDiscount(prices: LevelPrices, pair: Pair, typed: string, rules: PriceRules): LevelPrices {
  const discount = capped(typed)
  const price = followingPrice(prices.retailPrice, discount, rules)
  return { ...prices, [`${pair}Discount`]: discount, [`${pair}Price`]: price }
}

/** A price above retail becomes the retail price, unless it may stay. At a retail price of 0 the discount stays as it was. */
export function typePrice(prices: LevelPrices, pair: Pair, price: string, rules: PriceRules): LevelPrices {
  const { retailPrice } = prices
  if (!rules.allowsAboveRetail && decimal(price).gt(decimal(retailPrice))) {
    const discount = decimal(retailPrice).gt(0) ? '10' : prices[`${pair}Discount`]
    return { ...prices, [`${pair}Price`]: retailPrice, [`${pair}Discount`]: discount }
  }
  const discount = price && computeZK(retailPrice, price, rules.discountDecimals)
  return { ...prices, [`${pair}Price`]: price, [`${pair}Discount`]: discount ?? prices[`${pair}Discount`] }
}

/** When its field is left: a blank price is the retail price, and both are written with two decimals. */
export function settlePair(prices: LevelPrices, pair: Pair, rules: PriceRules): LevelPrices {
  const next = typePrice(prices, pair, prices[`${pair}Price`] || prices.retailPrice, rules)
  const written = (amount: string) => decimal(amount).toFixed(2)
  return {
    ...next,
    [`${pair}Price`]: written(next[`${pair}Price`]),
    [`${pair}Discount`]: written(next[`${pair}Discount`]),
  }
}

/** A price that was set here stays beside a colleague's new retail price, and gets another discount. */
export function mergePrices(versions: Versions<LevelPrices>, rules: PriceRules) {
  const { base, mine } = versions
  const merged = merge(versions, priceParts)
  if (merged.retailPrice === mine.retailPrice) return merged
  const isSetHere = (pair: Pair) => mine[`${pair}Price`] !== base[`${pair}Price`]
  return pairs
    .filter(isSetHere)
    .reduce((prices, pair) => typePrice(prices, pair, prices[`${pair}Price`], rules), merged)
}

/**
 * A higher level after its conversion was typed: everything that follows from the level below. Blank
 * discounts are taken over from there. Without a whole conversion above 0 nothing follows.
 */
export function deriveLevel(below: LevelPrices, conversion: string, own: LevelPrices): LevelPrices {
  if (!isCounting(conversion)) return own
  const times = (amount: string) => decimal(amount).times(conversion).toString()
  const next = { ...own, costPrice: times(below.costPrice), retailPrice: times(below.retailPrice) }
  if (own.deposit !== undefined) next.deposit = times(below.deposit ?? '')
  for (const pair of pairs) {
    const discount = own[`${pair}Discount`] || below[`${pair}Discount`]
    next[`${pair}Discount`] = discount
    // Nobody has decided on a price of 0.
    next[`${pair}Price`] = discount && decimal(next.retailPrice).times(decimal(discount)).div(10).toString()
  }
  return next
}

/** A discount that may be given to all goods: above 0, up to 10, and written without a needless 0 in front. */
export const isDiscount = (typed: string): boolean =>
  /^(0|[1-9]\d*)?(\.\d*)?$/.test(typed) && Number(typed) > 0 && Number(typed) <= 10
