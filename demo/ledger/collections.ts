/** Money that is charged by payment code before anything is booked for it. */
import { refuse } from '../refuse'
import { paymentCodes } from './codes'
import type { Seed, World } from './world'

export interface Collection {
  id: string
  storeId: string
  fen: number
  code: string
  state: 'open' | 'paid' | 'failed'
  asked: number
  /** In milliseconds. */
  since: number
}

declare module './world' {
  interface World {
    collections: Collection[]
  }
}

export const seed: Seed = { collections: () => [] }

export function openCollection(world: World, charge: Pick<Collection, 'id' | 'storeId' | 'fen' | 'code'>) {
  if (world.collections.some(({ id }) => id === charge.id)) refuse('订单号重复')
  if (!Number.isInteger(charge.fen) || charge.fen < 1) refuse('收款金额不正确')
  if (charge.code === paymentCodes.refused) refuse('付款码无效或已过期')
  world.collections.push({ ...charge, state: 'open', asked: 0, since: Date.now() })
}

export const findCollection = (world: World, storeId: string, id: unknown) =>
  world.collections.find(known => known.id === id && known.storeId === storeId)

/** A willing customer has paid by the third question; what is open for more than a minute falls. */
export function askCollection(collection: Collection) {
  collection.asked += 1
  if (collection.state !== 'open') return
  if (collection.code === paymentCodes.failed || Date.now() - collection.since > 60_000) collection.state = 'failed'
  else if (collection.code !== paymentCodes.unanswered && collection.asked >= 3) collection.state = 'paid'
}

/** The payment behind a record that names one. */
export function paidCollection(world: World, storeId: string, id: unknown, amount: number): Collection {
  const collection = findCollection(world, storeId, id)
  if (collection?.state !== 'paid') refuse('该笔款项尚未支付')
  return collection.fen === Math.round(amount * 100) ? collection : refuse('金额与支付金额不符')
}
