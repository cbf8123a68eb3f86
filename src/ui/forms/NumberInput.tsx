import { Input, type InputProps, type InputRef } from 'antd-mobile'
import { type RefObject, useLayoutEffect, useRef } from 'react'
import { isMistyped, type NumberShape, typedNumber } from '../../core/input/typedNumber'
import { toast } from '../../core/tell'
import './Field.css'

export interface NumberInputProps
  extends NumberShape,
    Omit<InputProps, 'type' | 'inputMode' | 'clearable' | 'min' | 'max'> {
  /** What `numbersPass` says while the field is marked. */
  refusal?: string
}

/** The field for every amount, count, number of points or days. What is no number stays as typed, and is marked. */
export function NumberInput(props: NumberInputProps) {
  const { decimals, cutsFraction, signed, keepsZeros, refusal, className = '', value, onChange, ...input } = props
  const shape = { decimals, cutsFraction, signed, keepsZeros }
  const field = useRef<InputRef>(null)
  const isUntouched = useSelected(field)
  // The page may fill the field anew once it was entered, as with what is left to pay.
  useLayoutEffect(() => {
    if (isUntouched.current) field.current!.nativeElement!.select()
  }, [value])
  const isMarked = !input.disabled && !input.readOnly && isMistyped(value, shape)
  const fault = isMarked ? (refusal ?? (decimals === 0 ? '请输入整数' : '请输入正确的数字')) : ''
  useLayoutEffect(() => field.current?.nativeElement?.setCustomValidity(fault), [fault])
  return (
    <Input
      ref={field}
      // The number pads of some phones have no minus.
      inputMode={signed ? 'text' : decimals === 0 ? 'numeric' : 'decimal'}
      autoComplete="off"
      // What a tap selects needs no cross, which would lie on the digits.
      clearable={false}
      {...input}
      className={isMarked ? `${className} wrong mistyped` : className}
      value={value}
      onChange={typed => {
        isUntouched.current = false
        onChange?.(typedNumber(typed, shape))
      }}
    />
  )
}

/**
 * A number is typed anew rather than mended: whatever enters its field selects it, and a further tap places the cursor.
 * Answers whether it still stands as it was found.
 */
function useSelected(field: RefObject<InputRef>) {
  const isUntouched = useRef(false)
  useLayoutEffect(() => {
    const input = field.current!.nativeElement!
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

/**
 * Whether no number field is marked; the first that is says why and comes into sight. `FormPage` and `openForm` ask
 * this after their checks, and so does a page with a button of its own.
 */
export function numbersPass(within: ParentNode | null = document): boolean {
  const marked = within?.querySelector<HTMLInputElement>('.mistyped input')
  if (!marked) return true
  toast(marked.validationMessage)
  marked.scrollIntoView({ block: 'center' })
  return false
}

/** The number pad for digits that are no amount, such as codes and card numbers: `<Input {...digitKeys} />`. */
export const digitKeys = { inputMode: 'numeric' } as const
