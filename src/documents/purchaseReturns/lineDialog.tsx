/*
 * Asks for the count and return price of a line in a form that draws its own fields. The LinePlace
 * decides whether the price is a field or plain text, and takeLine reads the typed values for the
 * subtotal, the check and the result alike.
 */
import { CountField, PriceField, Subtotal } from '../../cart/lineFields'
import { decimal, toThousands } from '../../core/money'
import { passes } from '../../core/tell'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import type { Choice } from '../records'
import { mayExceedPrice } from '../refund'
import { type LinePlace, takeLine } from './lineRules'
import type { ReturnCartLine } from './returnCart'

/** Asks for count and return price of a line; undefined when it was cancelled. */
export async function openLineDialog(line: ReturnCartLine, place: LinePlace): Promise<Choice | undefined> {
  const unit = line.packageUnit
  const cost = line.oldPrice || line.costPrice
  // The price starts with the decimals of its place: with 2 of them, 3.5 is filled in as 3.50.
  const fields = await openForm({
    title: line.goodsname,
    fields: { count: String(line.quantity), price: decimal(line.costPrice).toFixed(place.priceDecimals) },
    // Focusing the price field empties it, so a new price is typed from scratch and not appended
    // to the old one.
    children: (typed, change) => (
      <>
        <Field label="规格：">{line.specifications}</Field>
        <Field label="当前库存：">
          {line.kucun}
          {unit}
        </Field>
        <Field label="进货价：">{toThousands(cost)} 元</Field>
        {place.editsPrice(line) ? (
          <PriceField
            label="退货价："
            unit={unit}
            value={typed.price}
            onFocus={() => change({ price: '' })}
            onChange={price => change({ price })}
          />
        ) : (
          <Field label="退货价：">
            {toThousands(line.costPrice)} 元/{unit}
          </Field>
        )}
        <CountField label={place.countLabel} unit={unit} value={typed.count} onChange={count => change({ count })} />
        <Subtotal price={takeLine(typed, line, place).price} count={typed.count} />
      </>
    ),
    check(typed) {
      const taken = takeLine(typed, line, place)
      // A failed check ends here, before the price is compared with the cost.
      return passes(place.checks, taken) && mayExceedPrice(taken.price, cost)
    },
  })
  // A cancelled form passes its undefined on. A price that was only shown comes back as
  // line.costPrice, not as the shortened text in the form.
  return fields && takeLine(fields, line, place)
}
