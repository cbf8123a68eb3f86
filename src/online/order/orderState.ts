/** The confirm screen is a checkout: with a partner in place of the buyer, and without deduction, deposit or points. */
import type { GiftLine } from '../../cart/records'
import type { MemberRecord } from '../../members/records'
import { openCheckout } from '../../sale/checkout/checkoutEvents'
import type { CheckoutState } from '../../sale/checkout/checkoutState'
import { memberPrices, type SalePrices } from '../../sale/prices'
import type { CartLine } from '../../sale/records'
import type { Partner, Trade } from './cart'

/** What the picker has told the screen in its address. */
export interface OrderTerms {
  trade: Trade
  /** A request, or a distribution to a branch. */
  isAtCost: boolean
  /** Whoever asks for goods may not be allowed to see what they cost. */
  hidesPrices?: boolean
  isDirectLink: boolean
}

interface Picked extends Pick<CheckoutState, 'salesman'> {
  lines: CartLine[]
  gifts?: GiftLine[]
  partner?: Partner
}

const asBuyer = (partner: Partner): MemberRecord =>
  'memberName' in partner ? partner : { ...partner, memberName: partner.supplierName }

const atCost = (): SalePrices => ({ reduced: 'memberPrice', line: 'memberPrice' })

/** At cost, the cost price stands in for the member price everywhere, whatever grade a branch has as a member. */
export const openOrder = ({ isAtCost }: OrderTerms, { lines, partner, ...rest }: Picked): CheckoutState =>
  openCheckout(
    {
      ...rest,
      lines: isAtCost ? lines.map(line => ({ ...line, memberPrice: line.costPrice })) : lines,
      buyer: partner && asBuyer(partner),
      yajinKg: false,
      myScore: 0,
    },
    isAtCost ? atCost : memberPrices,
  )
