import type { Amount } from '../core/values/money'
import { Field, type TextField } from '../ui/forms/Field'
import { type FormDialog, openForm } from '../ui/forms/formDialog'
import { CountField, PriceField, Subtotal } from './lineFields'

/** What is only read; a row that doesn't apply is `false`. */
export type LineFact = [label: string, text: string | null | undefined] | false

interface LineDialog<Fields>
  extends Pick<FormDialog<Fields>, 'title' | 'fields' | 'ok' | 'cancel' | 'checks' | 'check'> {
  facts: LineFact[]
  /** The prices that may be typed, each for one `unit`. */
  prices: { name: TextField<Fields>; label: string; unit: string }[]
  count: { name: TextField<Fields>; label?: string; unit: string; isSuit?: boolean }
  /** None where prices are hidden. `recountedDecimals` hold once the count was changed. */
  subtotal?: { price(typed: Fields): Amount; label?: string; recountedDecimals?: number }
  /** What a typed text changes, where that is not just its own field. */
  typing?(name: TextField<Fields>, text: string): Partial<Fields>
}

/**
 * The dialog of a line in any cart or order: what is known of the goods, its prices, its count and their product.
 * Answers the fields as they were typed, and undefined when it was cancelled. A picker opens it `inTurn`.
 */
export function openLineDialog<Fields extends object>(dialog: LineDialog<Fields>): Promise<Fields | undefined> {
  const { facts, prices, count, subtotal, typing, ...form } = dialog
  return openForm<Fields>({
    ...form,
    children(typed, change) {
      const input = (name: TextField<Fields>) => ({
        value: String(typed[name]),
        onChange: (text: string) => change(typing?.(name, text) ?? ({ [name]: text } as Partial<Fields>)),
      })
      const counted = input(count.name)
      const isRecounted = counted.value !== '' && counted.value !== form.fields[count.name]
      return (
        <>
          {facts.map(
            fact =>
              fact && (
                <Field key={fact[0]} label={fact[0]}>
                  {fact[1]}
                </Field>
              ),
          )}
          {prices.map(({ name, label, unit }) => (
            <PriceField key={label} label={label} unit={unit} {...input(name)} />
          ))}
          <CountField label={count.label} unit={count.unit} isSuit={count.isSuit} {...counted} />
          {subtotal && (
            <Subtotal
              label={subtotal.label}
              price={subtotal.price(typed)}
              count={counted.value}
              decimals={isRecounted ? subtotal.recountedDecimals : undefined}
            />
          )}
        </>
      )
    },
  })
}
