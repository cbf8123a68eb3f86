/** What the actions on an order know of the screen that offers them, and the ways that they all go. */
import { type ReactNode, useState } from 'react'
import { kept } from '../../core/keys'
import type { Told } from '../../core/servers/doubtRules'
import { $record, GivenUp } from '../../core/servers/server'
import { confirm, loading, lostMsg, toast, yesOrNo } from '../../core/tell'
import type { Salesman } from '../../sale/checkout/checkoutState'
import { loadSalesMan, signedInSalesman } from '../../sale/checkout/salesman'
import type { WarehouseRecord } from '../../stock/records'
import { getCKList } from '../../stock/warehouses'
import { useAnswer } from '../../ui/useAnswer'
import { offerToAddWarehouse } from '../noWarehouse'
import type { OnlineOrderRecord } from './records'
import { allowedActions, type OrderAction, partnerName } from './rules'
import type { OpenAmounts, Place } from './settlement'
import './desk.css'

interface Screen {
  place: Place
  openAmounts: OpenAmounts
  /** Shows the order as the server has it now. */
  reload(): void
}

export interface Desk extends Screen {
  /** Where a settlement books: the first warehouse, until another is chosen. */
  warehouse?: WarehouseRecord
  chooseWarehouse(warehouse: WarehouseRecord): void
  /** At least one: a store without any is told, and it fails. */
  needWarehouses(): Promise<WarehouseRecord[]>
  /** At least the signed-in user. */
  needSalesmen(): Promise<Salesman[]>
}

export function useDesk(screen: Screen): Desk {
  const { answer: loaded } = useAnswer(() => getCKList())
  const [chosen, chooseWarehouse] = useState<WarehouseRecord>()
  async function needWarehouses() {
    const warehouses = loaded ?? (await getCKList())
    if (warehouses.length > 0) return warehouses
    await offerToAddWarehouse()
    throw new GivenUp()
  }
  const { answer: clerks } = useAnswer(loadSalesMan)
  async function needSalesmen() {
    const salesmen = clerks ?? (await loading(loadSalesMan(), { covered: true }))
    return salesmen.length > 0 ? salesmen : [signedInSalesman()]
  }
  return { ...screen, warehouse: chosen ?? loaded?.[0], chooseWarehouse, needWarehouses, needSalesmen }
}

export const orderPath = '/Api/OrderOnline/GetbyId'

/** The order as it is now. Fails where the other side or a colleague has meanwhile cancelled it, or taken this step. */
export async function readFor(action: OrderAction, { id }: OnlineOrderRecord, desk: Desk) {
  const order = await $record<OnlineOrderRecord>({ url: orderPath, data: { id }, loading: 'covered', lostMsg })
  if (allowedActions(order, kept.storeId.get()).includes(action)) return order
  toast(`订单状态已变化：${order.orderStateName || '请核对'}`)
  desk.reload()
  throw new GivenUp()
}

/** How a question about a lost answer names a step of this order. */
export const toldOf = (order: OnlineOrderRecord, name: string): Omit<Told, 'url'> => ({
  name,
  row: [order.id, name],
  partner: [partnerName(order, kept.storeId.get()), order.orderNo].filter(Boolean).join(' '),
})

/** Stands first in a dialog. */
export const OrderName = ({ order }: { order: OnlineOrderRecord }) => (
  <div className="soft order-name">
    <div>{partnerName(order, kept.storeId.get())}</div>
    <div className="number">{order.orderNo}</div>
  </div>
)

export const askAbout = (order: OnlineOrderRecord, question: ReactNode, title?: string) =>
  confirm(
    <>
      {question}
      <OrderName order={order} />
    </>,
    { ...yesOrNo, title },
  )
