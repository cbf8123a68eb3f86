/*
 * Puts the wholesale profile into the checkout that retail shares.
 */
import { Checkout } from '../checkout/Checkout'
import { wholesale } from '../profile'

export default () => <Checkout profile={wholesale} />
