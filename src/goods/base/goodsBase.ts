/** The national goods base: registered goods by name, barcode, registration number or label address. */
import { $list } from '../../core/servers/server'
import type { GoodsBaseRecord } from '../records'

/** The hits of the first text that has any; without any, `text` is the last. */
export async function searchGoods(texts: string[], goodsCodeType: number | string) {
  for (const text of new Set(texts)) {
    const hits = await $list<GoodsBaseRecord>({
      url: '/Api/GoodsBase/GoodsSearch',
      data: { goodName: text, goodsCodeType },
      loading: 'covered',
      lostMsg: '',
    })
    if (hits.length > 0) return { text, hits }
  }
  return { text: texts[texts.length - 1], hits: [] }
}

export const notFoundMsg = (text: string) => `未找到二维码为：[${text}]的商品信息`
