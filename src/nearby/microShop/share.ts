/*
 * Shares a goods or the whole store as a mini-program card. Both share functions first await a
 * newly registered code and then build the page path from it, so a failed registration rejects
 * before any card is offered.
 */
import type { StoreRecord } from '../../account/records'
import { shareMiniProgram } from '../../core/host/miniProgram'
import { $record } from '../../core/servers/server'
import { storeCardUrl } from '../../core/settings'
import { toThousands } from '../../core/values/money'
import { now, timeText } from '../../core/values/time'
import { words } from '../../core/values/words'
import type { MicroShopGoods } from '../records'
import { forGood, shareCodeRequest } from './poster'

/** Registers a new code, by which alone the mini-program knows what was shared. */
export async function getShareCode(of: 'goods' | 'store', id: string, validity = forGood): Promise<string> {
  // With the default validity, shareCodeRequest sends the present time as both start and end, with
  // isIndefinite set.
  const { shareCode } = await $record<{ shareCode: string }>({
    url: `/Api/PripheryStoreGoods/${of === 'goods' ? 'ShareOnlineGoodsAddData' : 'ShareOnlineStoreAddData'}`,
    data: shareCodeRequest(id, validity, timeText(now())),
    loading: 'covered',
  })
  return shareCode
}

/**
 * Encoding keeps characters such as & or = in a code from splitting the query.
 */
const shopPath = (shareCode: string) => `/pagesAgriculturalShop/pages/shop/shop?scene=${encodeURIComponent(shareCode)}`

export async function shareGoods({ baseGoodsId, goodsName, memberPrice, specifications, minImgUrl }: MicroShopGoods) {
  // The code is registered under the base goods' id, not the id of the shop's own row.
  const path = shopPath(await getShareCode('goods', baseGoodsId))
  shareMiniProgram(path, goodsName, words`￥${toThousands(memberPrice)}(${specifications})`, minImgUrl ?? '')
}

export async function shareStore({ id, name }: StoreRecord) {
  shareMiniProgram(shopPath(await getShareCode('store', id ?? '')), name ?? '', '', storeCardUrl)
}
