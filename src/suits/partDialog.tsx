/*
 * Draws the form for the count and the prices of one part, and turns a confirmed entry into a
 * change of the line. While the form is open the fields are texts: each input sends a patch, and
 * the subtotal is redrawn from them. On confirmation the warnings are shown and `takePart`
 * converts the fields as the place demands.
 */
import { CountField, PriceField, Subtotal } from '../cart/lineFields'
import { toast } from '../core/tell'
import { fieldsOfLine, type LineChange, type LineFields } from '../sale/lineRules'
import { allPrices, type Price, priceNames } from '../sale/prices'
import type { CartLine } from '../sale/records'
import { Field } from '../ui/forms/Field'
import { openForm } from '../ui/forms/formDialog'
import { type PartPlace, partChecks, partWarnings, takePart } from './partRules'

/** The retail price fills the other two. */
const typedPrices = (price: Price, typed: string) =>
  price === 'retailPrice' ? { retailPrice: typed, memberPrice: typed, tradePrice: typed } : { [price]: typed }

/** Asks for the count and the three prices of a part; undefined when it was cancelled. */
export async function openPartDialog(line: CartLine, place: PartPlace): Promise<LineChange | undefined> {
  const unit = line.packageUnit
  // Kept beside the typed fields, since the subtotal compares the count with the one the dialog
  // opened with.
  const start = fieldsOfLine(line)
  const fields = await openForm<LineFields>({
    title: line.goodsName,
    ...(place === 'editor' && { cancel: '否', ok: '是' }),
    fields: start,
    // In the cart, a count changed from 2 to 3 shows the subtotal with three decimals; set back to
    // 2, or emptied, it shows two.
    children: (typed, change) => (
      <>
        <Field label="规格：">{line.specifications}</Field>
        {allPrices.map(price => (
          <PriceField
            key={price}
            label={`${priceNames[price]}：`}
            unit={unit}
            value={typed[price]}
            onChange={value => change(typedPrices(price, value))}
          />
        ))}
        <CountField unit={unit} value={typed.selectCount} onChange={selectCount => change({ selectCount })} />
        <Subtotal
          label={place === 'editor' ? '合计：' : undefined}
          price={typed.retailPrice}
          count={typed.selectCount}
          decimals={place === 'cart' && typed.selectCount && typed.selectCount !== start.selectCount ? 3 : 2}
        />
      </>
    ),
    checks: partChecks[place],
  })
  if (!fields) return undefined
  toast(partWarnings(fields, line.costPrice).join(' '))
  return takePart(fields, place)
}
