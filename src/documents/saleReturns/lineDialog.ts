/*
 * Describes a returned line to the shared line dialog and turns what was typed into a choice. The
 * place decides which sale price is shown, how the total is labelled and which checks run.
 */
import { openLineDialog } from '../../cart/lineDialog'
import { decimal, ToMoney } from '../../core/values/money'
import type { Choice } from '../records'
import { mayExceedPrice } from '../refund'
import type { LinePlace, TypedLine } from './lineRules'
import { type Returnable, type ReturnLine, takenCount } from './returnLines'

/** Asks for count and return price of a line, and asks again for more than was paid; undefined when it was cancelled. */
export async function askSaleReturnLine(
  line: ReturnLine,
  sold: Returnable,
  place: LinePlace,
): Promise<Choice | undefined> {
  const unit = line.specUnit
  const { isGift } = line
  // Formatted before they are compared, so the 优惠后 note appears when the two differ as the clerk
  // reads them.
  const [shown, paid] = [sold[place.shownPrice], sold.goodsDealPrice].map(price => ToMoney(price, false))
  const typed = await openLineDialog<TypedLine>({
    title: line.specifications ? `${line.goodsname}(${line.specifications})` : line.goodsname,
    fields: { count: `${decimal(line.spsl)}`, price: line.goodsDealPrice, held: line.kucun, isGift },
    facts: [
      ['成交价：', `${shown} 元/${unit}${shown === paid ? '' : `（优惠后 ${paid}）`}`],
      isGift && ['退货价：', `${line.goodsDealPrice} 元/${unit}`],
    ],
    prices: isGift ? [] : [{ name: 'price', label: '退货价：', unit }],
    count: { name: 'count', unit, isSuit: !!line.list },
    subtotal: { price: typed => typed.price, label: place.totalLabel },
    // Longer input is cut to its first 10 characters.
    typing: (name, text) => ({ [name]: text.slice(0, 10) }),
    checks: place.checks,
    check: ({ price }) => mayExceedPrice(price, paid),
  })
  // A cancelled dialog gives undefined, which passes straight through.
  return typed && { count: takenCount(typed.count), price: typed.price }
}
