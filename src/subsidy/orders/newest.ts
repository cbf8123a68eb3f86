import { newestOf } from '../../core/records'
import type { SubsidySaleOrder } from '../records'
import { $rows } from '../server'

/** A listed sale as it stands by now. The server answers no single one. */
export async function getNewest(order: SubsidySaleOrder): Promise<SubsidySaleOrder> {
  const data = { orderNo: order.orderNo, pageIndex: 1, pageSize: '15' }
  return newestOf(await $rows<SubsidySaleOrder>({ url: '/api/OrderSale/GetPageList', data }), order)
}
