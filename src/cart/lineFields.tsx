/*
 * The amount rows of a line's dialog: a price, a count and their product. Typed texts go up
 * through `onChange` and come back as `value`; only the count field also holds a text of its own,
 * until it loses the focus.
 */
import { useState } from 'react'
import type { Amount } from '../core/values/money'
import { words } from '../core/values/words'
import { Field } from '../ui/forms/Field'
import { amountOf } from './lines'
import { suitCount } from './quantity'
import './lineFields.css'
import { NumberInput } from '../ui/forms/NumberInput'

interface Typed {
  unit: string
  value: string
  onChange(typed: string): void
}

/** Without a `unit` it is a sum. */
export const PriceField = ({ label, unit, ...input }: Omit<Typed, 'unit'> & { label: string; unit?: string }) => (
  <Field label={label}>
    <div className="line-dialog-amount">
      <NumberInput {...input} />
      {unit === undefined ? '元' : words`元/${unit}`}
    </div>
  </Field>
)

export function CountField(props: Typed & { label?: string; isSuit?: boolean }) {
  const { label = '数量：', unit, value, isSuit = false, onChange } = props
  // A suit's count is rounded at once, but not under the finger: 2.55 would be typed as 3, then 35.
  const [typing, setTyping] = useState<string>()
  return (
    <Field label={label}>
      <div className="line-dialog-amount">
        <NumberInput
          decimals={Infinity}
          signed
          value={(isSuit ? typing : undefined) ?? value}
          onBlur={() => setTyping(undefined)}
          onChange={typed => {
            setTyping(typed)
            // The caller gets the rounded count with each key, so a subtotal follows at once,
            // while the field goes on showing the typed text until it is left.
            onChange(isSuit ? suitCount(typed) : typed)
          }}
        />
        {unit}
      </div>
    </Field>
  )
}

export const Subtotal = ({
  label = '小计：',
  decimals = 2,
  ...line
}: {
  label?: string
  /**
   * Undefined also means 2, which `openLineDialog` relies on while the count is unchanged: 2.5 × 3
   * shows as 7.50.
   */
  decimals?: number
  price: Amount
  count: Amount
}) => (
  <Field label={label}>
    <span className="price">{amountOf(line).toFixed(decimals)}</span> 元
  </Field>
)
