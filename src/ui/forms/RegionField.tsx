import { type RegionFields, regionFields, regionText } from '../../core/regions/regionFields'
import { pickRegion } from '../choices/pickRegion'
import { ChoiceField } from './Field'

interface Props {
  label: string
  value: RegionFields
  onChange(region: RegionFields): void
  placeholder?: string
  disabled?: boolean
  wide?: boolean
  /** Stands between the names of the levels. */
  separator?: string
}

/** The line of a form in which a region is chosen. */
export function RegionField({ label, value, onChange, placeholder = '请选择地区', disabled, wide, separator }: Props) {
  async function choose() {
    const levels = await pickRegion(value.regionId)
    if (levels) onChange(regionFields(levels))
  }
  return (
    <ChoiceField {...{ label, placeholder, disabled, wide }} text={regionText(value, separator)} onClick={choose} />
  )
}
