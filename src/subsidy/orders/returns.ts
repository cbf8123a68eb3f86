/** The partial return of a subsidised sale, always in the units that it was sold by. */
import type { Check } from '../../core/input/checks'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { fen, hundredths, isSmallUnit, lineAmount, quantityRule, sum, withoutDust } from '../amounts'
import type { ReturnLine, SettledLine, SubsidyOrderLine, SubsidySaleOrder } from '../records'

export interface ReturnOrderInfo {
  selectedGoods: ReturnLine[]
  orderDetail?: SubsidySaleOrder
}

const tellsCount = ({ saleCount }: SubsidyOrderLine) => (saleCount ?? '') !== ''

/**
 * A stored line whose grams cost what was paid for them: other clients round the price of one to whole fen. The line's
 * amount tells the price, be it that of the sale or what is left of it after a return.
 */
export function asCharged(line: SubsidyOrderLine): SubsidyOrderLine {
  const { totalAmout, saleCount, goodsPrice, specMetering } = line
  if (!isSmallUnit(line.saleUnit) || (totalAmout ?? '') === '' || !toMoney(saleCount)) return line
  const rounded = { ...line, chargedPrice: hundredths(toMoney(goodsPrice) / (toMoney(specMetering) || 1)) }
  return (
    [line, rounded].find(priced => stillPaid([priced]) === toMoney(totalAmout)) ?? {
      ...line,
      chargedPrice: toMoney(totalAmout) / toMoney(saleCount),
    }
  )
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

/** What so much of a line has cost. Its own amount does not tell: the server may have lowered that by an earlier return. */
const paidFor = (line: SubsidyOrderLine, saleCount: number) => lineAmount({ ...line, saleCount })

/** What a farmer gets for so much more of a line. With what he got before it is rounded once: all parts add up to what he paid. */
export function refundFor(line: SubsidyOrderLine, count: number) {
  const before = toMoney(line.returnCount)
  return hundredths(paidFor(line, before + count) - paidFor(line, before))
}

/** What comes back of a line, to be shown as a sold one is. */
export const returnedPart = (line: ReturnLine): SettledLine => ({
  ...line,
  saleCount: line.returnNum,
  totalAmout: refundFor(line, line.returnNum),
})

/** What a farmer has paid for the goods that he still has. */
export const stillPaid = (lines: SubsidyOrderLine[]) =>
  hundredths(
    sum(
      lines.map(line => {
        const paid = tellsCount(line) ? lineAmount(line) : toMoney(line.totalAmout)
        return paid - paidFor(line, toMoney(line.returnCount))
      }),
    ),
  )

export const returnRequest = ({ selectedGoods, orderDetail }: ReturnOrderInfo, comm: string) => ({
  id: orderDetail?.id,
  status: orderDetail?.status,
  detailEidtRequst: selectedGoods.map(({ chargedPrice, ...line }) => ({
    ...line,
    returnCount: line.returnNum,
    returnUnit: line.saleUnit,
    returnConvertScale: withoutDust(line.returnNum * toMoney(line.convertScale)),
    returnAmount: fen(refundFor({ ...line, chargedPrice }, line.returnNum)),
    comm,
    goodsPrice: fen(toMoney(line.goodsPrice)),
    totalAmout: fen(toMoney(line.totalAmout)),
    goodsCostAmount: fen(toMoney(line.goodsCostAmount)),
  })),
})
