/** The lines of a stored sale, and what follows from them. */
import type Big from 'big.js'
import { amountOf, isPositive, totalOf } from '../../cart/lines'
import { type Amount, cents, decimal, sumOf } from '../../core/values/money'
import { afterDeposit } from '../../money/settlement'
import type { LineGoods, SaleDocumentInfo, SaleDocumentRow, SaleLine, SaleSuit } from '../records'

/** A suit stands in a document as one line, described by its parts. */
export const suitWording = (parts: LineGoods[]) => ({
  specifications: parts.map(part => part.goodsName).join('+'),
  packageUnit: '套',
})

function suitLine(suit: SaleSuit): SaleLine {
  const list = suit.list ?? []
  const isEnable = list.some(part => part.isEnable)
  const isLimit = !isEnable && list.some(part => part.isLimit)
  const score = sumOf(list.map(part => part.score)).toNumber()
  return { ...suit, ...suitWording(list), list, isEnable, isLimit, isGift: false, score }
}

/** The goods, then the suits. */
export const saleLines = ({ saleGoods, saleSuitGoods }: SaleDocumentInfo): SaleLine[] => [
  ...(saleGoods ?? []).map(line => ({ ...line, list: undefined, isGift: line.isGift || line.giftName === '赠品' })),
  ...(saleSuitGoods ?? []).map(suitLine),
]

export const soldCount = (line: Partial<Record<'quantity' | 'returnQuantity', Amount>>): Big =>
  sumOf([line.quantity, line.returnQuantity])

/** What the goods that the buyer still holds have cost him. */
export const heldAmount = (line: SaleLine): Big => amountOf({ price: line.goodsDealPrice, count: line.quantity })

/** What was due on the goods that have come back. */
export const returnedDeposit = (lines: SaleLine[]): Big =>
  totalOf(lines.map(line => ({ price: line.goodsDeposit, count: line.returnQuantity })))

/** What goes back for so much that was due: the clerk may have let off some, and only what was collected can go back. */
export function refundedDeposit(sale: SaleDocumentInfo, due: Big): Big {
  const collected = decimal(sale.actualDepositAmount)
  return cents(due.gt(collected) ? collected : due)
}

export const hasZeroMarkup = (sale: SaleDocumentInfo) => (sale.saleGoods ?? []).some(line => line.isZeroPriceGoods)

export const leftDebt = (sale: SaleDocumentInfo) => decimal(sale.uppaidAmount).lt(0)

/** "找零" or "欠款", and the plain number. */
export const changeOrDebt = (sale: SaleDocumentInfo) => ({
  word: leftDebt(sale) ? '欠款' : '找零',
  amount: Math.abs(afterDeposit(sale.uppaidAmount, sale.actualDepositAmount)),
})

/** The way of paying where money was taken, and the account. */
export function howPaid(row: SaleDocumentRow) {
  const ways = [
    (isPositive(row.actualPayAmount) || !isPositive(row.payAmount)) && row.payType,
    isPositive(row.accountDeductibleAmount) && '账户抵扣',
  ]
  return ways.filter(Boolean).join('+')
}
