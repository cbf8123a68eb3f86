import type { CodeKind } from '../../money/codePayment'
import { chargeByPayOrder } from '../../sale/payment/charge'
import type { Sale } from '../../sale/payment/order'
import type { Payable } from '../../sale/payment/payment'
import { applyRules, cartSteps, demandBuyer, moneySteps } from '../../sale/payment/steps'
import { type SaleProfile, wholesale } from '../../sale/profile'
import { partsOrder, partsStops } from './order'

const charge = ({ id, state, totals }: Sale, code: string) =>
  chargeByPayOrder(id, totals.toCollect, state.onlinePayType as CodeKind, code)

/** The wholesale sale within the suit editor: paid in cash, by WeChat or by Alipay, and never on the terminal. */
export const partsSale: SaleProfile = {
  ...wholesale,
  pages: { ...wholesale.pages, checkout: 'suitAdd' },
  payment: {
    ...wholesale.payment,
    order: partsOrder,
    steps: [demandBuyer, ...cartSteps, ...moneySteps, applyRules(partsStops)],
    askTerminal: undefined,
    charge,
  },
}

/** Where its payment was broken off, the editor comes back with its lines, so no other suit may begin before it. */
export const isPartsSale = (sale: Payable) => sale.checkoutPage === partsSale.pages.checkout
