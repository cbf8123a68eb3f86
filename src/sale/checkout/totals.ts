/** The money of a sale. */
import Big from 'big.js'
import { linesText } from '../../cart/lines'
import { type Amount, cents, decimal, sumOf, toThousands } from '../../core/values/money'
import { isAnonymous, isPassing } from '../../members/buyer'
import { afterDeposit, type Bill, settle } from '../../money/settlement'
import type { Price } from '../prices'
import type { CheckoutState, CheckoutTotals } from './checkoutState'

function sum<Line extends { selectCount: Amount }>(lines: Line[], amountOf: (line: Line) => Amount): Big {
  return sumOf(lines.map(line => decimal(amountOf(line)).times(decimal(line.selectCount))))
}

/** What this buyer pays for the cart before any discount. */
export const priceTotal = ({ lines, prices }: CheckoutState): Big => cents(sum(lines, line => line[prices.line]))

/** An anonymous buyer has no account. */
export const billOf = (state: CheckoutState): Bill => ({
  total: priceTotal(state),
  balance: isAnonymous(state.buyer) ? 0 : state.buyer.accountAmount,
})

/** Whom the sale is for, and what is sold at which price. */
export const matterOf = ({ buyer, lines, prices }: CheckoutState) => ({
  partnerId: buyer.id,
  lines: linesText(lines.map(line => ({ id: line.id, price: line[prices.line], count: line.selectCount }))),
})

/** Works out every amount of the sale from the checkout as it stands, and changes nothing there. */
export function calculatemoney(state: CheckoutState): CheckoutTotals {
  const { lines, gifts, prices, yajinKg } = state
  const settlement = settle(billOf(state), state)
  const total = priceTotal(state)
  const discount = total.minus(settlement.payAmount)
  const deposit = yajinKg ? decimal(state.collectedDeposit) : new Big(0)
  const changeOrDebt = afterDeposit(settlement.uppaidAmount, deposit)
  const depositPaid = decimal(settlement.uppaidAmount).minus(changeOrDebt)

  return {
    retailTotal: sum(lines, line => line.retailPrice).toNumber(),
    reducedTotal: sum(lines, line => line[prices.reduced]).toNumber(),
    ...settlement,
    depositDue: cents(sum([...lines, ...gifts], line => line.deposit)).toNumber(),
    changeOrDebt,
    toCollect: decimal(state.paid).plus(deposit).minus(depositPaid).toNumber(),
    totalScore: computedScore(state, total, decimal(settlement.payAmount)),
    reducedScore: wholePoints(cartPoints(state, prices.reduced).minus(discount.times(state.myScore))),
  }
}

/** The points that the sale earns. The discount takes its share of them. */
function computedScore(state: CheckoutState, price: Big, due: Big): number {
  if (!state.isScore || isPassing(state.buyer) || price.lte(0)) return 0
  const points = cartPoints(state, state.prices.line)
  // Multiplied before divided, so that no third is lost.
  return wholePoints(points.times(due).div(price))
}

/** The points of the cart before any discount. */
const cartPoints = ({ lines, myScore }: CheckoutState, price: Price): Big =>
  sum(
    lines.filter(line => line.isScore),
    line => line[price],
  ).times(myScore)

const wholePoints = (points: Big) => (points.lt(0) ? 0 : points.round(0, Big.roundDown).toNumber())

/** The totals of the same sale once the account holds another amount than was known. */
export const withBalance = (totals: CheckoutTotals, balance: Amount): CheckoutTotals => ({
  ...totals,
  balanceBefore: decimal(balance).toNumber(),
  balanceAfter: decimal(balance).minus(totals.accountDeductibleAmount).toNumber(),
})

/** The balance before, and what the sale leaves of it. */
export function balanceNote({
  balanceBefore,
  balanceAfter,
  accountDeductibleAmount,
  payAmount,
}: CheckoutTotals): string {
  const isUsedUp = accountDeductibleAmount > 0 && accountDeductibleAmount < payAmount
  return `${toThousands(balanceBefore)}${isUsedUp ? '元， 剩余 0' : `元，剩余 ${toThousands(balanceAfter)}`}`
}
