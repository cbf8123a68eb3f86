/** The seller's side of the micro-shops. */
import QRCode from 'qrcode'
import type { ShareCodeRequest } from '../../src/nearby/microShop/poster'
import type { MicroShopAddRequest } from '../../src/nearby/microShop/settings'
import { ANY_SHELF_STATE, type shelfBody, shelfStates } from '../../src/nearby/microShop/shelf'
import { type Action, type ErpCall, ok, only, page } from '../erp'
import { goodsById, goodsOf } from '../ledger/goods'
import { findShop, shelve, shopOf, syncGoods } from '../ledger/microShops'
import { refuse } from '../refuse'
import { isFound } from './answers/goods'
import { ownShopGoods } from './answers/microShops'

/**
 * The list, the shelving and the state changes all take the shop's goods from here, so these have
 * been through syncGoods before they are filtered or changed.
 */
const ownGoods = ({ world, user }: ErpCall) => syncGoods(world, shopOf(world, user.storeId).storeId)

/**
 * Searches the user's own shop alone, so the id of another shop's goods is refused like an unknown
 * one.
 */
const oneOf = (call: ErpCall, id: string) => ownGoods(call).find(goods => goods.id === id) ?? refuse('商品不存在')

export const GetPeripheryStoreGooodsList: Action<ReturnType<typeof shelfBody> & { pageIndex: number }> = call => {
  const { world, body } = call
  const key = body.sortName === 'erpStockQuantity' ? 'erpStockQuantity' : 'goodsSort'
  // Sorting comes after the mapping because the key is read from the answered row. A set isSort
  // turns the sign: stocks 3 and 10 give (3 - 10) * -1 = 7, so 10 comes first.
  const rows = ownGoods(call)
    .filter(goods => [ANY_SHELF_STATE, goods.isShelves].includes(body.isShelves))
    .filter(goods => isFound(goodsById(world, goods.baseGoodsId), body))
    .map(goods => ownShopGoods(world, goods))
    .sort((a, b) => (Number(a[key]) - Number(b[key])) * (body.isSort ? -1 : 1))
  return page(rows, body)
}

export const GetIsInitializeGoods: Action = ({ world, user }) => ok(findShop(world, user.storeId) !== undefined)

/**
 * Serves the whole request as well as a single item of its list, since both carry these fields.
 */
const termsOf = (sent: Omit<MicroShopAddRequest, 'isAllGoods' | 'list'>) => ({
  ...only(sent, 'goodsExtendInfo', 'isOnLinePay', 'isSigningPay', 'isStorePickup', 'isStoreDelivery'),
  stockQuantity: Number(sent.stockQuantity),
})

/** "All" are those that never were on the shelf; they keep their prices. */
export const Add: Action<MicroShopAddRequest> = call => {
  const { isAllGoods, list } = call.body
  const waiting = isAllGoods ? ownGoods(call).filter(goods => goods.isShelves === shelfStates.neverOn) : []
  // The request itself supplies the terms for all waiting goods, while each item of the list below
  // brings its own.
  for (const goods of waiting) shelve(goods, termsOf(call.body))
  for (const item of list)
    shelve(oneOf(call, item.goodsId), { ...termsOf(item), price: item.goodsPrice, goodsSort: Number(item.goodsSort) })
  return ok()
}

const batchState =
  (state: number): Action<string[]> =>
  call => {
    // The map looks up every id before the first state is written, so one unknown id refuses the
    // batch with no state set.
    for (const goods of call.body.map(id => oneOf(call, id))) goods.isShelves = state
    return ok()
  }

export const ListingGoods = batchState(shelfStates.on)
export const DelistingGoods = batchState(shelfStates.off)

function register({ world, user, body }: ErpCall<ShareCodeRequest>) {
  if (body.endDate < body.startDate) refuse('结束时间不能早于开始时间')
  const shareCode = world.newId('share-')
  // storeId and shareCode follow the spread, so they win over fields of the same name in the
  // request.
  world.shareCodes.push({ ...body, storeId: shopOf(world, user.storeId).storeId, shareCode })
  return ok({ shareCode })
}

export const ShareOnlineGoodsAddData: Action<ShareCodeRequest> = call => {
  goodsOf(call.world, call.user.storeId, call.body.goodsId)
  return register(call)
}

/**
 * To share the whole store, goodsId carries the store's id, and only the user's own store is
 * accepted.
 */
export const ShareOnlineStoreAddData: Action<ShareCodeRequest> = call =>
  call.body.goodsId === call.user.storeId ? register(call) : refuse('店铺不存在')

export const Getwxacodeunlimit: Action = async ({ world, body }) => {
  if (!world.shareCodes.some(({ shareCode }) => shareCode === body.shareCode)) refuse('分享码不存在')
  const picture = await QRCode.toDataURL(`https://shop.demo/?scene=${body.shareCode}`, { margin: 1 })
  // A data URL is a prefix, a comma and the base64 text. Base64 holds no comma, so the second part
  // is the whole picture.
  return ok(picture.split(',')[1])
}
