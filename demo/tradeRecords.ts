/** The document lines in which a goods was bought, sold or given back. */
import { type Action, page } from './erp'
import { type TradeDocument, yuan } from './world'

/**
 * Makes the action that lists the trade of one goods for one kind of document. It keeps the user's
 * own store and documents that are not cancelled, turns their order round, and gives one row for
 * each matching line, so a document with two such lines gives two rows. Days are compared as text
 * by their first ten characters, which works for year-month-day, and both the first and the last
 * day count. The rows carry the field names of purchases and sales alike, so one shape serves all
 * four kinds.
 */
const recordsOf =
  (kind: TradeDocument['kind']): Action =>
  ({ world, user, body }) =>
    page(
      world.documents
        .filter(
          document => document.kind === kind && document.storeId === user.storeId && document.state !== 'cancelled',
        )
        .filter(({ time }) => time.slice(0, 10) >= body.startTime && time.slice(0, 10) <= body.endTime)
        .reverse()
        .flatMap(document =>
          document.lines
            .filter(line => line.goodsId === body.goodsId)
            .map(line => {
              const goods = world.goodsById(line.goodsId)
              // Three at 12.50 make 37.50; with a cost price of 8 the cost is 24 and the gross
              // profit 13.50.
              const amount = yuan(line.count * line.price)
              // Goods without a cost price count as costing nothing, so their whole amount shows
              // as profit.
              const cost = yuan(line.count * (goods.costPrice ?? 0))
              return {
                sourceId: document.id,
                orderNo: document.orderNo,
                goodsAttribute: line.isGift ? '赠品' : '商品',
                specPackage: goods.specPackage,
                quantity: line.count,
                strCreateTime: document.time,
                storeSupplierName: document.partnerName,
                storeMemberName: document.partnerName,
                goodsCostAmount: cost,
                // Purchases.
                payAmount: amount,
                costPrice: line.price,
                discountAmount: 0,
                totalAmount: amount,
                // Sales.
                memberAmount: amount,
                goodsPrice: line.price,
                totalDiscountAmount: 0,
                grossProfit: yuan(amount - cost),
                // What was given back, and what of it went to the partner's account.
                returnAccountAmount: 0,
                actualAmount: amount,
                actualReturnAmount: amount,
                goodsRetrunPrice: line.price,
                goodsSaleAmount: amount,
              }
            }),
        ),
      body,
    )

/**
 * These four differ in the kind of document alone, so a change to recordsOf reaches them all.
 */
export const GoodsPurchase = recordsOf('purchase')
export const GoodsReturn = recordsOf('purchaseReturn')
export const GoodsSale = recordsOf('sale')
export const GoodsSaleReturn = recordsOf('saleReturn')
