/** What the reports count: the sales of some days by their lines and by goods, and what they cost. Returns stand apart. */
import { sumOf, yuan } from './amounts'
import { type DocumentLine, doneDocuments } from './documents'
import { bookedGoods } from './goods'
import type { World } from './world'

type Period = Parameters<typeof doneDocuments>[3]

/** What a line brought, after its share of the discount. */
export const netOf = (line: DocumentLine) => yuan(line.amount - line.discount)

/** What lines cost: the moving average of their time by algorithm 1, else the average of all that the store has bought. */
export function costing(world: World, storeId: string, algorithm: unknown = 1) {
  const bought = doneDocuments(world, storeId, 'purchase').flatMap(({ lines }) => lines)
  function fullAverageCost({ goodsId, count, cost }: DocumentLine) {
    const same = bought.filter(line => line.goodsId === goodsId)
    return same.length ? yuan((count * sumOf(same, line => line.cost)) / sumOf(same, line => line.count)) : cost
  }
  return (lines: DocumentLine[]) => sumOf(lines, Number(algorithm) === 1 ? line => line.cost : fullAverageCost)
}

/** The goods that were sold, the largest amount first. */
export function soldGoods(world: World, storeId: string, period: Period) {
  const sold = doneDocuments(world, storeId, 'sale', period).flatMap(sale => sale.lines)
  return [...new Set(sold.map(line => line.goodsId))]
    .map(goodsId => {
      const lines = sold.filter(line => line.goodsId === goodsId)
      return {
        goods: bookedGoods(world, goodsId),
        lines,
        count: sumOf(lines, line => line.count),
        amount: sumOf(lines, netOf),
      }
    })
    .sort((a, b) => b.amount - a.amount)
}
