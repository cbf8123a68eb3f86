import './SelectField.css'

interface Props {
  /** Stands selected until something is chosen, and cannot be chosen itself. */
  placeholder: string
  options: { label: string; value: string }[]
  /** Empty while nothing is chosen. */
  value: string
  onChange(value: string): void
  label?: string
}

/** One of a list, with the device's own chooser. */
export const SelectField = ({ placeholder, options, value, onChange, label }: Props) => (
  <select className="select-field" aria-label={label} value={value} onChange={event => onChange(event.target.value)}>
    <option value="" disabled>
      {placeholder}
    </option>
    {options.map(option => (
      <option key={option.value} value={option.value}>
        {option.label}
      </option>
    ))}
  </select>
)
