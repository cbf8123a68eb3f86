/** What the dialog of a cart line takes, and what it refuses. */
import { exceeds, filledPrice } from '../cart/lines'
import { roundCount, writtenCount } from '../cart/quantity'
import type { Count } from '../cart/records'
import type { Check } from '../core/input/checks'
import { decimal } from '../core/values/money'
import { isNoCount, isNoPrice } from '../stock/typedLine'
import type { Price, ReducedPrice } from './prices'
import type { CartLine } from './records'

/** The fields as typed. */
export type LineFields = Record<Price | 'selectCount', string>
/**
 * The prices are optional because a change carries those that the rules let the clerk set, and no
 * others.
 */
export type LineChange = Pick<CartLine, 'selectCount'> & Partial<Pick<CartLine, Price>>
/** Where the dialog opens. */
export type LinePlace = 'picker' | 'cart' | 'checkout'

/**
 * What differs between the three places where one kind of sale opens the dialog.
 */
interface PlaceRules {
  /** In their order; the stock is checked after them. */
  checks: Check<LineFields>[]
  /** How a typed count is kept; as a number unless said here. */
  keep?(count: string): Count
  /** In place of the line's prices: none, or its cost, which becomes its retail price. */
  prices?: 'cost' | 'none'
  totalLabel?: string
  /** Decimals of the total once the count was changed. */
  recountedDecimals?: number
}

export interface LineRules {
  /** Shown beside the retail price. */
  reduced: ReducedPrice
  /**
   * Decides both which prices can be typed and which ones `takeLine` hands back.
   */
  editable: Price[]
  places: Record<LinePlace, PlaceRules>
}

/**
 * Refuses a missing count or one below `least`, which itself passes: with 0.01, "0.01" is taken
 * and "0.009" refused. The message is a parameter because its wording differs by place.
 */
export const hasCount = (text: string, least = 0): Check<LineFields> => [
  ({ selectCount }) => isNoCount(selectCount) || exceeds(least, selectCount),
  text,
]

/**
 * Both prices are checked for being there before they are compared, so an empty field is named as
 * such and not as a wrong relation.
 */
const memberPriceChecks: Check<LineFields>[] = [
  [typed => isNoPrice(typed.retailPrice), '请输入正确的零售价!'],
  [typed => isNoPrice(typed.memberPrice), '请输入正确的会员价!'],
  [typed => exceeds(typed.memberPrice, typed.retailPrice), '商品的会员价不得大于零售价!'],
]

/**
 * Sale at retail and member price, both of which can be typed.
 */
export const retailLines: LineRules = {
  reduced: 'memberPrice',
  editable: ['retailPrice', 'memberPrice'],
  places: {
    picker: { checks: [...memberPriceChecks, hasCount('请输入正确的商品数量!')] },
    cart: { checks: [...memberPriceChecks, hasCount('请输入正确的商品数量', 0.01)] },
    checkout: {
      checks: [...memberPriceChecks, hasCount('请输入正确的商品数量')],
      keep: writtenCount,
      totalLabel: '总计：',
    },
  },
}

const hasTradePrice: Check<LineFields> = [typed => isNoPrice(typed.tradePrice), '请输入正确的批发价!']
/**
 * Equal prices pass: 20 against 20 is fine, 20.01 is refused.
 */
const withinRetail: Check<LineFields> = [
  typed => exceeds(typed.tradePrice, typed.retailPrice),
  '商品的批发价不得大于零售价!',
]

/**
 * The retail price is shown but can't be typed, so it serves as the fixed upper limit for the
 * trade price. The picker asks for the count before it compares prices; the other two compare
 * first.
 */
export const wholesaleLines: LineRules = {
  reduced: 'tradePrice',
  editable: ['tradePrice'],
  places: {
    picker: { checks: [hasTradePrice, hasCount('请输入正确的商品数量'), withinRetail] },
    cart: { checks: [hasTradePrice, withinRetail, hasCount('请输入正确的商品数量!')], recountedDecimals: 3 },
    checkout: {
      checks: [hasTradePrice, withinRetail, hasCount('请输入正确的商品数量')],
      totalLabel: '合计：',
    },
  },
}

/**
 * No price can be typed here, so the checks look at the count alone. In the picker the cost
 * becomes the line's retail price; later places leave the prices as they are.
 */
export const atCostLines: LineRules = {
  reduced: 'memberPrice',
  editable: [],
  places: {
    picker: { checks: [hasCount('请输入正确的商品数量!')], prices: 'cost' },
    cart: { checks: [hasCount('请输入正确的商品数量', 0.01)], prices: 'none' },
    checkout: { checks: [hasCount('请输入正确的商品数量')], prices: 'none' },
  },
}

/**
 * Gives the dialog its starting text. It must keep all decimals of a price, since `takeLine` reads
 * the price back from this text even if nobody touched it.
 */
export const fieldsOfLine = (line: Pick<CartLine, Price | 'selectCount'>): LineFields => ({
  retailPrice: filledPrice(line.retailPrice),
  memberPrice: filledPrice(line.memberPrice),
  tradePrice: filledPrice(line.tradePrice),
  selectCount: String(line.selectCount),
})

/**
 * The stock comes last, so a missing count or a wrong price is reported before a count that is too
 * high.
 */
export const lineChecks = ({ places }: LineRules, place: LinePlace, stock: number): Check<LineFields>[] => [
  ...places[place].checks,
  [typed => exceeds(typed.selectCount, stock), '数量不能大于商品库存'],
]

/**
 * Call it with fields that have passed `lineChecks`. For retail, "20", "18" and a count of "2"
 * give those two prices and the count as numbers, without a trade price. For a sale at cost
 * `editable` is empty, so the retail price is added by the second spread, from the field that the
 * dialog filled with the cost.
 */
export const takeLine = ({ editable, places }: LineRules, place: LinePlace, fields: LineFields): LineChange => ({
  ...Object.fromEntries(editable.map(price => [price, decimal(fields[price]).toNumber()])),
  ...(places[place].prices === 'cost' && { retailPrice: decimal(fields.retailPrice).toNumber() }),
  selectCount: (places[place].keep ?? roundCount)(fields.selectCount),
})
