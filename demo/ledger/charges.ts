import type { ChargeState } from '../../src/money/codePayment'
import { orderStates } from '../../src/online/documents/records'
import { refuse } from '../refuse'
import { paymentCodes } from './codes'
import { findDocument, settleDocument } from './documents'
import { orderPaidUnder } from './onlineOrders'
import type { Seed, World } from './world'

declare module './world' {
  interface World {
    /** Payment codes that were charged, by the order they pay for, and how often somebody asked since. */
    charges: Map<string, { code: string; asked: number }>
  }
}

export const seed: Seed = { charges: () => new Map() }

/** The first digits of a payment code tell whose it is. */
export const payTypeOf = (code: string) => (code.startsWith('1') ? '微信' : '支付宝')

/** What is paid under an order id: a sale, an online order, or both at once. */
function billOf(world: World, storeId: string, id: string | null) {
  const document = findDocument(world, storeId, id)
  const order = orderPaidUnder(world, storeId, id)
  const settle = (payType: string) => {
    if (document) settleDocument(world, document, payType)
    if (order) order.payType = payType
  }
  if (document) return { state: document.state, amount: document.paid + document.change + document.deposit, settle }
  if (!order) return undefined
  const state = order.payType ? 'done' : order.orderState === orderStates.cancelled ? 'cancelled' : 'unpaid'
  return { state, amount: order.handed, settle }
}

/** True when the money is there at once. */
export function chargeDocument(world: World, storeId: string, id: string, fen: number, code: string): boolean {
  const bill = billOf(world, storeId, id) ?? refuse('订单不存在')
  if (bill.state !== 'unpaid') refuse('订单已支付或已撤销')
  if (fen !== Math.round(bill.amount * 100)) refuse('收款金额与订单不符')
  if (code === paymentCodes.refused) refuse('付款码无效或已过期')
  world.charges.set(id, { code, asked: 0 })
  if (code === paymentCodes.atOnce) bill.settle(payTypeOf(code))
  return code === paymentCodes.atOnce
}

/** A customer who pays at all has done so by the fourth question. */
export function askCharge(world: World, storeId: string, id: string | null): ChargeState {
  const bill = billOf(world, storeId, id)
  const charge = bill && world.charges.get(id ?? '')
  if (!charge) return 'pending'
  if (bill.state === 'done') return 'paid'
  charge.asked += 1
  if (charge.code === paymentCodes.failed) return 'failed'
  if (charge.code === paymentCodes.unanswered || charge.asked < 4 || bill.state === 'cancelled') return 'pending'
  bill.settle(payTypeOf(charge.code))
  return 'paid'
}
