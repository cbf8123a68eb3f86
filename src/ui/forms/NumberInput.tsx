import { Input, type InputProps, type InputRef } from 'antd-mobile'
import { useLayoutEffect, useRef } from 'react'
import { takesNoScan } from '../../core/input/keyboard'
import { isMistyped, type NumberShape, typedNumber } from '../../core/input/typedNumber'
import { toast } from '../../core/tell'
import './Field.css'

export interface NumberInputProps extends NumberShape, Omit<InputProps, 'type' | 'inputMode' | 'min' | 'max'> {
  /** What `numbersPass` says while the field is marked. */
  refusal?: string
}

/** The field for every amount, count, number of points or days. What is no number stays as typed, and is marked. */
export function NumberInput(props: NumberInputProps) {
  const { decimals, cutsFraction, signed, refusal, className = '', onChange, ...input } = props
  const shape = { decimals, cutsFraction, signed }
  const field = useRef<InputRef>(null)
  const isMarked = !input.disabled && !input.readOnly && isMistyped(input.value, shape)
  const fault = isMarked ? (refusal ?? (decimals === 0 ? '请输入整数' : '请输入正确的数字')) : ''
  useLayoutEffect(() => field.current?.nativeElement?.setCustomValidity(fault), [fault])
  return (
    <Input
      ref={field}
      // The number pads of some phones have no minus.
      inputMode={signed ? 'text' : decimals === 0 ? 'numeric' : 'decimal'}
      autoComplete="off"
      {...takesNoScan}
      {...input}
      className={isMarked ? `${className} wrong mistyped` : className}
      onChange={typed => onChange?.(typedNumber(typed, shape))}
    />
  )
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
