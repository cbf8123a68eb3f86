/** A stored cart as its order screen shows it: each line with its amount as `tradePrice`, and their unrounded sum. */
import { amountOf, totalOf } from '../cart/lines'
import type { Amount } from '../core/values/money'
import type { PurchaseLine } from './records'

export function cartSummary<Line extends { costPrice?: Amount; quantity: Amount; packageUnit?: string | null }>(
  lines: Line[],
) {
  const priced = (line: Line) => ({ price: line.costPrice, count: line.quantity })
  return {
    ListGoods: lines.map(line => ({
      ...line,
      specUnit: line.packageUnit,
      tradePrice: amountOf(priced(line)).toNumber(),
    })),
    TotalMoney: totalOf(lines.map(priced)).toNumber(),
    Count: lines.length || undefined,
  }
}

/** The summary of a purchase (进货) cart. */
export const jinhuoShoppingCart = <Line extends PurchaseLine>(lines: Line[]) =>
  cartSummary(lines.map(line => ({ ...line, quantity: line.number, goodsQrCode: line.goodsQrCode ?? '' })))
