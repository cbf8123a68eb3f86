/** What the dialog of a returned line checks, on each of the pages that open it. */
import { exceeds } from '../../cart/lines'
import { roundCount } from '../../cart/quantity'
import type { Check } from '../../core/input/checks'
import type { Amount } from '../../core/values/money'
import { isNoCount, isNoPrice } from '../../stock/typedLine'

/**
 * Count and price are raw text, so the checks have to cope with anything typed.
 */
export interface TypedLine {
  count: string
  price: string
  held: Amount
  isGift: boolean
}

export interface LinePlace {
  /** Which of the sale's prices stands as "成交价". */
  shownPrice: 'goodsDealPrice' | 'goodsPrice'
  totalLabel: string
  checks: Check<TypedLine>[]
}

const hasNoCount = ({ count }: TypedLine) => isNoCount(count)
/**
 * Both sides are rounded alike, so digits that roundCount drops cannot raise a complaint.
 */
const isTooMany = ({ count, held }: TypedLine) => exceeds(roundCount(count), roundCount(held))
/**
 * A gift has no price field, so its price is refused just when empty, and a gift at 0 passes.
 */
const hasNoPrice = ({ price, isGift }: TypedLine) => (isGift ? price === '' : isNoPrice(price))

export const tooManyMsg = '退货数量不能大于商品数量'

/**
 * Shown and paid price are one field here, so the dialog has no 优惠后 note to add.
 */
export const inPicker: LinePlace = {
  shownPrice: 'goodsDealPrice',
  totalLabel: '小计：',
  checks: [
    [hasNoCount, '请输入正确的商品数量'],
    [isTooMany, tooManyMsg],
    [hasNoPrice, '请输入正确的商品价格!'],
  ],
}

/**
 * Shows the price before the discount: for goods sold at 4.50 instead of 5, the dialog shows 5
 * with 4.50 noted as 优惠后.
 */
export const onConfirmation: LinePlace = {
  shownPrice: 'goodsPrice',
  totalLabel: '金额：',
  checks: [
    [hasNoCount, '请输入正确的商品数量'],
    [isTooMany, '退货数量不能大于商品库存'],
    [hasNoPrice, '请输入正确的商品价格'],
  ],
}

export const inTour: LinePlace = {
  shownPrice: 'goodsDealPrice',
  totalLabel: '小计：',
  checks: [
    [hasNoCount, '请输入正确的商品数量!'],
    [hasNoPrice, '请输入正确的商品价格!'],
    [isTooMany, '退货数量不能大于销货数量!'],
  ],
}
