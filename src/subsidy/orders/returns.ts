/** The partial return of a subsidised sale, always in the units that it was sold by. */
import type { Check } from '../../core/input/checks'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { cartTotal, fen, hundredths, isSmallUnit, lineAmount, quantityRule, withAmounts, withoutDust } from '../amounts'
import type { RefundedLine, ReturnLine, SettledLine, SubsidyOrderLine, SubsidySaleOrder } from '../records'

export interface ReturnOrderInfo {
  selectedGoods: RefundedLine[]
  orderDetail?: SubsidySaleOrder
}

const tellsCount = ({ saleCount }: SubsidyOrderLine) => (saleCount ?? '') !== ''

/**
 * A stored line whose grams cost what was paid for them: the sale may have rounded the price of one to whole fen. The
 * line's amount tells the price, be it that of the sale or what is left of it after a return.
 */
export function asCharged(line: SubsidyOrderLine): SubsidyOrderLine {
  const { totalAmout, saleCount, goodsPrice, specMetering } = line
  if (!isSmallUnit(line.saleUnit) || (totalAmout ?? '') === '' || !toMoney(saleCount)) return line
  const rounded = { ...line, chargedPrice: hundredths(toMoney(goodsPrice) / (toMoney(specMetering) || 1)) }
  const distance = (priced: SubsidyOrderLine) =>
    Math.min(...[lineAmount(priced), stillPaid([priced])].map(amount => Math.abs(amount - toMoney(totalAmout))))
  const nearest = distance(rounded) < distance(line) ? rounded : line
  // Each return may have taken a fen more or less from the line, so that the order's sum is right.
  return distance(nearest) < 0.05 ? nearest : { ...line, chargedPrice: toMoney(totalAmout) / toMoney(saleCount) }
}

/** What the farmer still has of a line; no bound where it does not tell what was sold. */
export const returnable = (line: SubsidyOrderLine) =>
  tellsCount(line) ? withoutDust(toMoney(line.saleCount) - toMoney(line.returnCount)) : Infinity

/** Chosen lines by what the farmer has of them now. */
export const asHeldNow = (chosen: ReturnLine[], sold: SubsidyOrderLine[]): ReturnLine[] =>
  chosen.map(line => {
    const now = sold.find(({ id }) => id === line.id)
    if (!now) return line
    const held = { ...line, returnCount: now.returnCount }
    const returnNum = Math.min(line.returnNum, returnable(held))
    return { ...held, returnNum, active: line.active && returnNum > 0 }
  })

export function returnChecks(line: SubsidyOrderLine): Check<number>[] {
  const most = returnable(line)
  // A rest below the unit's least can come back too.
  const least = Math.min(most, quantityRule(line.saleUnit).least)
  return [
    [count => count < least, words`退货数量不能小于${least}${line.saleUnit}`],
    [count => count > most, words`退货数量不能超过可退数量${most}${line.saleUnit}`],
  ]
}

/** What the goods have cost that are back. It is rounded once, as the sale was: all returns add up to what the farmer paid. */
const givenBack = (lines: SubsidyOrderLine[]) =>
  cartTotal(lines.map(line => ({ ...line, saleCount: line.returnCount })))

/** The chosen lines of an order, with what the farmer gets for each. */
export function withRefunds(lines: ReturnLine[]): RefundedLine[] {
  const chosen = lines.filter(line => line.active)
  const afterwards = lines.map(line =>
    line.active ? { ...line, returnCount: toMoney(line.returnCount) + line.returnNum } : line,
  )
  const parts = chosen.map(line => ({ ...line, saleCount: line.returnNum }))
  const refunds = withAmounts(parts, givenBack(afterwards) - givenBack(lines))
  return chosen.map((line, place) => ({ ...line, refund: refunds[place].totalAmout }))
}

/** What so much of a line would give back by itself. */
export const refundFor = (line: SubsidyOrderLine, returnNum: number) =>
  withRefunds([{ ...line, active: true, returnNum }])[0].refund

/** What comes back of a line, to be shown as a sold one is. */
export const returnedPart = (line: RefundedLine): SettledLine => ({
  ...line,
  saleCount: line.returnNum,
  totalAmout: line.refund,
})

/** What a farmer has paid for the goods that he still has. A line's amount may have been lowered by an earlier return. */
export function stillPaid(lines: SubsidyOrderLine[]) {
  const sold = lines.map(line =>
    tellsCount(line) ? line : { ...line, saleCount: 1, chargedPrice: toMoney(line.totalAmout) },
  )
  return hundredths(cartTotal(sold) - givenBack(lines))
}

export const returnRequest = ({ selectedGoods, orderDetail }: ReturnOrderInfo, comm: string) => ({
  id: orderDetail?.id,
  status: orderDetail?.status,
  detailEidtRequst: selectedGoods.map(({ chargedPrice, refund, ...line }) => ({
    ...line,
    returnCount: line.returnNum,
    returnUnit: line.saleUnit,
    returnConvertScale: withoutDust(line.returnNum * toMoney(line.convertScale)),
    returnAmount: fen(refund),
    comm,
    goodsPrice: fen(toMoney(line.goodsPrice)),
    totalAmout: fen(toMoney(line.totalAmout)),
    goodsCostAmount: fen(toMoney(line.goodsCostAmount)),
  })),
})
