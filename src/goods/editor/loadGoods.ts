import { $record } from '../../core/servers/server'
import { loadChoices } from '../form/requests'
import { goodsKeys } from '../keys'
import { loadPrices } from '../prices/loadPrices'
import type { GoodsStateInfo } from '../records'
import type { LoadedGoods } from './editor'

/** Whether a goods earns points, where the goods information does not tell. */
async function earnsPoints(id: string): Promise<boolean> {
  const opened = goodsKeys.wdspDetails.get()
  if (opened?.id === id) return opened.isScore !== false
  const goods = await $record<GoodsStateInfo>({ url: `/Api/Goods/GetGoodsStateInfoById?id=${encodeURIComponent(id)}` })
  return goods.isScore !== false
}

/** Answers what loads a goods with all its levels and prices. The choices of its form are asked for once. */
export function goodsLoader(id: string) {
  let known: ReturnType<typeof loadChoices> | undefined
  return async (): Promise<LoadedGoods> => {
    const lostMsg = '加载商品信息失败'
    const asked = known ?? loadChoices(lostMsg)
    const [goods, { price: prices }, choices] = await Promise.all([
      $record<GoodsStateInfo>({ url: `/Api/Goods/Info?id=${encodeURIComponent(id)}`, loading: true, lostMsg }),
      loadPrices(id),
      asked,
    ])
    known = asked
    const isScore = goods.isScore ?? (await earnsPoints(id))
    return { goods, prices, ...choices, isScore, hasDeposit: goodsKeys.yajinKg.get() ?? false }
  }
}
