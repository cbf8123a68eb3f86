/*
 * Puts the wholesale profile into the goods picker of sales.
 */
import { SalePicker } from '../picker/SalePicker'
import { wholesale } from '../profile'

export default () => <SalePicker profile={wholesale} />
