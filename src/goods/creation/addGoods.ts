import { bookUnderId } from '../../core/servers/book'
import type { GoodsAddBody } from './goodsAdd'

/**
 * Creates a goods under an id that the server takes once. One in doubt with its name or its bar code may be the same
 * goods. Answers what stands, which after a lost answer may be what was sent before.
 */
export async function addGoods<Goods extends Pick<GoodsAddBody, 'goodsName' | 'goodsCode'>>(
  goodsUnder: (goodsId: string) => Goods,
) {
  const { goodsName, goodsCode } = goodsUnder('')
  const { sent, isAsShown } = await bookUnderId({
    name: `新增商品“${goodsName}”`,
    url: '/Api/OrderPurchase/GoodsAdd',
    about: null,
    goods: [goodsName, goodsCode].filter(Boolean).map(id => ({ id })),
    body: goodsId => ({ goods: goodsUnder(goodsId) }),
    needsData: true,
  })
  return { goods: sent.goods, isAsShown }
}
