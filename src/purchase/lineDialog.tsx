/*
 * Builds the dialog of one purchase line as a form with its own markup, where the inputs, the
 * price text and the subtotal follow what is typed.
 */
import { CountField, PriceField, Subtotal } from '../cart/lineFields'
import { decimal } from '../core/money'
import { Field } from '../ui/forms/Field'
import { openForm } from '../ui/forms/formDialog'
import { type LineChange, priceUnitOf, unitOf } from './cart'
import { type LineFields, type LinePlace, lineChecks, takeLine } from './lineRules'
import type { PurchaseLine } from './records'

/** Asks for count and price of one line of a purchase; undefined when it was cancelled. */
export async function openLineDialog(line: PurchaseLine, place: LinePlace): Promise<LineChange | undefined> {
  const editsPrice = place.editsPrice && !line.isZeroPriceGoods
  // The price is filled in with two decimals even when it is only shown, because the checks read
  // it too.
  const fields = await openForm<LineFields>({
    title: line.goodName,
    ...place.buttons,
    fields: { costPrice: decimal(line.costPrice).toFixed(2), number: String(line.number) },
    // Focusing the price empties it for a fresh entry. An uneditable price gives the subtotal its
    // full decimals: 12.3412 shows as 12.34, yet 100 pieces are reckoned from 12.3412.
    children: (typed, change) => (
      <>
        <Field label="规格：">{line.specifications}</Field>
        <Field label="当前库存：">
          {line.goodsQuantity ?? 0}
          {unitOf(line)}
        </Field>
        {editsPrice ? (
          <PriceField
            label="进货价："
            unit={priceUnitOf(line)}
            value={typed.costPrice}
            onFocus={() => change({ costPrice: '' })}
            onChange={costPrice => change({ costPrice })}
          />
        ) : (
          <Field label="进货价：">
            {typed.costPrice} 元/{priceUnitOf(line)}
          </Field>
        )}
        <CountField unit={unitOf(line)} value={typed.number} onChange={number => change({ number })} />
        <Subtotal price={editsPrice ? typed.costPrice : line.costPrice} count={typed.number} />
      </>
    ),
    checks: lineChecks(place),
  })
  // The rounded text must not come back as the price, so takeLine drops costPrice unless it was
  // editable.
  return fields && takeLine(fields, place, editsPrice)
}
