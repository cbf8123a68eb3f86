/*
 * Turns the rules of a sale line into the description of a dialog and the typed answer into a
 * change of the line. The rules for the place decide which prices are shown, which of them can be
 * typed, and what is refused. The stock limit comes from the line's own `goodsQuantity`.
 */
import { type LineFact, openLineDialog } from '../cart/lineDialog'
import { words } from '../core/values/words'
import { fieldsOfLine, type LineChange, type LinePlace, type LineRules, lineChecks, takeLine } from './lineRules'
import { type Price, priceNames } from './prices'
import type { CartLine } from './records'

/** Asks for the count and the prices of one line of a sale, and adds up the price that counts there; undefined when it was cancelled. */
export async function askSaleLine(
  line: Omit<CartLine, 'isGift'>,
  rules: LineRules,
  place: LinePlace,
  counted: Price,
): Promise<LineChange | undefined> {
  const { prices, totalLabel, recountedDecimals } = rules.places[place]
  const shownPrices: Price[] = prices ? [] : ['retailPrice', rules.reduced]
  const isEditable = (price: Price) => rules.editable.includes(price)
  const unit = line.packageUnit
  // At cost, the cost takes the retail price's field, and a line without a cost keeps its retail
  // price there. A cost of 0 counts as a cost, since `??` passes over null and undefined alone.
  const fields = fieldsOfLine({ ...line, retailPrice: (prices === 'cost' ? line.costPrice : null) ?? line.retailPrice })
  const typed = await openLineDialog({
    title: line.goodsName,
    ...(place === 'checkout' && { cancel: '否', ok: '是' }),
    fields,
    facts: [
      ['规格：', line.specifications],
      prices === 'cost' && ['单价：', words`${fields[counted]} 元/${unit}`],
      ...shownPrices.map(
        (price): LineFact => !isEditable(price) && [`${priceNames[price]}：`, words`${fields[price]} 元/${unit}`],
      ),
    ],
    prices: shownPrices.filter(isEditable).map(name => ({ name, label: `${priceNames[name]}：`, unit })),
    count: { name: 'selectCount', unit, isSuit: !!line.goodsSuitList },
    subtotal: { price: typed => typed[counted], label: totalLabel, recountedDecimals },
    checks: lineChecks(rules, place, line.goodsQuantity),
  })
  // A cancelled dialog gives a falsy `typed`, which is returned before `takeLine` could read its
  // fields.
  return typed && takeLine(rules, place, typed)
}
