/*
 * Puts the retail profile into the buyer picker of sales.
 */
import { BuyerPicker } from '../BuyerPicker'
import { retail } from '../profile'

export default () => <BuyerPicker profile={retail} />
