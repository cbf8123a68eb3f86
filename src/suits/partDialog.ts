/*
 * Opens the line dialog for one part of a suit and turns what was typed into a change of the line.
 * The place decides the button texts, the checks and the form of the count. The checks run on the
 * typed texts, and `takePart` makes numbers of them only after the dialog was confirmed.
 */
import { openLineDialog } from '../cart/lineDialog'
import { toast } from '../core/tell'
import { fieldsOfLine, type LineChange } from '../sale/lineRules'
import { allPrices, priceNames } from '../sale/prices'
import type { CartLine } from '../sale/records'
import { type PartPlace, partChecks, partWarnings, takePart } from './partRules'

/** Asks for the count and the three prices of a part; undefined when it was cancelled. */
export async function openPartDialog(line: CartLine, place: PartPlace): Promise<LineChange | undefined> {
  const unit = line.packageUnit
  const typed = await openLineDialog({
    title: line.goodsName,
    ...(place === 'editor' && { cancel: '否', ok: '是' }),
    fields: fieldsOfLine(line),
    facts: [['规格：', line.specifications]],
    prices: allPrices.map(name => ({ name, label: `${priceNames[name]}：`, unit })),
    count: { name: 'selectCount', unit },
    subtotal: {
      price: typed => typed.retailPrice,
      label: place === 'editor' ? '合计：' : undefined,
      recountedDecimals: place === 'cart' ? 3 : undefined,
    },
    // The retail price fills the other two.
    typing: (name, text) =>
      name === 'retailPrice' ? { retailPrice: text, memberPrice: text, tradePrice: text } : { [name]: text },
    checks: partChecks[place],
  })
  if (!typed) return undefined
  // These warnings hold nothing back: the change is returned whatever they say.
  toast(partWarnings(typed, line.costPrice).join(' '))
  return takePart(typed, place)
}
