/*
 * Works on the neighbouring member store's shop from outside: one call changes the terms of a
 * goods, the other orders there as the head store's first user. Both look their goods up by name
 * among what that store has shelved, and refuse when no name matches.
 */
import { bookedGoods } from '../ledger/goods'
import { MEMBER_STORE } from '../ledger/market'
import { type ShopTerms, shelve, shelvedGoods } from '../ledger/microShops'
import { skusOf } from '../ledger/shopCarts'
import { placeOrder } from '../ledger/shopOrders'
import { HEAD } from '../ledger/stores'
import { staffOf } from '../ledger/users'
import type { World } from '../ledger/world'
import { refuse } from '../refuse'

const neighboursGoods = (world: World, goodsName: string) =>
  shelvedGoods(world, MEMBER_STORE).find(goods => bookedGoods(world, goods.baseGoodsId).goodsName === goodsName) ??
  refuse(`没有${goodsName}`)

/** The first neighbour changes the terms of a goods. */
export function neighbourChanges(world: World, { goodsName, ...terms }: { goodsName: string } & Partial<ShopTerms>) {
  shelve(neighboursGoods(world, goodsName), terms)
}

/** The head's owner orders there, to pay on delivery; answers the order. */
export function orderFromNeighbour(world: World, { lines }: { lines: [name: string, level: number, count: number][] }) {
  // A level counts from 1, so level 2 takes the second of the goods' SKUs; a level beyond the last
  // one fails at `.id`.
  const ordered = lines.map(([goodsName, level, quantity]) => {
    const goods = neighboursGoods(world, goodsName)
    return {
      goodsId: goods.id,
      skuId: skusOf(world, goods)[level - 1].id,
      quantity,
      goodsPayType: 2,
      goodsDeliveryType: 1,
    }
  })
  return placeOrder(world, staffOf(world, HEAD)[0], ordered, {})
}
