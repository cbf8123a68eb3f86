/**
 * What may be typed as the count and the price of a line: one rule for every dialog, cart and order, so that what one
 * page takes is not refused by the next. Each page says it in words of its own.
 */
import { type Amount, decimal } from '../core/values/money'

/** A barcode is neither. */
const MOST = 9_999_999

/** For a price that may be 0. An empty one is left to the page. */
export const isNoFigure = (typed: Amount) => decimal(typed).gt(MOST)

export const isNoPrice = (typed: Amount) => isNoFigure(typed) || decimal(typed).lte(0)

/** Stock is kept in thousandths. */
export const isNoCount = (typed: Amount) => isNoPrice(typed) || decimal(typed).lt(0.001)
