/** Goods that the head store sells together, a tenth cheaper than one by one. */

import type { SuitRecord } from '../../src/sale/records'
import { yuan } from './amounts'
import { bookedGoods } from './goods'
import { stockOf } from './stock'
import type { World } from './world'

/** `parts` counts goods by their ids: a goods may get another name. */
const suits = [
  { id: 'suit-1', goodsName: '水稻除草套装', firstLetter: 'SDCCTZ', tag: '水稻', parts: { 1000: 1, 1030: 2 } },
  { id: 'suit-2', goodsName: '春耕施肥套装', firstLetter: 'CGSFTZ', tag: '底肥', parts: { 1410: 2, 1400: 1 } },
  { id: 'suit-3', goodsName: '果树微肥套装', firstLetter: 'GSWFTZ', tag: '喷施', parts: { 1480: 2, 1490: 2 } },
]

const tenthOff = (price?: number | null) => Math.round((price ?? 0) * 90) / 100

/** The suits as the stock of a warehouse lists them; their stock is what the scarcest part allows. */
export const suitsIn = (world: World, wareHouseId: string): SuitRecord[] =>
  suits.map(({ id, tag, parts, ...suit }) => {
    const goodsSuitList = Object.entries(parts).map(([goodsId, quantity]) => {
      const goods = bookedGoods(world, goodsId)
      return {
        goodsId,
        suitId: id,
        goodsName: goods.goodsName,
        quantity,
        oldPrice: tenthOff(goods.retailPrice),
        price: tenthOff(goods.memberPrice),
        wholesalePrice: tenthOff(goods.tradePrice),
        state: goods.state,
      }
    })
    const total = (price: 'oldPrice' | 'price' | 'wholesalePrice') =>
      yuan(goodsSuitList.reduce((sum, part) => sum + part[price] * part.quantity, 0))
    const allowed = goodsSuitList.map(part => stockOf(world, part.goodsId, { wareHouseId }) / part.quantity)
    return {
      ...suit,
      id,
      goodsCodeType: 996,
      goodsClassLabel: tag,
      retailPrice: total('oldPrice'),
      memberPrice: total('price'),
      tradePrice: total('wholesalePrice'),
      goodsQuantity: Math.floor(Math.min(...allowed)),
      goodsSuitList,
    }
  })
