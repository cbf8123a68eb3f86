import type { ReactNode } from 'react'
import './Tick.css'

interface Props {
  checked?: boolean
  disabled?: boolean
  onChange(isOn: boolean): unknown
  'aria-label'?: string
}

/** On or off. The `Field` that it stands in gives it its name. */
export const Switch = ({ onChange, ...input }: Props) => (
  <input
    {...input}
    className="switch"
    type="checkbox"
    role="switch"
    onChange={event => onChange(event.target.checked)}
  />
)

interface TickProps extends Props {
  /** Some of what it stands for are ticked. */
  isHalf?: boolean
  className?: string
  children?: ReactNode
}

const tick =
  (type: 'checkbox' | 'radio') =>
  ({ isHalf = false, className = '', children, onChange, ...input }: TickProps) => (
    <label className={`tick ${className}`}>
      <input
        {...input}
        ref={box => {
          if (box) box.indeterminate = isHalf
        }}
        type={type}
        onChange={event => onChange(event.target.checked)}
      />
      {children && <span>{children}</span>}
    </label>
  )

/** A tick before what it says. */
export const Checkbox = tick('checkbox')

/** The same for one of several. */
export const Radio = tick('radio')
