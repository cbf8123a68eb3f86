/** What farmers order in a store's web shop. They have no screen here. */
import { orderTypes } from '../../src/online/documents/records'
import { amountOf } from './documents'
import { goodsOf } from './goods'
import { memberOf } from './members'
import { addOrder } from './onlineOrders'
import { HEAD } from './stores'
import { defaultWarehouse } from './warehouses'
import type { World } from './world'

export interface FarmersWish {
  memberId: string
  /** Counts by goods id. */
  goods: Record<string, number>
  isDelivered?: boolean
  isPaidOnline?: boolean
  remark?: string
}

/** At the head store's retail prices; what is not paid online is paid at the handover. */
export function placeWebShopOrder(world: World, wish: FarmersWish) {
  const { id: memberId, name, phone, address } = memberOf(world, HEAD, wish.memberId)
  const lines = Object.entries(wish.goods).map(([goodsId, count]) => ({
    goodsId,
    count,
    price: goodsOf(world, HEAD, goodsId).retailPrice ?? 0,
    wareHouseId: defaultWarehouse(world, HEAD).id,
  }))
  return addOrder(world, {
    orderType: orderTypes.request,
    sourceStoreId: '',
    targetStoreId: HEAD,
    createName: name,
    accountPhone: phone,
    lines: lines.map(({ goodsId, ...line }) => ({
      ...line,
      id: world.newId('line-'),
      sourceGoodsId: goodsId,
      targetGoodsId: goodsId,
    })),
    total: amountOf(lines),
    handed: wish.isPaidOnline ? amountOf(lines) : 0,
    payType: wish.isPaidOnline ? '微信' : '现金',
    remark: wish.remark ?? '',
    webShop: {
      memberId,
      address: wish.isDelivered ? address || '径山镇小古城村5组' : undefined,
      transactionNo: wish.isPaidOnline ? world.newId('4200002026') : undefined,
    },
  })
}
