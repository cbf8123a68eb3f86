/*
 * Puts the wholesale profile into the buyer picker of sales.
 */
import { BuyerPicker } from '../BuyerPicker'
import { wholesale } from '../profile'

export default () => <BuyerPicker profile={wholesale} />
