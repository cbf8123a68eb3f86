/*
 * Puts the retail profile into the checkout that wholesale shares.
 */
import { Checkout } from '../checkout/Checkout'
import { retail } from '../profile'

export default () => <Checkout profile={retail} />
