/** A return as the server books it. */
import Big from 'big.js'
import { amountOf, exceeds, isPositive, totalOf } from '../../cart/lines'
import { roundCount } from '../../cart/quantity'
import type { Check } from '../../core/input/checks'
import { cents, decimal, sumOf, toThousands } from '../../core/values/money'
import { isAnonymous } from '../buyer'
import type { SaleDocumentInfo } from '../records'
import { CASH, type RefundTerms } from '../refundRules'
import {
  changeOrDebt,
  hasZeroMarkup,
  leftDebt,
  refundedDeposit,
  returnedDeposit,
  saleLines,
  soldCount,
} from '../sales/saleLines'
import { choiceOf, type ReturnLine } from './returnLines'

export const lineAmount = (line: ReturnLine): Big => cents(amountOf(choiceOf(line)))

/** No more than the store still holds of this sale. Of parts of a fen the last return takes what the others leave. */
function depositBack(sale: SaleDocumentInfo | undefined, due: Big): Big {
  if (typeof sale?.actualDepositAmount !== 'number') return cents(due)
  const returned = returnedDeposit(saleLines(sale))
  return refundedDeposit(sale, returned.plus(due)).minus(refundedDeposit(sale, returned))
}

/**
 * By how much the goods that go back exceed what is left of the sale's price. Unit prices are rounded to cents, and the
 * clerk may raise them.
 */
function excessOver(sale: SaleDocumentInfo | undefined, goods: Big): Big {
  if (typeof sale?.payAmount !== 'number') return new Big(0)
  const left = decimal(sale.payAmount).minus(decimal(sale.returnPayAmount))
  return left.lte(0) ? goods : goods.gt(left) ? goods.minus(left) : new Big(0)
}

/** Deposits go back where the device charges them. Elsewhere `depositKept` is what the store has collected for these goods. */
export function returnTotals(sale: SaleDocumentInfo | undefined, lines: ReturnLine[], yajinKg: boolean) {
  const goods = sumOf(lines.map(lineAmount))
  const due = depositBack(sale, totalOf(lines.map(line => ({ price: line.deposit, count: line.spsl }))))
  const none = new Big(0)
  const deposit = yajinKg ? due : none
  const depositKept = !yajinKg && isPositive(sale?.actualDepositAmount) ? due : none
  return { goods, deposit, depositKept, refund: goods.plus(deposit), excess: excessOver(sale, goods) }
}

/** Each unit gives back what it earned, and only the sum is cut. Three thirds make a whole point. */
function pointsBack(lines: ReturnLine[]): number {
  const earning = lines.filter(line => !line.isGift && soldCount(line).gt(0))
  const points = sumOf(earning.map(line => decimal(line.spsl).times(decimal(line.score)).div(soldCount(line))))
  return points.round(8).round(0, Big.roundDown).toNumber()
}

const isScore = (line: ReturnLine) => !decimal(line.score).eq(0)

const goodsLine = (line: ReturnLine, remark: string, wareHouseId?: string | null) => ({
  isScore: isScore(line),
  goodsSort: 0,
  giftGoodsParentId: line.giftGoodsParentId,
  goodsId: line.goodsId,
  quantity: decimal(line.spsl).toNumber(),
  goodsprice: line.goodsOldprice,
  isGift: String(line.isGift),
  goodsReturnPrice: decimal(line.goodsDealPrice).toNumber(),
  remark,
  spsl: String(line.spsl),
  wareHouseId,
  goodsDeposit: amountOf({ price: line.deposit, count: line.spsl }).toNumber(),
})

/** A suit comes back as its parts, each at its share of the price; the last takes what the others leave. */
function suitParts(suit: ReturnLine, remark: string) {
  const price = decimal(suit.goodsDealPrice)
  let rest = price
  return (suit.list ?? []).map((part, place, parts) => {
    const units = decimal(part.quantity).div(decimal(suit.quantity))
    const each = (amount: Big) => (units.eq(0) ? units : amount.div(units))
    const share = place === parts.length - 1 ? rest : price.times(part.returnPricePercent)
    // Shares that were rounded up may leave less than nothing to a last part that was free.
    const returnPrice = cents(each(share.lt(0) ? new Big(0) : share))
    rest = rest.minus(returnPrice.times(units))
    const quantity = roundCount(units.times(decimal(suit.spsl)))
    return {
      isScore: isScore(suit),
      goodsSort: 0,
      giftGoodsParentId: part.giftGoodsParentId,
      goodsId: part.minGoodsId,
      quantity,
      goodsprice: each(decimal(part.goodsPrice)).toNumber(),
      isGift: part.isGift,
      goodsReturnPrice: returnPrice.toNumber(),
      remark,
      wareHouseId: part.wareHouseId,
      goodsDeposit: amountOf({ price: part.goodsDeposit, count: quantity }).toNumber(),
      goodsSuitId: part.goodsSuitId,
      goodsSuitCount: decimal(suit.spsl).toNumber(),
      goodsSuitName: part.goodsSuitName,
    }
  })
}

export const refundTerms = (sale: SaleDocumentInfo): RefundTerms => ({
  cashOnly: hasZeroMarkup(sale) ? '零差价商品仅能现金退款' : isAnonymous(sale) ? '匿名用户仅支持现金退款' : undefined,
  owes: leftDebt(sale),
})

/** What the clerk had better look at before the money goes back. */
export function refundCaution(
  sale: SaleDocumentInfo,
  refundMethod: string,
  { excess, depositKept }: Pick<ReturnType<typeof returnTotals>, 'excess' | 'depositKept'>,
): string {
  // Cash for goods that were never paid for would be lost.
  const paysOutDebt = refundMethod === CASH && leftDebt(sale)
  const cautions = [
    paysOutDebt && `此单欠款 ${toThousands(changeOrDebt(sale).amount)} 元，请先核对`,
    !paysOutDebt && excess.gt(0) && `退款比顾客所付多 ${toThousands(excess)} 元`,
    depositKept.gt(0) && `押金功能未开启，已收的押金 ${toThousands(depositKept)} 元不会退还`,
  ]
  return cautions.filter(Boolean).join('；')
}

export const returnChecks: Check<ReturnLine[]>[] = [
  [lines => lines.length === 0, '选择需要退货的商品！'],
  [lines => lines.some(line => exceeds(line.spsl, line.kucun)), '退货数量大于库存不能退货！'],
]

interface Terms {
  remark: string
  refundMethod: string
  orderTime: string
  yajinKg: boolean
}

export type SaleReturnRequest = ReturnType<typeof saleReturnRequest>

/** Of lines that have passed `returnChecks`. Goods go back into the warehouse of the sale's first line. */
export function saleReturnRequest(sale: SaleDocumentInfo, lines: ReturnLine[], { remark, yajinKg, ...terms }: Terms) {
  const total = returnTotals(sale, lines, yajinKg).goods.toNumber()
  const returnGoods = lines.flatMap<ReturnType<typeof goodsLine> | ReturnType<typeof suitParts>[number]>(line =>
    line.list ? suitParts(line, remark) : goodsLine(line, remark, sale.saleGoods?.[0]?.wareHouseId),
  )
  return {
    orderSaleId: sale.id,
    totalReturnAmount: total,
    retrunAccountAmount: sale.payEndAccountDeductibleAmount ?? null,
    actualReturnAmount: total,
    totalScore: isAnonymous(sale) ? 0 : pointsBack(lines),
    remark,
    refundMethod: Number(terms.refundMethod),
    returnGoods,
    orderTime: terms.orderTime,
    totalGoodsDeposit: yajinKg ? depositBack(sale, sumOf(returnGoods.map(goods => goods.goodsDeposit))).toNumber() : 0,
  }
}
