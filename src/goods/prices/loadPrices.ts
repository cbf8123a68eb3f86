import { $record } from '../../core/servers/server'
import type { GoodsPriceInfo } from '../records'

/** The prices of a goods as the server has them now. */
export const loadPrices = (id: string) =>
  $record<GoodsPriceInfo>({
    url: `/Api/GoodsPrice/Info?basegoodsid=${encodeURIComponent(id)}`,
    loading: true,
    lostMsg: '加载价格信息失败',
  })
