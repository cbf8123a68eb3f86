import type { SubsidyOrderLine } from '../records'
import { $rows, withArgument } from '../server'
import { asCharged } from './returns'

/** What an order has sold, and how much of it has come back by now. */
export async function getOrderLines(id?: string, how: { loading?: 'covered'; showMsg?: boolean } = {}) {
  const url = withArgument('/api/OrderSale/GetOrderDeails', 'id', id)
  return (await $rows<SubsidyOrderLine>({ url, ...how })).map(asCharged)
}
