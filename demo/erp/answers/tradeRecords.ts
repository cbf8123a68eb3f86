/** The document lines in which a goods was bought, sold or given back. */
import { type Action, page } from '../../erp'
import { shares, yuan } from '../../ledger/amounts'
import { type DocumentLine, doneDocuments, type TradeDocument } from '../../ledger/documents'
import { bookedGoods } from '../../ledger/goods'

/** `net` is the line's amount after its discount, and `credited` what of a refund went to the partner's account. */
type Line = DocumentLine & { net: number; credited: number }

/**
 * Makes an action for one kind of document. It walks the finished documents of the user's store
 * from the last to the first, makes a record of each line with the wanted goods, and pages the
 * result. The fields of `ownFields` are spread last, so they win over the common ones.
 */
const recordsOf =
  (kind: TradeDocument['kind'], ownFields: (line: Line, partnerName: string) => object): Action =>
  ({ world, user, body }) =>
    page(
      doneDocuments(world, user.storeId, kind, body)
        .reverse()
        .flatMap(document => {
          const nets = document.lines.map(line => yuan(line.amount - line.discount))
          // The document's debt is spread over all its lines, so this must come before the lines
          // are filtered by goods. Otherwise one line would bear what belongs to the others.
          const credits = shares(document.debt, nets)
          // Net and credit are joined by index, which holds only while the list is unfiltered.
          return document.lines
            .map((line, index) => ({ ...line, net: nets[index], credited: credits[index] }))
            .filter(line => line.goodsId === body.goodsId)
            .map(line => ({
              sourceId: document.id,
              orderNo: document.orderNo,
              goodsAttribute: line.isGift ? '赠品' : '商品',
              specPackage: bookedGoods(world, line.goodsId).specPackage,
              quantity: line.count,
              strCreateTime: document.time,
              goodsCostAmount: line.cost,
              ...ownFields(line, document.partnerName),
            }))
        }),
      body,
    )

export const GoodsPurchase = recordsOf('purchase', (line, storeSupplierName) => ({
  storeSupplierName,
  payAmount: line.net,
  costPrice: line.price,
  discountAmount: line.discount,
  totalAmount: line.amount,
}))

/**
 * A line of 100 with a discount of 10 and 30 credited gives payAmount 90 and actualAmount 60.
 */
export const GoodsReturn = recordsOf('purchaseReturn', (line, storeSupplierName) => ({
  storeSupplierName,
  payAmount: line.net,
  returnAccountAmount: line.credited,
  actualAmount: yuan(line.net - line.credited),
  goodsRetrunPrice: line.price,
  discountAmount: line.discount,
}))

/**
 * Profit is counted after the discount: 100 less 10, at a cost of 70, leaves 20.
 */
export const GoodsSale = recordsOf('sale', (line, storeMemberName) => ({
  storeMemberName,
  memberAmount: line.amount,
  goodsPrice: line.price,
  totalDiscountAmount: line.discount,
  grossProfit: yuan(line.net - line.cost),
}))

export const GoodsSaleReturn = recordsOf('saleReturn', (line, storeMemberName) => ({
  storeMemberName,
  actualReturnAmount: yuan(line.net - line.credited),
  returnAccountAmount: line.credited,
  goodsSaleAmount: line.amount,
}))
