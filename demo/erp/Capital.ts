/*
 * Reports a store's sales, purchases and profit over a span of days. Both actions get the store's
 * finished documents and a costing function from `tradeOf`, so they agree on the period and on how
 * goods are costed. The first adds up totals, the second lists sale by sale and asks for a right
 * before it does.
 */
import { type Action, type ErpCall, ok, page } from '../erp'
import { sumOf, yuan } from '../ledger/amounts'
import { doneDocuments, type TradeDocument } from '../ledger/documents'
import { checkRight } from '../ledger/roles'
import { storeOf } from '../ledger/stores'
import { costing } from '../ledger/takings'

/** The trade that a body asks about: from `startTime` to `endTime`, both whole days. */
function tradeOf({ world, user, body }: ErpCall) {
  // A way of costing named in the body wins over the store's own setting.
  const { id, profitAlgorithm } = storeOf(world, user, body.brachStoreId)
  return {
    of: (kind: TradeDocument['kind']) => doneDocuments(world, id, kind, body),
    costOf: costing(world, id, body.profitAlgorithm ?? profitAlgorithm),
  }
}

export const GetSalesStatisticsByTimeFrame: Action = call => {
  const { of, costOf } = tradeOf(call)
  const total = (kind: TradeDocument['kind']) => sumOf(of(kind), document => document.total)
  const cost = (kind: TradeDocument['kind']) => sumOf(of(kind), ({ lines }) => costOf(lines))

  // Returns lower the sales but bring their cost back: sales of 1000 that cost 700 and returns of
  // 100 that cost 70 give 900 - 700 + 70 = 270 profit.
  const totalActualSales = yuan(total('sale') - total('saleReturn'))
  return ok({
    totalSales: total('sale'),
    totalActualSales,
    actualSalesVolume: of('sale').length,
    salesReturnAmount: total('saleReturn'),
    actualQuantityPurchased: of('purchase').length,
    salesProfit: yuan(totalActualSales - cost('sale') + cost('saleReturn')),
    totalPurchaseCost: total('purchase'),
    actualPurchaseCost: yuan(total('purchase') - total('purchaseReturn')),
    amountOfGoodsReturned: total('purchaseReturn'),
  })
}

export const GetGrossProfitByTimeFrame: Action = call => {
  const { world, user, body } = call
  checkRight(world, user, 'R_ERP_1006001')
  const { of, costOf } = tradeOf(call)
  // `total` already has the discount taken off, so it is added back for the full amount: a total
  // of 95 with a discount of 5 shows 100, while the profit is reckoned from 95.
  const rows = of('sale').map(({ id, orderNo, partnerName, time, total, discount, lines }) => {
    const cost = costOf(lines)
    return {
      id,
      orderNo,
      memberName: partnerName || '[匿名]',
      createTimeString: time,
      totalAmount: yuan(total + discount),
      payAmount: total,
      totalGoodsCostAmount: cost,
      profit: yuan(total - cost),
    }
  })
  return page(rows.reverse(), body)
}
