/** The national goods base: registered goods by name, barcode, registration number or label address. */
import { open } from '../../core/address'
import { $http } from '../../core/server'
import { toast } from '../../core/tell'
import { goodsKeys } from '../keys'
import type { GoodsBaseRecord } from '../records'

/** Looks for a goods in the base: the one match of the first text that has any. Several open the choice page, which ends this one. */
export async function searchGoods(texts: string[], goodsType: number): Promise<GoodsBaseRecord | undefined> {
  for (const text of texts) {
    const { data } = await $http<GoodsBaseRecord[] | null>({
      url: '/Api/GoodsBase/GoodsSearch',
      data: { goodName: text, goodsCodeType: goodsType },
      loading: 'covered',
      lostMsg: '',
    })
    if (data?.length === 1) return data[0]
    if (data && data.length > 1) {
      goodsKeys.editGoodsMore.set({ goodsName: text, goodsType })
      open('scanList')
      return undefined
    }
  }
  toast(`未找到二维码为：[${texts[texts.length - 1]}]的商品信息`)
  return undefined
}
