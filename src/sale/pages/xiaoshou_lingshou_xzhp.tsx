import { kept } from '../../core/keys'
import { PickerTour } from '../PickerTour'
import { retail } from '../profile'
import { SalePicker } from '../SalePicker'

export default () => (kept.isGuide.get() ? <PickerTour profile={retail} /> : <SalePicker profile={retail} />)
