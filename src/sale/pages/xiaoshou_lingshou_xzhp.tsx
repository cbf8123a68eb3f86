/*
 * Puts the retail profile into the goods picker of sales.
 */
import { SalePicker } from '../picker/SalePicker'
import { retail } from '../profile'

export default () => <SalePicker profile={retail} />
