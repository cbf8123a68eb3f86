import type { ReactNode } from 'react'
import './Field.css'

/** A line of a form: what it is called, and its control or text. */
export const Field = ({ label, children }: { label: string; children: ReactNode }) => (
  <label className="field">
    <span className="field-label">{label}</span>
    <span className="field-value">{children}</span>
  </label>
)

interface SelectProps {
  value: string
  options: { value: string; label: string }[]
  onChange(value: string): void
  /** Stands selected while the value is empty, and cannot be chosen itself. */
  placeholder?: string
  disabled?: boolean
  'aria-label'?: string
}

/** One of a few; the device shows the choices in its own way. */
export const Select = ({ options, onChange, placeholder, ...select }: SelectProps) => (
  <select className="select" {...select} onChange={event => onChange(event.target.value)}>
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
