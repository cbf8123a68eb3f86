/*
 * Keeps a half-typed number apart from the quantity that the parent holds. Buttons, blur and Enter
 * all end in one function, which drops the typed text and reports a changed number.
 */
import { Button } from 'antd-mobile'
import { AddOutline, MinusOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { whole } from '../../core/input/typedNumber'
import { NumberInput } from '../../ui/forms/NumberInput'
import './cart.css'

interface Props {
  name: string
  value: number
  onChange(quantity: number): void
}

/** A whole number, stepped down to 1 or typed. A typed one counts when its field is left. */
export function Quantity({ name, value, onChange }: Props) {
  // Undefined while nothing is being typed; the field then shows the parent's value.
  const [typed, setTyped] = useState<string>()

  function take(quantity: number) {
    setTyped(undefined)
    // Enter followed by blur therefore reports one change, not two.
    if (quantity !== value) onChange(quantity)
  }

  // An emptied field falls back to the old value, but a typed "0" counts as 0.
  const takeTyped = () => take(typed ? Number(typed) : value)

  return (
    <span className="quantity">
      <Button aria-label={`减少${name}`} disabled={value <= 1} onClick={() => take(value - 1)}>
        <MinusOutline />
      </Button>
      <NumberInput
        aria-label={`${name}数量`}
        {...whole}
        maxLength={6}
        value={typed ?? String(value)}
        onChange={setTyped}
        onBlur={takeTyped}
        onEnterPress={takeTyped}
      />
      <Button aria-label={`增加${name}`} onClick={() => take(value + 1)}>
        <AddOutline />
      </Button>
    </span>
  )
}
