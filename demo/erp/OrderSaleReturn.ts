/*
 * Takes sold goods back and shows the returns booked. A new return is first matched against the
 * lines of its sale, then booked, and the answer is built from the resulting document. Both lists
 * come from one factory that differs in whose documents it reads. The detail follows returned
 * lines back to the sale for the original prices and gathers the parts of suits into suits again.
 */
import type { ReturnedGoods, SaleReturnDocumentInfo, SaleReturnListRow } from '../../src/documents/records'
import type { SaleReturnRequest } from '../../src/documents/saleReturns/request'
import { type Action, ok, only, page } from '../erp'
import { shares, sumOf, thousandths, yuan } from '../ledger/amounts'
import { type DocumentLine, findDocument, isKeptOnAccount, type TradeDocument } from '../ledger/documents'
import { bookSaleReturn, type ReturnedLine } from '../ledger/returns'
import { refuse } from '../refuse'
import {
  buyerOf,
  documentHead,
  goodsNameList,
  lineGoods,
  listedDocuments,
  ownDocument,
  qrUrlOf,
  refundOf,
  saleTypeOf,
  shownDocument,
  suitsOf,
} from './answers/documents'

/** A request names goods, not lines: each is taken from the sale's lines of that goods, as far as they still hold it. */
function returnedLines(sale: TradeDocument, { returnGoods }: SaleReturnRequest): ReturnedLine[] {
  // What can still be returned of each sale line. The map is shared by all goods of the request,
  // so two entries for the same goods cannot claim the same pieces.
  const held = new Map(sale.lines.map(line => [line, thousandths(line.count - line.returned)]))
  // With lines of 3 and 2 of some goods, a request for 4 takes 3 from the first and 1 from the
  // second. A further entry for 2 finds 1 left and is refused.
  return returnGoods.flatMap(goods => {
    // Goods outside a suit give undefined, which matches just the sale lines that have no suit.
    const suitId = 'goodsSuitId' in goods ? goods.goodsSuitId : undefined
    // The flag may arrive as a boolean or as text; both forms end up the same.
    const isGift = String(goods.isGift) === 'true'
    const lines: ReturnedLine[] = []
    let rest = goods.quantity
    for (const [sold, most] of held) {
      const count = Math.min(rest, most)
      // A zero count means the line is used up or nothing is wanted any more, so no empty return
      // lines arise.
      if (sold.goodsId !== goods.goodsId || sold.isGift !== isGift || sold.suit?.id !== suitId || !count) continue
      // Setting an existing key during iteration neither moves nor repeats it. The differences go
      // through `thousandths` because 0.3 - 0.1 is not exactly 0.2 in floating point, and the
      // final check depends on `rest` reaching zero.
      held.set(sold, thousandths(most - count))
      rest = thousandths(rest - count)
      lines.push({
        sourceLineId: sold.id,
        count,
        price: goods.goodsReturnPrice,
        wareHouseId: goods.wareHouseId ?? undefined,
      })
    }
    return rest > 0 ? refuse('退货数量不能大于可退数量') : lines
  })
}

export const Add: Action<SaleReturnRequest> = call => {
  const { world, user, body } = call
  const sale = ownDocument(call, 'sale', body.orderSaleId)
  const document = bookSaleReturn(world, user, sale, {
    lines: returnedLines(sale, body),
    refund: refundOf(body.refundMethod),
    time: body.orderTime.slice(0, 19),
    total: body.totalReturnAmount,
    points: body.totalScore,
    deposit: body.totalGoodsDeposit,
    remark: body.remark,
  })
  // `buyerOf` needs the booked document, so this cannot move ahead of the booking.
  const buyer = buyerOf(world, document)
  const member = { memberScore: buyer.memberTotalScore, memberAmount: buyer.memberTotalAmount }
  const salesman = only(buyer, 'salemanName', 'salemanPhone')
  return ok({ orderNo: document.orderNo, qrUrl: qrUrlOf(document), ...salesman, ...member }, { msg: '退货成功' })
}

const list =
  (of: 'store' | 'chain'): Action =>
  call =>
    page(
      listedDocuments(call, 'saleReturn', of).map(
        (document): SaleReturnListRow => ({
          ...documentHead(document),
          storeMemberName: buyerOf(call.world, document).storeMemberName,
          goodsNameList: goodsNameList(call.world, document),
          totalAmount: document.total,
          returnAmount: document.total,
        }),
      ),
      call.body,
    )

export const List = list('store')
export const ListNew = list('chain')

export const Info: Action = call => {
  const { world, query } = call
  const document = shownDocument(call, 'saleReturn', query.get('id'))
  // An online return comes from no one sale.
  const sale = findDocument(world, document.storeId, document.sourceId)
  // Without a sale, or a matching line in it, the returned line stands in for itself, so its own
  // price shows as the original one.
  const sold = (line: DocumentLine) => sale?.lines.find(({ id }) => id === line.sourceLineId) ?? line
  const returned = (line: DocumentLine): ReturnedGoods => ({
    ...lineGoods(world, line),
    quantity: line.count,
    goodsCostPrice: sold(line).price,
    goodsRetrunPrice: line.price,
    goodsSumPrice: line.amount,
  })
  const goods = document.lines.filter(line => !line.suit)
  const suits = suitsOf(document.lines)
  // Serves twice: to take the loose goods off the total, and to weigh the suits. With a total of
  // 100 and loose goods of 40, the suits share 60 by the sums of their parts.
  const amounts = (lines: DocumentLine[]) => sumOf(lines, line => line.amount)
  // The prices of a suit's parts are rounded each, so they may miss what the suit was taken back at.
  const suitAmounts = shares(
    document.total - amounts(goods),
    suits.map(({ parts }) => amounts(parts)),
  )
  const info: SaleReturnDocumentInfo = {
    ...documentHead(document),
    ...buyerOf(world, document),
    orderTypeName: saleTypeOf(document).orderTypeName,
    saleOrderNo: sale?.orderNo,
    createName: document.clerkName,
    totalReturnAmount: document.total,
    returnAmount: document.total,
    refundMethodName: isKeptOnAccount(document) ? '账户预留' : '现金退款',
    remark: document.remark,
    totalScore: document.points,
    qrUrl: qrUrlOf(document),
    saleReturnGoods: goods.map(returned),
    saleReturnGoodsSuit: suits.map(({ suit, parts }, index) => {
      // The first part stands for the whole suit. If 2 suits were sold with 6 of that part and 3
      // come back, 3 * 2 / 6 gives 1 suit.
      const returnQuantity = thousandths((parts[0].count * suit.count) / sold(parts[0]).count)
      const goodsSumPrice = suitAmounts[index]
      // The original price spreads the sold amounts of the parts over the suits sold: 120 and 80
      // for 2 suits give 100 each. The return price divides the suit's share by the quantity
      // returned.
      return {
        goodsName: suit.name,
        wareHouseId: parts[0].wareHouseId,
        returnQuantity,
        goodsCostPrice: yuan(sumOf(parts, part => sold(part).amount) / suit.count),
        goodsRetrunPrice: yuan(goodsSumPrice / returnQuantity),
        goodsSumPrice,
        saleReturnGoods: parts.map(returned),
      }
    }),
  }
  return ok(info)
}
