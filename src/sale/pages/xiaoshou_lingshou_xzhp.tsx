import { retail } from '../profile'
import { SalePicker } from '../SalePicker'

export default function RetailPicker() {
  return <SalePicker profile={retail} />
}
