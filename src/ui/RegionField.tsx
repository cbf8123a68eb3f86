/*
 * Shows the chosen region as a button that opens the picker. It holds no state: the picked levels
 * become region fields, go out through `onChange`, and appear once the parent passes them back as
 * `value`.
 */
import { type RegionFields, regionFields, regionText } from '../core/regionFields'
import { Field } from './Field'
import { pickRegion } from './pickRegion'

interface Props {
  label: string
  value: RegionFields
  onChange(region: RegionFields): void
  placeholder?: string
  disabled?: boolean
  wide?: boolean
}

/** The line of a form in which a region is chosen. */
export function RegionField({ label, value, onChange, placeholder = '请选择地区', disabled, wide }: Props) {
  const text = regionText(value)
  async function choose() {
    // The picker starts from the present region; without a result `onChange` is not called and the
    // value stays.
    const levels = await pickRegion(value.regionId)
    if (levels) onChange(regionFields(levels))
  }
  return (
    <Field label={label} wide={wide}>
      <button
        type="button"
        className={text ? 'select field-choice' : 'select field-choice unchosen'}
        disabled={disabled}
        onClick={choose}
      >
        {text || placeholder}
      </button>
    </Field>
  )
}
