import { Selector } from 'antd-mobile'
import type { Option } from './options'

/** Buttons of which exactly one is active. */
export const ChoiceButtons = (props: { options: Option[]; value: string; onChange(value: string): void }) => (
  <Selector
    options={props.options}
    value={[props.value]}
    onChange={([value]) => value !== undefined && props.onChange(value)}
  />
)
