import type { ReactNode } from 'react'
import { FieldLabel } from '../forms/Field'
import './ChoiceButtons.css'

interface Look<Value> {
  options: { value: Value; label: ReactNode; disabled?: boolean }[]
  /** Makes it a line of a form. No `Field`: whose label would press the first button. */
  label?: string
  /** Puts the buttons of a line below its label. */
  wide?: boolean
  /** One below the other, for long names. */
  stacked?: boolean
  'aria-label'?: string
}

interface Props<Value> extends Look<Value> {
  role: 'radio' | 'checkbox'
  isChosen(value: Value): boolean
  onPress(value: Value): void
}

function Buttons<Value>({ options, label, wide, stacked, role, isChosen, onPress, ...name }: Props<Value>) {
  const buttons = (
    <div
      className={stacked ? 'choices stacked' : 'choices'}
      role={role === 'radio' ? 'radiogroup' : 'group'}
      aria-label={label?.replace('*', '').trim()}
      {...name}
    >
      {options.map(({ value, label, disabled }, place) => (
        <button
          key={place}
          type="button"
          role={role}
          aria-checked={isChosen(value)}
          disabled={disabled}
          onClick={() => onPress(value)}
        >
          {label}
        </button>
      ))}
    </div>
  )
  if (!label) return buttons
  return (
    <div className={wide ? 'field wide' : 'field'}>
      <FieldLabel>{label}</FieldLabel>
      {buttons}
    </div>
  )
}

interface ChoiceProps<Value> extends Look<Value> {
  /** None is chosen while it is none of them. */
  value?: Value
  onChange(value: NoInfer<Value>): void
  /** It also hears a tap on what is chosen already. */
  hearsAgain?: boolean
}

/** Buttons of which exactly one is active. */
export const ChoiceButtons = <Value,>({ value, onChange, hearsAgain, ...look }: ChoiceProps<Value>) => (
  <Buttons
    {...look}
    role="radio"
    isChosen={one => one === value}
    onPress={one => (hearsAgain || one !== value) && onChange(one)}
  />
)

interface TickProps<Value> extends Look<Value> {
  value: Value[]
  onChange(value: Value[]): void
}

/** The same for any number of them, told in the order in which they were chosen. */
export const TickButtons = <Value,>({ value, onChange, ...look }: TickProps<Value>) => (
  <Buttons
    {...look}
    role="checkbox"
    isChosen={one => value.includes(one)}
    onPress={one => onChange(value.includes(one) ? value.filter(other => other !== one) : [...value, one])}
  />
)
