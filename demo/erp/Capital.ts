import { type Action, ok } from '../erp'
import { sumOf, yuan } from '../ledger/amounts'
import { doneDocuments, type TradeDocument } from '../ledger/documents'
import { storeOf } from '../ledger/stores'

/** What the store sold and bought from `startTime` to `endTime`, both whole days. */
export const GetSalesStatisticsByTimeFrame: Action = ({ world, user, body }) => {
  const of = (kind: TradeDocument['kind']) =>
    doneDocuments(world, storeOf(world, user, body.brachStoreId).id, kind, body)
  const total = (kind: TradeDocument['kind']) => sumOf(of(kind), document => document.total)
  const cost = (kind: TradeDocument['kind']) => sumOf(of(kind), ({ lines }) => sumOf(lines, line => line.cost))

  const totalActualSales = yuan(total('sale') - total('saleReturn'))
  return ok({
    salesProfit: yuan(totalActualSales - cost('sale') + cost('saleReturn')),
    totalSales: total('sale'),
    totalActualSales,
    actualSalesVolume: of('sale').length,
    salesReturnAmount: total('saleReturn'),
    totalPurchaseCost: total('purchase'),
    actualPurchaseCost: yuan(total('purchase') - total('purchaseReturn')),
    actualQuantityPurchased: of('purchase').length,
    amountOfGoodsReturned: total('purchaseReturn'),
  })
}
