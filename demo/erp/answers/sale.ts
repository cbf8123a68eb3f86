/*
 * Books sales and tells them back, as short rows and in full. Booking is left to the ledger, and a
 * sale that is still unpaid gets a timer that withdraws it. The row and the full answer share the
 * same state and amounts; some figures come from the request kept with the document, with the
 * document's own as fallback. In the full answer, plain lines and parts of suits go through one
 * line builder, and a suit is summed up from its parts.
 */
import type { SaleDocumentInfo, SaleDocumentRow, SaleLine, SaleSuit } from '../../../src/documents/records'
import { type Action, ok } from '../../erp'
import { numberOf, shares, sumOf, thousandths, yuan } from '../../ledger/amounts'
import { cancelDocument, type DocumentLine, doneDocuments, type TradeDocument } from '../../ledger/documents'
import { bookedGoods } from '../../ledger/goods'
import { bookSale, type SaleOrder } from '../../ledger/sales'
import type { User } from '../../ledger/users'
import type { World } from '../../ledger/world'
import { refuse } from '../../refuse'
import { buyerOf, documentHead, goodsNameList, lineGoods, qrUrlOf, saleTypeOf, suitsOf } from './documents'

/** Takes each id once, and answers a repeat as it did the first time. */
export const addSale =
  (channel: TradeDocument['channel']): Action<SaleOrder> =>
  ({ world, user, body: order }) => {
    const document = bookSale(world, user, order, channel)
    // A repeated order can meet a document that the timer has cancelled since, so this is checked
    // before a payment code is answered.
    if (document.state === 'cancelled') refuse('订单已撤销，请重新提交')
    if (document.state === 'unpaid') withdrawUnlessPaid(world, user, document)
    // The amount may come as text, hence Number. 5000 wins the prize and 4999.99 does not; a
    // missing amount becomes NaN, which wins nothing.
    const prize =
      Number(order.payAmount) >= 5000
        ? { isPrize: true, prizeGoodsList: ['大客户回馈：20积分'], totalPrizeScore: 20 }
        : { isPrize: false }
    return ok({ entity: prize, qrUrl: qrUrlOf(document) }, { dataExtend: document.orderNo })
  }

/** An order for a payment code holds its goods for a minute, also when its client is gone. */
function withdrawUnlessPaid(world: World, user: User, order: TradeDocument) {
  // The state is read when the timer fires, not when it is set, so a sale paid within the minute
  // is kept. With unref the waiting timer does not keep the server process alive.
  setTimeout(() => order.state === 'unpaid' && cancelDocument(world, user, order), 60_000).unref()
}

/**
 * Cancelled (2) goes before returned (3), and one returned unit on one line is enough for 3.
 * Everything else is 1, also an unpaid sale. saleInfo uses the number less one as an index into
 * its state names.
 */
const stateOf = ({ state, lines }: TradeDocument) =>
  state === 'cancelled' ? 2 : lines.some(line => line.returned > 0) ? 3 : 1

const orderOf = ({ request }: TradeDocument) => request as Partial<SaleOrder> | undefined

/**
 * Without a total in the request, list prices are added up and gifts count as 0: 3 units at 12.5
 * and a gift give 37.5.
 */
const amountsOf = (sale: TradeDocument) => ({
  totalAmount: numberOf(
    orderOf(sale)?.totalAmount ?? sumOf(sale.lines, line => (line.isGift ? 0 : yuan(line.count * line.listPrice))),
  ),
  payAmount: sale.total,
  accountDeductibleAmount: sale.deduction,
  actualPayAmount: yuan(sale.paid + sale.change),
})

export const saleRow = (world: World, sale: TradeDocument): SaleDocumentRow => ({
  ...documentHead(sale),
  ...amountsOf(sale),
  storeMemberName: buyerOf(world, sale).storeMemberName,
  orderState: stateOf(sale),
  payType: sale.payType,
  goodsNameList: goodsNameList(world, sale),
})

export function saleInfo(world: World, sale: TradeDocument): SaleDocumentInfo {
  const order = orderOf(sale)
  const orderState = stateOf(sale)
  // Goods earn points unless isScore is exactly false, so goods that say nothing do earn. Parts of
  // a suit do not.
  const earnsPoints = (line: DocumentLine) => !line.suit && bookedGoods(world, line.goodsId).isScore !== false
  // Lines that earn nothing stay in as 0, so that the scores keep the order and length of
  // sale.lines.
  const earning = sale.lines.map(line => (earnsPoints(line) ? line.amount : 0))
  // saleLine finds its score by the line's position in sale.lines, so it must be given the very
  // line objects of the sale; a copy would not be found.
  const scores = shares(sale.points, earning)

  /** Prices are those of `units` units: a part tells what it costs within one suit. */
  const saleLine = (line: DocumentLine, units = 1): SaleLine => ({
    ...lineGoods(world, line),
    id: line.id,
    quantity: thousandths(line.count - line.returned),
    returnQuantity: line.returned,
    originalPrice: yuan(line.listPrice * units),
    goodsPrice: yuan(line.price * units),
    goodsDealPrice: yuan(((line.amount - line.discount) / line.count) * units),
    memberAmount: line.amount,
    goodsDeposit: line.deposit,
    score: scores[sale.lines.indexOf(line)],
    giftName: line.isGift ? '赠品' : '',
    giftGoodsParentId: order?.saleGoods?.[sale.lines.indexOf(line)]?.giftGoodsParentId,
  })

  const saleSuitGoods = suitsOf(sale.lines).map(({ suit, parts }): SaleSuit => {
    // How many units of a part go into one suit: 6 units sold in 2 suits make 3.
    const units = (part: DocumentLine) => part.count / suit.count
    const list = parts.map(part => ({
      ...saleLine(part, units(part)),
      minGoodsId: part.goodsId,
      goodsSuitId: suit.id,
      goodsSuitName: suit.name,
    }))
    const sum = (field: 'originalPrice' | 'goodsPrice' | 'memberAmount') => sumOf(list, part => part[field] ?? 0)
    // The first part stands for the whole suit: with 3 units to a suit, 3 returned units are 1
    // returned suit.
    const returnQuantity = thousandths(parts[0].returned / units(parts[0]))
    // Unit prices are for one suit, while memberAmount covers all suits sold. For goodsDealPrice
    // the discounted amounts of the parts are divided by the suits: 90 and 50 over 2 suits give
    // 70.
    return {
      id: `${parts[0].id}-suit`,
      goodsId: suit.id,
      goodsName: suit.name,
      wareHouseId: parts[0].wareHouseId,
      quantity: suit.count - returnQuantity,
      returnQuantity,
      originalPrice: sum('originalPrice'),
      goodsPrice: sum('goodsPrice'),
      goodsDealPrice: yuan(sumOf(parts, part => part.amount - part.discount) / suit.count),
      memberAmount: sum('memberAmount'),
      goodsDeposit: sumOf(parts, part => part.deposit * units(part)),
      list,
    }
  })

  // Returns are documents of their own that point to the sale by sourceId; only finished ones
  // count towards returnPayAmount.
  const returns = doneDocuments(world, sale.storeId, 'saleReturn').filter(({ sourceId }) => sourceId === sale.id)
  // Parts of suits are left out of saleGoods, as they already stand in the lists of saleSuitGoods.
  // The line builder is wrapped in an arrow there because map would otherwise pass the index as
  // `units`.
  return {
    ...documentHead(sale),
    ...amountsOf(sale),
    ...buyerOf(world, sale),
    ...saleTypeOf(sale),
    orderState,
    orderStateName: ['正常', '已撤单', '部分退货'][orderState - 1],
    createName: sale.clerkName,
    memberAmount: numberOf(order?.memberAmount ?? yuan(sale.total + sale.discount)),
    totalDiscountAmount: numberOf(order?.totalDiscountAmount ?? sale.discount),
    payEndAccountDeductibleAmount: order?.payEndAccountDeductibleAmount,
    returnPayAmount: sumOf(returns, ({ total }) => total),
    uppaidAmount: yuan(sale.change - sale.debt),
    depositAmount: Number(order?.depositAmount ?? sale.deposit),
    actualDepositAmount: sale.deposit,
    totalScore: sale.points,
    remark: sale.remark,
    qrUrl: qrUrlOf(sale),
    imgUrl: order?.imgUrl,
    onlineOrderId: sale.onlineOrderId,
    pest: order?.pest?.plantName || order?.pest?.dosage || order?.pest?.isShow ? order.pest : null,
    recipelList: order?.recipelList,
    saleGoods: sale.lines.filter(line => !line.suit).map(line => saleLine(line)),
    saleSuitGoods,
  }
}
