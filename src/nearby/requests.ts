import { kept } from '../core/keys'
import { $http, $record } from '../core/servers/server'
import type { PeripheralGoodsDetail, PeripheralOrderRecord } from './records'

/** The path of a buyer's call. Most take their arguments in the address. */
export function buyerUrl(action: string, args: Record<string, string> = {}) {
  const query = String(new URLSearchParams(args))
  return `/Api/PeripheryStore/${action}${query && `?${query}`}`
}

/** Carts, addresses and orders are a user's, not his store's. */
export const buyerId = () => kept.userId.get() ?? ''

export const getGoodsDetail = (goodId: string) =>
  $record<PeripheralGoodsDetail>({ url: buyerUrl('QueryOnLineStoreGoodsById', { goodId }), loading: 'covered' })

export const getOrderDetail = (orderId: string) =>
  $record<PeripheralOrderRecord>({ url: buyerUrl('QueryOnLineOrderById', { orderId }) })

/** Whether the own store has opened its micro-shop. */
export const isPeripheryStore = async () => (await $http({ url: '/Api/Store/GetPeripheryStore' })).data === true
