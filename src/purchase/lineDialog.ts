/*
 * Builds the dialog of one purchase line as data for the shared cart dialog, with checks and
 * reading of the result left to the line rules.
 */
import { openLineDialog } from '../cart/lineDialog'
import { filledPrice } from '../cart/lines'
import { type LineChange, priceUnitOf, unitOf } from './cart'
import { type LineFields, type LinePlace, lineChecks, takeLine } from './lineRules'
import type { PurchaseLine } from './records'

/** Asks for count and price of one line of a purchase; undefined when it was cancelled. */
export async function askPurchaseLine(line: PurchaseLine, place: LinePlace): Promise<LineChange | undefined> {
  // Both must agree: on the order screen the place forbids it, and zero-price goods are never
  // repriced. Without editing, the price moves from the inputs to the facts.
  const editsPrice = place.editsPrice && !line.isZeroPriceGoods
  const costPrice = filledPrice(line.costPrice)
  const typed = await openLineDialog<LineFields>({
    title: line.goodName,
    ...place.buttons,
    fields: { costPrice, number: String(line.number) },
    facts: [
      ['规格：', line.specifications],
      ['当前库存：', `${line.goodsQuantity ?? 0}${unitOf(line)}`],
      !editsPrice && ['进货价：', `${costPrice} 元/${priceUnitOf(line)}`],
    ],
    prices: editsPrice ? [{ name: 'costPrice', label: '进货价：', unit: priceUnitOf(line) }] : [],
    count: { name: 'number', unit: unitOf(line) },
    subtotal: { price: typed => (editsPrice ? typed : line).costPrice },
    checks: lineChecks(place),
  })
  // A cancelled dialog passes its undefined on; otherwise an uneditable price is left out of the
  // change.
  return typed && takeLine(typed, place, editsPrice)
}
