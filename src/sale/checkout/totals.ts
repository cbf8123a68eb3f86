/** The money of a sale. */
import Big from 'big.js'
import { type Amount, decimal, toThousands } from '../../core/money'
import { isAnonymous, isPassing, totalPrice } from '../../members/buyer'
import type { CheckoutState, CheckoutTotals } from './checkout'

const cents = (amount: Big) => amount.round(2, Big.roundHalfUp)
const smaller = (a: Big, b: Big) => (a.lt(b) ? a : b)

function sum<Line extends { selectCount: Amount }>(lines: Line[], amountOf: (line: Line) => Amount): Big {
  return lines.reduce((total, line) => total.plus(decimal(amountOf(line)).times(decimal(line.selectCount))), new Big(0))
}

/** What this buyer pays for the cart before any discount. */
export const priceTotal = ({ lines, buyer }: Pick<CheckoutState, 'lines' | 'buyer'>): Big =>
  cents(sum(lines, line => line[totalPrice(buyer)]))

/** Works out every amount of the sale from the checkout as it stands, and changes nothing there. */
export function calculatemoney(state: CheckoutState): CheckoutTotals {
  const { lines, gifts, buyer, yajinKg } = state
  const discount = decimal(state.discount)
  const price = priceTotal(state)
  const due = price.minus(discount)

  const balance = isAnonymous(buyer) ? new Big(0) : decimal(buyer.accountAmount)
  const deducted = state.payType === 1 && balance.gt(0) ? smaller(balance, due) : new Big(0)
  const paid = decimal(state.paid)
  const deposit = yajinKg ? decimal(state.collectedDeposit) : new Big(0)

  return {
    retailTotal: sum(lines, line => line.retailPrice).toNumber(),
    memberTotal: sum(lines, line => line.memberPrice).toNumber(),
    payAmount: due.toNumber(),
    accountDeductibleAmount: deducted.toNumber(),
    balanceBefore: balance.toNumber(),
    balanceAfter: balance.minus(deducted).toNumber(),
    uppaidAmount: cents(paid.plus(deducted)).minus(due).toNumber(),
    depositDue: cents(sum([...lines, ...gifts], line => line.deposit)).toNumber(),
    toCollect: paid.plus(deposit).toNumber(),
    totalScore: computedScore(state, price, due),
    memberScore: wholePoints(cartPoints(state, 'memberPrice').minus(discount.times(state.myScore))),
  }
}

/** The points that the sale earns. The discount takes its share of them. */
function computedScore(state: CheckoutState, price: Big, due: Big): number {
  if (!state.isScore || isPassing(state.buyer) || price.lte(0)) return 0
  const points = cartPoints(state, totalPrice(state.buyer))
  // Multiplied before divided, so that no third is lost.
  return wholePoints(points.times(due).div(price))
}

/** The points of the cart before any discount. */
const cartPoints = ({ lines, myScore }: CheckoutState, price: 'retailPrice' | 'memberPrice'): Big =>
  sum(
    lines.filter(line => line.isScore),
    line => line[price],
  ).times(myScore)

const wholePoints = (points: Big) => (points.lt(0) ? 0 : points.round(0, Big.roundDown).toNumber())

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
