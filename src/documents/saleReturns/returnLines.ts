/** The lines that come back from a sale, as they lie between the picker and the confirmation. */

import Big from 'big.js'
import { amountOf, isPositive, type LineFacts } from '../../cart/lines'
import { decimal, sumOf, ToMoney, toThousands } from '../../core/values/money'
import { CANCELLED, type Choice, type SaleDocumentInfo, type SaleLine, type SaleSuitPart } from '../records'
import { saleLines } from '../sales/saleLines'

/** A line of the sale with its place among all of them, which a search does not change. */
export type Returnable = SaleLine & { nowIndex: number; createTimeO?: string | null }

/**
 * Why nothing of this sale can come back here. The goods of an online order go back by another online order, which the
 * buyer's store books too.
 */
export const whyNoReturn = ({ orderState, onlineOrderId }: SaleDocumentInfo): string | undefined =>
  orderState === CANCELLED ? '单据已撤单，不能退货' : onlineOrderId ? '线上订单不能在此退货' : undefined

export const returnables = (sale: SaleDocumentInfo): Returnable[] =>
  (whyNoReturn(sale) ? [] : saleLines(sale)).map((line, nowIndex) => ({
    ...line,
    goodsDealPrice: line.goodsDealPrice ?? line.goodsPrice,
    nowIndex,
    createTimeO: sale.createTimeStr,
  }))

/** A suit that cost nothing has no prices to share by, and is shared by its units. */
function withShares(suit: SaleLine, parts: SaleSuitPart[]) {
  const hasPrice = isPositive(suit.goodsDealPrice)
  const whole = hasPrice ? decimal(suit.goodsDealPrice) : sumOf(parts.map(part => part.quantity))
  return parts.map(part => ({
    ...part,
    returnPricePercent: whole.eq(0)
      ? 0
      : decimal(hasPrice ? part.goodsDealPrice : part.quantity)
          .div(whole)
          .toNumber(),
  }))
}

function chosenFields({ count, price }: Choice) {
  const goodsDealPrice = ToMoney(price, false)
  const memberDealAmount = toThousands(amountOf({ price: goodsDealPrice, count }))
  return { spsl: count, goodsDealPrice, costPrice: goodsDealPrice, goodsprice: goodsDealPrice, memberDealAmount }
}

/**
 * `spsl` is the count and `goodsDealPrice` the return price; `goodsOldprice` is the sale's unit price.
 * `goodsprice` is the one or the other, by the page that wrote it last: it is never read.
 */
export type ReturnLine = ReturnType<typeof returnLine>

export const returnLine = (line: Returnable, choice: Choice) => ({
  id: line.id,
  nowIndex: line.nowIndex,
  goodsId: line.goodsId,
  minGoodsId: line.goodsId,
  goodsname: line.goodsName,
  specUnit: line.packageUnit ?? '',
  specPackage: line.specPackage ?? '',
  specifications: line.specifications ?? '',
  quantity: String(line.quantity ?? 0),
  kucun: String(line.quantity ?? 0),
  returnQuantity: String(line.returnQuantity ?? 0),
  ...chosenFields(choice),
  goodsOldprice: ToMoney(line.goodsPrice, false),
  score: String(line.score ?? 0),
  isGift: Boolean(line.isGift),
  isgift: String(Boolean(line.isGift)),
  giftGoodsParentId: line.giftGoodsParentId ?? '',
  deposit: String(line.goodsDeposit ?? 0),
  createTimeO: line.createTimeO,
  list: line.list ? withShares(line, line.list) : undefined,
  retailPrice: 0,
  memberPrice: 0,
  memberDiscount: 0,
  tradePrice: 0,
  tradeDiscount: 0,
  goodsSort: 0,
})

export const choiceOf = (line: ReturnLine): Choice => ({ count: line.spsl, price: line.goodsDealPrice })
export const changed = (line: ReturnLine, choice: Choice): ReturnLine => ({ ...line, ...chosenFields(choice) })

/** The lines in the order of the sale, with this one in its place; a count of 0 takes it out. */
export const withLine = (lines: ReturnLine[], line: ReturnLine): ReturnLine[] =>
  [...lines.filter(other => other.nowIndex !== line.nowIndex), line]
    .filter(({ spsl }) => isPositive(spsl))
    .sort((a, b) => a.nowIndex - b.nowIndex)

/** Stored lines do not name their sale: those of another are dropped, and the others learn what is still held. */
export const ownLines = (stored: ReturnLine[], sold: Returnable[]): ReturnLine[] =>
  stored.flatMap(entry => {
    const line = sold[Number(entry.nowIndex)]
    const isSame = line && String(line.id) === String(entry.id)
    return isSame ? [returnLine(line, choiceOf(entry))] : []
  })

/** A count typed with decimals is kept as a text of three, any other as a whole number. */
export const takenCount = (typed: string): number | string =>
  /\.\d/.test(typed) ? decimal(typed).toFixed(3, Big.roundHalfUp) : decimal(typed).toNumber()

export const lineFacts = (line: ReturnLine): LineFacts => ({
  name: line.isGift ? `${line.goodsname}（赠品）` : line.goodsname,
  specifications: line.specifications,
  unit: line.specUnit,
  ...choiceOf(line),
})

/** A text finds only what it names in full: a name or a code. */
export const findLines = (lines: Returnable[], text: string, goodsType: string): Returnable[] =>
  lines.filter(
    line =>
      (!text || [line.goodsGuidCode, line.goodsCode, line.goodsName].includes(text)) &&
      (!goodsType || String(line.goodsType) === goodsType),
  )
