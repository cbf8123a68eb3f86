/*
 * Opens the payment page for an order, passing its id, time and total.
 */
import { open } from '../../core/navigation/address'
import type { PeripheralOrderRecord } from '../records'

export const toPay = ({ id, orderTime, orderTotalAmount }: PeripheralOrderRecord) =>
  open('peripheralWholesale_pay', { id, time: orderTime, amount: orderTotalAmount })
