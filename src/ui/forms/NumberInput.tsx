import { Input, type InputProps, type InputRef } from 'antd-mobile'
import { type RefObject, useLayoutEffect, useRef } from 'react'
import { takesNoScan } from '../../core/input/keyboard'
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
  const { decimals, cutsFraction, signed, keepsZeros, refusal, className = '', onChange, ...input } = props
  const shape = { decimals, cutsFraction, signed, keepsZeros }
  const field = useRef<InputRef>(null)
  const isMarked = !input.disabled && !input.readOnly && isMistyped(input.value, shape)
  const fault = isMarked ? (refusal ?? (decimals === 0 ? '请输入整数' : '请输入正确的数字')) : ''
  useLayoutEffect(() => field.current?.nativeElement?.setCustomValidity(fault), [fault])
  useSelected(field, input.value)
  return (
    <Input
      ref={field}
      // The number pads of some phones have no minus.
      inputMode={signed ? 'text' : decimals === 0 ? 'numeric' : 'decimal'}
      autoComplete="off"
      // What a tap selects needs no cross, which would lie on the digits.
      clearable={false}
      {...takesNoScan}
      {...input}
      className={isMarked ? `${className} wrong mistyped` : className}
      onChange={typed => onChange?.(typedNumber(typed, shape))}
    />
  )
}

/**
 * A number is typed anew rather than mended: whatever enters its field selects it, and a further tap places the cursor.
 * A page that fills the field anew meanwhile, as with what is left to pay, has that selected too.
 */
function useSelected(field: RefObject<InputRef>, value: string | undefined) {
  const isUntouched = useRef(false)
  useLayoutEffect(() => {
    const input = field.current!.nativeElement!
    let isFirstTap = false
    function enter() {
      isFirstTap = isUntouched.current = true
      input.select()
    }
    // Some web views put the cursor under the finger only as it is lifted.
    function tap() {
      if (isFirstTap) input.select()
      else isUntouched.current = false
      isFirstTap = false
    }
    const release = () => {
      isFirstTap = isUntouched.current = false
    }
    if (document.activeElement === input) enter()
    input.addEventListener('focus', enter)
    input.addEventListener('click', tap)
    input.addEventListener('input', release)
    input.addEventListener('blur', release)
  }, [field])
  useLayoutEffect(() => {
    if (isUntouched.current) field.current?.nativeElement?.select()
  }, [field, value])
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
