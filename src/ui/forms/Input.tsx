import { CloseCircleFill } from 'antd-mobile-icons'
import { createContext, forwardRef, type InputHTMLAttributes, useContext } from 'react'
import './Input.css'

export interface InputProps extends Omit<InputHTMLAttributes<HTMLInputElement>, 'value' | 'onChange'> {
  value?: string
  onChange?(typed: string): void
  onEnterPress?(): unknown
  /** Without it no cross empties the field while it is typed in. */
  clearable?: boolean
}

/** The element that names the controls of a form's line. The units and buttons beside them are no part of their names. */
export const FieldName = createContext<string | undefined>(undefined)

/** A line in its frame, for `TextInput` and `NumberInput`. */
export const Input = forwardRef<HTMLInputElement, InputProps>(
  ({ value = '', onChange, onEnterPress, onKeyDown, clearable = true, className = '', ...input }, ref) => {
    const isGiven = input.disabled || input.readOnly
    const nameId = useContext(FieldName)
    return (
      <div className={`input ${isGiven ? 'given' : ''} ${className}`}>
        <input
          aria-labelledby={input['aria-label'] ? undefined : nameId}
          {...input}
          ref={ref}
          value={value}
          onChange={event => onChange?.(event.target.value)}
          onKeyDown={event => {
            if (event.key === 'Enter' && !event.nativeEvent.isComposing) onEnterPress?.()
            onKeyDown?.(event)
          }}
        />
        {clearable && value && !isGiven && (
          // No button, or the field's label would name it too. The field keeps the keyboard.
          <span aria-hidden onMouseDown={event => event.preventDefault()} onClick={() => onChange?.('')}>
            <CloseCircleFill />
          </span>
        )}
      </div>
    )
  },
)
