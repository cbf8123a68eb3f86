/** The fields that the dialog of a cart line is put together from: `openForm` with these, and with its cart's own checks. */
import { Input } from 'antd-mobile'
import { useState } from 'react'
import type { Amount } from '../core/money'
import { AmountInput } from '../ui/forms/AmountInput'
import { Field } from '../ui/forms/Field'
import { amountOf } from './lines'
import { typedCount } from './quantity'
import './lineFields.css'

interface Typed {
  unit: string
  value: string
  onChange(typed: string): void
}

export const PriceField = ({ label, unit, ...input }: Typed & { label: string; onFocus?(): void }) => (
  <Field label={label}>
    <div className="line-dialog-amount">
      <AmountInput {...input} />
      元/{unit}
    </div>
  </Field>
)

/** A tap empties it: a count is typed anew rather than mended. */
export function CountField(props: Typed & { label?: string; isSuit?: boolean }) {
  const { label = '数量：', unit, value, isSuit = false, onChange } = props
  // A suit's count is rounded at once, but not under the finger: 2.55 would be typed as 3, then 35.
  const [typing, setTyping] = useState<string>()
  return (
    <Field label={label}>
      <div className="line-dialog-amount">
        <Input
          inputMode="decimal"
          autoComplete="off"
          value={(isSuit ? typing : undefined) ?? value}
          onFocus={() => onChange('')}
          onBlur={() => setTyping(undefined)}
          onChange={typed => {
            setTyping(typedCount(typed, false))
            onChange(typedCount(typed, isSuit))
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
  decimals?: number
  price: Amount
  count: Amount
}) => (
  <Field label={label}>
    <span className="price">{amountOf(line).toFixed(decimals)}</span> 元
  </Field>
)
