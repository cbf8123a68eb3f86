import { type RefObject, useLayoutEffect, useRef, useState } from 'react'
import { type NumberShape, typedNumber } from '../../core/input/typedNumber'
import './Field.css'
import { Input, type InputProps } from './Input'

export interface NumberInputProps
  extends NumberShape,
    Omit<InputProps, 'type' | 'inputMode' | 'clearable' | 'min' | 'max'> {}

/** What the page hears: 5 of "5.", and of a minus alone nothing yet. */
const numberOf = (typed: string) => typed.replace(/^-$|\.$/, '')

/** The field for every amount, count, number of points or days. Nothing else gets in. */
export function NumberInput(props: NumberInputProps) {
  const { decimals, signed, keepsZeros, value = '', onChange, onBlur, ...input } = props
  const field = useRef<HTMLInputElement>(null)
  const isUntouched = useSelected(field)
  const [typed, setTyped] = useState('')
  /** What a Chinese keyboard is still composing. Corrected before that is done, it would be written twice. */
  const [composed, setComposed] = useState<string>()
  const shown = numberOf(typed) === value ? typed : value
  // The page may fill the field anew once it was entered, as with what is left to pay.
  useLayoutEffect(() => {
    if (isUntouched.current) field.current!.select()
  }, [value])

  function type(text: string, isComposed = composed === undefined) {
    const read = typedNumber(text, { decimals, signed, keepsZeros })
    // A whole number that is typed as "7.8" keeps its point till the field is left, or 7 and 8 would make 78. Pasted it is 7.
    const isPasted = /\d$/.test(text) && !shown.includes('.')
    const number = isPasted ? read?.replace(/\.$/, '') : read
    setComposed(isComposed ? undefined : text)
    if (number !== undefined) isUntouched.current = false
    if (isComposed) write(number ?? shown, text)
    if (number === undefined) return
    setTyped(number)
    onChange?.(numberOf(number))
  }

  /** The cursor stays where it was, or the next digit would go to the end. */
  function write(next: string, text: string) {
    const input = field.current!
    const dropped = text.startsWith(next) ? 0 : text.length - next.length
    const place = input.selectionEnd! - dropped
    if (next === text) return
    input.value = next
    if (isUntouched.current) input.select()
    else input.setSelectionRange(place, place)
  }

  return (
    <Input
      ref={field}
      inputMode={decimals === 0 ? 'numeric' : 'decimal'}
      autoComplete="off"
      // What a tap selects needs no cross, which would lie on the digits.
      clearable={false}
      {...input}
      value={composed ?? shown}
      onChange={text => type(text)}
      onCompositionStart={() => setComposed(shown)}
      onCompositionEnd={event => type(event.currentTarget.value, true)}
      onBlur={event => {
        setTyped('')
        onBlur?.(event)
      }}
    />
  )
}

/**
 * A number is typed anew rather than mended: whatever enters its field selects it, and a further tap places the cursor.
 * Answers whether it still stands as it was found.
 */
function useSelected(field: RefObject<HTMLInputElement>) {
  const isUntouched = useRef(false)
  useLayoutEffect(() => {
    const input = field.current!
    let isFirstTap = false
    function enter() {
      isFirstTap = isUntouched.current = true
      input.select()
    }
    // A tap on what is selected would leave it so, or only show its handles.
    function press() {
      if (!isUntouched.current || isFirstTap) return
      isUntouched.current = false
      input.setSelectionRange(0, 0)
    }
    // Some web views put the cursor under the finger only as it is lifted.
    function lift() {
      if (isUntouched.current) input.select()
      isFirstTap = false
    }
    if (document.activeElement === input) enter()
    input.addEventListener('focus', enter)
    input.addEventListener('mousedown', press)
    input.addEventListener('click', lift)
    input.addEventListener('blur', () => (isUntouched.current = false))
  }, [field])
  return isUntouched
}

/** The number pad for digits that are no amount, such as codes and card numbers: `<Input {...digitKeys} />`. */
export const digitKeys = { inputMode: 'numeric' } as const
