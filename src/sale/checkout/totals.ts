/** The money of a sale, worked out from the checkout as it stands. */
import Big from 'big.js'
import { type Amount, decimal } from '../../core/money'
import { isAnonymous, isPassing, paysRetail } from '../../members/buyer'
import type { CheckoutState, CheckoutTotals } from './checkout'

const cents = (amount: Big) => amount.round(2, Big.roundHalfUp)
const smaller = (a: Big, b: Big) => (a.lt(b) ? a : b)

function sum<Line extends { selectCount: Amount }>(lines: Line[], amountOf: (line: Line) => Amount): Big {
  return lines.reduce((total, line) => total.plus(decimal(amountOf(line)).times(decimal(line.selectCount))), new Big(0))
}

/** What this buyer pays for the cart before any discount. */
export const priceTotal = ({ lines, buyer }: Pick<CheckoutState, 'lines' | 'buyer'>): Big =>
  cents(sum(lines, line => (paysRetail(buyer) ? line.retailPrice : line.memberPrice)))

export function checkoutTotals(state: CheckoutState): CheckoutTotals {
  const { lines, gifts, buyer, yajinKg, myScore } = state
  const discount = decimal(state.discount)
  const price = priceTotal(state)
  const due = price.minus(discount)

  const balance = isAnonymous(buyer) ? new Big(0) : decimal(buyer.accountAmount)
  const deducted = state.payType === 1 && balance.gt(0) ? smaller(balance, due) : new Big(0)
  const paid = decimal(state.paid)
  const deposit = yajinKg ? decimal(state.collectedDeposit) : new Big(0)

  const scoring = lines.filter(line => line.isScore)
  const memberPoints = sum(scoring, line => line.memberPrice).times(myScore)
  const points = paysRetail(buyer) ? sum(scoring, line => line.retailPrice).times(myScore) : memberPoints

  return {
    retailTotal: sum(lines, line => line.retailPrice).toNumber(),
    memberTotal: sum(lines, line => line.memberPrice).toNumber(),
    payAmount: due.toNumber(),
    accountDeductibleAmount: deducted.toNumber(),
    balanceBefore: balance.toNumber(),
    balanceAfter: balance.minus(deducted).toNumber(),
    uppaidAmount: paid.plus(deducted).minus(due).toNumber(),
    depositDue: cents(sum([...lines, ...gifts], line => line.deposit)).toNumber(),
    toCollect: paid.plus(deposit).toNumber(),
    // The discount takes its share of the points. Multiplied before divided, so that no third is lost.
    totalScore: state.isScore && !isPassing(buyer) && price.gt(0) ? wholePoints(points.times(due).div(price)) : 0,
    memberScore: wholePoints(memberPoints.minus(discount.times(myScore))),
  }
}

const wholePoints = (points: Big) => (points.lt(0) ? 0 : points.round(0, Big.roundDown).toNumber())
