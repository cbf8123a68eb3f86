import { CountField, PriceField, Subtotal } from '../../cart/lineFields'
import { type Amount, decimal, ToMoney } from '../../core/money'
import { Field } from '../../ui/Field'
import { openForm } from '../../ui/formDialog'
import { mayExceedPrice } from '../refund'
import type { LinePlace, TypedLine } from './lineRules'
import { type Choice, isGiftLine, type ReturnLine, takenCount } from './returnLines'

/** Asks for count and return price of a line that was sold at `dealPrice`; undefined when it was cancelled. */
export async function openLineDialog(
  line: ReturnLine,
  dealPrice: Amount,
  place: LinePlace,
): Promise<Choice | undefined> {
  const unit = line.specUnit
  const typed = await openForm<TypedLine>({
    title: line.specifications ? `${line.goodsname}(${line.specifications})` : line.goodsname,
    fields: { count: `${decimal(line.spsl)}`, price: line.goodsDealPrice, held: line.kucun, isGift: isGiftLine(line) },
    children: ({ count, price, isGift }, change) => (
      <>
        <Field label="成交价：">
          {ToMoney(dealPrice, false)} 元/{unit}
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
    check: ({ price }) => mayExceedPrice(price, dealPrice),
  })
  return typed && { count: takenCount(typed.count), price: typed.price }
}
