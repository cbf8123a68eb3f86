import { isPositive } from '../../cart/lines'
import type { Check } from '../../core/input/checks'
import { priceNames } from '../prices'
import { canCollectOnline } from './checkoutEvents'
import type { CheckoutState } from './checkoutState'

const incomplete = ({ lines }: CheckoutState) => lines.find(line => line.isIncomplete)
const unpriced = ({ lines, prices }: CheckoutState) => lines.find(line => !isPositive(line[prices.line]))

/** What no checkout sells. Lines reach it past the picker's tests too: from a suit, a prescription or a formula. */
export const cartChecks: Check<CheckoutState>[] = [
  [incomplete, state => `${incomplete(state)?.goodsName}：该套装有下架产品`],
  [unpriced, state => `${unpriced(state)?.goodsName}：请输入正确的${priceNames[state.prices.line]}!`],
  // A tap on a button does not leave the field on every device.
  [state => state.onlinePayType !== '现金' && !canCollectOnline(state), '请输入正确的实付金额'],
]
