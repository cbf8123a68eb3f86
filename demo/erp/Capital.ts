import { type Action, ok } from '../erp'
import { type TradeDocument, yuan } from '../world'

/** What the store sold and bought from `startTime` to `endTime`, both whole days. */
export const GetSalesStatisticsByTimeFrame: Action = ({ world, user, body }) => {
  const documents = world.documents.filter(
    document =>
      document.storeId === (body.brachStoreId || user.storeId) &&
      document.state === 'done' &&
      document.time.slice(0, 10) >= body.startTime &&
      document.time.slice(0, 10) <= body.endTime,
  )
  const of = (kind: TradeDocument['kind']) => documents.filter(document => document.kind === kind)
  const total = (kind: TradeDocument['kind']) => sum(of(kind).map(document => document.total))
  const cost = (kind: TradeDocument['kind']) =>
    sum(
      of(kind).flatMap(({ lines }) => lines.map(line => line.count * (world.bookedGoods(line.goodsId).costPrice ?? 0))),
    )

  const totalActualSales = sum([total('sale'), -total('saleReturn')])
  return ok({
    salesProfit: sum([totalActualSales, -cost('sale'), cost('saleReturn')]),
    totalSales: total('sale'),
    totalActualSales,
    actualSalesVolume: of('sale').length,
    salesReturnAmount: total('saleReturn'),
    totalPurchaseCost: total('purchase'),
    actualPurchaseCost: sum([total('purchase'), -total('purchaseReturn')]),
    actualQuantityPurchased: of('purchase').length,
    amountOfGoodsReturned: total('purchaseReturn'),
  })
}

const sum = (amounts: number[]) => yuan(amounts.reduce((total, amount) => total + amount, 0))
