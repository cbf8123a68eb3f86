/*
 * Builds the form for a returned line, lets the clerk edit its text values and hands back a
 * choice. The fields start from the line as it stands, the children redraw from the current
 * values, and the checks of the place run on those same values. A gift shows its return price as
 * plain text.
 */
import { CountField, PriceField, Subtotal } from '../../cart/lineFields'
import { decimal, ToMoney } from '../../core/money'
import { Field } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import type { Choice } from '../records'
import { mayExceedPrice } from '../refund'
import type { LinePlace, TypedLine } from './lineRules'
import { isGiftLine, type Returnable, type ReturnLine, takenCount } from './returnLines'

/** Asks for count and return price of a line, and asks again for more than was paid; undefined when it was cancelled. */
export async function openLineDialog(
  line: ReturnLine,
  sold: Returnable,
  place: LinePlace,
): Promise<Choice | undefined> {
  const unit = line.specUnit
  const [shown, paid] = [sold[place.shownPrice], sold.goodsDealPrice].map(price => ToMoney(price, false))
  // The stock of the line goes in as held, because the checks see nothing but these fields.
  const typed = await openForm<TypedLine>({
    title: line.specifications ? `${line.goodsname}(${line.specifications})` : line.goodsname,
    fields: { count: `${decimal(line.spsl)}`, price: line.goodsDealPrice, held: line.kucun, isGift: isGiftLine(line) },
    // Focusing the price empties it, so a price left blank afterwards is up to the checks.
    children: ({ count, price, isGift }, change) => (
      <>
        <Field label="成交价：">
          {shown} 元/{unit}
          {shown !== paid && `（优惠后 ${paid}）`}
        </Field>
        {isGift ? (
          <Field label="退货价：">
            {price} 元/{unit}
          </Field>
        ) : (
          <PriceField
            label="退货价："
            unit={unit}
            value={price}
            onFocus={() => change({ price: '' })}
            onChange={price => change({ price: price.slice(0, 10) })}
          />
        )}
        <CountField
          unit={unit}
          isSuit={!!line.list}
          value={count}
          onChange={count => change({ count: count.slice(0, 10) })}
        />
        <Subtotal label={place.totalLabel} price={price} count={count} />
      </>
    ),
    checks: place.checks,
    // Compares with the deal price even where the place shows goodsPrice.
    check: ({ price }) => mayExceedPrice(price, paid),
  })
  // The price stays the typed text, while the count goes through takenCount.
  return typed && { count: takenCount(typed.count), price: typed.price }
}
