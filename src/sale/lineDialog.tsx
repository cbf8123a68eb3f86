/*
 * Builds the form for one sale line, with its fields, live subtotal and checks, and returns what
 * the line is to become. `fieldsOfLine` turns the line into text for typing, the form holds that
 * text while it is open, and `takeLine` turns it back into numbers. The rules for the place choose
 * between editable prices, plain ones, the cost, or none.
 */
import { CountField, PriceField, Subtotal } from '../cart/lineFields'
import { Field } from '../ui/forms/Field'
import { openForm } from '../ui/forms/formDialog'
import {
  fieldsOfLine,
  type LineChange,
  type LineFields,
  type LinePlace,
  type LineRules,
  lineChecks,
  takeLine,
} from './lineRules'
import { type Price, priceNames } from './prices'
import type { CartLine } from './records'

/** Asks for the count and the prices of one line of a sale, and adds up the price that counts there; undefined when it was cancelled. */
export async function openLineDialog(
  line: Omit<CartLine, 'isGift'>,
  rules: LineRules,
  place: LinePlace,
  counted: Price,
): Promise<LineChange | undefined> {
  const [cancel, ok] = place === 'checkout' ? ['否', '是'] : ['取消', '确定']
  const { prices, totalLabel, recountedDecimals } = rules.places[place]
  // A place with `prices` set lists none of the line's own prices. The cost then has its row
  // below, and 'none' leaves the count and the subtotal.
  const shownPrices: Price[] = prices ? [] : ['retailPrice', rules.reduced]
  const unit = line.packageUnit
  const fields = await openForm<LineFields>({
    title: line.goodsName,
    cancel,
    ok,
    fields: fieldsOfLine({ ...line, retailPrice: (prices === 'cost' ? line.costPrice : null) ?? line.retailPrice }),
    // Drawn from the text as typed, so the subtotal follows each change. `recountedDecimals`
    // applies once the count is filled and differs as text from the line's own: with a count of
    // 10, typing "10" leaves the decimals unset, while "12" sets them.
    children: (typed, change) => (
      <>
        <Field label="规格：">{line.specifications}</Field>
        {prices === 'cost' && (
          <Field label="单价：">
            {typed.retailPrice} 元/{unit}
          </Field>
        )}
        {shownPrices.map(price =>
          rules.editable.includes(price) ? (
            <PriceField
              key={price}
              label={`${priceNames[price]}：`}
              unit={unit}
              value={typed[price]}
              onChange={value => change({ [price]: value })}
            />
          ) : (
            <Field key={price} label={`${priceNames[price]}：`}>
              {typed[price]} 元/{unit}
            </Field>
          ),
        )}
        <CountField
          unit={unit}
          isSuit={!!line.goodsSuitList}
          value={typed.selectCount}
          onChange={selectCount => change({ selectCount })}
        />
        <Subtotal
          label={totalLabel}
          price={typed[counted]}
          count={typed.selectCount}
          decimals={typed.selectCount && typed.selectCount !== String(line.selectCount) ? recountedDecimals : undefined}
        />
      </>
    ),
    checks: lineChecks(rules, place, line.goodsQuantity),
  })
  return fields && takeLine(rules, place, fields)
}
