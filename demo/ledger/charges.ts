import type { ChargeState } from '../../src/money/codePayment'
import { refuse } from '../refuse'
import { paymentCodes } from './codes'
import { findDocument, settleDocument } from './documents'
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

export function chargeDocument(world: World, storeId: string, id: string, fen: number, code: string) {
  const document = findDocument(world, storeId, id) ?? refuse('订单不存在')
  if (document.state !== 'unpaid') refuse('订单已支付或已撤销')
  if (fen !== Math.round((document.paid + document.change + document.deposit) * 100)) refuse('收款金额与订单不符')
  if (code === paymentCodes.refused) refuse('付款码无效或已过期')
  world.charges.set(document.id, { code, asked: 0 })
}

/** A customer who pays at all has done so by the fourth question. */
export function askCharge(world: World, storeId: string, id: string | null): ChargeState {
  const document = findDocument(world, storeId, id)
  const charge = document && world.charges.get(document.id)
  if (!charge) return 'pending'
  if (document.state === 'done') return 'paid'
  charge.asked += 1
  if (charge.code === paymentCodes.failed) return 'failed'
  if (charge.code === paymentCodes.unanswered || charge.asked < 4 || document.state === 'cancelled') return 'pending'
  settleDocument(world, document, payTypeOf(charge.code))
  return 'paid'
}
