import { $record } from '../../core/servers/server'
import { loadChoices } from '../form/requests'
import { goodsKeys } from '../keys'
import type { GoodsPriceInfo, GoodsStateInfo } from '../records'
import { type GoodsForm, goodsForm } from './editor'

/** Whether a goods earns points, where the goods information does not tell. */
async function earnsPoints(id: string): Promise<boolean> {
  const opened = goodsKeys.wdspDetails.get()
  if (opened?.id === id) return opened.isScore !== false
  const goods = await $record<GoodsStateInfo>({ url: `/Api/Goods/GetGoodsStateInfoById?id=${encodeURIComponent(id)}` })
  return goods.isScore !== false
}

/** A record for each level of a goods. */
export async function loadPrices(id: string, loading?: 'covered') {
  const url = `/Api/GoodsPrice/Info?basegoodsid=${encodeURIComponent(id)}`
  return (await $record<GoodsPriceInfo>({ url, loading, lostMsg: '加载价格信息失败' })).price
}

/** The form of a goods with all its levels and prices. */
export async function loadGoodsForm(id: string): Promise<GoodsForm> {
  const query = encodeURIComponent(id)
  const lostMsg = '加载商品信息失败'
  const [goods, prices, choices] = await Promise.all([
    $record<GoodsStateInfo>({ url: `/Api/Goods/Info?id=${query}`, loading: true, lostMsg }),
    loadPrices(id),
    loadChoices(lostMsg),
  ])
  return goodsForm({
    goods,
    prices,
    ...choices,
    isScore: goods.isScore ?? (await earnsPoints(id)),
    hasDeposit: goodsKeys.yajinKg.get() ?? false,
  })
}
