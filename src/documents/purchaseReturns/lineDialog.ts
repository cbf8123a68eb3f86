import { openLineDialog } from '../../cart/lineDialog'
import { decimal, toThousands } from '../../core/money'
import { passes } from '../../core/tell'
import type { Choice } from '../records'
import { mayExceedPrice } from '../refund'
import { type LinePlace, takeLine } from './lineRules'
import type { ReturnCartLine } from './returnCart'

/** Asks for count and return price of a line; undefined when it was cancelled. */
export async function askPurchaseReturnLine(line: ReturnCartLine, place: LinePlace): Promise<Choice | undefined> {
  const unit = line.packageUnit
  const cost = line.oldPrice || line.costPrice
  const editsPrice = place.editsPrice(line)
  const typed = await openLineDialog({
    title: line.goodsname,
    fields: { count: String(line.quantity), price: decimal(line.costPrice).toFixed(place.priceDecimals) },
    facts: [
      ['规格：', line.specifications],
      ['当前库存：', `${line.kucun}${unit}`],
      ['进货价：', `${toThousands(cost)} 元`],
      !editsPrice && ['退货价：', `${toThousands(line.costPrice)} 元/${unit}`],
    ],
    prices: editsPrice ? [{ name: 'price', label: '退货价：', unit, emptiesOnTap: true }] : [],
    count: { name: 'count', label: place.countLabel, unit },
    subtotal: { price: typed => takeLine(typed, line, place).price },
    check(typed) {
      const taken = takeLine(typed, line, place)
      return passes(place.checks, taken) && mayExceedPrice(taken.price, cost)
    },
  })
  return typed && takeLine(typed, line, place)
}
