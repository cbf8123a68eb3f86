import { useEffect, useState } from 'react'
import { getUrlParam } from '../../core/navigation/address'
import { $http, RequestFailure } from '../../core/servers/server'
import { toast } from '../../core/tell'
import type { WarehouseRecord } from '../../stock/records'
import { useAnswer } from '../../ui/useAnswer'
import type { DistributionGoodsRecord } from '../records'
import { orderPath } from './desk'
import type { DeliveryAddress, OnlineOrderRecord } from './records'

/** Covered, since the buttons on screen belong to what was read before. */
const read = <Data, Extend = unknown>(url: string, data: object) =>
  $http<Data, Extend>({ url, data, loading: 'covered', showMsg: false }).catch(failure => {
    if (failure instanceof RequestFailure) toast(failure.answer ? '加载失败' : '数据加载失败，请稍后重试')
    throw failure
  })

/** The order that the page's argument `id` names; none while it could not be read again. */
export function useOrder() {
  const [id] = useState(getUrlParam('id') ?? '')
  const { answer, ...loading } = useAnswer(async () =>
    id ? read<OnlineOrderRecord, DeliveryAddress | null>(orderPath, { id }) : undefined,
  )
  const info = loading.phase === 'failed' ? undefined : (answer?.data ?? undefined)
  return { ...loading, id, info, address: answer?.dataExtend }
}

/** What a warehouse holds, for the lines of a farmer's order. It names its warehouse, since a later load may fail. */
export function useLineStock(order?: OnlineOrderRecord, warehouse?: WarehouseRecord) {
  const [stock, setStock] = useState<{ warehouseName: string; counts: Map<unknown, number> }>()
  useEffect(() => {
    if (!order?.isPripheryStore || !warehouse) return
    const asked = { targetStoreId: order.targetMemberId, sortType: '1', wareHouseId: warehouse.id }
    read<DistributionGoodsRecord[]>('/Api/OrderOnline/GetMinPackageGoodsWithAbleForSale', asked).then(({ data }) =>
      setStock({
        warehouseName: warehouse.warehouseName,
        counts: new Map(data?.map(goods => [goods.id, goods.goodsQuantity])),
      }),
    )
  }, [order, warehouse])
  return stock
}
