import { type RegionFields, regionFields, regionText } from '../core/regionFields'
import { Field } from './Field'
import { pickRegion } from './pickRegion'

interface Props {
  label: string
  value: RegionFields
  onChange(region: RegionFields): void
}

/** The line of a form in which a region is chosen. */
export function RegionField({ label, value, onChange }: Props) {
  const text = regionText(value)
  async function choose() {
    const levels = await pickRegion(value.regionId)
    if (levels) onChange(regionFields(levels))
  }
  return (
    <Field label={label}>
      <button type="button" className={text ? 'select field-choice' : 'select field-choice unchosen'} onClick={choose}>
        {text || '请选择地区'}
      </button>
    </Field>
  )
}
