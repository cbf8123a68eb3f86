import { type ReactNode, useId } from 'react'
import './Field.css'
import type { Option } from '../choices/options'
import { FieldName, type InputProps } from './Input'
import { NumberInput, type NumberInputProps } from './NumberInput'
import { TextInput } from './TextInput'

/** The names of a record's fields that hold texts. */
export type TextField<Fields> = { [Name in keyof Fields]-?: Fields[Name] extends string ? Name : never }[keyof Fields]

interface FieldProps {
  label: ReactNode
  /** Puts long choices below the label, where they can be read in full on a phone. */
  wide?: boolean
  children: ReactNode
}

/** What a line is called. A "*" anywhere in the text marks it as required, and is drawn in red before it: no part of the name. */
export function FieldLabel({ children, isWrong, id }: { children: ReactNode; isWrong?: boolean; id?: string }) {
  const [before, after] = typeof children === 'string' ? children.split('*') : [children]
  return (
    <span id={id} className={isWrong ? 'field-label alarm' : 'field-label'}>
      {before}
      {after !== undefined && <span className="field-required alarm" />}
      {after}
    </span>
  )
}

/** A line of a form: what it is called, and its control or text. */
export function Field({ label, wide, children }: FieldProps) {
  const nameId = useId()
  return (
    <label className={wide ? 'field wide' : 'field'}>
      <FieldLabel id={nameId}>{label}</FieldLabel>
      <FieldName.Provider value={nameId}>
        <span>{children}</span>
      </FieldName.Provider>
    </label>
  )
}

/**
 * Draws the typed lines of a form: `const text = textFields(fields, change)`, then `text('name', '姓名', { maxLength: 18 })`.
 * The field called `wrong` is marked. No text begins with a blank, so that one of blanks alone is none.
 */
export const textFields =
  <Fields,>(fields: Fields, change: (edited: Partial<Fields>) => void, wrong?: string) =>
  (name: TextField<Fields>, label: string, input: InputProps = {}) => (
    <Field label={label}>
      <TextInput
        autoComplete="off"
        className={name === wrong ? 'wrong' : undefined}
        value={fields[name] as string}
        onChange={typed => change({ [name]: typed.trimStart() } as Partial<Fields>)}
        {...input}
      />
    </Field>
  )

/**
 * Draws the number lines of a form: `const number = numberFields(fields, change)`, then `number('days', '天数', whole)`.
 */
export const numberFields =
  <Fields,>(fields: Fields, change: (edited: Partial<Fields>) => void) =>
  (name: TextField<Fields>, label: string, input: NumberInputProps = {}) => (
    <Field label={label}>
      <NumberInput
        value={fields[name] as string}
        onChange={typed => change({ [name]: typed } as Partial<Fields>)}
        {...input}
      />
    </Field>
  )

interface PickProps {
  text?: string | null
  placeholder?: string
  'aria-label'?: string
  disabled?: boolean
  'aria-invalid'?: boolean
  onClick(): void
}

/** Looks like a field, but its text is chosen elsewhere: on a page or in a sheet that a tap opens. */
export function PickButton({ text, placeholder, 'aria-label': label, ...button }: PickProps) {
  const shown = text || placeholder
  return (
    <button
      type="button"
      className={text ? 'select' : 'select unchosen'}
      aria-label={label && `${label} ${shown}`}
      {...button}
    >
      {shown}
    </button>
  )
}

/** A line of a form whose value is chosen elsewhere: on a page or in a sheet that a tap opens. */
export const ChoiceField = ({ label, wide, ...button }: PickProps & Omit<FieldProps, 'children'>) => (
  <Field label={label} wide={wide}>
    <PickButton {...button} />
  </Field>
)

interface SelectProps {
  value: string
  options: Option[]
  onChange(value: string): void
  /** Stands selected while the value is empty, and cannot be chosen itself. */
  placeholder?: string
  disabled?: boolean
  'aria-label'?: string
}

/** One of a few; the device shows the choices in its own way. */
export const Select = ({ options, onChange, placeholder, ...select }: SelectProps) => (
  <select
    className={placeholder && !select.value ? 'select unchosen' : 'select'}
    {...select}
    onChange={event => onChange(event.target.value)}
  >
    {placeholder && (
      <option value="" disabled>
        {placeholder}
      </option>
    )}
    {options.map(option => (
      <option key={option.value} value={option.value}>
        {option.label}
      </option>
    ))}
  </select>
)
