/** Photos of paper documents that the service recognises, reviews and books. */
import { BOOKED, PURCHASES, SALES } from '../../src/bookkeeping/photos/request'
import { Refusal } from '../refuse'
import { bookPreview, readOrder } from './speech'
import { spokenOrders } from './spokenOrders'
import { HEAD } from './stores'
import { staffOf } from './users'
import type { Past, Seed, World } from './world'

export interface PhotoRequest {
  id: string
  storeId: string
  workContent: string
  /**
   * A JSON array of picture addresses, kept as text.
   */
  files: string
  state: number
  createTime: string
  /**
   * Set only when the request is booked.
   */
  successTime?: string
}

declare module './world' {
  interface World {
    photoRequests: PhotoRequest[]
  }
}

export const seed: Seed = { photoRequests: () => [] }

const WAITING = 0
const UNDER_REVIEW = 2
const VOID = 3

/**
 * Newest first. The stored object itself is returned, so later changes to it show in the list.
 */
export function addPhotoRequest(world: World, storeId: string, workContent: string, files: string): PhotoRequest {
  const request = { id: world.newId(), storeId, workContent, files, state: WAITING, createTime: world.now() }
  world.photoRequests.unshift(request)
  return request
}

/** The service does its next step. Every photo shows the same note; one that cannot be booked is void. */
export function workOn(world: World, request: PhotoRequest) {
  // The state is read before it changes, so a waiting request only moves to review in this call;
  // booking takes a second one. Booked and void requests are left as they are.
  const { storeId, state, workContent } = request
  if (state === WAITING) request.state = UNDER_REVIEW
  if (state !== UNDER_REVIEW) return
  try {
    const note = readOrder(world, storeId, workContent === SALES ? spokenOrders.retail : spokenOrders.purchase)
    bookPreview(world, staffOf(world, storeId)[0], note, '拍照记账')
    Object.assign(request, { state: BOOKED, successTime: world.now() })
  } catch (reason) {
    // Only a refusal voids the request; any other error is passed on.
    if (!(reason instanceof Refusal)) throw reason
    request.state = VOID
  }
}

/** Their documents are among those of the day. */
export const past: Past = (world, { daysAgo, at }) => {
  // Days 2, 9, 16, 23 and so on; odd ones are sales, even ones purchases.
  if (daysAgo % 7 !== 2) return
  const kind = daysAgo % 2 ? SALES : PURCHASES
  let request: PhotoRequest
  at(9, () => {
    request = addPhotoRequest(world, HEAD, kind, JSON.stringify([`/demo/papers/${kind}`, '/demo/papers/收据']))
  })
  // Must run after the callback at 9, which sets the request. Day 16 gives the void example.
  at(11, () => Object.assign(request, daysAgo === 16 ? { state: VOID } : { state: BOOKED, successTime: world.now() }))
}
