import type { CodeKind } from '../../money/codePayment'
import { brokenOffSale } from '../../sale/keys'
import type { Sale } from '../../sale/payment/order'
import { chargeByPayOrder } from '../../sale/payment/paymentWork'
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

/** Such a sale whose payment was broken off. The editor comes back with its lines, so no other suit may begin before it. */
export const unsettledPartsSale = () => brokenOffSale<Sale>(partsSale.pages.checkout)
