import { $http, orElse } from '../../core/servers/server'
import type { GoodsPriceInfo } from '../../goods/records'
import type { SalePrices } from './purchaseOrder'

/**
 * What the levels are sold for, by their ids: a purchase carries it along, and another price would become the goods'
 * own. A level is left out unless it has exactly one record: its goods may be gone.
 */
export async function currentPrices(levels: { id: string; baseGoodsId: string }[]): Promise<Map<string, SalePrices>> {
  const pricesOf = async (baseGoodsId: string) => {
    const url = `/Api/GoodsPrice/Info?basegoodsid=${encodeURIComponent(baseGoodsId)}`
    const answer = await $http<GoodsPriceInfo>({ url, showMsg: false }).catch(orElse(undefined))
    return answer?.data?.price ?? []
  }
  // Together: a long order would else wait as many times as it has lines.
  const records = await Promise.all([...new Set(levels.map(level => level.baseGoodsId))].map(pricesOf))
  const prices = new Map<string, SalePrices>()
  for (const { id } of levels) {
    const [record, ...others] = records.flat().filter(({ goodsId }) => goodsId === id)
    if (!record || others.length > 0) continue
    const { retailPrice, memberPrice, memberDiscount, tradePrice, tradeDiscount } = record
    prices.set(id, { retailPrice, memberPrice, memberDiscount, tradePrice, tradeDiscount })
  }
  return prices
}
